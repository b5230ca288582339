#pragma once

#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
struct WindowOptions
{
    std::string Title{};
    Vector2Int Size{1080, 1920}; // made smaller where the display has less room
    bool IsHidden = false;       // for pictures only; needs no display
};

// A window with a current OpenGL context.
class Window
{
public:
    // Whether a player could see one here.
    static bool HasDisplay();

    // Throws if there is neither a display nor a way to draw without one.
    explicit Window(const WindowOptions& options);
    ~Window();

    // In pixels, which on dense displays are more than the units in which the window was asked for.
    Vector2Int Size() const;

    // Shows what was drawn, and waits for the display if it sets the pace.
    void Present();

    // What the player did since the last call.
    std::vector<InputEvent> TakeEvents();
    bool IsClosed() const;

private:
    struct Handles;

    std::unique_ptr<Handles> _handles;
};
}
