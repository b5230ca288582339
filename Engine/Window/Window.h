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
    Vector2Int Size{1080, 1920}; // reduced if the display has less room
    bool IsHidden = false;       // for taking pictures only; works without a display
};

// A window with a current OpenGL context.
class Window
{
public:
    // Whether this machine has a display on which a window would be visible.
    static bool HasDisplay();

    // Throws if no window with OpenGL 3.3 can be opened here.
    explicit Window(const WindowOptions& options);
    ~Window();

    // The size in pixels. On displays with a high pixel density, this is more than the size that was asked for.
    Vector2Int Size() const;

    // Shows what was drawn. Waits for the display if that limits the frame rate.
    void Present();

    // What the player did since the last call.
    std::vector<InputEvent> TakeEvents();
    bool IsClosed() const;

private:
    struct Handles;

    std::unique_ptr<Handles> _handles;
};
}
