/*
 * Builds the visible chute when the component is created. Three cross-sections for size 1 are
 * derived from the quarter pipe's profile and swept along the node's spline as trough, water and
 * hull. Pillars and arches follow at evenly spaced places, where pillars are tested against the
 * spline's points and arches against the direction a little further on. The spline must have its
 * points before this runs, because its shape is read only here.
 */
#include "Games/ZiruvAridi/Scripts/Track/Chute.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Games/ZiruvAridi/Scripts/Configs/SlideConfigs.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr float WaterDepth = 0.012f; // for size 1
}

COMPONENT(Chute, Component, _quarterPipe, _trough, _water, _hull, _waterWidth, _rimRadius, _pillar, _pillarSpacing,
          _arch, _archSpacing)

void Chute::OnCreated()
{
    const float lip = _quarterPipe->Lip(1);
    Sweep(*_trough, Surface(lip, 12, 0));
    // Without the lift, the water would lie on the same curve as the trough.
    Sweep(*_water, Surface(lip * _waterWidth, 4, WaterDepth));
    Sweep(*_hull, Hull());
    AddPillars();
    AddArches();
}

void Chute::Sweep(SplineMesh& mesh, std::vector<Vector2> section) const
{
    mesh.Get<Spline>()->SetPoints(Get<Spline>()->Points());
    mesh.SetSection(std::move(section));
}

std::vector<Vector2> Chute::Surface(float halfWidth, int segments, float lift) const
{
    std::vector<Vector2> section;
    for (int i = 0; i <= segments; ++i)
    {
        const float x = Lerp(-halfWidth, halfWidth, static_cast<float>(i) / static_cast<float>(segments));
        section.emplace_back(x, _quarterPipe->Height(x, 1) + lift);
    }
    return section;
}

std::vector<Vector2> Chute::Hull() const
{
    // First the right half, over the rim and down to the middle. The left half is its mirror image.
    const float lip = _quarterPipe->Lip(1);
    const Vector2 top{lip, _quarterPipe->Height(lip, 1)};
    std::vector<Vector2> section;
    for (const Vector2& offset : {Vector2{-0.3f, -0.6f}, {0, 0.7f}, {1.3f, 0.9f}, {1.9f, -0.4f}})
    {
        section.push_back(top + offset * _rimRadius);
    }
    const float belly = lip * 0.65f;
    section.emplace_back(belly + _rimRadius, _quarterPipe->Height(belly, 1) - 2 * _rimRadius);
    section.emplace_back(0, -2 * _rimRadius);
    // The last point lies on the middle line and is skipped, so that it is not doubled. The right
    // half has six points, so indices 4 down to 0 are mirrored, which makes 11 in all.
    for (auto i = std::ssize(section) - 2; i >= 0; --i)
    {
        section.push_back(section[static_cast<std::size_t>(i)] * Vector2{-1, 1});
    }
    return section;
}

std::vector<SplineSample> Chute::PlacesEvery(float distance) const
{
    const Spline& spline = *Get<Spline>();
    // A length of 240 and a distance of 100 give 2 places, at the shares 0.25 and 0.75, so the
    // real gap is 120. A distance of 0 or less gives none.
    const int count = distance > 0 ? RoundToInt(spline.Length() / distance) : 0;
    std::vector<SplineSample> places;
    for (int i = 0; i < count; ++i)
    {
        places.push_back(spline.Evaluate((static_cast<float>(i) + 0.5f) / static_cast<float>(count)));
    }
    return places;
}

void Chute::AddArches() const
{
    const Spline& spline = *Get<Spline>();
    for (const SplineSample& place : PlacesEvery(_archSpacing))
    {
        // Only in bends. On straight parts, gliders would fly through the arches.
        const SplineSample ahead = spline.Evaluate(place.Share + place.Size / spline.Length());
        // Compares the headings here and one `Size` further on. The absolute value makes left and
        // right bends count alike.
        if (std::abs(DeltaAngle(Yaw(place.Rotation * Axis::Forward), Yaw(ahead.Rotation * Axis::Forward))) > 0.3f)
        {
            _arch.Instantiate(GetNode(), {place.Position, place.Rotation});
        }
    }
}

void Chute::AddPillars() const
{
    for (const SplineSample& place : PlacesEvery(_pillarSpacing))
    {
        // A pillar must not stand in a lower stretch of the chute.
        const auto wouldPierce = [&place](const SplinePoint& other)
        {
            const Vector3 way = other.Position - place.Position;
            // With size 10, a point 25 lower and 20 to the side rules the pillar out, but one only
            // 15 lower does not.
            return way.y < -2 * place.Size && glm::length(WithY(way, 0)) < 3 * place.Size;
        };
        if (std::ranges::none_of(Get<Spline>()->Points(), wouldPierce))
        {
            _pillar.Instantiate(GetNode(), {place.Position});
        }
    }
}
}
