#pragma once

#include <cstdint>

namespace Corvalenta::Application
{
// Guesses whether the player has asked for a screen, which features open without saying why: it follows at once on his
// click or back key, and he does not tap on and on.
class AnswerGuess
{
public:
    void NoteAction();
    // Whether the player has asked for a screen that opens now.
    bool IsAskedFor() const;

private:
    double _lastAction = -1; // unscaled seconds
    std::uint64_t _frameOfAction = 0;
    bool _isInARow = false;
};
}
