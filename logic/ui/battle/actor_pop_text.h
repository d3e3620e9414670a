#pragma once
#include "logic/ui/battle/battle_words.h"

// What floats up from one fighter: one text after the other, half a second apart, each for a second. They go on while nobody
// looks.
class actorPopText {
public:
    explicit actorPopText(eventOwner& fighter) : fighter(fighter) {}
    void addText(popText text, const point3& at);
    void tick(tickTime dt, double x, bool bShown);               // x: where the fighter is now
    void clearText();

private:
    struct floating {
        popText text;
        point3 at;
        timer delay, life{1s};
        owned<uiBattleWord> window{};                            // from its first showing to its end
    };
    void giveBack(floating& ended);

    eventOwner& fighter;                                         // the windows end with him
    std::vector<floating> tTexts;
    std::array<std::vector<owned<uiBattleWord>>, EAPTT_COUNT + 1> tFree;   // windows of each type, to be used again
};
