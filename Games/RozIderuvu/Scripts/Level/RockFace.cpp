#include "Games/RozIderuvu/Scripts/Level/RockFace.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"

#include <memory>
#include <numeric>
#include <utility>

namespace Corvalenta::RozIderuvu
{
namespace
{
using Quad = std::array<Vector2, 4>; // counter-clockwise as the player sees it

constexpr float Thickness = 0.35f;
constexpr float Bevel = 0.11f;
// Random shift of the corners, as a share of a stone's size; below 0.25, all stones are convex.
constexpr float Unevenness = 0.24f;
constexpr float TuftChance = 0.14f;

Vector2 MiddleOf(const Quad& quad)
{
    return (quad[0] + quad[1] + quad[2] + quad[3]) / 4.0f;
}

// The triangles share no points, so each facet has its own normal and brightness.
MeshData Faceted(std::vector<Vector3> points)
{
    std::vector<int> triangles(points.size());
    std::iota(triangles.begin(), triangles.end(), 0);
    return MeshData::FromTriangles(std::move(points), std::move(triangles));
}

// Creates the mesh of a stone: `quad` is its back. The front is smaller, with cut corners, and rises to a point.
MeshData ChiselStone(const Quad& quad, float relief, Random& random)
{
    const Vector2 middle = MiddleOf(quad);
    const auto onFace = [&](Vector2 point)
    { return Vector3(point + glm::normalize(middle - point) * Bevel, relief * random.Float(0.4f, 1)); };
    std::array<Vector3, 8> face;
    for (std::size_t i = 0; i < 4; ++i)
    {
        face[2 * i] = onFace(Lerp(quad[i], quad[(i + 1) % 4], random.Float(0.06f, 0.2f)));
        face[2 * i + 1] = onFace(Lerp(quad[i], quad[(i + 1) % 4], random.Float(0.8f, 0.94f)));
    }

    const Vector3 peak(middle + random.InCircle() * 0.3f, 0);
    std::vector<Vector3> points;
    for (std::size_t i = 0; i < 4; ++i)
    {
        const Vector3 from(quad[i], Thickness);
        const Vector3 to(quad[(i + 1) % 4], Thickness);
        const Vector3 first = face[2 * i];
        const Vector3 second = face[2 * i + 1];
        const Vector3 next = face[(2 * i + 2) % 8];
        points.insert(points.end(),
                      {from, first, to, first, second, to, second, next, to, first, peak, second, second, peak, next});
    }
    return Faceted(std::move(points));
}

// The shape of the collider. Slightly larger than the stone, so that an axe cannot pass between two stones.
MeshData HullOf(const Quad& quad)
{
    MeshData hull;
    for (const Vector2& corner : quad)
    {
        const Vector2 grown = corner + (corner - MiddleOf(quad)) * 0.02f;
        hull.Points.emplace_back(grown, 0);
        hull.Points.emplace_back(grown, Thickness);
    }
    return hull;
}
}

COMPONENT(RockFace, Component, _stone, Optional(_tuft), _heights, _middle, _width, _rows, _columns, _relief,
          _raggedness, _shading)

void RockFace::OnCreated()
{
    // A generator of its own, so that the looks do not influence the game's random results. The seed depends on height
    // and width, so the same piece has different cracks at each place.
    Random random{static_cast<std::uint64_t>(ToInt64(GetNode().Position().y * 31 + _width.Evaluate(0) * 1000))};
    const std::vector<Vector2> corners = DrawCorners(random);
    const auto at = [&](int row, int column)
    { return corners[static_cast<std::size_t>(row * (_columns + 1) + column)]; };
    for (int row = 0; row < _rows; ++row)
    {
        for (int column = 0; column < _columns; ++column)
        {
            AddStone({at(row, column), at(row, column + 1), at(row + 1, column + 1), at(row + 1, column)}, random);
            if (_tuft && random.Chance(TuftChance))
            {
                _tuft.Instantiate(GetNode()).SetLocalPosition(Vector3(at(row, column + random.Int(0, 2)), 0));
            }
        }
    }
}

std::vector<Vector2> RockFace::DrawCorners(Random& random) const
{
    // Corners at the border of the band are not shifted.
    const auto shareOf = [&](int index, int count)
    {
        const float shift = index > 0 && index < count ? random.Float(-Unevenness, Unevenness) : 0;
        return (static_cast<float>(index) + shift) / static_cast<float>(count);
    };
    std::vector<Vector2> corners;
    for (int row = 0; row <= _rows; ++row)
    {
        for (int column = 0; column <= _columns; ++column)
        {
            const float y = Lerp(_heights.x, _heights.y, shareOf(row, _rows));
            const float width = _width.Evaluate(y) + (row > 0 && row < _rows ? 2 * random.Float(0, _raggedness) : 0);
            corners.emplace_back(_middle.Evaluate(y) + width * (shareOf(column, _columns) - 0.5f), y);
        }
    }
    return corners;
}

void RockFace::AddStone(const Quad& corners, Random& random) const
{
    const Node& stone = _stone.Instantiate(GetNode());
    MeshRenderer& renderer = *stone.Get<MeshRenderer>();
    renderer.SetMesh(std::make_shared<MeshData>(ChiselStone(corners, _relief, random)));
    // Darker stones are also slightly redder.
    const float shade = random.Float(0, _shading);
    renderer.SetColor(renderer.GetColor() * Color{1 - shade / 2, 1 - shade, 1 - shade});
    if (auto* collider = stone.Get<HullCollider>())
    {
        collider->SetShape({std::make_shared<MeshData>(HullOf(corners))});
    }
}
}
