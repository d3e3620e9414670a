#pragma once
#include "logic/data/tables.h"

class gangSkillData {
public:
    explicit gangSkillData(xls_file_loader&) {}
};
