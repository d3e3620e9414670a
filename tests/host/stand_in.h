/*
 * Gives each test a desktop host of its own over a temporary folder, and a log of the touches its
 * widgets report. A layout is written into that folder before its window is created, because the
 * host finds it there by name. The touches gather in one comma-separated string, and reading them
 * empties it, so the next check starts afresh.
 */
#pragma once
#include "host/desktop/desktop_host.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

// The desktop stand-in alone, without a game: layouts of a few lines, and a finger.
class StandIn : public testing::Test {
protected:
    StandIn() {
        host.widgets.onTouch = [this](touchKind eKind, int, const std::string& strName, double x, double y) {
            constexpr const char* tKinds[] = {"begin", "end", "move", "enter", "leave", "click"};
            strTouches += std::string(strTouches.empty() ? "" : ", ") + tKinds[static_cast<int>(eKind)] + " " + strName;
            if (eKind == touchKind::move) strTouches += " " + std::to_string(std::lround(x)) + " " + std::to_string(std::lround(y));
        };
    }
    ~StandIn() override { std::filesystem::remove_all(folder); }

    // The window of a layout that is written here.
    int open(const std::string& strLayout) {
        // A test's layouts are named window1, window2 and so on in the order it opens them, and
        // expected touches and faults use these names.
        const auto strName = "window" + std::to_string(++nLayouts);
        write("layouts/" + strName + ".xml", strLayout);
        const int w = ui.create_window(strName + ".csd", -1);
        ui.set_window_visible(w, true);
        return w;
    }
    void write(const std::string& strFile, std::string_view strContent) const {
        std::filesystem::create_directories((folder / strFile).parent_path());
        std::ofstream(folder / strFile) << strContent;
    }
    std::string touches() { return std::exchange(strTouches, {}); }
    std::string tap(double x, double y) {
        host.widgets.press(x, y), host.widgets.lift(x, y);
        return touches();
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("stand_in_" + std::to_string(getpid()));
    // Has to stand after folder: members are initialised in the order of their declaration, and
    // these paths are built from it.
    desktopHost host{{.strPackage = folder, .strWritable = folder / "writable", .strDrafts = folder / "drafts", .eTrace = traceTo::memory}};
    hostWidgets& ui = host.host.uimgr;

private:
    std::string strTouches;
    int nLayouts = 0;
};
