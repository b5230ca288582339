#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Splines/SplineCurve.h"

namespace Corvalenta
{
// A smooth curve in the scene. Its points are in the space of its node.
class Spline final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::vector<SplinePoint>& Points() const { return _points; }
    void SetPoints(std::vector<SplinePoint> points);

    // A number that grows whenever the points are set.
    int Version() const { return _version; }

    // The curve in world space. The reference is valid until the node moves or the points change.
    const SplineCurve& Curve() const;

    SplineSample Evaluate(float share) const { return Curve().Evaluate(share); }
    SplineSample Project(Vector3 point) const { return Curve().Project(point); }
    float Length(float fromShare = 0, float toShare = 1) const { return Curve().Length() * (toShare - fromShare); }

private:
    std::vector<SplinePoint> _points;

    int _version = 0;
    mutable SplineCurve _curve;
    mutable std::optional<Matrix4> _builtFor;
};
}
