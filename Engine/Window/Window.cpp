#include "Engine/Window/Window.h"

#include "Engine/Window/DriverFenceRace.h"
#include "Engine/Window/WindowEvents.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
[[noreturn]] void Fail(const char* what)
{
    throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

// Keeps the proportions and leaves room for the desktop's bars.
Vector2Int FitDisplay(Vector2Int size)
{
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= 0)
    {
        return size;
    }
    constexpr float largestPart = 0.94f; // of the room
    const float share = std::min({1.0f, largestPart * static_cast<float>(room.w) / static_cast<float>(size.x),
                                  largestPart * static_cast<float>(room.h) / static_cast<float>(size.y)});
    return Vector2Int(Vector2(size) * share);
}

// Whether none of the names, which are separated by commas, is that of a video driver.
bool NamesNoDriver(std::string_view names)
{
    for (int index = 0; index < SDL_GetNumVideoDrivers(); ++index)
    {
        if (names.contains(SDL_GetVideoDriver(index)))
        {
            return false;
        }
    }
    return !names.empty();
}

// While a window is made, X answers what its driver cannot do by ending the program with a text for developers. Here
// the call fails instead, and is reported like any other.
class SurvivedDisplayErrors
{
public:
    SurvivedDisplayErrors()
        : _setHandler(reinterpret_cast<SetHandler>(dlsym(RTLD_DEFAULT, "XSetErrorHandler"))),
          _previous(_setHandler ? _setHandler([](void*, void*) { return 0; }) : nullptr)
    {
    }

    ~SurvivedDisplayErrors()
    {
        if (_setHandler)
        {
            _setHandler(_previous);
        }
    }

    SurvivedDisplayErrors(const SurvivedDisplayErrors&) = delete;

private:
    using Handler = int (*)(void* display, void* event);
    using SetHandler = Handler (*)(Handler);

    SetHandler _setHandler; // null where no library speaks to X
    Handler _previous;
};
}

struct Window::Handles
{
    SDL_Window* Window = nullptr;
    SDL_GLContext Context = nullptr;
    WindowEvents Events;
    bool HasMissedRelease = false; // of the mouse's button
    // Whether the mouse was over another window when it was released, and has not moved over this one since. If that
    // window lies on top of this one, the library still takes the mouse to be here.
    bool IsMouseElsewhere = false;
    bool IsClosed = false;

    ~Handles()
    {
        if (Context)
        {
            SDL_GL_DeleteContext(Context);
        }
        if (Window)
        {
            SDL_DestroyWindow(Window);
        }
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

bool Window::HasDisplay()
{
    // The library falls back to drivers that show nothing, and takes longest to find that out.
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
    {
        return false;
    }
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    {
        const char* const names = std::getenv("SDL_VIDEODRIVER");
        if (names && NamesNoDriver(names))
        {
            throw std::runtime_error(fmt::format("SDL_VIDEODRIVER={} names no video driver.", names));
        }
        return false;
    }
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (driver == "offscreen" || driver == "dummy")
    {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    // The connection is kept. A server whose last client leaves begins anew, and the window would miss it meanwhile.
    return true;
}

Window::Window(const WindowOptions& options) : _handles(std::make_unique<Handles>())
{
    if (options.IsHidden)
    {
        // Some people have chosen a driver for good, in the environment.
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    }
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    {
        Fail("No display");
    }
    // A touch is reported once, as a finger.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);

    setenv("LIBGL_DEBUG", "quiet", 0); // or the driver adds lines of its own to what fails here
    const SurvivedDisplayErrors survived;
    const Vector2Int size = options.IsHidden ? options.Size : FitDisplay(options.Size);
    _handles->Window = SDL_CreateWindow(options.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x,
                                        size.y, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_handles->Window)
    {
        Fail("No window");
    }
    _handles->Context = SDL_GL_CreateContext(_handles->Window);
    if (!_handles->Context)
    {
        Fail("No OpenGL 3.3");
    }
    MendDriverFenceRace();
    SDL_GL_SetSwapInterval(1);
}

Window::~Window() = default;

Vector2Int Window::Size() const
{
    Vector2Int size(0);
    SDL_GL_GetDrawableSize(_handles->Window, &size.x, &size.y);
    return size;
}

void Window::Present()
{
    SDL_GL_SwapWindow(_handles->Window);
}

std::vector<InputEvent> Window::TakeEvents()
{
    Vector2Int size(0);
    SDL_GetWindowSize(_handles->Window, &size.x, &size.y);
    std::vector<InputEvent> events;
    const auto add = [&](const SDL_Event& event)
    {
        if (auto translated = _handles->Events.Translate(event, size, Size()))
        {
            events.push_back(std::move(*translated));
        }
    };

    // A window that is hidden, or that loses the keyboard to another one, may not hear that the mouse's button was
    // released. The library then also drops the next press, as a repetition of the old one. The desktop still knows of
    // that press, and a short one shows by its release.
    bool& hasMissedRelease = _handles->HasMissedRelease;
    const auto addDroppedPress = [&](int x, int y)
    {
        if (SDL_GetMouseFocus() == _handles->Window && std::exchange(hasMissedRelease, false))
        {
            add({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = y}});
        }
    };
    Vector2Int mouse(0);
    SDL_GetMouseState(&mouse.x, &mouse.y);
    const bool isHeld = (SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) != 0;
    if (isHeld && !_handles->IsMouseElsewhere)
    {
        addDroppedPress(mouse.x, mouse.y);
    }

    bool hasPressed = false;
    SDL_Event event;
    while (SDL_PollEvent(&event) != 0)
    {
        _handles->IsClosed = _handles->IsClosed || event.type == SDL_QUIT;
        if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT)
        {
            addDroppedPress(event.button.x, event.button.y);
        }
        hasPressed |= event.type == SDL_MOUSEBUTTONDOWN;
        _handles->IsMouseElsewhere &= event.type != SDL_MOUSEMOTION;
        add(event);
    }
    const bool countsAsHeld = (SDL_GetMouseState(&mouse.x, &mouse.y) & SDL_BUTTON_LMASK) != 0;
    if (countsAsHeld && !isHeld && !hasPressed && _handles->Events.IsMouseDown())
    {
        add({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = mouse.x, .y = mouse.y}});
        _handles->IsMouseElsewhere = true;
    }
    // While the button is held, an earlier miss is kept in mind: the library places a mouse that has just come back
    // over this window only in the next frame.
    hasMissedRelease = countsAsHeld && !_handles->Events.IsMouseDown() && (!isHeld || hasMissedRelease);
    return events;
}

bool Window::IsClosed() const
{
    return _handles->IsClosed;
}
}
