#pragma once

#include "Engine/Math/Pose.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;

struct SplinePoint
{
    Vector3 Position{0};
    float Size = 1;
    float Roll = 0; // degrees about the direction of the curve

    void Fields(FieldVisitor& visit);
};

struct SplineSample
{
    float Share = 0; // of the curve's true length, 0..1
    Vector3 Position{0};
    Quaternion Rotation{1, 0, 0, 0}; // forward along the curve
    float Size = 1;
};

// A smooth curve through points. Places on it are shares of its true length. Positions, lengths and shares come from
// sums, products and square roots alone: they are the same on every machine.
class SplineCurve
{
public:
    SplineCurve() = default;
    explicit SplineCurve(const std::vector<SplinePoint>& points);

    float Length() const { return _knots.empty() ? 0 : _knots.back().Distance; }

    // Shares beyond the ends stand for the ends.
    SplineSample Evaluate(float share) const;

    // The place next to the point; of several the first.
    SplineSample Project(Vector3 point) const;

private:
    struct Knot
    {
        Vector3 Position;
        float Distance = 0; // from the start
        float Size = 1;
        Quaternion Rotation{1, 0, 0, 0};
    };
    // A ball around some pieces of the curve, so that a search can pass most of them over.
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
