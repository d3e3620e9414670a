#pragma once
#include <string>

// Where data/ and layouts/ are.
std::string sourceFolder();
