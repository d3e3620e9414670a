#pragma once

class chargeOrderManager {
public:
    void clear() {}
};
