#include "platform/application/Window.h"

#include <SDL.h>
#include <utility>

namespace olvara {

namespace {

constexpr int kMouse = 0; // the pointer id of the mouse; fingers follow it

// Key codes as the game knows them.
int keyCode(SDL_Keycode key) {
    switch (key) {
    case SDLK_BACKSPACE: return 8;
    case SDLK_RETURN: return 13;
    case SDLK_AC_BACK:
    case SDLK_ESCAPE: return 27;
    case SDLK_DELETE: return 46;
    default: return key < 128 ? static_cast<int>(key) : 0;
    }
}

// Drawn pixels for each unit in which the system tells the mouse.
double pixelsPerWindowUnit(SDL_Window* window, const Surface& surface) {
    int width = 0;
    SDL_GetWindowSize(window, &width, nullptr);
    return width > 0 ? static_cast<double>(surface.width()) / width : 1;
}

} // namespace

void Window::takeEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        SDL_Window* const window = SDL_GetWindowFromID(event.window.windowID);
        const Surface& surface = application.surface();
        const auto mouseAt = [&](int x, int y) {
            return Point{static_cast<double>(x), static_cast<double>(y)} * pixelsPerWindowUnit(window, surface);
        };
        const auto fingerAt = [&] { return Point{event.tfinger.x * surface.width(), event.tfinger.y * surface.height()}; };
        const auto fingerId = [&] { return static_cast<int>(event.tfinger.fingerId % 1000) + 1; };

        switch (event.type) {
        case SDL_QUIT: application.terminate(); break;

        // The mouse is one finger; the touches that some systems make of it as well are left out.
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
                mouseIsDown = true;
                application.point({kMouse, TouchPhase::began, mouseAt(event.button.x, event.button.y)});
            }
            break;
        case SDL_MOUSEMOTION:
            application.nativeStage().pointer = mouseAt(event.motion.x, event.motion.y);
            if (event.motion.which != SDL_TOUCH_MOUSEID) {
                const TouchPhase phase = mouseIsDown ? TouchPhase::moved : TouchPhase::hover;
                application.point({kMouse, phase, mouseAt(event.motion.x, event.motion.y)});
            }
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT && mouseIsDown) {
                mouseIsDown = false;
                application.point({kMouse, TouchPhase::ended, mouseAt(event.button.x, event.button.y)});
            }
            break;
        case SDL_FINGERDOWN: application.point({fingerId(), TouchPhase::began, fingerAt()}); break;
        case SDL_FINGERMOTION: application.point({fingerId(), TouchPhase::moved, fingerAt()}); break;
        case SDL_FINGERUP: application.point({fingerId(), TouchPhase::ended, fingerAt()}); break;

        case SDL_MOUSEWHEEL: application.wheel(event.wheel.preciseY); break;
        case SDL_KEYDOWN: application.key(keyCode(event.key.keysym.sym)); break;
        case SDL_TEXTINPUT: application.key(0, event.text.text); break;

        case SDL_APP_WILLENTERBACKGROUND: application.setInBackground(true); break;
        case SDL_APP_DIDENTERFOREGROUND: application.setInBackground(false); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN)
                application.setInBackground(true);
            else if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN)
                application.setInBackground(false);
            break;
        default: break;
        }
    }
}

void Window::showPointer() {
    const NativeStage& stage = application.nativeStage();
    if (std::exchange(showsHand, stage.handCursor) != stage.handCursor) {
        static SDL_Cursor* const hand = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
        SDL_SetCursor(stage.handCursor && hand ? hand : SDL_GetDefaultCursor());
    }
    if (std::exchange(hidesPointer, stage.pointerHidden) != stage.pointerHidden)
        SDL_ShowCursor(stage.pointerHidden ? SDL_DISABLE : SDL_ENABLE);
}

} // namespace olvara
