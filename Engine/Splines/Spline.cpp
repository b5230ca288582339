/*
 * Keeps the points in node space and builds the world-space curve only when asked, and again once
 * the node's world matrix differs or `SetPoints` has cleared the remembered one.
 */
#include "Engine/Splines/Spline.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(Spline, Component, _points)

void Spline::SetPoints(std::vector<SplinePoint> points)
{
    _points = std::move(points);
    _builtFor.reset();
    ++_version;
}

const SplineCurve& Spline::Curve() const
{
    const Matrix4 matrix = GetNode().WorldMatrix();
    if (_builtFor != matrix)
    {
        std::vector<SplinePoint> points = _points;
        for (SplinePoint& point : points)
        {
            point.Position = matrix * Vector4(point.Position, 1);
            // A size is a single number, so only the x scale counts.
            point.Size *= GetNode().WorldScale().x;
        }
        _curve = SplineCurve(points);
        _builtFor = matrix;
    }
    return _curve;
}
}
