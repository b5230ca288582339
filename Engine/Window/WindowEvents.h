#pragma once

#include "Engine/Input/InputEvent.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;

namespace Corvalenta
{
// Converts events of the window system into input events of the game. The mouse counts as finger 0, and so does the
// first finger on a touch screen.
class WindowEvents
{
public:
    // Returns nothing for an event that the game does not need. Positions are converted to pixels of `screenSize` from
    // the lower left; those of the window count from the top.
    std::optional<InputEvent> Translate(const SDL_Event& event, Vector2Int windowSize, Vector2Int screenSize);

    // Whether the mouse counts as a finger that is down. None is, once the window is hidden.
    bool IsMouseDown() const { return _isMouseDown; }

private:
    int FingerOf(std::int64_t fingerId);

    std::vector<std::optional<std::int64_t>> _fingers; // the window system's ids, by the game's finger numbers
    bool _isMouseDown = false;
};
}
