/*
 * Carries out the widget calls that take more than setting one field, on the widget tree and on
 * the stage that holds the widgets' figures. A widget knows its figure by nModel, an id in the
 * stage's objects, so both sides have to change together. Animations are set on a widget and, if
 * asked, on all below it.
 */
#include "host/desktop/host_widgets.h"

// The figures that the widgets show go with them.
void desktopWidgets::del_window(int w) {
    // The figures go first: their ids are known only to the elements that erase() is about to
    // remove.
    tree.each(w, true, [this](const element& e) { scene.objects.erase(e.nModel); });
    tree.erase(w);
}

void desktopWidgets::set_window_visible(int w, bool b) {
    // Only a hidden widget is raised, so showing one that is already visible leaves the order of
    // the windows alone.
    if (b && !tree.at(w).bVisible) tree.raise(w);
    tree.at(w).bVisible = b;
}

void desktopWidgets::set_window_text(int w, std::string_view str, bool bParse) {
    tree.use(w, "text");
    tree.at(w).strText = str;
    tree.at(w).bMarkup = bParse;
}

void desktopWidgets::play_animation(int w, bool bChildren, std::optional<frameRange> frames, std::optional<frameRange> loop) {
    const int nLast = tree.lastFrame(w, bChildren);
    const frameRange all{0, nLast ? nLast : 60};   // a layout without a timeline has one second
    tree.each(w, bChildren, [&](element& e) {
        // Starting an animation resets its state, so set_animatioin_state has to come after
        // play_animation to have an effect.
        e.frames = frames.value_or(all), e.loop = loop.value_or(frameRange{}), e.animation = {};
        tree.play(e);
    });
}

void desktopWidgets::set_animatioin_state(int w, const animationState& state) {
    // Only w itself hides at the end. Children hidden with it would stay hidden when w is shown
    // again, as set_window_visible changes one widget.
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

void desktopWidgets::set_window_center_pos_by2D(int w, double x, double y) {
    const auto& e = tree.at(w);
    const auto around = e.parent < 0 ? rect{} : tree.onScreen(e.parent);
    // Positions count from the parent's corner: with the parent at x 100 on the screen and a
    // widget 40 wide, a centre at x 200 gives 200 - 100 - 20 = 80.
    set_window_pos(w, x - around.x - e.box.w / 2, y - around.y - e.box.h / 2);
}

// A second figure in a widget takes the place of the first.
int desktopWidgets::create_window_model(int w, std::string_view strModel, std::string_view strAnimation) {
    auto& e = tree.at(w);
    // This comes before the erase, so a call without a model leaves the present figure in place.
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
    // The text goes in by type() and not with the braces above, so the length and the kinds of
    // character allowed are already set when it arrives.
    tree.input.type(str);
}
