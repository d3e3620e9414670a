// The widgets of all open layouts: what the logic set, what a finger would hit, and what the picture shows.
#pragma once
#include "host/desktop/pictures.h"
#include "host/host.h"

#include <functional>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <unordered_map>

struct rect {
    double x = 0, y = 0, w = 0, h = 0;
};

// How a widget differs from its place in the layout at one frame of its timeline.
struct keyFrame {
    double nFrame = 0, dx = 0, dy = 0, dw = 0, dh = 0, scale = 1, alpha = 1;
};

struct element {
    int id = -1, parent = -1;
    std::vector<int> children; // from back to front
    std::string strKind, strName;
    int nLayer = 1;

    rect box;
    double scaleX = 1, scaleY = 1;
    bool bVisible = true, bEnabled = true, bGray = false, bModal = false, bChecked = false, bTouch = false;
    bool bMissing = false; // the logic looked it up, but the layout lacks it
    bool bWantsTaps = false, bWantsDrags = false; // the logic listens to it

    std::string strText, strPicture, strFill, strAlign;
    bool bMarkup = false;
    int nSize = 0;
    colour ink, tint;
    double nPercent = 100;
    int nModel = -1; // the figure that it shows

    std::vector<keyFrame> timeline;
    double fFrame = 0, fSpeed = 60;
    frameRange frames, loop;
    animationState animation;
    bool bPlaying = false;
};

enum class touchKind { begin, end, move, enter, leave, click };

// The device's one text input.
struct inputField {
    std::string str;
    int nMaxLength = 0;
    bool bOpen = false, bEnded = true, bPassword = false, bLetters = false, bDigits = false;

    void type(std::string_view strMore);
    void erase();
    void end() { bOpen = false, bEnded = true; }
};

class widgetTree {
public:
    // Layouts that are missing are drafted into strDrafts, if it names a folder.
    widgetTree(std::string strFolder, double width, double height, std::string strDrafts = {});

    int load(std::string_view strLayout, int parent);
    void erase(int w);
    void raise(int w); // a window that is shown comes to the front of its layer
    void adopt(int parent, int w);
    int find(int parent, std::string_view strName) const;
    int findPath(std::string_view strPath) const;      // "ui_youjian/youjian001/Button_1"
    int lookUp(int parent, std::string_view strName);  // as the logic does it: what is missing is made up and reported
    element& at(int w);
    const element& at(int w) const;
    const element& family(int parent) const { return parent < 0 ? screen : at(parent); }
    std::string path(int w) const;

    textBlock layText(const element& e) const { return ::layText(e.strText, e.bMarkup, e.nSize, e.ink, e.box.w); }
    template <class F> void each(int w, bool bBelow, F f) {
        if (at(w).id < 0) return;
        f(at(w));
        if (bBelow)
            for (const auto child : at(w).children) each(child, true, f);
    }

    void play(element& e);              // from the first of its frames
    void step(double fSeconds);
    int lastFrame(int w, bool bChildren) const;
    keyFrame look(const element& e) const;
    rect shown(const element& e) const; // in the parent's space
    bool isShown(int w) const;          // with all its parents
    rect onScreen(int w) const;

    // A finger on the screen. A drag that starts on a row moves the list, a tap on the row's button reaches the button.
    void press(double x, double y);
    void drag(double x, double y);
    void lift(double x, double y);
    void roll(double x, double y, double dx, double dy); // the mouse wheel, as a short drag
    bool tap(int w); // false when a finger on its middle would meet something else
    int hit(double x, double y) const;
    std::function<void(touchKind, int w, const std::string& strName, double x, double y)> onTouch;
    std::function<void(touchKind, double x, double y, double dx, double dy)> onStage;   // it began where no widget is

    inputField input;
    const pictureList pictures;

    // What a person would call untidy: texts too big for their box, buttons on each other or outside of their window. What a
    // finger drags may lie anywhere.
    std::vector<std::string> untidy(int w) const;
    // Faults in layouts, and the widgets that layouts lack, each with the line to paste. A test wants none. Windows tell what
    // their layout lacks when they end.
    const std::vector<std::string>& faults() const { return tFaults; }
    void tell(std::string strFault);
    // What a widget that was made up is used as, so that its line can say so.
    void use(int w, std::string_view strKind);
    void expectTouch(int w, bool bDrag);

private:
    pugi::xml_node layout(std::string_view strName);
    int build(const pugi::xml_node& node, int parent, rect box, int nRepeat);
    void fill(const pugi::xml_node& node, int parent, rect room, int nRepeat);
    const element* hit(const element& e, double x, double y) const;
    void report(touchKind kind, double x, double y);
    void reportFaults(int w);
    void draft(int root) const;

    std::string strFolder, strDrafts;
    std::map<std::string, pugi::xml_document, std::less<>> layouts;
    std::unordered_map<int, element> elements;   // stay where they are
    std::set<int> playing;
    element screen, nobody;
    int nLast = 1; // widget 1 stays free
    std::vector<std::string> tFaults;

    int pressed = -1, scrolled = -1;
    double startX = 0, startY = 0, lastX = 0, lastY = 0;
    bool bDragged = false;
};
