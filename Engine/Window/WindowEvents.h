#pragma once

#include "Engine/Input/InputEvent.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;

namespace Corvalenta
{
// Turns what the window system reports into the game's own events. The mouse is finger 0, as is the first finger.
class WindowEvents
{
public:
    // Positions become pixels of `screenSize`, counted from the lower left; the window counts its own from the top.
    std::optional<InputEvent> Translate(const SDL_Event& event, Vector2Int windowSize, Vector2Int screenSize);

private:
    int FingerOf(std::int64_t device);

    std::vector<std::optional<std::int64_t>> _fingers; // by the game's number
    bool _isMouseDown = false;
};
}
