/*
 * Draws with Cairo into an image in memory, which save() writes as PNG and pixels() hands out.
 * Place, scale and clip are kept in Cairo's stack of saved states, the tone in a stack beside it.
 * enter() and clip() both push onto Cairo's stack, so leave() and unclip() must undo them in
 * reverse order.
 */
#include "host/desktop/canvas.h"

#include <array>
#include <cairo.h>
#include <cmath>

struct canvas::inside {
    cairo_surface_t* surface;
    cairo_t* to;
    // The neutral tone at the bottom lets back() work outside any enter().
    std::vector<tone> tones{{}};

    std::array<double, 4> seen(colour c) const {
        const auto [alpha, light, bGray] = tones.back();
        // Weighs red, green and blue 3 : 6 : 1, so (200, 100, 50) becomes 1250 / 10 = 125.
        if (bGray) c.r = c.g = c.b = (c.r * 3 + c.g * 6 + c.b) / 10;
        return {c.r / 255.0 * light, c.g / 255.0 * light, c.b / 255.0 * light, c.a / 255.0 * alpha};
    }
    void ink(colour c) {
        const auto [r, g, b, a] = seen(c);
        cairo_set_source_rgba(to, r, g, b, a);
    }
};

canvas::canvas(int width, int height) : my(new inside) {
    my->surface = cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height);
    my->to = cairo_create(my->surface);
    cairo_select_font_face(my->to, "WenQuanYi Micro Hei Mono", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_NORMAL);
    const auto options = cairo_font_options_create();
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF); // characters as wide as layText says
    cairo_set_font_options(my->to, options);
    cairo_font_options_destroy(options);
    cairo_set_line_cap(my->to, CAIRO_LINE_CAP_ROUND);
}
canvas::~canvas() {
    // The unique_ptr frees only the struct, so the Cairo objects are released here.
    cairo_destroy(my->to);
    cairo_surface_destroy(my->surface);
}

void canvas::enter(double x, double y, double scale, const tone& tone) {
    cairo_save(my->to);
    cairo_translate(my->to, x, y);
    cairo_scale(my->to, scale, scale);
    const auto around = my->tones.back();
    // Tones multiply: alpha 0.5 inside 0.5 gives 0.25. Gray can't be undone further in.
    my->tones.push_back({around.alpha * tone.alpha, around.light * tone.light, around.bGray || tone.bGray});
}
void canvas::mirror() { cairo_scale(my->to, -1, 1); }
void canvas::turn(double radians) { cairo_rotate(my->to, radians); }
void canvas::leave() {
    my->tones.pop_back();
    cairo_restore(my->to);
}
void canvas::clip(rect r) {
    // A Cairo clip can only shrink; going back to the saved state is how unclip() widens it again.
    cairo_save(my->to);
    cairo_rectangle(my->to, r.x, r.y, r.w, r.h);
    cairo_clip(my->to);
}
void canvas::unclip() { cairo_restore(my->to); }

void canvas::box(rect r, double nRound, colour top, colour bottom) {
    // Limits the radius to half the shorter side: 15 in a box of 40 by 20 becomes 10.
    const double n = std::min({nRound, r.w / 2, r.h / 2});
    // Text leaves a current point behind, to which the first arc would be joined.
    cairo_new_path(my->to);
    // Cairo joins each arc to the one before with a line, which gives the straight edges.
    for (int i = 0; i < 4; ++i) // the corners, from the lower right one on
        cairo_arc(my->to, i == 0 || i == 3 ? r.x + r.w - n : r.x + n, i < 2 ? r.y + r.h - n : r.y + n, n, i * M_PI / 2, (i + 1) * M_PI / 2);
    const auto fill = cairo_pattern_create_linear(0, r.y, 0, r.y + r.h);
    for (const auto& [offset, c] : {std::pair(0, top), {1, bottom}}) {
        const auto [r, g, b, a] = my->seen(c);
        cairo_pattern_add_color_stop_rgba(fill, offset, r, g, b, a);
    }
    cairo_set_source(my->to, fill);
    cairo_fill(my->to);
    cairo_pattern_destroy(fill);
}
void canvas::shape(const std::vector<point>& points, colour ink) {
    for (const auto& p : points) cairo_line_to(my->to, p.x, p.y);
    my->ink(ink);
    cairo_fill(my->to);
}
void canvas::disc(double x, double y, double rx, double ry, colour ink) {
    cairo_save(my->to);
    cairo_translate(my->to, x, y);
    cairo_scale(my->to, rx, ry);
    cairo_arc(my->to, 0, 0, 1, 0, 2 * M_PI);
    // Restoring the scale keeps the path, so the unit circle stays an ellipse.
    cairo_restore(my->to);
    my->ink(ink);
    cairo_fill(my->to);
}
void canvas::line(point a, point b, double nWidth, colour ink) {
    cairo_move_to(my->to, a.x, a.y);
    cairo_line_to(my->to, b.x, b.y);
    cairo_set_line_width(my->to, nWidth);
    my->ink(ink);
    cairo_stroke(my->to);
}
void canvas::text(const textPiece& piece, double x, double y) {
    cairo_set_font_size(my->to, piece.nSize);
    // Cairo wants the baseline, while y is the top of the line.
    cairo_move_to(my->to, x + piece.x, y + piece.y + lineHeight(piece.nSize) * fAscent);
    my->ink(piece.ink);
    cairo_show_text(my->to, piece.str.c_str());
}

bool canvas::save(const std::string& strFile) { return cairo_surface_write_to_png(my->surface, strFile.c_str()) == CAIRO_STATUS_SUCCESS; }
const void* canvas::pixels() {
    // Drawing still pending must reach the memory before it is read. The pointer belongs to the
    // surface and dies with the canvas.
    cairo_surface_flush(my->surface);
    return cairo_image_surface_get_data(my->surface);
}
