#include "host/desktop/view.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr colour gold{236, 190, 98}, deepGold{190, 132, 48}, darkBrown{74, 44, 18};

// The game names pictures that have no file here. A sign stands for each: digits and words as they are, one character in a
// frame. A name that is a character is its own sign; all others are plain tiles.
struct sign {
    std::string_view strPicture, strSigns; // the last two digits of the name count the characters, unless the name is whole
    colour ink{0, 0, 0, 0};                // of the words or the tile; none: a colour of its own for each name
};
constexpr sign signs[] = {
    {"wz_gd", "格挡", {120, 200, 255}}, {"wz_sb", "闪避", {190, 255, 190}}, {"wz_a0", "-0123456789", {255, 84, 60}}, {"wz_b0", "+0123456789", {110, 240, 90}}, {"wz_c0", "-0123456789", {255, 190, 40}},
    {"ui_zc_an013", "聊"}, {"ui_liaotian001", "战"}, {"ui_chongzhi_012", "钻", {90, 190, 250}}, {"ui_sc_016", "币", {230, 170, 40}},
    // Frames of the qualities, gems by colour, titles of the dialog
    {"ui_bb_020", "", {190, 190, 190}}, {"ui_bb_021", "", {60, 200, 70}}, {"ui_bb_022", "", {50, 130, 250}}, {"ui_bb_023", "", {190, 70, 210}}, {"ui_bb_024", "", {240, 160, 40}},
    {"ui_qianghua_032", "", {230, 60, 60}}, {"ui_qianghua_034", "", {70, 130, 250}}, {"ui_qianghua_035", "", {70, 200, 110}}, {"ui_qianghua_033", "", {240, 200, 60}},
    {"ui_ty_012", "快速战斗", {150, 90, 20}}, {"ui_ty_008", "批量出售", {150, 90, 20}}, {"ui_ty_007", "宝石升级", {150, 90, 20}}, {"ui_ty_009", "物品详情", {150, 90, 20}}, {"ui_ty_010", "购买背包", {150, 90, 20}},
    {"ui_ty_011", "装备过滤", {150, 90, 20}}, {"ui_ty_013", "战斗设置", {150, 90, 20}},
};

colour faded(colour c, double f) { return {int(c.r * f), int(c.g * f), int(c.b * f), c.a}; }
colour tint(std::string_view strName) {
    const auto n = std::hash<std::string_view>{}(strName);
    return {90 + int(n % 120), 90 + int(n / 120 % 120), 90 + int(n / 14400 % 120)};
}

void frame(canvas& to, rect r, double nRound, colour edge, colour top, colour bottom) {
    to.box(r, nRound, edge, faded(edge, 0.7));
    to.box({r.x + 2, r.y + 2, r.w - 4, r.h - 4}, std::max(0.0, nRound - 2), top, bottom);
}

void write(canvas& to, std::string_view str, bool bMarkup, int nSize, colour ink, rect r, std::string_view strAlign, bool bShadow) {
    const auto block = layText(str, bMarkup, nSize, ink, r.w);
    const double x = strAlign == "center" ? r.x + (r.w - block.w) / 2 : strAlign == "right" ? r.x + r.w - block.w : r.x;
    const double y = r.y + std::max(0.0, (r.h - block.h) / 2);
    for (auto piece : block.pieces) {
        if (bShadow) {
            auto shadow = piece;
            shadow.ink = {0, 0, 0, 150};
            to.text(shadow, x + 1, y + 2);
        }
        to.text(piece, x, y);
    }
}

void face(canvas& to, const element& e, rect r) {
    const auto look = [&](colour c) { return e.bGray || !e.bEnabled ? colour{(c.r + c.g + c.b) / 3, (c.r + c.g + c.b) / 3, (c.r + c.g + c.b) / 3, c.a} : c; };
    const auto known = std::ranges::find_if(signs, [&](const sign& s) { return e.strPicture.starts_with(s.strPicture); });
    const bool bKnown = known != std::end(signs), bWord = bKnown && known->strSigns.size() > 3;
    std::string_view strSign = bKnown ? known->strSigns : e.strPicture.find('_') == e.strPicture.npos ? std::string_view(e.strPicture) : "";
    if (bWord && e.strPicture != known->strPicture) strSign = strSign.substr(std::strtoul(e.strPicture.c_str() + known->strPicture.size(), nullptr, 10), 1);

    if (e.strKind == "scroll") r = {r.x - 8, r.y - 6, r.w + 16, r.h + 12}; // the rim stays clear of what is cut off inside
    if (e.strFill == "paper") frame(to, r, 10, deepGold, {250, 240, 214}, {238, 221, 184});
    else if (e.strFill == "plate") frame(to, r, 8, deepGold, {66, 46, 66, 235}, {38, 26, 44, 235});
    else if (e.strFill == "shade") to.box(r, 0, {0, 0, 0, 150}, {0, 0, 0, 150});
    else if (e.strKind == "panel") to.box(r, 10, {34, 26, 44, 215}, {22, 16, 32, 230});

    if (e.strKind == "button") {
        to.box({r.x, r.y + 3, r.w, r.h}, 12, {0, 0, 0, 90}, {0, 0, 0, 90});
        frame(to, r, 12, look({255, 236, 170}), look({246, 196, 92}), look({214, 138, 44}));
        write(to, e.strText, e.bMarkup, e.nSize, darkBrown, r, "center", false);
    } else if (e.strKind == "icon") {
        const double n = std::min(r.w, r.h - e.nSize * 1.3), cx = r.x + r.w / 2, cy = r.y + n / 2;
        to.disc(cx, cy + 3, n / 2, n / 2, {0, 0, 0, 90});
        to.disc(cx, cy, n / 2, n / 2, look({255, 232, 160}));
        to.disc(cx, cy, n / 2 - 3, n / 2 - 3, look(faded(tint(strSign), 0.75)));
        write(to, strSign, false, int(n * 0.5), {255, 246, 220}, {r.x, r.y, r.w, n}, "center", true);
        write(to, e.strText, false, e.nSize, e.ink, {r.x - 20, r.y + n, r.w + 40, r.h - n}, "center", true);
    } else if (e.strKind == "bar") {
        to.box(r, r.h / 2, {20, 14, 20, 220}, {44, 34, 44, 220});
        const double w = (r.w - 4) * std::clamp(e.nPercent, 0.0, 100.0) / 100;
        if (w > 0) to.box({r.x + 2, r.y + 2, w, r.h - 4}, r.h / 2 - 2, e.ink, faded(e.ink, 0.6));
    } else if (e.strKind == "dot") {
        to.disc(r.x + r.w / 2, r.y + r.h / 2, r.w / 2, r.h / 2, {255, 240, 220});
        to.disc(r.x + r.w / 2, r.y + r.h / 2, r.w / 2 - 2, r.h / 2 - 2, {224, 40, 34});
        write(to, "!", false, int(r.h * 0.7), {255, 255, 255}, r, "center", false);
    } else if (e.strKind == "image" && bWord) {
        write(to, strSign, false, int(r.h * (strSign.size() == 1 ? 1.4 : 1)), known->ink, {r.x - 20, r.y, r.w + 40, r.h}, "center", true);
    } else if (e.strKind == "image") {
        const colour tile = look(bKnown && known->ink.a > 0 ? known->ink : tint(e.strPicture));
        frame(to, r, 8, gold, tile, faded(tile, 0.6));
        write(to, strSign, false, int(std::min(r.w, r.h) * 0.5), {255, 246, 220}, r, "center", true);
    } else if (e.strKind == "input") {
        frame(to, r, 8, deepGold, {255, 252, 240}, {246, 238, 220});
        write(to, e.strText, false, e.nSize, darkBrown, {r.x + 10, r.y, r.w - 20, r.h}, "left", false);
    } else if (e.strKind == "check") {
        const bool bTab = !e.strText.empty(), bLit = e.bChecked && bTab;
        frame(to, r, 6, deepGold, bLit ? colour{246, 196, 92} : colour{250, 240, 214}, bLit ? colour{214, 138, 44} : colour{226, 206, 166});
        write(to, bTab ? e.strText : e.bChecked ? "✓" : "", false, bTab ? e.nSize : int(r.h * 0.9), darkBrown, r, "center", false);
    } else if (!e.strText.empty()) {
        write(to, e.strText, e.bMarkup, e.nSize, e.ink, r, e.strAlign, e.ink.r + e.ink.g + e.ink.b > 520);
    }
}

void paint(canvas& to, const widgetTree& tree, const element& e) {
    if (!e.bVisible) return;
    const auto r = tree.shown(e);
    const auto key = tree.look(e);
    const double sx = e.scaleX * key.scale;
    to.enter(r.x + r.w / 2 * (1 - sx), r.y + r.h / 2 * (1 - sx), sx, key.alpha);
    face(to, e, {0, 0, r.w, r.h});
    if (e.strKind == "scroll") to.clip({0, 0, r.w, r.h});
    for (const auto child : e.children) paint(to, tree, tree.at(child));
    if (e.strKind == "scroll") to.unclip();
    to.leave();
}

} // namespace

void paintStage(canvas& to, const stage& scene);

void paintScreen(canvas& to, const stage& scene, const widgetTree& tree) {
    paintStage(to, scene);
    const auto& screen = tree.family(-1);
    paint(to, tree, screen);
    if (!tree.input.bOpen) return;
    const rect field{20, screen.box.h * 0.36, screen.box.w - 40, 56};
    to.box({0, 0, screen.box.w, screen.box.h}, 0, {0, 0, 0, 110}, {0, 0, 0, 110});
    frame(to, field, 10, gold, {255, 253, 244}, {246, 240, 224});
    write(to, (tree.input.bPassword ? std::string(tree.input.str.size(), '*') : tree.input.str) + "|", false, 24, darkBrown, {field.x + 16, field.y, field.w - 32, field.h}, "left", false);
}

bool saveScreen(const stage& scene, const widgetTree& widgets, const std::string& strFile) {
    canvas to(static_cast<int>(scene.width), static_cast<int>(scene.height));
    paintScreen(to, scene, widgets);
    return to.save(strFile);
}
