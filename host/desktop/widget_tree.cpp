#include "host/desktop/widget_tree.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <sstream>
#include <utility>

using namespace std::literals;

namespace {

// What a widget is when its layout says nothing else. Size 0 takes the room that is left, -1 is a line of text.
struct kindRow {
    std::string_view strTag;
    double w, h;
    bool bTouch;
    int nSize;
};
constexpr kindRow kinds[] = {
    {"node", 0, 0, false, 20},   {"panel", 0, 0, true, 20},
    {"touch", 0, 0, true, 20},   {"scroll", 0, 0, true, 20},   {"text", 0, -1, false, 20},  {"button", 120, 56, true, 22},
    {"image", 64, 64, false, 20}, {"bar", 0, 20, false, 16},   {"check", 36, 36, true, 20}, {"input", 0, 44, true, 20},
    {"icon", 72, 84, true, 16},  {"dot", 24, 24, false, 16},
};

const kindRow& kindOf(std::string_view strTag) {
    const auto row = std::ranges::find(kinds, strTag, &kindRow::strTag);
    return row == std::end(kinds) ? kinds[0] : *row;
}

constexpr std::string_view attributes[] = {"name", "use",   "x",     "y",       "w",    "h",       "right", "bottom", "size",  "color", "align",
                                           "fill", "picture", "touch", "hidden", "modal", "layer", "percent", "count", "from", "play", "gap"};

// The usual movements of a layout by name; others are written out as <at frame="15" dy="-40"/>.
const std::map<std::string_view, std::vector<keyFrame>> movements = {
    {"pop", {{0, 0, 0, 0, 0, 0.4, 0}, {8, 0, -10, 0, 0, 1.2}, {14, 0, -14}, {40, 0, -30}, {50, 0, -50, 0, 0, 1, 0}}},
    {"blink", {{0}, {50, 0, 0, 0, 0, 1.06, 0.45}, {100}}},
    {"fold", {{0}, {15, 0, 0, 0, 0, 0.2, 0}, {30}}},
    {"unfold", {{0, 0, 0, 0, 0, 0.2, 0}, {15}}},
};

colour colourOf(std::string_view str) {
    static const std::map<std::string_view, colour> names = {{"white", {255, 250, 235}}, {"gold", {255, 207, 84}}, {"brown", {71, 40, 10}},
                                                             {"red", {225, 50, 40}},     {"green", {60, 190, 70}}, {"gray", {170, 165, 155}}};
    if (const auto named = names.find(str); named != names.end()) return named->second;
    colour ink;
    std::istringstream(std::string(str)) >> ink.r >> ink.g >> ink.b;
    return ink;
}

// "row##" is row01, row02, ...
std::string numbered(std::string str, int n) {
    for (std::size_t at; (at = str.find('#')) != std::string::npos;) {
        const auto nWidth = std::min(str.find_first_not_of('#', at), str.size()) - at;
        auto strNumber = std::to_string(n);
        if (strNumber.size() < nWidth) strNumber.insert(0, nWidth - strNumber.size(), '0');
        str.replace(at, nWidth, strNumber);
    }
    return str;
}

} // namespace

void inputField::type(std::string_view strMore) {
    for (std::size_t n; !strMore.empty(); strMore.remove_prefix(n)) {
        n = characterLength(strMore);
        const auto c = static_cast<unsigned char>(strMore.front());
        const bool bWanted = c >= ' ' && c != 0x7f && (!bDigits || std::isdigit(c)) && (!bLetters || std::isalpha(c));
        if (bWanted && characterCount(str) < nMaxLength) str += strMore.substr(0, n);
    }
}

void inputField::erase() {
    while (!str.empty() && (str.back() & 0xc0) == 0x80) str.pop_back();
    if (!str.empty()) str.pop_back();
}

widgetTree::widgetTree(std::string strFolder, double width, double height, std::string strDrafts)
    : pictures(strFolder + "/pictures.txt"), strFolder(std::move(strFolder)), strDrafts(std::move(strDrafts)) {
    screen.box = {0, 0, width, height}, screen.ink = colourOf("white");
}

element& widgetTree::at(int w) {
    const auto found = elements.find(w);
    return found == elements.end() ? nobody = {} : found->second;
}
const element& widgetTree::at(int w) const { return const_cast<widgetTree*>(this)->at(w); }

// ---- layouts

pugi::xml_node widgetTree::layout(std::string_view strName) {
    auto [file, bNew] = layouts.try_emplace(std::string(strName.substr(0, strName.rfind(".csd"))));
    if (bNew)
        if (const auto read = file->second.load_file((strFolder + "/" + file->first + ".xml").c_str()); !read && read.status != pugi::status_file_not_found)
            tFaults.push_back(file->first + ": " + read.description());
    return file->second.document_element();
}

namespace {

double kindHeight(const pugi::xml_node& node) {
    const auto& kind = kindOf(node.name());
    return kind.h >= 0 ? kind.h : lineHeight(node.attribute("size").as_int(kind.nSize)); // a line of its text
}

// Where a widget stands in the room it is given: with its own size, that of its kind, or all that is left.
rect placed(const pugi::xml_node& node, rect room, double nKindWidth, double nKindHeight) {
    const auto along = [&](const char* strSize, const char* strNear, const char* strFar, double nAt, double nRoom, double nKind) {
        const double nNear = node.attribute(strNear).as_double(), nFar = node.attribute(strFar).as_double();
        const double n = node.attribute(strSize).as_double(nKind ? nKind : std::max(0.0, nRoom - nNear - nFar));
        return std::pair(nAt + (!node.attribute(strNear) && node.attribute(strFar) ? nRoom - n - nFar : nNear), n);
    };
    const auto [x, w] = along("w", "x", "right", room.x, room.w, nKindWidth);
    const auto [y, h] = along("h", "y", "bottom", room.y, room.h, nKindHeight);
    return {x, y, w, h};
}

} // namespace

// Rows and columns only place what they hold; they are no widgets, so positions stay those of the widget around them.
void widgetTree::fill(const pugi::xml_node& node, int parent, rect room, int nRepeat) {
    const bool bRow = node.name() == "row"sv, bColumn = node.name() == "column"sv;
    std::vector<std::pair<pugi::xml_node, int>> children;
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element && child.name() != "at"sv)
            for (int i = 0; i < child.attribute("count").as_int(1); ++i) children.emplace_back(child, child.attribute("count") ? i + child.attribute("from").as_int(1) : nRepeat);

    // Along the way, children without a size of their own share what is left.
    const auto extent = [&](const pugi::xml_node& child) { return child.attribute(bRow ? "w" : "h").as_double(bColumn ? kindHeight(child) : 0); };
    const double nGap = node.attribute("gap").as_double(8);
    double nRest = (bRow ? room.w : room.h) - nGap * (static_cast<double>(children.size()) - 1), nShares = 0;
    for (const auto& [child, i] : children) nRest -= extent(child), nShares += extent(child) == 0;

    for (const auto& [child, i] : children) {
        rect box = placed(child, room, kindOf(child.name()).w, kindHeight(child));
        const double n = extent(child) ? extent(child) : nRest / nShares;
        if (bRow) box = placed(child, {room.x, room.y, n, room.h}, 0, 0), room.x += n + nGap;
        if (bColumn) box = placed(child, {room.x, room.y, room.w, n}, 0, 0), room.y += n + nGap;
        if (child.name() == "row"sv || child.name() == "column"sv) fill(child, parent, box, i);
        else build(child, parent, box, i);
    }
}

int widgetTree::build(const pugi::xml_node& node, int parent, rect box, int nRepeat) {
    const auto get = [&](const char* strName) { return node.attribute(strName); };
    for (const auto& a : node.attributes())
        if (std::ranges::find(attributes, a.name()) == std::end(attributes)) tFaults.push_back("<"s + node.name() + "> has no " + a.name());
    if (node && !std::ranges::count(kinds, node.name(), &kindRow::strTag)) tFaults.push_back("there is no <"s + node.name() + ">");

    const int id = ++nLast;
    element& e = elements[id];
    e.id = id, e.parent = parent, e.box = box;
    e.strKind = node.name(), e.strName = numbered(get("name").value(), nRepeat);
    e.strText = numbered(node.text().get(), nRepeat), e.strPicture = numbered(get("picture").value(), nRepeat);
    e.strFill = get("fill").value(), e.strAlign = get("align").value();
    e.nSize = get("size").as_int(kindOf(node.name()).nSize);
    e.nLayer = get("layer").as_int(1), e.nPercent = get("percent").as_double(100);
    e.bVisible = !get("hidden"), e.bModal = get("modal").as_bool(), e.bTouch = kindOf(node.name()).bTouch || get("touch");
    e.ink = get("color") ? colourOf(get("color").value()) : e.strFill == "paper" ? colourOf("brown") : family(parent).ink;
    if (const auto play = movements.find(get("play").value()); play != movements.end()) e.timeline = play->second;
    for (const auto& key : node.children("at")) {
        const auto n = [&](const char* strName, double nElse = 0) { return key.attribute(strName).as_double(nElse); };
        e.timeline.push_back({n("frame"), n("dx"), n("dy"), n("dw"), n("dh"), n("scale", 1), n("alpha", 1)});
    }

    (parent == -1 ? screen : at(parent)).children.push_back(id);
    if (get("use")) fill(layout(get("use").value()), id, {0, 0, box.w, box.h}, nRepeat);
    fill(node, id, {0, 0, box.w, box.h}, nRepeat);
    return id;
}

int widgetTree::load(std::string_view strLayout, int parent) {
    const auto node = layout(strLayout);
    const auto& around = family(parent).box;
    const auto root = build(node, parent, placed(node, {0, 0, around.w, around.h}, 0, 0), 1);
    at(root).strName = strLayout.substr(0, strLayout.rfind(".csd"));
    at(root).bMissing = !node;
    raise(root);
    return root;
}

void widgetTree::erase(int w) {
    const auto found = elements.find(w);
    if (found == elements.end()) return;
    reportFaults(w);
    auto& siblings = found->second.parent == -1 ? screen.children : at(found->second.parent).children;
    std::erase(siblings, w);
    for (const auto child : std::vector(found->second.children)) erase(child);
    elements.erase(found);
}

void widgetTree::raise(int w) {
    if (std::erase(screen.children, w) == 0) return;
    const auto above = std::ranges::find_if(screen.children, [&](int other) { return at(other).nLayer > at(w).nLayer; });
    screen.children.insert(above, w);
}

void widgetTree::adopt(int parent, int w) {
    if (!elements.contains(w) || (parent != -1 && !elements.contains(parent))) return;
    std::erase((at(w).parent == -1 ? screen : at(at(w).parent)).children, w);
    at(w).parent = parent;
    (parent == -1 ? screen : at(parent)).children.push_back(w);
}

// The nearest match counts: a cell and the panel inside it may both hold a "Text_1".
int widgetTree::find(int parent, std::string_view strName) const {
    for (std::vector<int> level = family(parent).children, next; !level.empty(); level = std::exchange(next, {}))
        for (const auto w : level) {
            if (at(w).strName == strName) return w;
            next.insert(next.end(), at(w).children.begin(), at(w).children.end());
        }
    return -1;
}

// ---- timelines

// One length for a whole layout: its root goes on until the last of its parts is at its end.
int widgetTree::lastFrame(int w, bool bChildren) const {
    const auto& e = at(w);
    int nLast = e.timeline.empty() ? 0 : static_cast<int>(e.timeline.back().nFrame);
    if (bChildren)
        for (const auto child : e.children) nLast = std::max(nLast, lastFrame(child, true));
    return nLast;
}

void widgetTree::step(double fSeconds) {
    for (auto& [id, e] : elements) {
        if (!e.bPlaying) continue;
        e.fFrame += fSeconds * e.fSpeed;
        if (e.fFrame < e.frames.nEnd) continue;
        if (e.animation.bLoop && e.frames.nEnd > e.frames.nStart) {
            if (e.loop.nEnd > e.loop.nStart) e.frames = e.loop;
            e.fFrame = e.frames.nStart + std::fmod(e.fFrame - e.frames.nStart, e.frames.nEnd - e.frames.nStart);
        } else {
            e.fFrame = e.frames.nEnd, e.bPlaying = false;
            if (e.animation.bHideAtEnd) e.bVisible = false;
        }
    }
}

keyFrame widgetTree::look(const element& e) const {
    if (e.timeline.empty()) return {};
    const auto next = std::ranges::find_if(e.timeline, [&](const keyFrame& key) { return key.nFrame >= e.fFrame; });
    if (next == e.timeline.end()) return e.timeline.back();
    if (next == e.timeline.begin()) return *next;
    const keyFrame &a = *std::prev(next), &b = *next;
    const auto mix = [f = (e.fFrame - a.nFrame) / (b.nFrame - a.nFrame)](double from, double to) { return from + (to - from) * f; };
    return {e.fFrame, mix(a.dx, b.dx), mix(a.dy, b.dy), mix(a.dw, b.dw), mix(a.dh, b.dh), mix(a.scale, b.scale), mix(a.alpha, b.alpha)};
}

rect widgetTree::shown(const element& e) const {
    const auto key = look(e);
    return {e.box.x + key.dx, e.box.y + key.dy, e.box.w + key.dw, e.box.h + key.dh};
}

bool widgetTree::isShown(int w) const {
    if (at(w).id < 0) return false;
    for (; w >= 0; w = at(w).parent)
        if (!at(w).bVisible) return false;
    return true;
}

rect widgetTree::onScreen(int w) const {
    auto box = shown(at(w));
    for (w = at(w).parent; w >= 0; w = at(w).parent) {
        const auto around = shown(at(w));
        box.x += around.x, box.y += around.y;
    }
    return box;
}

// ---- touches

const element* widgetTree::hit(const element& e, double x, double y) const {
    if (!e.bVisible || look(e).alpha < 0.1) return nullptr;
    if (e.parent == -1 && !e.bEnabled) return nullptr; // a disabled window lets touches through, a disabled button keeps them
    const auto box = shown(e);
    x -= box.x, y -= box.y;
    const bool bInside = x >= 0 && y >= 0 && x < box.w && y < box.h;
    if (bInside || e.strKind != "scroll")
        for (auto child = e.children.rbegin(); child != e.children.rend(); ++child)
            if (const auto found = hit(at(*child), x, y)) return found;
    return e.bModal || (e.bTouch && bInside) ? &e : nullptr;
}

int widgetTree::hit(double x, double y) const {
    const auto found = hit(screen, x, y);
    return found ? found->id : -1;
}

void widgetTree::report(touchKind kind, double x, double y) {
    const auto tell = [&](int w) {
        for (auto up = w; up != -1; up = at(up).parent)
            if (!at(up).bEnabled || !at(up).bVisible) return;
        if (elements.contains(w)) onTouch(kind, w, std::string(at(w).strName), x, y);
    };
    tell(pressed);
    if (kind != touchKind::click && scrolled != pressed) tell(scrolled);
}

void widgetTree::press(double x, double y) {
    pressed = scrolled = hit(x, y);
    while (scrolled != -1 && at(scrolled).strKind != "scroll") scrolled = at(scrolled).parent;
    startX = lastX = x, startY = lastY = y, bDragged = false;
    report(touchKind::begin, x, y);
}

void widgetTree::drag(double x, double y) {
    bDragged = bDragged || std::hypot(x - startX, y - startY) > 10;
    if (bDragged) report(touchKind::move, x - std::exchange(lastX, x), y - std::exchange(lastY, y));
}

void widgetTree::lift(double x, double y) {
    const bool bClick = !bDragged && hit(x, y) == pressed;
    report(touchKind::end, x, y);
    if (bClick) report(touchKind::click, x, y);
    pressed = scrolled = -1;
}

bool widgetTree::tap(int w) {
    const auto box = onScreen(w);
    const double x = box.x + box.w / 2, y = box.y + box.h / 2;
    if (w < 0 || hit(x, y) != w) return false;
    press(x, y), lift(x, y);
    return true;
}

std::vector<std::string> widgetTree::untidy(int w) const {
    std::vector<std::string> found;
    const auto& e = at(w);
    const auto tell = [&](const element& child, const std::string& str) { found.push_back(e.strName + ": " + child.strKind + " " + (child.strName.empty() ? child.strText : child.strName) + " " + str); };
    for (const auto id : e.children) {
        const auto& child = at(id);
        const auto& box = child.box;
        const bool bButton = child.strKind == "button" || child.strKind == "icon" || child.strKind == "check" || child.strKind == "input";
        if (layText(child).h > box.h + 1 && !child.strText.empty() && child.strKind != "icon") tell(child, "does not hold its text");
        if (e.strKind != "scroll" && child.strKind != "dot" && (box.x < -1 || box.y < -1 || box.x + box.w > e.box.w + 1 || box.y + box.h > e.box.h + 1)) tell(child, "stands out of it");
        for (const auto other : e.children) {
            const auto& b = at(other);
            if (bButton && b.bTouch && b.strKind != "touch" && other < id && b.bVisible && child.bVisible && b.box.x < box.x + box.w - 1 && box.x < b.box.x + b.box.w - 1 && b.box.y < box.y + box.h - 1 && box.y < b.box.y + b.box.h - 1)
                tell(child, "overlaps " + b.strName);
        }
        const auto below = untidy(id);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

// ---- what a layout lacks

std::string widgetTree::path(int w) const {
    if (w < 0) return "(screen)";
    const auto& e = at(w);
    return e.parent < 0 ? e.strName : path(e.parent) + "/" + e.strName;
}

int widgetTree::findPath(std::string_view strPath) const {
    int found = -1;
    while (!strPath.empty()) {
        const auto nEnd = std::min(strPath.find('/'), strPath.size());
        found = find(found, strPath.substr(0, nEnd));
        if (found < 0) return -1;
        strPath.remove_prefix(std::min(nEnd + 1, strPath.size()));
    }
    return found;
}

int widgetTree::lookUp(int parent, std::string_view strName) {
    if (parent >= 0 && at(parent).id < 0) return -1;
    const int found = find(parent, strName);
    // In a window that is drafted, cell/Text_1 and cell/Panel_1/Text_1 are two widgets.
    if (found >= 0 && !(at(found).bMissing && at(found).parent != parent)) return found;
    const int id = ++nLast;
    auto& e = elements[id];
    e.id = id, e.parent = parent, e.strKind = "node", e.strName = strName, e.bMissing = true;
    e.nSize = 20, e.box = {0, 0, 120, 40}; // lists need some size
    (parent < 0 ? screen : at(parent)).children.push_back(id);
    return id;
}

void widgetTree::use(int w, std::string_view strKind) {
    if (auto& e = at(w); e.bMissing && e.strKind == "node") e.strKind = strKind;
}

void widgetTree::expectTouch(int w, bool bDrag) {
    use(w, bDrag ? "scroll" : "button");
    (bDrag ? at(w).bWantsDrags : at(w).bWantsTaps) = true;
}

void widgetTree::tell(std::string strFault) {
    if (std::ranges::find(tFaults, strFault) == tFaults.end()) tFaults.push_back(std::move(strFault));
}

void widgetTree::reportFaults(int w) {
    const auto& e = at(w);
    if (!e.bMissing) {
        if (e.bWantsDrags && e.strKind != "scroll") tell(path(w) + " is dragged: make it a <scroll>, so that drags that start on its parts reach it");
        else if (e.bWantsTaps && !e.bTouch && !e.bModal) tell(path(w) + " is listened to, but takes no touches: give it touch=\"1\"");
        return;
    }
    auto strFault = e.parent < 0 ? "there is no layout " + e.strName + ".xml" : path(e.parent) + " lacks <" + e.strKind + " name=\"" + e.strName + "\"/>";
    if (e.parent < 0 && !strDrafts.empty()) draft(w), strFault += "; a draft is in " + strDrafts;
    if (e.parent < 0 || !at(e.parent).bMissing) tell(std::move(strFault));
}

namespace {

// "row002" after "row001" is one more of its kind when it holds the same; together they are "row###" with a count.
bool joins(pugi::xml_node row, const pugi::xml_node& next) {
    std::string strName = row.attribute("name").value();
    int nFrom = row.attribute("from").as_int(1);
    const int nCount = row.attribute("count").as_int(1);
    if (!row.attribute("count")) {
        const auto nEnd = strName.find_last_of("0123456789");
        if (nEnd == strName.npos) return false;
        const auto nBegin = strName.find_last_not_of("0123456789", nEnd) + 1;
        nFrom = std::atoi(strName.c_str() + nBegin);
        strName.replace(nBegin, nEnd + 1 - nBegin, nEnd + 1 - nBegin, '#');
    }
    const auto inside = [](const pugi::xml_node& node) {
        std::ostringstream text;
        for (const auto& child : node.children()) child.print(text, "", pugi::format_raw);
        return text.str();
    };
    if (std::string_view(row.name()) != next.name() || numbered(strName, nFrom + nCount) != next.attribute("name").value() || inside(row) != inside(next)) return false;
    for (const char* strOld : {"name", "from", "count"}) row.remove_attribute(strOld);
    row.append_attribute("name") = strName.c_str();
    if (nFrom != 1) row.append_attribute("from") = nFrom;
    row.append_attribute("count") = nCount + 1;
    return true;
}

} // namespace

// The names that a window looked up, one below the other: a start for the person who lays it out.
void widgetTree::draft(int root) const {
    pugi::xml_document document;
    const auto write = [&](const auto& self, pugi::xml_node parent, const element& e) -> void {
        for (const auto id : e.children) {
            const auto& child = at(id);
            auto node = parent.append_child(child.strKind.c_str());
            node.append_attribute("name") = child.strName.c_str();
            if (!child.children.empty()) self(self, node.append_child("column"), child);
            if (joins(node.previous_sibling(), node)) parent.remove_child(node);
        }
    };
    auto top = document.append_child("node");
    write(write, top.append_child("column"), at(root));
    std::filesystem::create_directories(strDrafts);
    document.save_file((strDrafts + "/" + at(root).strName + ".xml").c_str(), "  ", pugi::format_indent | pugi::format_no_declaration);
}
