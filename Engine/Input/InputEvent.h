#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <string>
#include <variant>

namespace Corvalenta
{
// A key is named after the letter that a US keyboard has in its place, whatever the player's own keyboard has there.
enum class Key : std::uint8_t
{
    // clang-format off
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Up, Down, Left, Right, Home, End, PageUp, PageDown,
    Space, Enter, Tab, Backspace, Delete, Escape,
    Shift, Control, Alt, Comma, Period, Minus, Plus,
    Count,
    // clang-format on
};

// What the window, or the scripted player in its place, reports. Positions are pixels from the lower left of the
// screen.
struct FingerDown
{
    int Finger = 0; // the mouse is finger 0
    Vector2 Position{0};
};
struct FingerMove
{
    int Finger = 0;
    Vector2 Position{0};
};
struct FingerUp
{
    int Finger = 0;
    Vector2 Position{0};
};
struct WheelTurn
{
    Vector2 Position{0};
    Vector2 Notches{0}; // positive is up and right
};
struct KeyChange
{
    Key Code = Key::Space;
    bool IsDown = false;
};
struct TextEntry
{
    std::string Text;
};
// The window lost or regained the keyboard; the game may still be seen.
struct FocusChange
{
    bool HasFocus = true;
};
// The game went out of sight, or came back. Fingers that are down when it goes count as lifted, and click nothing.
struct PauseChange
{
    bool IsPaused = false;
};

using InputEvent =
    std::variant<FingerDown, FingerMove, FingerUp, WheelTurn, KeyChange, TextEntry, FocusChange, PauseChange>;
}
