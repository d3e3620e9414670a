#pragma once
#include "logic/ui/kit/ui_window.h"

#include <array>

// Words that fade away within a second, at a place of the screen or of the 3D scene. Nobody says any in this version.
class uiTextPop final : public uiWindow {
public:
    uiTextPop() : uiWindow("uiTextPop", "ui_textpop.csd") {
        for (std::size_t i = 0; i < tWords.size(); ++i) tWords[i].label = child("text_" + std::to_string(i));
        onEvent(&uiTextPop::onTick);
    }
    void show(std::string_view strText, double x, double y) { g_uimgr->set_window_center_pos_by2D(next(strText).nIndex, x, y); }
    void show(std::string_view strText, const point3& at) { g_uimgr->set_window_center_pos_by3D(next(strText).nIndex, at.x, at.y, at.z); }

private:
    struct word {
        widget label{};
        timer fade{1s, 1s};
    };

    widget next(std::string_view strText) {                     // the oldest gives way
        auto& word = *std::ranges::max_element(tWords, {}, [](const auto& w) { return w.fade.nPassed; });
        word.fade.nPassed = {};
        word.label.setText(strText);
        word.label.setAlpha(255);
        word.label.setVisible(true);
        return word.label;
    }
    void onTick(const Tick& tick) {
        for (auto& [label, fade] : tWords) {
            if (fade.isOver()) continue;
            label.setVisible(!fade.advance(tick.nPassed));
            label.setAlpha(static_cast<int>(255 * (1 - fade.share())));
        }
    }

    std::array<word, 8> tWords;
};
