/*
 * Lines up a fighter's texts and lends each a window while it is seen. A tick takes a window from
 * the free ones of its type, or makes one, and giveBack hides it and returns it when the text ends
 * or all are cleared.
 */
#include "logic/ui/battle/actor_pop_text.h"

#include <algorithm>

// The wait grows with the texts still listed: behind two others, a new one waits a second.
void actorPopText::addText(popText text, const point3& at) { tTexts.push_back({std::move(text), at, {500ms * tTexts.size()}}); }

void actorPopText::clearText() {
    for (auto& one : tTexts) giveBack(one);
    tTexts.clear();
}

void actorPopText::tick(tickTime dt, double x, bool bShown) {
    for (auto& one : tTexts) {
        const bool bShow = bShown && one.delay.isOver();
        if (bShow && !one.window) {
            auto& tWindows = tFree[one.text.nType];
            if (tWindows.empty()) fighter.own(*tWindows.emplace_back(makeBattleWord(one.text.nType)));
            one.window = std::move(tWindows.back());
            tWindows.pop_back();
            one.window->setData(one.text);
        }
        if (one.window && one.window->isVisible() != bShow) one.window->setVisible(bShow);
        if (bShow) one.window->setPos({x, one.at.y, one.at.z});
        // The life starts only after the delay, and both run on while nothing is shown.
        if (one.delay.isOver() || one.delay.advance(dt)) one.life.advance(dt);
    }
    std::erase_if(tTexts, [this](floating& one) {
        if (!one.life.isOver()) return false;
        giveBack(one);
        return true;
    });
}

void actorPopText::giveBack(floating& ended) {
    if (!ended.window) return;
    ended.window->setVisible(false);
    tFree[ended.text.nType].push_back(std::move(ended.window));
}
