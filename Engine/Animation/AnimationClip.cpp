/*
 * Lists the fields of clips and their parts, and blends colors between keys.
 */
#include "Engine/Animation/AnimationClip.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>

namespace Corvalenta
{
FIELDS(ColorKey, Time, Value)
FIELDS(ClipTrack, Path, Property, Values, Colors)
FIELDS(ClipEvent, Time, Name)
FIELDS(AnimationClip, Length, IsLooping, Tracks, Events)
REGISTER(AnimationClip)

Color ColorAt(const std::vector<ColorKey>& keys, float time)
{
    // The keys must be sorted by time. Of several at one time, the last counts.
    const auto next = std::ranges::upper_bound(keys, time, {}, &ColorKey::Time);
    if (next == keys.begin() || next == keys.end())
    {
        // Outside the keys, the nearest one holds; no keys give a default color.
        return keys.empty() ? Color{} : next == keys.end() ? keys.back().Value : next->Value;
    }
    const ColorKey& from = *std::prev(next);
    return Lerp(from.Value, next->Value, InverseLerp(from.Time, next->Time, time));
}
}
