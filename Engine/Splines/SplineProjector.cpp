/*
 * Keeps the last sample together with the source position it belongs to, and projects again only
 * when that position differs. A new spline or target clears the position, which forces a
 * projection, while `SetShare` records the current one, so that its sample holds.
 */
#include "Engine/Splines/SplineProjector.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(SplineProjector, Component, Optional(_spline), Optional(_source), Optional(_target))

void SplineProjector::SetSpline(Spline* spline)
{
    _spline = spline;
    _projected.reset();
}

void SplineProjector::SetTarget(Node* target)
{
    _target = target;
    _projected.reset();
}

const SplineSample& SplineProjector::Sample()
{
    // An empty `_projected` differs from every position. Without a spline, the last sample stays.
    if (_spline && _projected != SourcePosition())
    {
        _sample = _spline->Project(SourcePosition());
        PlaceTarget();
    }
    return _sample;
}

void SplineProjector::SetShare(float share)
{
    if (_spline)
    {
        _sample = _spline->Evaluate(share);
        PlaceTarget();
    }
}

void SplineProjector::PlaceTarget()
{
    if (_target)
    {
        _target->SetWorldPose({_sample.Position, _sample.Rotation});
    }
    // Read last: the target may be the source itself, or carry it.
    _projected = SourcePosition();
}
}
