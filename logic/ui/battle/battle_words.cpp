/*
 * Shows the short messages that float up from a fighter. makeBattleWord picks a window by type,
 * and that window also serves later messages of its type: each setData call fills in what changes
 * and ends in rise, which plays the layout's animation from its first frame. Health changes are
 * put together from digit pictures out of a table, while words have one fixed picture and texts a
 * plain label.
 */
#include "logic/ui/battle/battle_words.h"

#include "logic/ui/battle/battle_helpers.h"

#include <algorithm>

namespace {

struct glyph { std::string_view sRes; int w, h; };

// By font, the sign first, then 0 to 9. A sign that a font lacks isn't shown.
struct glyphSet { int nFontType; char cSign; std::array<glyph, 11> tGlyphs; };
constexpr glyphSet numRes[] = {
    {EAPTT_HP_NORMAL, '-', {{{"wz_a000", 16, 22}, {"wz_a001", 23, 22}, {"wz_a002", 14, 22}, {"wz_a003", 21, 22}, {"wz_a004", 20, 22}, {"wz_a005", 21, 23},
                             {"wz_a006", 20, 22}, {"wz_a007", 21, 22}, {"wz_a008", 19, 22}, {"wz_a009", 20, 22}, {"wz_a010", 20, 22}}}},
    {EAPTT_HP_CURE, '+', {{{"wz_b000", 19, 22}, {"wz_b001", 23, 22}, {"wz_b002", 14, 22}, {"wz_b003", 21, 22}, {"wz_b004", 20, 22}, {"wz_b005", 21, 23},
                           {"wz_b006", 20, 22}, {"wz_b007", 21, 22}, {"wz_b008", 19, 22}, {"wz_b009", 20, 22}, {"wz_b010", 20, 22}}}},
    {EAPTT_HP_STRIKE, '-', {{{"wz_c000", 21, 30}, {"wz_c001", 31, 30}, {"wz_c002", 18, 30}, {"wz_c003", 28, 30}, {"wz_c004", 27, 30}, {"wz_c005", 28, 30},
                             {"wz_c006", 26, 30}, {"wz_c007", 28, 30}, {"wz_c008", 26, 30}, {"wz_c009", 28, 30}, {"wz_c010", 28, 30}}}},
};

// Finds the picture for one character. The sign has index 0 and the digits are moved up by one, so
// '7' gives index 8. Null comes back for an unknown font or for a character that the font can't
// draw, such as '+' in the normal one.
const glyph* glyphOf(int nFontType, char c) {
    const auto* pSet = std::ranges::find(numRes, nFontType, &glyphSet::nFontType);
    if (pSet == std::end(numRes)) return nullptr;
    if (c == pSet->cSign) return &pSet->tGlyphs[0];
    return c >= '0' && c <= '9' ? &pSet->tGlyphs[c - '0' + 1] : nullptr;
}

// A change of health, as a row of pictures of its characters.
class uiNumWindow final : public uiBattleWord {
public:
    uiNumWindow() : uiBattleWord("uiNumWindow", "wz_a.csd") {
        for (const auto window : windows) window.setVisible(false);
    }

    // Called again for each new number, so pictures that a longer number used before must be
    // hidden. Characters after the eighth have no widget and are left out.
    void setData(const popText& shown) override {
        double nWidth = 0;
        for (std::size_t i = 0; i < windows.size(); ++i) {
            const auto* pGlyph = i < shown.text.size() ? glyphOf(shown.nFontType, shown.text[i]) : nullptr;
            windows[i].setVisible(pGlyph);
            if (!pGlyph) continue;
            windows[i].setImage(pGlyph->sRes);
            windows[i].setSize(pGlyph->w, pGlyph->h);
            nWidth += pGlyph->w;
        }
        // Centres the row: "-25" in the normal font is 16 + 21 + 20 = 57 wide, so in a panel of
        // 200 it starts at 71.5.
        double x = (backWindow.originalWidth() - nWidth) / 2;
        for (const auto window : windows) {
            if (!window.isVisible()) continue;
            g_uimgr->set_window_pos_follow_scale(window.nIndex, x, window.y());
            x += window.originalWidth();
        }
        rise(backWindow, shown.nSpeed);
    }

private:
    const widget backWindow = child("Panel_1");
    const std::array<widget, 8> windows{child("Panel_1/Image_1"), child("Panel_1/Image_1_0"), child("Panel_1/Image_1_1"), child("Panel_1/Image_1_2"),
                                        child("Panel_1/Image_1_3"), child("Panel_1/Image_1_4"), child("Panel_1/Image_1_5"), child("Panel_1/Image_1_6")};
};

// A word that is a picture.
class uiIconWindow final : public uiBattleWord {
public:
    uiIconWindow(const glyph& word) : uiBattleWord("uiIconWindow", "wz_d.csd") {
        const auto iconView = child("Image_1");
        iconView.setImage(word.sRes);
        iconView.setSize(word.w, word.h);
    }
    void setData(const popText& shown) override { rise(mainWindow, shown.nSpeed); }
};

class uiTextWindow final : public uiBattleWord {
public:
    uiTextWindow() : uiBattleWord("uiTextWindow", "wz_text.csd") { textView.setText(""); }
    void setData(const popText& shown) override {
        textView.setText(shown.text);
        rise(mainWindow, shown.nSpeed);
    }

private:
    const widget textView = child("Text_1");
};

} // namespace

void uiBattleWord::rise(widget animated, double nSpeed) {
    // The rate is divided by the time scale: at scale 2 the same nSpeed sets half the rate.
    animated.setAnimationSpeed(nSpeed * nFramePerSecond / getTimeScale(), true);
    animated.playAnimation({.bChildren = true}, frameRange{0, 50});
}

// The kinds of digits, such as EAPTT_HP_STRIKE, stand in the same enum but are no message types.
// They give null like an unknown number, so the caller has to check.
owned<uiBattleWord> makeBattleWord(int nType) {
    switch (nType) {
    case EAPTT_HP: return makeOwned<uiNumWindow>();
    case EAPTT_TEXT: return makeOwned<uiTextWindow>();
    case EAPTT_BLOCK: return makeOwned<uiIconWindow>(glyph{"wz_gd", 48, 24});
    case EAPTT_MISS: return makeOwned<uiIconWindow>(glyph{"wz_sb", 49, 24});
    default: return nullptr;
    }
}
