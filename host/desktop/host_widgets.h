/*
 * Answers the logic's widget calls from the widget tree, mostly by reading or setting one field of
 * the element with that id. Figures in widgets live in the stage, which also projects world points
 * to pixels for widgets that follow something in the scene. Calls that suit only one kind of
 * widget pass through tree.use() first, so that a widget the layout lacks takes on the kind the
 * logic expects of it. Tree and stage are referred to, not owned, and have to outlive this object.
 */
#pragma once
#include "host/desktop/stage.h"
#include "host/desktop/widget_tree.h"

// The widget layer over the desktop's widget tree.
class desktopWidgets final : public hostWidgets {
public:
    desktopWidgets(widgetTree& tree, stage& scene) : tree(tree), scene(scene) {}

    int create_window(std::string_view strLayout, int nParent) override { return tree.load(strLayout, nParent); }
    void del_window(int w) override;
    int get_child_window(int nParent, std::string_view strName) override { return tree.lookUp(nParent, strName); }

    void set_window_visible(int w, bool b) override;
    // An element with a negative id stands for a widget that does not exist, which counts as
    // hidden. Only the widget's own flag is asked, so one inside a hidden window can still be
    // called visible.
    bool get_window_visible(int w) override { return tree.at(w).id >= 0 && tree.at(w).bVisible; }
    void set_window_enabled(int w, bool b) override { tree.at(w).bEnabled = b; }
    void set_window_gray(int w, bool b) override { tree.at(w).bGray = b; }
    void set_window_modal(int w, bool b) override { tree.at(w).bModal = b; }
    void set_window_check_state(int w, bool b) override { tree.use(w, "check"), tree.at(w).bChecked = b; }
    // A check has no state of its own for this: it shares bEnabled with set_window_enabled, and
    // the later call wins.
    void set_window_check_enabled(int w, bool b) override { tree.use(w, "check"), tree.at(w).bEnabled = b; }

    void set_window_text(int w, std::string_view str, bool bParse) override;
    std::string get_window_text(int w) override { return tree.at(w).strText; }
    // An alpha of 0 is taken as "not given" and becomes 255, so text can't be made invisible here.
    // set_window_color takes its alpha as it comes.
    void set_window_text_color(int w, int r, int g, int b, int a) override { tree.at(w).ink = {r, g, b, a == 0 ? 255 : a}; }
    void set_window_font_size(int w, int n) override { tree.at(w).nSize = n; }
    // Measured from the element as it is now, so text and font size have to be set before asking.
    double get_text_render_width(int w) override { return tree.layText(tree.at(w)).w; }
    double get_text_render_height(int w) override { return tree.layText(tree.at(w)).h; }

    void set_window_bk_image(int w, std::string_view str) override { tree.use(w, "image"), tree.at(w).strPicture = str; }
    void set_but_image(int w, std::string_view str, std::string_view, std::string_view) override { tree.use(w, "button"), tree.at(w).strPicture = str; }
    void set_window_color(int w, int r, int g, int b, int a) override { tree.at(w).tint = {r, g, b, a}; }
    // Shares the tint with set_window_color, which overwrites this alpha when it is called later.
    void set_window_alpha(int w, int n) override { tree.at(w).tint.a = n; }
    void set_window_percent(int w, double n) override { tree.use(w, "bar"), tree.at(w).nPercent = n; }

    void set_window_pos(int w, double x, double y) override { tree.at(w).box.x = x, tree.at(w).box.y = y; }
    double get_window_posx(int w) override { return tree.at(w).box.x; }
    double get_window_posy(int w) override { return tree.at(w).box.y; }
    void set_window_size(int w, double width, double height) override { tree.at(w).box.w = width, tree.at(w).box.h = height; }
    // The size after scaling: a box 200 wide at scale 0.5 answers 100 here and 200 as its original
    // width.
    double get_window_width(int w) override { return tree.at(w).box.w * tree.at(w).scaleX; }
    double get_window_height(int w) override { return tree.at(w).box.h * tree.at(w).scaleY; }
    double get_window_original_width(int w) override { return tree.at(w).box.w; }
    double get_window_original_height(int w) override { return tree.at(w).box.h; }
    void set_window_scale(int w, double x, double y) override { tree.at(w).scaleX = x, tree.at(w).scaleY = y; }
    // Unlike the other calls, this one takes the parent first and the widget second.
    void set_window_parent(int nParent, int w) override { tree.adopt(nParent, w); }
    void set_window_center_pos_by2D(int w, double x, double y) override;
    void set_window_center_pos_by3D(int w, double x, double y, double z) override { set_window_center_pos_by2D(w, worldPointToPixelX(x, y, z), worldPointToPixelY(x, y, z)); }
    void set_window_pos_follow_scale(int w, double x, double y) override { set_window_pos(w, x, y); }
    // Here y counts up from the parent's lower edge, while boxes count down from the upper one: in
    // a parent 960 high, y 100 becomes 860.
    void set_window_edit_pos(int w, double x, double y) override { set_window_pos(w, x, tree.family(tree.at(w).parent).box.h - y); }
    void set_window_depth_type(int, int) override {}

    void play_animation(int w, bool bChildren, std::optional<frameRange> frames, std::optional<frameRange> loop) override;
    void set_animatioin_state(int w, const animationState& state) override;
    void pause_animation(int w, bool bChildren) override;
    void show_window_animation_frame(int w, int nFrame, bool bChildren) override;
    void set_window_animation_speed(int w, double fFramesPerSecond, bool bChildren) override;

    int create_window_model(int w, std::string_view strModel, std::string_view strAnimation) override;
    void set_window_model_anim(int w, std::string_view strAnimation, bool bLoop) override;
    // The figure is found through nModel, so create_window_model has to come first.
    void set_window_model_pos(int w, double x, double y, double z) override { scene.at(tree.at(w).nModel).pos = {x, y, z}; }
    void set_window_model_scale(int w, double f) override { scene.at(tree.at(w).nModel).scale = f; }
    void set_window_camera_orbit(int, double, double, double, double, double, double) override {}

    double worldPointToPixelX(double x, double y, double z) override { return scene.project({x, y, z}).x; }
    double worldPointToPixelY(double x, double y, double z) override { return scene.project({x, y, z}).y; }

    void showInputField(std::string_view str, int nMaxLength, bool bPassword, bool bLetters, bool bDigits) override;
    // The logic learns of the input by asking: whether the field is open, whether typing has
    // ended, and what the text is.
    bool isInputFieldVisible() override { return tree.input.bOpen; }
    bool isEndInput() override { return tree.input.bEnded; }
    std::string getEditBoxString() override { return tree.input.str; }

private:
    widgetTree& tree;
    stage& scene;
};
