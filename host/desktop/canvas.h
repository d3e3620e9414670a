// Draws into memory, so that a picture needs no display. The window only copies it.
#pragma once
#include "host/desktop/text.h"
#include "host/desktop/widget_tree.h"

#include <memory>

struct point {
    double x, y;
};

struct tone {
    double alpha = 1, light = 1;
    bool bGray = false;
};

class canvas {
public:
    canvas(int width, int height);
    ~canvas();

    // Everything until leave() is moved and scaled together, and has one tone.
    void enter(double x, double y, double scale, const tone& tone = {});
    void mirror();               // what follows looks to the left
    void turn(double radians);
    void leave();
    void clip(rect r);
    void unclip();

    void box(rect r, double nRound, colour top, colour bottom);
    void shape(const std::vector<point>& points, colour ink);
    void disc(double x, double y, double rx, double ry, colour ink);
    void line(point a, point b, double nWidth, colour ink);
    void text(const textPiece& piece, double x, double y);

    bool save(const std::string& strFile);
    const void* pixels();

private:
    struct inside;
    std::unique_ptr<inside> my;
};
