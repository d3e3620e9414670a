#pragma once
#include "logic/globals.h"

struct textColour { int red = 255, green = 255, blue = 255, alpha = 255; };

// One widget of a layout, by its index. Copy it freely; it owns nothing. The operations are the host's (see host.h).
struct widget {
    int nIndex = -1;

    void setVisible(bool bShow) const { g_uimgr->set_window_visible(nIndex, bShow); }
    bool isVisible() const { return g_uimgr->get_window_visible(nIndex); }
    void setEnabled(bool bEnable) const { g_uimgr->set_window_enabled(nIndex, bEnable); }
    void setGray(bool bGray) const { g_uimgr->set_window_gray(nIndex, bGray); }
    void setModal(bool bModal) const { g_uimgr->set_window_modal(nIndex, bModal); }
    void setCheck(bool bCheck) const { g_uimgr->set_window_check_state(nIndex, bCheck); }
    void setCheckEnabled(bool bEnable) const { g_uimgr->set_window_check_enabled(nIndex, bEnable); }

    void setText(std::string_view strText) const { g_uimgr->set_window_text(nIndex, strText, false); }
    void setText(std::int64_t n) const { setText(std::to_string(n)); }
    void setRichText(std::string_view strText) const { g_uimgr->set_window_text(nIndex, strText, true); }
    std::string getText() const { return g_uimgr->get_window_text(nIndex); }
    void setTextColour(const textColour& c) const { g_uimgr->set_window_text_color(nIndex, c.red, c.green, c.blue, c.alpha); }
    void setFontSize(int nSize) const { g_uimgr->set_window_font_size(nIndex, nSize); }
    double textWidth() const { return g_uimgr->get_text_render_width(nIndex); }
    double textHeight() const { return g_uimgr->get_text_render_height(nIndex); }

    void setImage(std::string_view strImage) const { g_uimgr->set_window_bk_image(nIndex, strImage); }
    void setButtonImage(std::string_view strNormal, std::string_view strPressed = {}, std::string_view strDisabled = {}) const { g_uimgr->set_but_image(nIndex, strNormal, strPressed, strDisabled); }
    void setAlpha(int nAlpha) const { g_uimgr->set_window_alpha(nIndex, nAlpha); }
    void setPercent(double fPercent) const { g_uimgr->set_window_percent(nIndex, std::min(fPercent, 100.0)); }

    void setPos(double x, double y) const { g_uimgr->set_window_pos(nIndex, x, y); }
    void setEditPos(double x, double y) const { g_uimgr->set_window_edit_pos(nIndex, x, y); }
    double x() const { return g_uimgr->get_window_posx(nIndex); }
    double y() const { return g_uimgr->get_window_posy(nIndex); }
    void setSize(double w, double h) const { g_uimgr->set_window_size(nIndex, w, h); }
    double width() const { return g_uimgr->get_window_width(nIndex); }
    double height() const { return g_uimgr->get_window_height(nIndex); }
    double originalWidth() const { return g_uimgr->get_window_original_width(nIndex); }
    double originalHeight() const { return g_uimgr->get_window_original_height(nIndex); }
    void setScale(double x, double y) const { g_uimgr->set_window_scale(nIndex, x, y); }

    // The whole timeline unless frames are given.
    void playAnimation(const animationState& state, std::optional<frameRange> frames = {}, std::optional<frameRange> loop = {}) const {
        g_uimgr->play_animation(nIndex, state.bChildren, frames, loop);
        g_uimgr->set_animatioin_state(nIndex, state);
    }
    void pauseAnimation(bool bChildren = false) const { g_uimgr->pause_animation(nIndex, bChildren); }
    void showFrame(int nFrame, bool bChildren = false) const { g_uimgr->show_window_animation_frame(nIndex, nFrame, bChildren); }
    void setAnimationSpeed(double fFramesPerSecond, bool bChildren) const { g_uimgr->set_window_animation_speed(nIndex, fFramesPerSecond, bChildren); }

    // Shows the text or image, or hides the widget when there is none.
    void showText(const std::optional<std::string>& strText) const {
        setVisible(strText.has_value());
        if (strText) setText(*strText);
    }
    void showImage(const std::optional<std::string>& strImage) const {
        setVisible(strImage.has_value());
        if (strImage) setImage(*strImage);
    }
    // Shows and loops an animation, or hides it.
    void showLoop(bool bShow) const {
        setVisible(bShow);
        if (bShow) playAnimation({.bLoop = true, .bChildren = true});
    }

    explicit operator bool() const { return nIndex >= 0; }
    auto operator<=>(const widget&) const = default;
};

// A check box or tab that the player taps; one that only shows something is a plain widget. An app may keep it without input
// until it is told, and again after each change.
struct tickBox : widget {
    tickBox(widget box) : widget(box) { setCheckEnabled(true); }
    void setCheck(bool bCheck) const {
        widget::setCheck(bCheck);
        setCheckEnabled(true);
    }
};
