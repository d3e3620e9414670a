#pragma once
#include "logic/ui/kit/ui_window.h"

// A label that counts the seconds down to a moment, also while nobody looks.
class countdown final : public uiPart {
public:
    using words = std::string (*)(std::int64_t nSeconds);
    countdown(uiPart& owner, widget label, words toText) : uiPart("countdown", owner, label), toText(toText) {
        onEvent<Tick>([this](const Tick&) { if (nLeft > 0) count(); });
    }
    // Whether there is anything left to count. ended is only called when the time has run out here.
    bool start(std::int64_t nEndTime) {
        nEnd = nEndTime, nLeft = -1;
        count();
        return nLeft > 0;
    }
    bool isOver() const { return nLeft == 0; }
    std::function<void()> ended;

private:
    void count() {
        const auto nNow = std::max<std::int64_t>(nEnd - now(), 0);
        if (nNow == nLeft) return;
        const bool bEnded = nNow == 0 && nLeft > 0;
        nLeft = nNow;
        mainWindow.setText(toText(nLeft));
        if (bEnded && ended) ended();
    }

    const words toText;
    std::int64_t nEnd = 0, nLeft = 0;
};
