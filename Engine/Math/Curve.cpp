/*
 * Evaluates a curve through keys in the order of time. `Evaluate` has `WithinKeys` fold the time
 * into the span of the keys, then finds the two keys around it and joins them by a cubic.
 */
#include "Engine/Math/Curve.h"

#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
Curve::Curve(std::vector<CurveKey> keys, CurveEnds before, CurveEnds after)
    : _keys{std::move(keys)}, _before{before}, _after{after}
{
    // Stable, so keys with equal times keep their given order. They make a jump, after which the
    // last of them counts.
    std::ranges::stable_sort(_keys, {}, &CurveKey::Time);
}

float Curve::Evaluate(float time) const
{
    if (_keys.empty())
    {
        return 0;
    }
    time = WithinKeys(time);
    // The first key later than `time`, so `length` below is above 0 even where keys share a time.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &CurveKey::Time);
    if (next == _keys.begin() || next == _keys.end())
    {
        return next == _keys.end() ? _keys.back().Value : next->Value;
    }
    const CurveKey& from = *std::prev(next);
    const CurveKey& to = *next;
    const float length = to.Time - from.Time;
    const float rise = to.Value - from.Value;
    const float out = from.OutTangent ? *from.OutTangent * length : rise;
    const float in = to.InTangent ? *to.InTangent * length : rise;
    if (!std::isfinite(out) || !std::isfinite(in))
    {
        return from.Value;
    }
    // The cubic curve that goes through both keys with their slopes.
    const float t = (time - from.Time) / length;
    // At t = 1 the terms add up to `rise`. Without tangents `out` and `in` equal `rise`, the
    // higher terms vanish and a straight line is left.
    return from.Value + t * (out + t * (3 * rise - 2 * out - in + t * (out + in - 2 * rise)));
}

float Curve::WithinKeys(float time) const
{
    const float first = _keys.front().Time;
    const float length = _keys.back().Time - first;
    const bool isInside = time >= first && time <= first + length;
    // Keys that span no time have no period to repeat. The time of the last key counts as inside
    // and is not folded.
    if (isInside || length <= 0)
    {
        return time;
    }
    switch (time < first ? _before : _after)
    {
    case CurveEnds::Loop:
        return first + Repeat(time - first, length);
    case CurveEnds::PingPong:
        return first + PingPong(time - first, length);
    default:
        return time;
    }
}
}
