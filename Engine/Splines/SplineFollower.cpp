/*
 * Keeps a share of a spline's length and sets its node's pose from the curve at that place. Each
 * update while following goes through `Move`; without a spline the node stays where it is.
 */
#include "Engine/Splines/SplineFollower.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta
{
COMPONENT(SplineFollower, Component, Optional(_spline), _speed, _share, _isFollowing)

void SplineFollower::SetSpline(Spline* spline)
{
    _spline = spline;
    PlaceNode();
}

void SplineFollower::SetShare(float share)
{
    _share = std::clamp(share, 0.0f, 1.0f);
    PlaceNode();
}

void SplineFollower::Move(float distance)
{
    const float length = _spline ? _spline->Length() : 0;
    // On a spline of length 20, moving 5 from share 0.5 gives 0.75. Beyond an end the share stops
    // at 0 or 1, and a length of 0 leaves it unchanged.
    const double share = length > 0 ? std::clamp(_share + static_cast<double>(distance) / length, 0.0, 1.0) : _share;
    if (std::exchange(_share, share) != share)
    {
        PlaceNode();
    }
}

void SplineFollower::OnUpdate()
{
    if (_isFollowing)
    {
        Move(_speed * static_cast<float>(Engine::Current().GetClock().Delta()));
    }
}

void SplineFollower::PlaceNode() const
{
    if (_spline)
    {
        const SplineSample sample = _spline->Evaluate(Share());
        GetNode().SetWorldPose({sample.Position, sample.Rotation});
    }
}
}
