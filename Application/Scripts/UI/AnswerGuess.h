#pragma once

#include <cstdint>

namespace Corvalenta::Application
{
// Guesses whether the player has asked for a screen, because features open screens without saying why. The player has
// asked if the screen follows at once on a click or the back key, and if they are not tapping quickly all the time.
class AnswerGuess
{
public:
    // Has to be called for each click and each press of the back key.
    void NoteAction();
    // Whether the player has asked for a screen that opens now.
    bool IsAskedFor() const;

private:
    double _lastAction = -1; // unscaled seconds
    std::uint64_t _frameOfAction = 0;
    bool _isInARow = false; // the last action followed quickly on another one
};
}
