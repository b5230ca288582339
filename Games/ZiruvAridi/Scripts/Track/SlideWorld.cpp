#include "Games/ZiruvAridi/Scripts/Track/SlideWorld.h"

#include "Engine/Drawing/Environment.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Splines/Spline.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
namespace
{
// How far one sees after the first of the two seconds in which the fog opens.
constexpr float HalfOpenFogEnd = 100;
// No scenery within this distance from the end of the track, where the pool is.
constexpr float PoolClearance = 95;

// Distributes values evenly over a range without a visible pattern, by multiples of a step that is close to no simple
// fraction.
float Spread(Vector2 range, int index, float step)
{
    return Lerp(range.x, range.y, Repeat(static_cast<float>(index) * step, 1));
}

bool IsClear(Vector3 place, const Spline& track, float clearance)
{
    const auto distanceTo = [place](const SplinePoint& point) { return glm::length(WithY(point.Position - place, 0)); };
    return distanceTo(track.Points().back()) > PoolClearance &&
           std::ranges::all_of(track.Points(),
                               [&](const SplinePoint& point) { return distanceTo(point) >= clearance; });
}

// Whether `place` is inside a hairpin or a loop, where gliders fly from one part of the track to another.
bool IsInFlightPath(Vector3 place, const Spline& track, float share)
{
    // A hairpin is half a circle, 145 units long and 92 wide. Loops are longer.
    constexpr float glideRange = 95;
    for (float skipped = 140; skipped < 320; skipped += 20)
    {
        for (const float other : {share - skipped / track.Length(), share + skipped / track.Length()})
        {
            if (other > 0 && other < 1 && glm::length(WithY(track.Evaluate(other).Position - place, 0)) < glideRange)
            {
                return true;
            }
        }
    }
    return false;
}
}

FIELDS(SceneryBand, Things, Spacing, Distance, Height, IsHeightFromTrack, Scale)

COMPONENT(SlideWorld, Component, _startArea, _environment, _useFog, _startAreaFogStartDistace, _startAreaFogEndDistance,
          _raceFogStartDistance, _raceFogEndDistance, _scenery)

void SlideWorld::Surround(const Spline& track) const
{
    for (const SceneryBand& band : _scenery)
    {
        Scatter(band, track);
    }
}

void SlideWorld::Scatter(const SceneryBand& band, const Spline& track) const
{
    const int count = band.Things.empty() ? 0 : RoundToInt(track.Length() / std::max(band.Spacing, 1.0f));
    // The last fifth of the objects is placed beyond the end of the track, as a background for the pool.
    const float reach = 1.25f;
    for (int i = 0; i < count; ++i)
    {
        const float share = reach * static_cast<float>(i) / static_cast<float>(count);
        const SplineSample sample = track.Evaluate(share);
        // Without `count`, every band would begin at its smallest distance.
        const float side = (i % 2 == 0 ? 1.0f : -1.0f) * Spread(band.Distance, i + count, 0.618f);
        const float beyond = std::max(share - 1, 0.0f) * track.Length();
        Vector3 place = sample.Position + sample.Rotation * Vector3{side, 0, beyond};
        place.y = Spread(band.Height, i, 0.414f) + (band.IsHeightFromTrack ? sample.Position.y : 0);
        if (IsClear(place, track, band.Distance.x) && !(band.IsHeightFromTrack && IsInFlightPath(place, track, share)))
        {
            const Template<Node>& thing = band.Things[static_cast<std::size_t>(i) % band.Things.size()];
            const Quaternion turn = AngleAxis(Spread({0, 360}, i, 0.382f), Axis::Up);
            thing.Instantiate(GetNode(), {place, turn}).SetLocalScale(Spread(band.Scale, i, 0.732f));
        }
    }
}

Task<> SlideWorld::OpenFog(CancellationToken ct) const
{
    for (float time = 0; _startAreaFogEndDistance < HalfOpenFogEnd && time < 1; time += DeltaTime())
    {
        SetFog(_startAreaFogStartDistace, Lerp(_startAreaFogEndDistance, HalfOpenFogEnd, time));
        co_await NextFrame();
    }
    for (float time = 0; time < 1; time += DeltaTime())
    {
        SetFog(Lerp(_startAreaFogStartDistace, _raceFogStartDistance, time),
               Lerp(HalfOpenFogEnd, _raceFogEndDistance, time));
        co_await NextFrame();
    }
    SetFog(_raceFogStartDistance, _raceFogEndDistance);
}

void SlideWorld::SetFog(float start, float end) const
{
    Surroundings surroundings = _environment->GetSurroundings();
    surroundings.FogStart = start;
    surroundings.FogEnd = _useFog ? end : 0;
    _environment->SetSurroundings(surroundings);
}
}
