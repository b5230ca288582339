#pragma once

#include <cstdint>

namespace Corvalenta::Application
{
// Features open screens without saying whether the player has asked for them, so this class guesses it. A screen counts
// as asked for if it follows at once on a click or the back key, unless the player is tapping on quickly.
class AnswerGuess
{
public:
    // Must be called for each click and each press of the back key.
    void NoteAction();
    // Whether the player has asked for a screen that opens now.
    bool IsAskedFor() const;

private:
    double _lastAction = -1; // unscaled seconds
    std::uint64_t _frameOfAction = 0;
    bool _isInARow = false; // the last action followed quickly on another one
};
}
