#include "Application/Scripts/UI/AnswerGuess.h"

#include "Engine/Engine.h"

#include <utility>

namespace Corvalenta::Application
{
namespace
{
// In seconds, from a touch to the screen that answers it. Some features read their configuration first.
constexpr double LongestAnswer = 0.1;
// Reading a configuration takes a frame, and a slow frame may last longer than `LongestAnswer`. So the frame of the
// touch and the next one always count. By the third, a popup may have closed and another have come by itself.
constexpr std::uint64_t FramesOfAnswer = 2;
// In seconds, between two taps. A player who taps on faster than that asks for none of the screens that open. Shorter
// than `PauseAfterTaps`, because these taps may lie anywhere: a player who opens one screen from another wants both.
constexpr double QuickTap = 0.4;

const Clock& GetClock()
{
    return Engine::Current().GetClock();
}

double Now()
{
    return GetClock().Now(TimeBase::Unscaled);
}
}

void AnswerGuess::NoteAction()
{
    // If the back key clicks a button, this function is called twice for the same action.
    if (Now() > _lastAction)
    {
        _isInARow = Now() - std::exchange(_lastAction, Now()) < QuickTap;
        _frameOfAction = GetClock().FrameCount();
    }
}

bool AnswerGuess::IsAskedFor() const
{
    return _lastAction >= 0 && !_isInARow &&
           (Now() - _lastAction < LongestAnswer || GetClock().FrameCount() < _frameOfAction + FramesOfAnswer);
}
}
