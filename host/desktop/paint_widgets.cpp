// What the widgets look like: parchment and gold over dark wood.
#include "host/desktop/figures.h"
#include "host/desktop/view.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr colour rimGold{236, 190, 98}, deepGold{190, 132, 48}, darkBrown{74, 44, 18}, ivory{255, 246, 220};

// Only the upper end is limited, so f must not be negative. Alpha is kept.
colour faded(colour c, double f) { return {std::min(int(c.r * f), 255), std::min(int(c.g * f), 255), std::min(int(c.b * f), 255), c.a}; }

// Decides whether writing gets a shadow: ivory weighs about 246 and does, darkBrown about 50 and
// does not.
bool isBright(colour c) { return 0.3 * c.r + 0.6 * c.g + 0.1 * c.b > 150; }   // as an eye sees it

struct widgetPainter {
    canvas& to;
    const widgetTree& tree;
    const stage& scene;

    // The rim is what remains visible of the outer box, 2 wide. The inner rounding is smaller by
    // the same 2, which keeps the rim even around the corners, and stops at 0.
    void frame(rect r, double nRound, colour edge, colour top, colour bottom) const {
        to.box(r, nRound, edge, faded(edge, 0.7));
        to.box({r.x + 2, r.y + 2, r.w - 4, r.h - 4}, std::max(0.0, nRound - 2), top, bottom);
    }

    // Lays the text out within the width of r and centres the block by height. Each line is then
    // moved sideways on its own.
    void write(std::string_view str, bool bMarkup, int nSize, colour ink, rect r, std::string_view strAlign, bool bShadow = false) const {
        const auto block = layText(str, bMarkup, nSize, ink, r.w);
        const double nShare = strAlign == "center" ? 0.5 : strAlign == "right" ? 1 : 0;   // of the room that a line leaves
        // A block taller than its place starts at the top instead of sticking out above it.
        const double y = r.y + std::max(0.0, (r.h - block.h) / 2);
        for (const auto& piece : block.pieces) {
            // wLine is the width of the whole line, so all its pieces move together. A line of 120
            // in a place of 200 moves by 40 when centred and by 80 at the right.
            const double x = r.x + (r.w - piece.wLine) * nShare;
            if (bShadow || isBright(piece.ink)) {   // stands out from any ground
                auto shadow = piece;
                shadow.ink = {0, 0, 0, 150};
                to.text(shadow, x + 1, y + 2);
            }
            to.text(piece, x, y);
        }
    }
    void sign(std::string_view str, rect r, double nShare, colour ink = ivory, bool bShadow = true) const {   // as large as the place allows
        // Measuring at size 100 and dividing by 100 gives the width for each unit of type size. In
        // a place 80 wide and 60 high with nShare 0.5, a sign of width 1 gets size 30, one of
        // width 4 only 20. size() counts bytes, so a single character beyond ASCII is measured
        // too.
        const double nWide = str.size() == 1 ? 0.45 : std::max(0.6, layText(str, false, 100, {}, 0).w / 100);   // a digit has air at its sides
        // The extra 20 on both sides keeps the centre and gives a sign that just fits room not to
        // wrap.
        write(str, false, static_cast<int>(std::min(r.h * nShare, r.w / nWide)), ink, {r.x - 20, r.y, r.w + 40, r.h}, "center", bShadow);
    }

    // An alpha of 0 means that no ink was set. A named picture then gets a colour from the hash of
    // its name, the same each time within a run.
    colour inkOf(const picture& shown, const std::string& strName) const {
        if (shown.ink.a) return shown.ink;
        if (strName.empty()) return {120, 112, 124};
        const auto n = std::hash<std::string>{}(strName);
        // Three separate digits of n in base 120 give channels from 90 to 209: 14523 becomes 93,
        // 91, 91.
        return {90 + int(n % 120), 90 + int(n / 120 % 120), 90 + int(n / 14400 % 120)};
    }

    void image(const element& e, rect r) const {
        const auto shown = tree.pictures.find(e.strPicture);
        const colour ink = inkOf(shown, e.strPicture);
        // A word stands without any ground, and only lighter inks get a shadow.
        if (shown.eLook == picture::word) return sign(shown.strSign, r, shown.strSign.size() == 1 ? 1.4 : 1, ink, ink.r + ink.g + ink.b > 330);
        if (shown.eLook == picture::frame) return to.box(r, 8, ink, faded(ink, 0.7)), to.box({r.x + 3, r.y + 3, r.w - 6, r.h - 6}, 6, faded(ink, 0.45), faded(ink, 0.22));
        frame(r, 8, rimGold, faded(ink, 1.1), faded(ink, 0.6));
        sign(shown.strSign, r, 0.5);
    }

    void icon(const element& e, rect r) const {
        const auto shown = tree.pictures.find(e.strPicture);
        // The label's room is taken off before the circle is fitted: in 80 by 100 with type size
        // 20, the label keeps 26 and the circle gets 74.
        const double n = std::min(r.w, r.h - (e.strText.empty() ? 0 : e.nSize * 1.3)), cx = r.x + r.w / 2, cy = r.y + n / 2;
        to.disc(cx, cy + 3, n / 2, n / 2, {0, 0, 0, 90});
        to.disc(cx, cy, n / 2, n / 2, {255, 232, 160});
        to.disc(cx, cy, n / 2 - 3, n / 2 - 3, faded(inkOf(shown, e.strPicture), 0.75));
        sign(shown.strSign, {cx - n / 2, r.y, n, n}, 0.5);
        const rect label{r.x - 20, r.y + n, r.w + 40, r.h - n};
        if (!e.strText.empty() && isBright(e.ink)) {   // it may lie over a pale road
            const double w = layText(e.strText, e.bMarkup, e.nSize, e.ink, label.w).w + 12;
            to.box({cx - w / 2, label.y, w, label.h}, 8, {0, 0, 0, 100}, {0, 0, 0, 100});
        }
        write(e.strText, e.bMarkup, e.nSize, e.ink, label, "center");
    }

    // An avatar fills its widget, whatever camera the game has put before it.
    void model(const element& e, rect r) const {
        const auto found = scene.objects.find(e.nModel);
        // Elements without a model end here as well, since face calls this for each kind.
        if (found == scene.objects.end()) return;
        // Allows 2.1 units of height and 1.3 of width for a figure: a widget of 260 by 420 gives a
        // scale of 200. The feet stand 0.12 of that above the lower edge, leaving room for the
        // shadow.
        const double n = std::min(r.h / 2.1, r.w / 1.3);
        to.disc(r.x + r.w / 2, r.y + r.h - n * 0.12, n * 0.5, n * 0.12, {0, 0, 0, 80});
        to.enter(r.x + r.w / 2, r.y + r.h - n * 0.12, n);
        paintFigure(to, found->second);
        to.leave();
    }

    // r is a copy, so widening it for a scroll moves neither the content nor the clipping. A named
    // fill goes before the default ground of a panel.
    void ground(const element& e, rect r) const {
        if (e.strKind == "scroll") r = {r.x - 8, r.y - 6, r.w + 16, r.h + 12};   // the rim stays clear of what is cut off inside
        if (e.strFill == "paper") frame(r, 10, deepGold, {250, 240, 214}, {238, 221, 184});
        else if (e.strFill == "plate") frame(r, 8, deepGold, {66, 46, 66, 235}, {38, 26, 44, 235});
        else if (e.strFill == "shade") to.box(r, 0, {0, 0, 0, 150}, {0, 0, 0, 150});
        else if (e.strKind == "panel") to.box(r, 10, {34, 26, 44, 215}, {22, 16, 32, 230});
    }

    // Paints from back to front: the ground, what the kind asks for, and the model on top.
    void face(const element& e, rect r) const {
        ground(e, r);
        if (e.strKind == "button") {
            to.box({r.x, r.y + 3, r.w, r.h}, 12, {0, 0, 0, 90}, {0, 0, 0, 90});
            frame(r, 12, {255, 236, 170}, {246, 196, 92}, {214, 138, 44});
            // A button without text shows the sign of its picture instead.
            write(e.strText.empty() ? tree.pictures.find(e.strPicture).strSign : e.strText, e.bMarkup, e.nSize, darkBrown, r, "center");
        } else if (e.strKind == "icon") {
            icon(e, r);
        } else if (e.strKind == "image") {
            image(e, r);
        } else if (e.strKind == "bar") {
            to.box(r, r.h / 2, {20, 14, 20, 220}, {44, 34, 44, 220});
            // The percentage is clamped, so the filling cannot leave the bar: 50 in a bar 204 wide
            // gives 100 of the 200 inside the rim.
            const double w = (r.w - 4) * std::clamp(e.nPercent, 0.0, 100.0) / 100;
            if (w > 0) to.box({r.x + 2, r.y + 2, w, r.h - 4}, r.h / 2 - 2, faded(e.ink, 1.15), faded(e.ink, 0.6));
        } else if (e.strKind == "dot") {
            to.disc(r.x + r.w / 2, r.y + r.h / 2, r.w / 2, r.h / 2, {255, 240, 220});
            to.disc(r.x + r.w / 2, r.y + r.h / 2, r.w / 2 - 2, r.h / 2 - 2, {224, 40, 34});
            write("!", false, static_cast<int>(r.h * 0.7), {255, 255, 255}, r, "center");
        } else if (e.strKind == "input") {
            frame(r, 8, deepGold, {255, 252, 240}, {246, 238, 220});
            write(e.strText, e.bMarkup, e.nSize, darkBrown, {r.x + 10, r.y, r.w - 20, r.h}, "left");
        } else if (e.strKind == "check") {   // with a text it is a tab
            // A tab shows its state by its colours, a plain box by the tick; so bLit needs the
            // text as well.
            const bool bTab = !e.strText.empty(), bLit = e.bChecked && bTab;
            frame(r, 6, deepGold, bLit ? colour{246, 196, 92} : colour{250, 240, 214}, bLit ? colour{214, 138, 44} : colour{226, 206, 166});
            write(bTab ? e.strText : e.bChecked ? "✓" : "", e.bMarkup, bTab ? e.nSize : static_cast<int>(r.h * 0.8), darkBrown, r, "center");
        } else if (!e.strText.empty()) {
            const bool bPage = r.h > 2 * lineHeight(e.nSize) && e.strAlign != "center";   // a page of text begins at its top
            // With a height of 0 nothing is left to centre, so write begins at r.y.
            write(e.strText, e.bMarkup, e.nSize, e.ink, bPage ? rect{r.x, r.y, r.w, 0} : r, e.strAlign);
        }
        model(e, r);
    }

    // Draws an element and then its children inside the same enter and leave. Returning early for
    // an invisible one therefore hides its whole branch.
    void paint(const element& e) const {
        if (!e.bVisible) return;
        const auto r = tree.shown(e);
        const auto key = tree.look(e);
        if (key.alpha <= 0 || e.tint.a == 0) return;
        const double n = e.scaleX * key.scale;
        // Shifting by half of what scaling takes away keeps the centre in place: 200 wide at scale
        // 0.5 moves by 50 and covers 50 to 150. Of the disabled elements only buttons turn grey by
        // themselves.
        to.enter(r.x + r.w / 2 * (1 - n), r.y + r.h / 2 * (1 - n), n, {.alpha = key.alpha * e.tint.a / 255, .bGray = e.bGray || (!e.bEnabled && e.strKind == "button")});
        face(e, {0, 0, r.w, r.h});
        // Clipping starts after face, so the widened rim stays whole and only the children are
        // cut. It must end before leave, while the same coordinates hold.
        if (e.strKind == "scroll") to.clip({0, 0, r.w, r.h});
        for (const auto child : e.children) paint(tree.at(child));
        if (e.strKind == "scroll") to.unclip();
        to.leave();
    }

    // Veils the whole screen first, so the field stands out from the widgets.
    void paintInput(const inputField& input) const {
        const rect field{20, scene.height * 0.36, scene.width - 40, 56};
        to.box({0, 0, scene.width, scene.height}, 0, {0, 0, 0, 110}, {0, 0, 0, 110});
        frame(field, 10, rimGold, {255, 253, 244}, {246, 240, 224});
        // Stars are counted by characters, not bytes, so a letter of several bytes gives one star.
        // The bar at the end is the cursor.
        write((input.bPassword ? std::string(characterCount(input.str), '*') : input.str) + "|", false, 24, darkBrown, {field.x + 16, field.y, field.w - 32, field.h}, "left");
    }
};

} // namespace

// The order matters: the scene, the widgets from the root -1 down, and an open input field over
// both.
void paintScreen(canvas& to, const stage& scene, const widgetTree& tree) {
    const widgetPainter painter{to, tree, scene};
    paintStage(to, scene);
    painter.paint(tree.family(-1));
    if (tree.input.bOpen) painter.paintInput(tree.input);
}

// Draws through paintScreen on a canvas of the stage's size, whole pixels only, and returns what
// save reports.
bool saveScreen(const stage& scene, const widgetTree& widgets, const std::string& strFile) {
    canvas to(static_cast<int>(scene.width), static_cast<int>(scene.height));
    paintScreen(to, scene, widgets);
    return to.save(strFile);
}
