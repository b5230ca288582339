/*
 * Turns SDL events into the game's input events, one at a time. Translate brings positions to
 * screen pixels and numbers the fingers, while free functions handle keys and most window changes.
 * Between calls, only the finger slots and the state of the mouse button are kept, and hiding the
 * window clears both.
 */
#include "Engine/Window/WindowEvents.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include <SDL2/SDL.h>

namespace Corvalenta
{
namespace
{
// Holds the keys that the rows in KeyOf do not cover. Several codes may share one key, such as
// both Shift keys. The digit 0 stands here because SDL places its code after that of 9, not before
// 1.
constexpr struct
{
    SDL_Scancode Code;
    Key Name;
} NamedKeys[] = {
    {SDL_SCANCODE_0, Key::Digit0},          {SDL_SCANCODE_UP, Key::Up},
    {SDL_SCANCODE_DOWN, Key::Down},         {SDL_SCANCODE_LEFT, Key::Left},
    {SDL_SCANCODE_RIGHT, Key::Right},       {SDL_SCANCODE_HOME, Key::Home},
    {SDL_SCANCODE_END, Key::End},           {SDL_SCANCODE_PAGEUP, Key::PageUp},
    {SDL_SCANCODE_PAGEDOWN, Key::PageDown}, {SDL_SCANCODE_SPACE, Key::Space},
    {SDL_SCANCODE_RETURN, Key::Enter},      {SDL_SCANCODE_KP_ENTER, Key::Enter},
    {SDL_SCANCODE_TAB, Key::Tab},           {SDL_SCANCODE_BACKSPACE, Key::Backspace},
    {SDL_SCANCODE_DELETE, Key::Delete},     {SDL_SCANCODE_ESCAPE, Key::Escape},
    {SDL_SCANCODE_AC_BACK, Key::Escape},    {SDL_SCANCODE_LSHIFT, Key::Shift},
    {SDL_SCANCODE_RSHIFT, Key::Shift},      {SDL_SCANCODE_LCTRL, Key::Control},
    {SDL_SCANCODE_RCTRL, Key::Control},     {SDL_SCANCODE_LALT, Key::Alt},
    {SDL_SCANCODE_RALT, Key::Alt},          {SDL_SCANCODE_COMMA, Key::Comma},
    {SDL_SCANCODE_PERIOD, Key::Period},     {SDL_SCANCODE_MINUS, Key::Minus},
    {SDL_SCANCODE_KP_MINUS, Key::Minus},    {SDL_SCANCODE_EQUALS, Key::Plus},
    {SDL_SCANCODE_KP_PLUS, Key::Plus},
};

std::optional<Key> KeyOf(SDL_Scancode code)
{
    const auto inRow = [code](SDL_Scancode first, SDL_Scancode last, Key firstKey) -> std::optional<Key>
    {
        // Relies on Key listing its letters, digits and function keys in the same unbroken order
        // as SDL. The code of C, for example, lies 2 after that of A and so gives Key::A + 2.
        return code >= first && code <= last
                   ? std::optional(static_cast<Key>(static_cast<int>(firstKey) + code - first))
                   : std::nullopt;
    };
    for (const auto key :
         {inRow(SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::A), inRow(SDL_SCANCODE_1, SDL_SCANCODE_9, Key::Digit1),
          inRow(SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::F1)})
    {
        if (key)
        {
            return key;
        }
    }
    const auto* named = std::ranges::find(NamedKeys, code, [](const auto& entry) { return entry.Code; });
    return named != std::end(NamedKeys) ? std::optional(named->Name) : std::nullopt;
}

// Ends the pause that Translate reports for a minimized or hidden window. Losing the focus alone
// does not pause.
std::optional<InputEvent> TranslateWindow(const SDL_WindowEvent& event)
{
    switch (event.event)
    {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return FocusChange{.HasFocus = true};
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return FocusChange{.HasFocus = false};
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        return PauseChange{.IsPaused = false};
    default:
        return std::nullopt;
    }
}
}

// Returns the slot that holds this id, or else puts the id into the first empty slot, or into a
// new one at the end. With fingers 0 and 1 down, lifting 0 leaves 1 its number, and the next touch
// becomes 0.
int WindowEvents::FingerOf(std::int64_t fingerId)
{
    const auto known = std::ranges::find(_fingers, fingerId);
    const auto place = known != _fingers.end() ? known : std::ranges::find(_fingers, std::optional<std::int64_t>());
    // The index is taken before the vector grows, because growing makes the iterators invalid. If
    // no slot was found, it equals the old size, which is the index of the added slot.
    const auto index = place - _fingers.begin();
    if (place == _fingers.end())
    {
        _fingers.emplace_back();
    }
    _fingers[index] = fingerId;
    return static_cast<int>(index);
}

std::optional<InputEvent> WindowEvents::Translate(const SDL_Event& event, Vector2Int windowSize, Vector2Int screenSize)
{
    const Vector2 screen(screenSize);
    // Takes shares of the window from 0 to 1, counted from the top left, and turns y around.
    const auto fromShare = [&](float x, float y) { return Vector2(x, 1 - y) * screen; };
    // Goes by shares because a window's size may differ from its size in pixels. In a window of
    // 540 x 960 with a screen of 1080 x 1920, the mouse at (135, 240) has the shares (0.25, 0.25)
    // and lands at (270, 1440).
    const auto fromWindow = [&](int x, int y)
    { return fromShare(static_cast<float>(x) / windowSize.x, static_cast<float>(y) / windowSize.y); };

    switch (event.type)
    {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
        {
            _isMouseDown = true;
            return FingerDown{0, fromWindow(event.button.x, event.button.y)};
        }
        return std::nullopt;
    case SDL_MOUSEMOTION:
        // A mouse that moves without its button held is no finger, so nothing is reported.
        return _isMouseDown ? std::optional<InputEvent>(FingerMove{0, fromWindow(event.motion.x, event.motion.y)})
                            : std::nullopt;
    case SDL_MOUSEBUTTONUP:
        // Reports a release only if its press was reported, so a second release, or one after the
        // window was hidden, is dropped.
        if (event.button.button == SDL_BUTTON_LEFT && std::exchange(_isMouseDown, false))
        {
            return FingerUp{0, fromWindow(event.button.x, event.button.y)};
        }
        return std::nullopt;
    case SDL_FINGERDOWN:
        return FingerDown{FingerOf(event.tfinger.fingerId), fromShare(event.tfinger.x, event.tfinger.y)};
    case SDL_FINGERMOTION:
        return FingerMove{FingerOf(event.tfinger.fingerId), fromShare(event.tfinger.x, event.tfinger.y)};
    case SDL_FINGERUP:
    {
        const int finger = FingerOf(event.tfinger.fingerId);
        // Empties the slot only after its number was read, so that the release still carries it
        // and the next touch can take it.
        _fingers[finger].reset();
        return FingerUp{finger, fromShare(event.tfinger.x, event.tfinger.y)};
    }
    case SDL_MOUSEWHEEL:
        return WheelTurn{fromWindow(event.wheel.mouseX, event.wheel.mouseY),
                         {event.wheel.preciseX, event.wheel.preciseY}};
    case SDL_KEYDOWN:
    case SDL_KEYUP:
    {
        // Drops the repetitions of a held key, so that one press gives one change. Text entry
        // comes as events of its own.
        const std::optional<Key> key = event.key.repeat ? std::nullopt : KeyOf(event.key.keysym.scancode);
        return key ? std::optional<InputEvent>(KeyChange{*key, event.type == SDL_KEYDOWN}) : std::nullopt;
    }
    case SDL_TEXTINPUT:
        return TextEntry{event.text.text};
    case SDL_WINDOWEVENT:
        // Handled here and not in TranslateWindow, because the finger and mouse state must be
        // cleared too.
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN)
        {
            *this = {}; // nobody tells a hidden window that a finger was lifted
            return PauseChange{.IsPaused = true};
        }
        return TranslateWindow(event.window);
    default:
        return std::nullopt;
    }
}
}
