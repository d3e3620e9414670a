#include "host/desktop/window.h"

#include "host/desktop/view.h"

#include <SDL2/SDL.h>

void showWindow(widgetTree& widgets, stage& scene, const std::function<void(double fSeconds)>& tick) {
    const auto& box = widgets.family(-1).box;
    const int width = int(box.w), height = int(box.h);
    SDL_Init(SDL_INIT_VIDEO);
    const auto window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_RESIZABLE);
    const auto renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_RenderSetLogicalSize(renderer, width, height); // a small screen shows it smaller, and fingers still meet their buttons
    const auto texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height);
    canvas picture(width, height);

    for (bool bOpen = true; bOpen;) {
        for (SDL_Event event; SDL_PollEvent(&event);) {
            const auto& key = event.key.keysym.sym;
            if (event.type == SDL_QUIT) bOpen = false;
            if (event.type == SDL_MOUSEBUTTONDOWN) widgets.press(event.button.x, event.button.y);
            if (event.type == SDL_MOUSEMOTION && event.motion.state) widgets.drag(event.motion.x, event.motion.y);
            if (event.type == SDL_MOUSEBUTTONUP) widgets.lift(event.button.x, event.button.y);
            if (event.type == SDL_TEXTINPUT && widgets.input.bOpen) widgets.input.type(event.text.text);
            if (event.type == SDL_KEYDOWN && widgets.input.bOpen && key == SDLK_BACKSPACE) widgets.input.erase();
            if (event.type == SDL_KEYDOWN && widgets.input.bOpen && key == SDLK_RETURN) widgets.input.end();
        }
        tick(0.01);
        static Uint32 nShown = 0;
        if (const auto n = SDL_GetTicks(); n - nShown >= 33) {
            nShown = n;
            paintStage(picture, scene), paintWidgets(picture, widgets);
            SDL_UpdateTexture(texture, nullptr, picture.pixels(), width * 4);
            SDL_RenderClear(renderer), SDL_RenderCopy(renderer, texture, nullptr, nullptr), SDL_RenderPresent(renderer);
        }
        SDL_Delay(8);
    }
    SDL_Quit();
}
