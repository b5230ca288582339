#include "Application/Scripts/UI/AnswerGuess.h"

#include "Engine/Engine.h"

#include <utility>

namespace Corvalenta::Application
{
namespace
{
// Between a touch and its answer: some features read their configuration first, which takes frames and not seconds
// where these are slow.
constexpr double LongestAnswer = 0.1;
// With that of the touch. After a third, a popup may have closed and the next one come by itself.
constexpr std::uint64_t FramesOfAnswer = 2;
// Who taps on as quickly as that means none of the screens that may come of it.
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
    // The back key may click a button.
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
