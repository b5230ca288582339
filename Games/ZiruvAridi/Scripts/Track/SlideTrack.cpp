/*
 * Turns a few numbers into a spline and the groups of objects on it. The points are laid from the
 * fixed end back to the start and then reversed, and the groups are created after the spline has
 * its points. `OnCreated` does not call `Check`, so a letter without a template makes `at` throw
 * there.
 */
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"

#include <fmt/format.h>

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr float PointSpacing = 12; // units between the spline's points, roughly
}

COMPONENT(SlideTrack, Component, _slideSpline, _slideObjects, _startAreaOffset, _leadIn, _legs, _runOut, _end, _size,
          _groups, _groupShares, _groupsByLetter)

void SlideTrack::Check() const
{
    if (_size <= 0)
    {
        throw JsonError{"a spline's size must be above 0"};
    }
    for (const char letter : _groups)
    {
        if (!_groupsByLetter.contains({letter}))
        {
            throw JsonError{fmt::format("'{}' stands for no group", letter)};
        }
    }
}

void SlideTrack::OnCreated()
{
    _slideSpline->SetPoints(LayPoints());
    AddGroups();
}

Pose SlideTrack::StartArea() const
{
    const SplineSample start = _slideSpline->Evaluate(0);
    return {start.Position + _startAreaOffset, AngleAxis(Yaw(start.Rotation * Axis::Forward), Axis::Up)};
}

std::vector<SplinePoint> SlideTrack::LayPoints() const
{
    std::vector<SplinePoint> points{{.Position = _end, .Size = _size}};
    // The heading at the point laid last. It is 0 at the end of the track.
    float yaw = 0;
    const auto layBackwards = [&](Vector3 leg)
    {
        // A leg of 100 units that turns by 90 degrees gets 8 steps of 12.5 units and 11.25
        // degrees. The minimum of 1 prevents a division by zero for short legs.
        const int count = std::max(RoundToInt(leg.x / PointSpacing), 1);
        const Vector3 step = leg / static_cast<float>(count);
        for (int i = 0; i < count; ++i)
        {
            // The straight line between two points of a bend heads halfway between the headings at both.
            const Vector3 way = DirectionOfYaw(yaw - step.y / 2) * step.x - Axis::Up * step.z;
            points.push_back({.Position = points.back().Position - way, .Size = _size});
            yaw -= step.y;
        }
    };
    layBackwards(_runOut);
    // Legs are taken last to first. The lambda holds `points` and `yaw` by reference, so each leg
    // continues where the previous one stopped.
    std::for_each(_legs.rbegin(), _legs.rend(), layBackwards);
    layBackwards(_leadIn);
    std::ranges::reverse(points);
    return points;
}

void SlideTrack::AddGroups()
{
    // Four groups between 0.1 and 0.7 have 3 gaps and get 0.1, 0.3, 0.5 and 0.7. A single group
    // gets the first share, without dividing 0 by 0.
    const float gaps = std::max(static_cast<float>(_groups.size()) - 1, 1.0f);
    for (std::size_t i = 0; i < _groups.size(); ++i)
    {
        SlideObject& group = _groupsByLetter.at({_groups[i]}).Instantiate(*_slideObjects);
        group.MyTrack = *this;
        group.SlidePositionPercent = Lerp(_groupShares.x, _groupShares.y, static_cast<float>(i) / gaps);
    }
}
}
