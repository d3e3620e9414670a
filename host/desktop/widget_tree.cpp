/*
 * Keeps the widgets as elements by id, each with its parent's id and its children's ids, and
 * answers where they are and what a finger meets. Parent -1 means the screen, which isn't in the
 * map itself. step moves the timelines on, look turns the current frame into offsets, and shown,
 * onScreen and hit build on that. press, drag and lift belong together in this order: press
 * remembers the widget, and the others report to it through onTouch, or to onStage if there was
 * none.
 */
#include "host/desktop/widget_tree.h"

#include <algorithm>
#include <cmath>
#include <utility>

void inputField::type(std::string_view strMore) {
    // Goes by whole characters, so the limit counts characters, not bytes. An unwanted one is
    // skipped and the rest still gets its turn.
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
    screen.box = {0, 0, width, height}, screen.ink = {255, 250, 235};
}

element& widgetTree::at(int w) {
    const auto found = elements.find(w);
    // An unknown id gives a blank element, made anew each time, so that what a caller writes into
    // it is lost and doesn't reach the next one.
    return found == elements.end() ? nobody = {} : found->second;
}
const element& widgetTree::at(int w) const { return const_cast<widgetTree*>(this)->at(w); }

void widgetTree::erase(int w) {
    const auto found = elements.find(w);
    if (found == elements.end()) return;
    reportFaults(w);
    auto& siblings = found->second.parent == -1 ? screen.children : at(found->second.parent).children;
    std::erase(siblings, w);
    // A copy, since each child takes itself out of the list that would be walked here.
    for (const auto child : std::vector(found->second.children)) erase(child);
    elements.erase(found);
}

void widgetTree::raise(int w) {
    if (std::erase(screen.children, w) == 0) return;
    // In front of its own layer but behind higher ones: with layers 1, 1, 2, the first goes
    // between the second and the third.
    const auto above = std::ranges::find_if(screen.children, [&](int other) { return at(other).nLayer > at(w).nLayer; });
    screen.children.insert(above, w);
}

void widgetTree::adopt(int parent, int w) {
    if (!elements.contains(w) || (parent != -1 && !elements.contains(parent))) return;
    // Leaves the old parent before it joins the new one, so it is never in two lists. With the
    // same parent it comes to the front.
    std::erase((at(w).parent == -1 ? screen : at(at(w).parent)).children, w);
    at(w).parent = parent;
    (parent == -1 ? screen : at(parent)).children.push_back(w);
}

// The nearest match counts: a cell and the panel inside it may both hold a "Text_1".
int widgetTree::find(int parent, std::string_view strName) const {
    std::vector<const element*> tLooked{&family(parent)};    // level by level
    // The list grows while it is walked, hence the index. The pointers stay good, as nothing is
    // added to the elements meanwhile.
    for (std::size_t i = 0; i < tLooked.size(); ++i)
        for (const int w : tLooked[i]->children) {
            const auto& e = at(w);
            if (e.strName == strName) return w;
            if (!e.children.empty()) tLooked.push_back(&e);
        }
    return -1;
}

std::string widgetTree::path(int w) const {
    if (w < 0) return "(screen)";
    const auto& e = at(w);
    return e.parent < 0 ? e.strName : path(e.parent) + "/" + e.strName;
}

int widgetTree::findPath(std::string_view strPath) const {
    int found = -1;
    while (!strPath.empty()) {
        // The last part has no "/" behind it; both minimums then stop at the end of the path. A
        // part may lie several levels below the one before it.
        const auto nEnd = std::min(strPath.find('/'), strPath.size());
        found = find(found, strPath.substr(0, nEnd));
        if (found < 0) return -1;
        strPath.remove_prefix(std::min(nEnd + 1, strPath.size()));
    }
    return found;
}

// ---- timelines

// One length for a whole layout: its root goes on until the last of its parts is at its end.
int widgetTree::lastFrame(int w, bool bChildren) const {
    const auto& e = at(w);
    // Counts on keys in rising order, as look does.
    int nLast = e.timeline.empty() ? 0 : static_cast<int>(e.timeline.back().nFrame);
    if (bChildren)
        for (const auto child : e.children) nLast = std::max(nLast, lastFrame(child, true));
    return nLast;
}

void widgetTree::play(element& e) {
    e.fFrame = e.frames.nStart, e.bPlaying = true;
    playing.insert(e.id);
}

void widgetTree::step(double fSeconds) {
    for (auto it = playing.begin(); it != playing.end();) {
        // A widget erased while it played comes back as the blank element, which isn't playing,
        // and so leaves the set here.
        auto& e = at(*it);
        it = e.bPlaying ? std::next(it) : playing.erase(it);
        if (!e.bPlaying) continue;
        e.fFrame += fSeconds * e.fSpeed;
        if (e.fFrame < e.frames.nEnd) continue;
        // An empty range can't loop: fmod would divide by zero.
        if (e.animation.bLoop && e.frames.nEnd > e.frames.nStart) {
            if (e.loop.nEnd > e.loop.nStart) e.frames = e.loop;
            // Keeps what went beyond the end: with a loop from 10 to 40, frame 43 becomes 13.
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
    // Here a lies before the current frame and b at or after it, so the divisor is above 0.
    // Between keys 10 and 20, frame 15 gives 0.5.
    const auto mix = [f = (e.fFrame - a.nFrame) / (b.nFrame - a.nFrame)](double from, double to) { return from + (to - from) * f; };
    return {e.fFrame, mix(a.dx, b.dx), mix(a.dy, b.dy), mix(a.dw, b.dw), mix(a.dh, b.dh), mix(a.scale, b.scale), mix(a.alpha, b.alpha)};
}

rect widgetTree::shown(const element& e) const {
    const auto key = look(e);
    return {e.box.x + key.dx, e.box.y + key.dy, e.box.w + key.dw, e.box.h + key.dh};
}

bool widgetTree::isShown(int w) const {
    // The blank element has the id -1, so a widget that is gone isn't shown.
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
    if (!e.bEnabled && (e.parent == -1 || e.strKind == "check")) return nullptr; // a disabled window or check box lets touches through, a disabled button keeps them
    const auto box = shown(e);
    x -= box.x, y -= box.y;
    const bool bInside = x >= 0 && y >= 0 && x < box.w && y < box.h;
    // Children may stick out of their parent and still be hit, but a scroll view cuts them off.
    // The last child is in front, so it is asked first.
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
        // An earlier callback may have erased the widget. The name is copied, as this one may
        // erase it, too.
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
    if (pressed == -1 && onStage) onStage(touchKind::begin, x, y, 0, 0);
}

void widgetTree::drag(double x, double y) {
    bDragged = bDragged || std::hypot(x - startX, y - startY) > 10;
    // Until the finger has gone more than 10 pixels, lastX and lastY stay at the start, so the
    // first move reports the whole way.
    if (!bDragged) return;
    const double dx = x - std::exchange(lastX, x), dy = y - std::exchange(lastY, y);
    report(touchKind::move, dx, dy);
    if (pressed == -1 && onStage) onStage(touchKind::move, x, y, dx, dy);
}

void widgetTree::lift(double x, double y) {
    // Settled before the end is reported, since that callback may change what lies under the
    // finger.
    const bool bClick = !bDragged && hit(x, y) == pressed;
    report(touchKind::end, x, y);
    if (pressed == -1 && onStage) onStage(touchKind::end, x, y, 0, 0);
    if (bClick) report(touchKind::click, x, y);
    pressed = scrolled = -1;
}

void widgetTree::roll(double x, double y, double dx, double dy) {
    if (pressed != -1 || input.bOpen) return;
    press(x, y), drag(x + dx, y + dy), lift(x + dx, y + dy);
}

bool widgetTree::tap(int w) {
    const auto box = onScreen(w);
    const double x = box.x + box.w / 2, y = box.y + box.h / 2;
    // What covers the middle, or a widget that is hidden or disabled, makes this fail before
    // anything is pressed.
    if (w < 0 || hit(x, y) != w) return false;
    press(x, y), lift(x, y);
    return true;
}

