#pragma once
#include <cstdint>
#include <filesystem>

// Puts into effect what a resource update has left in W/temp: at the app's start, and only when its version.txt is there.
// That file moves last, so a start that was cut off is carried on by the next one, and nobody plays with a mix of files.
void applyStagedFiles(const std::filesystem::path& writable);

// An app that came anew from the shop carries tables of its own version. Older ones, fetched for the app before, must not hide them.
void dropOldTables(const std::filesystem::path& writable, std::uint32_t nPackageVersion);
