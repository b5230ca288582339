#pragma once

#include "Engine/Math/Pose.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;

struct SplinePoint
{
    Vector3 Position{0};
    float Size = 1; // scales the cross-section of what runs along the curve, such as a `SplineMesh`
    float Roll = 0; // degrees about the direction of the curve

    void Fields(FieldVisitor& visit);
};

struct SplineSample
{
    float Share = 0; // place on the curve, as a fraction (0 to 1) of its length
    Vector3 Position{0};
    Quaternion Rotation{1, 0, 0, 0}; // forward along the curve
    float Size = 1;
};

// A smooth curve through points. Places on it are given as fractions of its real length. Positions, lengths and
// fractions are calculated only with basic arithmetic and square roots, so that they are the same on every machine.
class SplineCurve
{
public:
    SplineCurve() = default;
    explicit SplineCurve(const std::vector<SplinePoint>& points);

    float Length() const { return _knots.empty() ? 0 : _knots.back().Distance; }

    // A fraction below 0 or above 1 gives the curve's start or end. Without points, the sample lies at the origin.
    SplineSample Evaluate(float share) const;

    // The place on the curve that is nearest to the point. If several are equally near, the first one.
    SplineSample Project(Vector3 point) const;

private:
    // The curve is made of short straight pieces, which meet at knots.
    struct Knot
    {
        Vector3 Position;
        float Distance = 0; // from the start
        float Size = 1;
        Quaternion Rotation{1, 0, 0, 0};
    };
    // A sphere around some pieces of the curve. By these, a search for the nearest place can skip most of the curve.
    struct Stretch
    {
        Vector3 Center;
        float Radius;
    };

    void AddPiece(const SplinePoint& before, const SplinePoint& from, const SplinePoint& to, const SplinePoint& after,
                  std::vector<float>& rolls);
    void Turn(const std::vector<float>& rolls);
    void Bundle();

    std::vector<Knot> _knots;
    std::vector<Stretch> _stretches;
};
}
