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
}

void ClipCursor::Restart(double time)
{
    _time = time;
    _direction = 0;
}

std::vector<const ClipEvent*> ClipCursor::Advance(const AnimationClip& clip, double seconds, bool endsPass)
{
    const double length = clip.Length;
    const bool isLooping = IsLooping(clip);
    const int direction = std::signbit(seconds) ? -1 : 1; // a step of length 0 also has a sign
    const double target = isLooping ? _time + seconds : std::clamp(_time + seconds, 0.0, length);

    // An event that is missed only by a rounding error counts as met. The first step also meets events at the very
    // place where it begins. After a change of direction those have been met already.
    const double until = target + direction * Clock::Tolerance;
    const double from = _direction == direction ? _heard : _time - (_direction == 0 ? direction * Clock::Tolerance : 0);
    const double first = _direction == 0 ? _time : from;
    // The last pass whose events count begins here at the latest. Where one pass ends another begins, so `endsPass`
    // leaves that one out.
    const double lastPass = endsPass ? target - direction * Clock::Tolerance : until;

    std::vector<std::pair<double, const ClipEvent*>> met;
    const auto visitPass = [&](double start)
    {
        for (const ClipEvent& event : clip.Events)
        {
            const double time = start + event.Time;
            if (direction * time > direction * from && direction * time <= direction * until)
            {
                met.emplace_back(direction * time, &event);
            }
        }
    };
    if (!isLooping)
    {
        visitPass(0);
    }
    else if (direction > 0)
    {
        for (double pass = std::floor(first / length); pass * length <= lastPass; ++pass)
        {
            visitPass(pass * length);
        }
    }
    else
    {
        for (double pass = std::ceil(first / length) - 1; (pass + 1) * length >= lastPass; --pass)
        {
            visitPass(pass * length);
        }
    }
    std::ranges::stable_sort(met, {}, &std::pair<double, const ClipEvent*>::first);

    _time = target;
    _heard = until;
    _direction = direction;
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
