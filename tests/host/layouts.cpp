// Every layout of the game, looked at as a person would: texts that don't fit, buttons on each other, parts outside of their window.
#include "host/desktop/desktop_host.h"

#include <filesystem>
#include "tests/kit/source_folder.h"
#include <gtest/gtest.h>

TEST(Layouts, areTidy) {
    widgetTree widgets(sourceFolder() + "/layouts", 640, 960);
    int nLayouts = 0;
    for (const auto& file : std::filesystem::directory_iterator(sourceFolder() + "/layouts")) {
        if (file.path().extension() != ".xml") continue;
        const int w = widgets.load(file.path().stem().string() + ".csd", -1);
        for (const auto& strFault : widgets.untidy(w)) ADD_FAILURE() << file.path().stem().string() << ": " << strFault;
        widgets.erase(w);
        ++nLayouts;
    }
    for (const auto& strFault : widgets.faults()) ADD_FAILURE() << strFault;
    EXPECT_GT(nLayouts, 0);
}
