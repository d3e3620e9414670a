// How layouts become widgets; what is wrong with a layout, and what it lacks.
#include "host/desktop/widget_tree.h"

#include <algorithm>
#include <filesystem>
#include <sstream>

using namespace std::literals;

namespace {

// What a widget is when its layout says nothing else. Size 0 takes the room that is left, -1 is a line of text. Any widget may
// have fill="paper", "plate" or "shade". A text begins at the top of a box for more than two lines, and in the middle of others.
// A window lies in a layer: 0 the pages, 1 most windows, 2 the lines of gains, 3 dialogs, reports and the guide, 4 notices, 5 cheers.
struct kindRow {
    // The tag as written in a layout, and then the strKind of the element built from it.
    std::string_view strTag;
    double w, h;
    bool bTouch;
    // The size of the text, unless the layout gives one; for a kind with height -1 it also decides
    // the height.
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
    // A tag that is not in the table is treated as the first row, so "node" has to stay there.
    return row == std::end(kinds) ? kinds[0] : *row;
}

// build() reports an attribute that is missing from this list, so one that is newly read has to be
// added here too. The attributes of "at" are not checked against it.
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
    // Three numbers with blanks between them: "60 190 70" is the same as "green". A comma would
    // end the reading after the first number.
    std::istringstream(std::string(str)) >> ink.r >> ink.g >> ink.b;
    return ink;
}

// "row##" is row01, row02, ...
std::string numbered(std::string str, int n) {
    // Each turn replaces one run of # by digits, so the loop ends when no run is left.
    for (std::size_t at; (at = str.find('#')) != std::string::npos;) {
        // A run at the end of the text has nothing after it, hence the min with the size. For
        // "row##" and 3 the width is 2, so "3" becomes "03" and the name "row03"; 100 is wider
        // than the run and is written in full.
        const auto nWidth = std::min(str.find_first_not_of('#', at), str.size()) - at;
        auto strNumber = std::to_string(n);
        if (strNumber.size() < nWidth) strNumber.insert(0, nWidth - strNumber.size(), '0');
        str.replace(at, nWidth, strNumber);
    }
    return str;
}

} // namespace

pugi::xml_node widgetTree::layout(std::string_view strName) {
    // "shop.csd" and "shop" share one entry. A layout is read at its first use only; a failed read
    // leaves an empty document that is not tried again.
    auto [file, bNew] = layouts.try_emplace(std::string(strName.substr(0, strName.rfind(".csd"))));
    // A file that isn't there is no fault yet: the node returned is empty, load() marks the window
    // as missing, and reportFaults() tells of it.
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
        // A size in the layout comes first, then that of the kind, then the room between both
        // margins, but no less than 0. In a room 640 wide, x 10 and right 20 leave 610 for a
        // panel, while a button stays 120.
        const double n = node.attribute(strSize).as_double(nKind ? nKind : std::max(0.0, nRoom - nNear - nFar));
        // The far margin places the widget only when there is no near one: w 100 and right 20 in a
        // room of 640 give 640 - 100 - 20 = 520.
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
    // Every child once for each repetition, with the number that replaces the # in its names.
    // Count 3 from 5 gives 5, 6 and 7; a child without a count keeps the number of what it is in,
    // so the parts of row02 are numbered 2 as well. "at" is left out, as build() reads it as a key
    // frame.
    std::vector<std::pair<pugi::xml_node, int>> children;
    for (const auto& child : node.children())
        if (child.type() == pugi::node_element && child.name() != "at"sv)
            for (int i = 0; i < child.attribute("count").as_int(1); ++i) children.emplace_back(child, child.attribute("count") ? i + child.attribute("from").as_int(1) : nRepeat);

    // Along the way, children without a size of their own share what is left.
    const auto extent = [&](const pugi::xml_node& child) { return child.attribute(bRow ? "w" : "h").as_double(bColumn ? kindHeight(child) : 0); };
    const double nGap = node.attribute("gap").as_double(8);
    // The size is cast before 1 is taken off, since an unsigned 0 would wrap around. In a row 640
    // wide with gaps of 8, one child of 100 and two without a width leave 640 - 16 - 100 = 524, so
    // 262 for each of the two. Only a column counts the kind's own height; in a row a button
    // without w takes a share, not its 120.
    double nRest = (bRow ? room.w : room.h) - nGap * (static_cast<double>(children.size()) - 1), nShares = 0;
    for (const auto& [child, i] : children) nRest -= extent(child), nShares += extent(child) == 0;

    for (const auto& [child, i] : children) {
        rect box = placed(child, room, kindOf(child.name()).w, kindHeight(child));
        const double n = extent(child) ? extent(child) : nRest / nShares;
        // The child gets a cell of its own and no size from its kind, so it fills the cell unless
        // it has a size in the layout. Then the room's edge moves past the cell and the gap, to
        // where the next child begins.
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
    // The node is empty when its layout has no file; that is told by reportFaults() and not here.
    if (node && !std::ranges::count(kinds, node.name(), &kindRow::strTag)) tFaults.push_back("there is no <"s + node.name() + ">");

    // Ids only go up, so among siblings a smaller id was built earlier; untidy() relies on this.
    const int id = ++nLast;
    element& e = elements[id];
    e.id = id, e.parent = parent, e.box = box;
    e.strKind = node.name(), e.strName = numbered(get("name").value(), nRepeat);
    e.strText = numbered(node.text().get(), nRepeat), e.strPicture = numbered(get("picture").value(), nRepeat);
    e.strFill = get("fill").value(), e.strAlign = get("align").value();
    e.nSize = get("size").as_int(kindOf(node.name()).nSize);
    e.nLayer = get("layer").as_int(1), e.nPercent = get("percent").as_double(100);
    e.bVisible = !get("hidden").as_bool(), e.bModal = get("modal").as_bool(), e.bTouch = get("touch").as_bool(kindOf(node.name()).bTouch);
    const auto* strInk = get("color") ? get("color").value() : e.strFill == "paper" ? "brown" : e.strFill == "plate" ? "white" : nullptr;
    // Without a colour or a fill that implies one, text takes the ink of its parent. So the ink
    // has to be set before the children are built below.
    e.ink = strInk ? colourOf(strInk) : family(parent).ink;
    if (const auto play = movements.find(get("play").value()); play != movements.end()) e.timeline = play->second;
    for (const auto& key : node.children("at")) {
        const auto n = [&](const char* strName, double nElse = 0) { return key.attribute(strName).as_double(nElse); };
        // The order is frame, dx, dy, dw, dh, scale, alpha, as in the movements above. Frame 15
        // with dy -40 becomes {15, 0, -40, 0, 0, 1, 1}. Keys are added behind those of a named
        // movement and are not sorted, so they have to be written in order.
        e.timeline.push_back({n("frame"), n("dx"), n("dy"), n("dw"), n("dh"), n("scale", 1), n("alpha", 1)});
    }

    (parent == -1 ? screen : at(parent)).children.push_back(id);
    // The parts of the layout used come first and the node's own after them, in the same box. Only
    // the children of that layout are taken, not the attributes of its root.
    if (get("use")) fill(layout(get("use").value()), id, {0, 0, box.w, box.h}, nRepeat);
    fill(node, id, {0, 0, box.w, box.h}, nRepeat);
    return id;
}

int widgetTree::load(std::string_view strLayout, int parent) {
    const auto node = layout(strLayout);
    const auto& around = family(parent).box;
    // The root gets no size from its kind, so it fills its parent unless the layout says
    // otherwise. Without a file the node is empty, and the result is an empty window of the
    // parent's size, which lookUp() then fills with what the logic asks for.
    const auto root = build(node, parent, placed(node, {0, 0, around.w, around.h}, 0, 0), 1);
    // The name of the file replaces any name in the layout, as faults and drafts are told by it.
    at(root).strName = strLayout.substr(0, strLayout.rfind(".csd"));
    at(root).bMissing = !node;
    raise(root);
    return root;
}

// ---- what is wrong

std::vector<std::string> widgetTree::untidy(int w) const {
    std::vector<std::string> found;
    const auto& e = at(w);
    const auto tell = [&](const element& child, const std::string& str) { found.push_back(e.strName + ": " + child.strKind + " " + (child.strName.empty() ? child.strText : child.strName) + " " + str); };
    for (const auto id : e.children) {
        const auto& child = at(id);
        const auto& box = child.box;
        const bool bButton = child.strKind == "button" || child.strKind == "icon" || child.strKind == "check" || child.strKind == "input";
        // Measures allow one unit of tolerance, so that rounding is not reported.
        if (layText(child).h > box.h + 1 && !child.strText.empty() && child.strKind != "icon") tell(child, "does not hold its text");
        // What is dragged or lies in a scroll may be larger than what holds it, and a dot may sit
        // across an edge.
        if (!child.bWantsDrags && e.strKind != "scroll" && child.strKind != "dot" && (box.x < -1 || box.y < -1 || box.x + box.w > e.box.w + 1 || box.y + box.h > e.box.h + 1)) tell(child, "stands out of it");
        for (const auto other : e.children) {
            const auto& b = at(other);
            // Only siblings are compared, and the smaller id comes first, so a pair is told once
            // at most. The boxes have to share more than one unit: beside a button from 0 to 100,
            // one that begins at 99 passes and one at 98 is reported.
            if (bButton && b.bTouch && b.strKind != "touch" && !b.bWantsDrags && other < id && b.bVisible && child.bVisible && b.box.x < box.x + box.w - 1 && box.x < b.box.x + b.box.w - 1 && b.box.y < box.y + box.h - 1 && box.y < b.box.y + b.box.h - 1)
                tell(child, "overlaps " + b.strName);
        }
        const auto below = untidy(id);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

// ---- what a layout lacks

int widgetTree::lookUp(int parent, std::string_view strName) {
    // -1 as the parent means the screen; any other parent has to exist, or nothing is made up
    // below it.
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
    // The first use decides: after set_window_text a missing widget stays a "text", even if it is
    // listened to later. Widgets from a layout keep their kind.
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
    // A missing root is a missing file; anything else is named by the path of its parent.
    auto strFault = e.parent < 0 ? "there is no layout " + e.strName + ".xml" : path(e.parent) + " lacks <" + e.strKind + " name=\"" + e.strName + "\"/>";
    // The draft holds the names looked up so far, so reporting a window before it has been used
    // gives a thin one.
    if (e.parent < 0 && !strDrafts.empty()) draft(w), strFault += "; a draft is in " + strDrafts;
    // What is missing inside something missing is not told on its own: a lost layout gives one
    // line, not one for each of its widgets.
    if (e.parent < 0 || !at(e.parent).bMissing) tell(std::move(strFault));
}

namespace {

// "row002" after "row001" is one more of its kind when it holds the same; together they are "row###" with a count.
bool joins(pugi::xml_node row, const pugi::xml_node& next) {
    std::string strName = row.attribute("name").value();
    int nFrom = row.attribute("from").as_int(1);
    const int nCount = row.attribute("count").as_int(1);
    // The first time, the last run of digits becomes as many #: "row001" gives "row###" from 1. A
    // row that has already taken in others carries its pattern and its count. The first child has
    // no sibling before it, so its name is empty and this returns false.
    if (!row.attribute("count")) {
        const auto nEnd = strName.find_last_of("0123456789");
        if (nEnd == strName.npos) return false;
        const auto nBegin = strName.find_last_not_of("0123456789", nEnd) + 1;
        nFrom = std::atoi(strName.c_str() + nBegin);
        strName.replace(nBegin, nEnd + 1 - nBegin, nEnd + 1 - nBegin, '#');
    }
    // Contents are compared as text, so what is inside both has to be complete and written in the
    // same order.
    const auto inside = [](const pugi::xml_node& node) {
        std::ostringstream text;
        for (const auto& child : node.children()) child.print(text, "", pugi::format_raw);
        return text.str();
    };
    // The next name has to continue the numbers: from 1 with a count of 2 only "row003" joins, and
    // a gap begins a new group.
    if (std::string_view(row.name()) != next.name() || numbered(strName, nFrom + nCount) != next.attribute("name").value() || inside(row) != inside(next)) return false;
    // Removed and added again, so that they stand as name, from, count; from is left out when it
    // is 1, which fill() assumes anyway.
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
            // A node that has joined is counted in the one before it, so its own copy goes, and
            // the next one is again compared with the whole group.
            if (joins(node.previous_sibling(), node)) parent.remove_child(node);
        }
    };
    auto top = document.append_child("node");
    write(write, top.append_child("column"), at(root));
    std::filesystem::create_directories(strDrafts);
    document.save_file((strDrafts + "/" + at(root).strName + ".xml").c_str(), "  ", pugi::format_indent | pugi::format_no_declaration);
}
