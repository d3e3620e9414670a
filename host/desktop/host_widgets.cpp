#include "host/desktop/host_widgets.h"

void desktopWidgets::set_window_visible(int w, bool b) {
    if (b && !tree.at(w).bVisible) tree.raise(w);
    tree.at(w).bVisible = b;
}

void desktopWidgets::set_window_text(int w, std::string_view str, bool bParse) {
    tree.use(w, "text");
    tree.at(w).strText = str;
    tree.at(w).bMarkup = bParse;
}

void desktopWidgets::play_animation(int w, bool bChildren, std::optional<frameRange> frames, std::optional<frameRange> loop) {
    tree.each(w, bChildren, [&](element& e) {
        const frameRange all{0, e.timeline.empty() ? 60 : static_cast<int>(e.timeline.back().nFrame)};
        e.frames = frames.value_or(all), e.loop = loop.value_or(e.frames);
        e.fFrame = e.frames.nStart, e.bPlaying = true, e.animation = {};
    });
}

void desktopWidgets::set_animatioin_state(int w, const animationState& state) {
    tree.each(w, state.bChildren, [&](element& e) { e.animation = state, e.animation.bHideAtEnd = state.bHideAtEnd && e.id == w; });
}
void desktopWidgets::pause_animation(int w, bool bChildren) {
    tree.each(w, bChildren, [](element& e) { e.bPlaying = false; });
}
void desktopWidgets::show_window_animation_frame(int w, int nFrame, bool bChildren) {
    tree.each(w, bChildren, [&](element& e) { e.fFrame = nFrame, e.bPlaying = false; });
}
void desktopWidgets::set_window_animation_speed(int w, double fFramesPerSecond, bool bChildren) {
    tree.each(w, bChildren, [&](element& e) { e.fSpeed = fFramesPerSecond; });
}

// A second figure in a widget takes the place of the first.
int desktopWidgets::create_window_model(int w, std::string_view strModel, std::string_view strAnimation) {
    auto& e = tree.at(w);
    if (e.id < 0 || strModel.empty()) return -1;
    scene.objects.erase(e.nModel);
    e.nModel = ++scene.nLast;
    auto& figure = scene.objects[e.nModel];
    figure.strFile = strModel, figure.bInWidget = true;
    if (!strAnimation.empty()) figure.strAnimation = strAnimation;
    return e.nModel;
}
void desktopWidgets::set_window_model_anim(int w, std::string_view strAnimation, bool bLoop) {
    auto& figure = scene.at(tree.at(w).nModel);
    figure.strAnimation = strAnimation, figure.bLoop = bLoop, figure.fPassed = 0;
}

void desktopWidgets::showInputField(std::string_view str, int nMaxLength, bool bPassword, bool bLetters, bool bDigits) {
    tree.input = {"", nMaxLength, true, false, bPassword, bLetters, bDigits};
    tree.input.type(str);
}
