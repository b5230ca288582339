#include "Engine/Animation/ClipCursor.h"

#include "Engine/Time/Clock.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta
{
namespace
{
bool IsLooping(const AnimationClip& clip)
{
    return clip.IsLooping && clip.Length > 0;
}

// The times at which the clip's passes from `begin` to `end` start, in the order in which they are played.
std::vector<double> PassesBetween(double begin, double end, const AnimationClip& clip, int direction)
{
    if (!IsLooping(clip))
    {
        return {0};
    }
    const double length = clip.Length;
    std::vector<double> starts;
    if (direction > 0)
    {
        for (double pass = std::floor(begin / length); pass * length <= end; ++pass)
        {
            starts.push_back(pass * length);
        }
    }
    else
    {
        for (double pass = std::ceil(begin / length) - 1; (pass + 1) * length >= end; --pass)
        {
            starts.push_back(pass * length);
        }
    }
    return starts;
}
}

void ClipCursor::Restart(double time)
{
    _time = time;
    _direction = 0;
}

std::vector<const ClipEvent*> ClipCursor::Advance(const AnimationClip& clip, double seconds, bool endsPass)
{
    const int direction = std::signbit(seconds) ? -1 : 1; // a step of length 0 also has a sign
    const double tolerance = direction * Clock::Tolerance;

    // A step looks for events from where the last one has stopped looking. After a change of direction that is the
    // current time, whose own events have been met already. Only the first step after `Restart` also meets those.
    const double begin = _direction == direction ? _heard : _time;
    const double from = _direction == 0 ? begin - tolerance : begin;

    _time = IsLooping(clip) ? _time + seconds : std::clamp<double>(_time + seconds, 0, clip.Length);
    _heard = _time + tolerance; // An event that is missed only by a rounding error counts as met.
    _direction = direction;
    if (clip.Events.empty())
    {
        return {};
    }

    // Another pass begins where one ends. `endsPass` leaves that one out.
    const double end = endsPass ? _time - tolerance : _heard;
    std::vector<std::pair<double, const ClipEvent*>> met; // with the times in the direction of play
    for (const double pass : PassesBetween(begin, end, clip, direction))
    {
        for (const ClipEvent& event : clip.Events)
        {
            const double time = direction * (pass + event.Time);
            if (time > direction * from && time <= direction * _heard)
            {
                met.emplace_back(time, &event);
            }
        }
    }
    std::ranges::stable_sort(met, {}, &std::pair<double, const ClipEvent*>::first);

    std::vector<const ClipEvent*> events;
    for (const auto& [time, event] : met)
    {
        events.push_back(event);
    }
    return events;
}

float ClipCursor::TimeIn(const AnimationClip& clip) const
{
    const double time = IsLooping(clip) ? _time - std::floor(_time / clip.Length) * clip.Length : _time;
    return static_cast<float>(time);
}

double ClipCursor::LeftOfPass(const AnimationClip& clip, bool isForward) const
{
    const double length = clip.Length;
    if (!IsLooping(clip))
    {
        return isForward ? length - _time : _time;
    }
    const double passes = _time / length;
    return (isForward ? std::floor(passes) + 1 - passes : passes - std::ceil(passes) + 1) * length;
}
}
