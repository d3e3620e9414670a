#include "host/desktop/window.h"

#include "host/desktop/view.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace {

template <class T> T* made(T* p) { return p ? p : throw std::runtime_error(std::string("No window can be opened: ") + SDL_GetError() + "\n\"./play --headless\" needs none."); }

// How large the window opens: as high as the desktop allows, but no larger than it was drawn. The taskbar is the desktop's, the
// title bar isn't there yet.
double scaleFor(int width, int height) {
    constexpr int nTitleBar = 40;
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return 1;
    return std::clamp(std::min(1.0 * room.w / width, 1.0 * (room.h - nTitleBar) / height), 0.25, 1.0);
}

void onWheel(const SDL_MouseWheelEvent& wheel, SDL_Renderer* pRenderer, widgetTree& widgets) {
    constexpr float fNotch = 60;
    int nAtX = 0, nAtY = 0;
    float x = 0, y = 0;
    SDL_GetMouseState(&nAtX, &nAtY);
    SDL_RenderWindowToLogical(pRenderer, nAtX, nAtY, &x, &y);
    widgets.roll(x, y, -wheel.preciseX * fNotch, wheel.preciseY * fNotch);
}

void onInput(const SDL_Event& event, widgetTree& widgets) {
    auto& input = widgets.input;
    if (event.type == SDL_MOUSEBUTTONDOWN && !input.bOpen) widgets.press(event.button.x, event.button.y);
    if (event.type == SDL_MOUSEBUTTONDOWN && input.bOpen) input.end();   // a tap beside the input ends it
    if (event.type == SDL_MOUSEMOTION && event.motion.state) widgets.drag(event.motion.x, event.motion.y);
    if (event.type == SDL_MOUSEBUTTONUP) widgets.lift(event.button.x, event.button.y);
    if (!input.bOpen) return;
    if (event.type == SDL_TEXTINPUT) input.type(event.text.text);
    if (event.type != SDL_KEYDOWN) return;
    const auto nKey = event.key.keysym.sym;
    if (nKey == SDLK_BACKSPACE) input.erase();
    if (nKey == SDLK_RETURN || nKey == SDLK_KP_ENTER || nKey == SDLK_ESCAPE) input.end();
}

} // namespace

bool hasDisplay() {
    if (!std::getenv("XDG_RUNTIME_DIR")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");   // Wayland needs it, and would complain
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    // Some drivers draw for nobody.
    const std::string strDriver = SDL_GetCurrentVideoDriver();
    if (strDriver != "offscreen" && strDriver != "dummy" && strDriver != "evdev") return true;
    SDL_Quit();   // else Ctrl-C would still be an event for the window
    return false;
}

void showWindow(const stage& scene, widgetTree& widgets, const std::function<bool(double fSeconds)>& tick) {
    const int width = static_cast<int>(scene.width), height = static_cast<int>(scene.height);
    const double fScale = scaleFor(width, height);
    const auto window = made(SDL_CreateWindow("维拉远征", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(width * fScale), static_cast<int>(height * fScale), SDL_WINDOW_RESIZABLE));
    const auto renderer = made(SDL_CreateRenderer(window, -1, 0));
    SDL_RenderSetLogicalSize(renderer, width, height);   // a small screen shows it smaller, and fingers still meet their buttons
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");   // and small texts can still be read
    const auto texture = made(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height));
    canvas picture(width, height);

    constexpr Uint32 nTick = 10, nPicture = 33, nMostBehind = 250;   // milliseconds; after a longer pause the game goes on from where it stood
    Uint32 nTicked = SDL_GetTicks(), nShown = 0;
    for (bool bOpen = true; bOpen;) {
        for (SDL_Event event; SDL_PollEvent(&event);) {
            if (event.type == SDL_QUIT) bOpen = false;
            if (event.type == SDL_MOUSEWHEEL) onWheel(event.wheel, renderer, widgets);
            onInput(event, widgets);
        }
        const auto nNow = SDL_GetTicks();
        if (nNow - nTicked > nMostBehind) nTicked = nNow - nTick;
        for (; bOpen && nNow - nTicked >= nTick; nTicked += nTick) bOpen = tick(0.01);
        if (nNow - nShown >= nPicture) {
            nShown = nNow;
            paintScreen(picture, scene, widgets);
            SDL_UpdateTexture(texture, nullptr, picture.pixels(), width * 4);
            SDL_RenderClear(renderer), SDL_RenderCopy(renderer, texture, nullptr, nullptr), SDL_RenderPresent(renderer);
        }
        SDL_Delay(2);
    }
    SDL_Quit();
}
