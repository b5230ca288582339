/*
 * Turns points into a chain of knots and answers questions about places on it by blending
 * neighboring knots. The constructor works in passes: `AddPiece` lays knots with positions and
 * sizes, then `Turn` adds distances and rotations and `Bundle` wraps the knots in spheres, both of
 * which need the whole chain. `Evaluate` searches the knots by distance, and `Project` finds the
 * nearest distance and hands it to `Evaluate`. A single point gives one knot, no sphere and a
 * length of 0.
 */
#include "Engine/Splines/SplineCurve.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta
{
namespace
{
constexpr float KnotSpacing = 0.5f; // units
constexpr int FewestKnots = 8;      // between two points
constexpr int MostKnots = 512;
constexpr int KnotsPerStretch = 16;
// Height per unit of length. Where the curve is steeper, a knot takes its upper side from the knot before.
constexpr float Steep = 0.99f;

// Grows with the square root of the distance, which keeps the curve free of loops where points stand unevenly.
float ParameterStep(Vector3 from, Vector3 to)
{
    // The lower limit matters where two points coincide: `AddPiece` divides by these steps, and a
    // step of 0 would give no usable position.
    return std::max(std::sqrt(glm::distance(from, to)), 1e-3f);
}

// The point beyond the end of the curve that lets it run out straight.
SplinePoint Beyond(const SplinePoint& end, const SplinePoint& next)
{
    // Mirrors the neighbor at the end: with the end at 0 and its neighbor at 3, this is -3. Size
    // and roll keep their defaults, since `AddPiece` reads only the position of its outer points.
    return {end.Position * 2.0f - next.Position};
}
}

FIELDS(SplinePoint, Position, Size, Roll)

SplineCurve::SplineCurve(const std::vector<SplinePoint>& points)
{
    if (points.empty())
    {
        return;
    }
    // Each piece adds only the knots after its start, so the first point gets its knot here, and a
    // point between two pieces gets one knot, not two. `rolls` must grow in step with the knots,
    // because `Turn` reads it by knot index.
    _knots.push_back({.Position = points[0].Position, .Size = points[0].Size});
    std::vector<float> rolls{points[0].Roll};
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
    {
        const SplinePoint& from = points[i];
        const SplinePoint& to = points[i + 1];
        AddPiece(i > 0 ? points[i - 1] : Beyond(from, to), from, to,
                 i + 2 < points.size() ? points[i + 2] : Beyond(to, from), rolls);
    }
    Turn(rolls);
    Bundle();
}

// Adds the knots after `from`, up to `to`. Each lies between places on the three straight lines through neighboring
// points, weighted so that the curve has no kink where two pieces meet.
void SplineCurve::AddPiece(const SplinePoint& before, const SplinePoint& from, const SplinePoint& to,
                           const SplinePoint& after, std::vector<float>& rolls)
{
    // The parameter is 0 at `before`, t1 at `from`, t2 at `to` and t3 at `after`. The knots of
    // this piece lie between t1 and t2.
    const float t1 = ParameterStep(before.Position, from.Position);
    const float t2 = t1 + ParameterStep(from.Position, to.Position);
    const float t3 = t2 + ParameterStep(to.Position, after.Position);
    const auto between = [](Vector3 a, Vector3 b, float start, float end, float t)
    { return (a * (end - t) + b * (t - start)) / (end - start); };
    // Points 10 units apart get 20 knots. At 1 unit the 2 knots are raised to 8, and at 300 units
    // the 600 are cut to 512.
    const int count =
        std::clamp(static_cast<int>(glm::distance(from.Position, to.Position) / KnotSpacing), FewestKnots, MostKnots);
    for (int i = 1; i <= count; ++i)
    {
        const float share = static_cast<float>(i) / static_cast<float>(count);
        const float t = t1 + (t2 - t1) * share;
        const Vector3 a = between(before.Position, from.Position, 0, t1, t);
        const Vector3 b = between(from.Position, to.Position, t1, t2, t);
        const Vector3 c = between(to.Position, after.Position, t2, t3, t);
        // The last knot takes the point itself, so rounding cannot make the curve miss it.
        const Vector3 position =
            i == count ? to.Position : between(between(a, b, 0, t2, t), between(b, c, t1, t3, t), t1, t2, t);
        _knots.push_back({.Position = position, .Size = glm::mix(from.Size, to.Size, share)});
        rolls.push_back(glm::mix(from.Roll, to.Roll, share));
    }
}

void SplineCurve::Turn(const std::vector<float>& rolls)
{
    // Summed as a double, so that rounding errors of many short lengths do not pile up.
    double distance = 0;
    Vector3 up = Axis::Up;
    for (std::size_t i = 0; i < _knots.size(); ++i)
    {
        Knot& knot = _knots[i];
        // At either end the knot stands in for its missing neighbor. The first one therefore adds
        // a length of 0, and the direction there comes from one side only.
        const Vector3 previous = _knots[i > 0 ? i - 1 : 0].Position;
        const Vector3 next = _knots[std::min(i + 1, _knots.size() - 1)].Position;
        distance += glm::distance(previous, knot.Position);
        knot.Distance = static_cast<float>(distance);

        const Vector3 direction = Normalized(next - previous);
        const Quaternion level = LookRotation(direction, std::abs(direction.y) < Steep ? Axis::Up : up);
        // Taken before the roll is applied. Otherwise the rolls of successive knots would add up
        // where the curve is steep.
        up = level * Axis::Up;
        knot.Rotation = level * AngleAxis(rolls[i], Axis::Forward);
    }
}

void SplineCurve::Bundle()
{
    // Neighboring stretches share a knot, so no piece is left out: 41 knots give the stretches 0
    // to 16, 16 to 32 and 32 to 40. `Project` relies on stretch i starting at knot i *
    // `KnotsPerStretch`.
    for (std::size_t first = 0; first + 1 < _knots.size(); first += KnotsPerStretch)
    {
        const std::size_t last = std::min(first + KnotsPerStretch, _knots.size() - 1);
        const Vector3 center = (_knots[first].Position + _knots[last].Position) * 0.5f;
        float radius = 0;
        for (std::size_t i = first; i <= last; ++i)
        {
            radius = std::max(radius, glm::distance(center, _knots[i].Position));
        }
        _stretches.push_back({center, radius});
    }
}

SplineSample SplineCurve::Evaluate(float share) const
{
    if (_knots.empty())
    {
        return {};
    }
    // Written so that a share that is not a number also becomes 0.
    share = share > 0 ? std::min(share, 1.0f) : 0;
    const float distance = share * Length();
    // With knots at 0, 0.5 and 1.1, a distance of 0.8 lies between the last two, and `part` is
    // 0.5. At distance 0 the first knot is found, which has none before it and so serves as both
    // ends.
    const auto after = std::ranges::lower_bound(_knots, distance, {}, &Knot::Distance);
    const Knot& to = after == _knots.end() ? _knots.back() : *after;
    const Knot& from = &to == &_knots.front() ? to : *(&to - 1);
    const float part = to.Distance > from.Distance ? (distance - from.Distance) / (to.Distance - from.Distance) : 0;
    return {share, glm::mix(from.Position, to.Position, part), Slerp(from.Rotation, to.Rotation, part),
            glm::mix(from.Size, to.Size, part)};
}

SplineSample SplineCurve::Project(Vector3 point) const
{
    // An upper bound for the answer: no stretch is farther away than its center plus its radius.
    // With centers at distances 10 and 30 and radii of 4, the bound is 14; the second stretch
    // cannot be nearer than 26 and is skipped.
    float farthest = std::numeric_limits<float>::max();
    for (const Stretch& stretch : _stretches)
    {
        farthest = std::min(farthest, glm::distance(point, stretch.Center) + stretch.Radius);
    }
    float nearestSquared = std::numeric_limits<float>::max();
    float distance = 0;
    for (std::size_t i = 0; i < _stretches.size(); ++i)
    {
        if (glm::distance(point, _stretches[i].Center) - _stretches[i].Radius > farthest)
        {
            continue;
        }
        const std::size_t last = std::min((i + 1) * KnotsPerStretch, _knots.size() - 1);
        for (std::size_t from = i * KnotsPerStretch; from < last; ++from)
        {
            const Knot& a = _knots[from];
            const Knot& b = _knots[from + 1];
            const Vector3 piece = b.Position - a.Position;
            const float lengthSquared = glm::dot(piece, piece);
            // Clamped, so that the place stays on this piece and not on the line beyond it. A
            // piece without length counts as its first knot.
            const float part =
                lengthSquared > 0 ? std::clamp(glm::dot(point - a.Position, piece) / lengthSquared, 0.0f, 1.0f) : 0;
            const Vector3 offset = point - (a.Position + piece * part);
            if (const float squared = glm::dot(offset, offset); squared < nearestSquared)
            {
                nearestSquared = squared;
                distance = glm::mix(a.Distance, b.Distance, part);
            }
        }
    }
    return Evaluate(Length() > 0 ? distance / Length() : 0);
}
}
