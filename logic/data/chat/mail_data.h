#pragma once

class mailData {
public:
    void clear() {}
};
