/*
 * Builds the mesh for one half of a gem's facets when the component is created. The loop goes
 * around the stone once and adds the triangles of each corner that belong to the chosen half. Two
 * components with different values of _isOtherHalf together cover the whole stone.
 */
#include "Application/Scripts/PremiumCurrency/GemFacets.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"

#include <cmath>
#include <numbers>
#include <numeric>

namespace Corvalenta::Application
{
namespace
{
// A cut stone, one unit wide: the table is its flat top, and the girdle its widest part.
constexpr int Corners = 8;
constexpr float TableHeight = 0.26f;
constexpr float TableRadius = 0.3f;
constexpr float GirdleRadius = 0.5f;
constexpr Vector3 Tip{0, -0.56f, 0};

// Corner may be a fraction. Corner 0 lies on the positive z axis, and corner 2 of 8, a quarter
// turn on, on the positive x axis.
Vector3 OnRing(float corner, float radius, float height)
{
    const float angle = 2 * std::numbers::pi_v<float> * corner / Corners;
    return {radius * std::sin(angle), height, radius * std::cos(angle)};
}
}

COMPONENT(GemFacets, Component, _isOtherHalf)

void GemFacets::OnCreated()
{
    // No two triangles share a point, which keeps the edges sharp.
    std::vector<Vector3> points;
    for (int i = 0; i < Corners; ++i)
    {
        const auto corner = static_cast<float>(i);
        const Vector3 left = OnRing(corner, GirdleRadius, 0);
        const Vector3 right = OnRing(corner + 1, GirdleRadius, 0);
        // The table is turned by half a corner against the girdle, so triangles pointing up and
        // down alternate between them.
        const Vector3 above = OnRing(corner + 0.5f, TableRadius, TableHeight);
        const Vector3 nextAbove = OnRing(corner + 1.5f, TableRadius, TableHeight);
        if (_isOtherHalf)
        {
            points.insert(points.end(), {left, right, above});
        }
        else
        {
            points.insert(points.end(), {right, nextAbove, above, above, nextAbove, {0, TableHeight, 0}});
        }
        // The lower facets alternate: even corners go to the first half, odd ones to the other.
        if ((i % 2 == 1) == _isOtherHalf)
        {
            // Right comes before left, the reverse of the upper facets, so that these triangles
            // face outwards too.
            points.insert(points.end(), {right, left, Tip});
        }
    }
    std::vector<int> triangles(points.size());
    // Without shared points the indices simply count up: 0 to 59 for the first half, 0 to 35 for
    // the other.
    std::iota(triangles.begin(), triangles.end(), 0);
    Get<MeshRenderer>()->SetMesh(
        std::make_shared<const MeshData>(MeshData::FromTriangles(std::move(points), std::move(triangles))));
}
}
