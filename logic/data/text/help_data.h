#pragma once
#include "logic/data/tables.h"

// The help texts behind the "?" buttons, each as one finished rich text.
class helpData {
public:
    explicit helpData(xls_file_loader& loader);
    std::string_view gethelpData(std::string_view strHelpId) const;

private:
    struct entry { std::string helpId, helpData; };
    std::vector<entry> helpInfo;
};
