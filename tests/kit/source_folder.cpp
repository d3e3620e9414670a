/*
 * Returns the path that the build sets as SOURCE_FOLDER, fixed at compile time.
 */
#include "tests/kit/source_folder.h"

std::string sourceFolder() { return SOURCE_FOLDER; }
