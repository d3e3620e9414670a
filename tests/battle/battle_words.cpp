/*
 * Tests the words that pop up over fighters: how a number becomes a centred row of digit pictures,
 * and where a word stands on the screen. The tests fill a word through setData and setPos and read
 * the result back from the host's widget tree, so they check what is drawn and not what the word
 * remembers.
 */
#include "logic/ui/battle/battle_words.h"
#include "tests/kit/player.h"

namespace {

struct shownDigits {
    std::vector<std::string> tPictures;
    double nFirst = 0;
    bool operator==(const shownDigits&) const = default;
};

// Hidden widgets are skipped, and nFirst is the left edge of the first visible one. It stays -1
// when no digit is shown.
shownDigits digitsOf(const player& one) {
    shownDigits shown{{}, -1};
    const auto& tree = one.host.widgets;
    for (const int w : tree.at(tree.findPath("wz_a/Panel_1")).children) {
        const auto& e = tree.at(w);
        if (!e.bVisible) continue;
        if (shown.tPictures.empty()) shown.nFirst = e.box.x;
        shown.tPictures.push_back(e.strPicture);
    }
    return shown;
}

} // namespace

// The panel is 190 wide, and the digits stand in its middle.
TEST(BattleWords, numbersAreRowsOfPictures) {
    player one;
    const auto number = makeBattleWord(EAPTT_HP);
    EXPECT_EQ(digitsOf(one).tPictures.size(), 0u);
    // A digit's picture has the number of the digit plus one, so 1 is 002, and a sign comes first.
    // A cure 66 wide starts at (190 - 66) / 2 = 62. The row ends after eight pictures: of
    // -11111119 the 9 is dropped.
    const struct { int nFont; std::string strNumber; shownDigits expected; } tCases[] = {
        {EAPTT_HP_NORMAL, "-1234", {{"wz_a000", "wz_a002", "wz_a003", "wz_a004", "wz_a005"}, (190 - 92) / 2.0}},
        {EAPTT_HP_CURE, "500", {{"wz_b006", "wz_b001", "wz_b001"}, (190 - 66) / 2.0}},
        {EAPTT_HP_CURE, "-500", {{"wz_b006", "wz_b001", "wz_b001"}, (190 - 66) / 2.0}},
        {EAPTT_HP_STRIKE, "-7", {{"wz_c000", "wz_c008"}, (190 - 47) / 2.0}},
        {EAPTT_HP_NORMAL, "-11111119", {{"wz_a000", "wz_a002", "wz_a002", "wz_a002", "wz_a002", "wz_a002", "wz_a002", "wz_a002"}, (190 - 114) / 2.0}},
        {EAPTT_MISS, "12", {{}, -1}},
    };
    // The same word takes one number after another, so nothing of a longer one may remain.
    for (const auto& [nFont, strNumber, expected] : tCases) {
        number->setData({.nFontType = nFont, .text = strNumber});
        EXPECT_EQ(digitsOf(one), expected) << strNumber;
    }
}

TEST(BattleWords, standOverAPointOfTheBattlefield) {
    player one;
    const point3 fighter{-1, -2.4, 0};
    std::vector<owned<uiBattleWord>> tWords;
    for (const int nType : {EAPTT_HP, EAPTT_TEXT, EAPTT_BLOCK, EAPTT_MISS}) {
        const auto& word = tWords.emplace_back(makeBattleWord(nType));
        word->setData({.nType = nType, .text = "-120"});
        word->setPos({fighter.x, fighter.y + nType * 0.7, fighter.z});
        const auto box = one.host.widgets.onScreen(word->mainWindow.nIndex);
        EXPECT_NEAR(box.x + box.w / 2, g_uimgr->worldPointToPixelX(fighter.x, fighter.y + nType * 0.7, fighter.z), 0.001);
    }
}
