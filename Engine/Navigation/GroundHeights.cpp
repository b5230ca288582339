/*
 * Answers how high the floor is at a point, from the original triangles. The constructor keeps
 * those that are walkable and flat enough, and files their indices in a grid of square cells seen
 * from above. `At` then tests only the triangles filed in the point's cell. Filing and lookup both
 * go through `CellsOf`, and must keep doing so to agree on the cells.
 */
#include "Engine/Navigation/GroundHeights.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace Corvalenta
{
namespace
{
// Larger grounds get larger cells instead of more: 1024 units across make cells of 4 units, while
// 100 units keep the smallest size.
constexpr int MostCellsPerSide = 256;
constexpr float SmallestCell = 2;
// Without it, rounding could let a point on the edge shared by two triangles fall between them.
constexpr float EdgeTolerance = 1e-4f;

// Height of the triangle above or below the point, if the point lies within it seen from above.
std::optional<float> HeightIn(Vector3 a, Vector3 b, Vector3 c, Vector3 point)
{
    const Vector3 ab = b - a;
    const Vector3 ac = c - a;
    const Vector3 ap = point - a;
    // Twice the area seen from above, with a sign that cancels out in u and v. If it is 0, the
    // quotients are infinite or not-a-number and fail the test below.
    const float area = ab.x * ac.z - ab.z * ac.x;
    const float u = (ap.x * ac.z - ap.z * ac.x) / area;
    const float v = (ab.x * ap.z - ab.z * ap.x) / area;
    const bool isInside = u >= -EdgeTolerance && v >= -EdgeTolerance && u + v <= 1 + EdgeTolerance;
    return isInside ? std::optional(a.y + u * ab.y + v * ac.y) : std::nullopt;
}
}

GroundHeights::GroundHeights(std::span<const NavigationShape> shapes, const NavigationSettings& settings)
    : _headroom(settings.Height / 2)
{
    // The y of a normal of length 1 is the cosine of its tilt: a slope of 45 degrees demands at
    // least 0.707.
    const float flatness = std::cos(settings.Slope * std::numbers::pi_v<float> / 180);
    Vector3 max{0};
    for (const NavigationShape& shape : shapes)
    {
        for (std::size_t i = 0; shape.IsWalkable && i + 2 < shape.Triangles.size(); i += 3)
        {
            const Triangle triangle{shape.Points[shape.Triangles[i]], shape.Points[shape.Triangles[i + 1]],
                                    shape.Points[shape.Triangles[i + 2]]};
            const auto [a, b, c] = triangle;
            if (Normalized(glm::cross(b - a, c - a)).y >= flatness - EdgeTolerance)
            {
                // The first kept triangle starts the bounds; starting from 0 would stretch the
                // grid to the world's origin. This relies on `push_back` coming last.
                _min = _triangles.empty() ? a : _min;
                max = _triangles.empty() ? a : max;
                _min = glm::min(glm::min(_min, a), glm::min(b, c));
                max = glm::max(glm::max(max, a), glm::max(b, c));
                _triangles.push_back(triangle);
            }
        }
    }
    _cell = std::max({SmallestCell, (max.x - _min.x) / MostCellsPerSide, (max.z - _min.z) / MostCellsPerSide});
    // The extra cell takes in points on the far edge, and gives flat or empty bounds at least one
    // cell.
    _width = static_cast<int>((max.x - _min.x) / _cell) + 1;
    _depth = static_cast<int>((max.z - _min.z) / _cell) + 1;

    const auto forEachCell = [this](auto visit)
    {
        for (int index = 0; index < std::ssize(_triangles); ++index)
        {
            const auto [a, b, c] = _triangles[index];
            // The bounding box may name cells that the triangle misses. That costs time but no
            // accuracy, as `HeightIn` decides in the end.
            const Range cells = CellsOf(glm::min(glm::min(a, b), c), glm::max(glm::max(a, b), c));
            for (int z = cells.MinZ; z <= cells.MaxZ; ++z)
            {
                for (int x = cells.MinX; x <= cells.MaxX; ++x)
                {
                    visit(z * _width + x, index);
                }
            }
        }
    };
    // Count, sum up, fill: each cell's numbers end up side by side.
    _firstOfCell.assign(_width * _depth + 1, 0);
    forEachCell([this](int cell, int) { ++_firstOfCell[cell]; });
    int sum = 0;
    for (int& first : _firstOfCell)
    {
        sum += first;
        // Each entry now holds the end of its cell, and filling counts it down to the start.
        // Counts of 2, 0, 1 become 2, 2, 3, 3, and after filling 0, 2, 2, 3.
        first = sum;
    }
    _inCells.resize(sum);
    forEachCell([this](int cell, int index) { _inCells[--_firstOfCell[cell]] = index; });
}

GroundHeights::Range GroundHeights::CellsOf(Vector3 min, Vector3 max) const
{
    const auto cell = [this](float distance, int count)
    { return std::clamp(static_cast<int>(distance / _cell), 0, count - 1); };
    return {cell(min.x - _min.x, _width), cell(max.x - _min.x, _width), cell(min.z - _min.z, _depth),
            cell(max.z - _min.z, _depth)};
}

std::optional<float> GroundHeights::At(Vector3 point) const
{
    // Without triangles `_firstOfCell` may be empty too, so it must not be read.
    if (_triangles.empty())
    {
        return std::nullopt;
    }
    const Range range = CellsOf(point, point);
    const int cell = range.MinZ * _width + range.MinX;

    // The highest floor that the feet can be on. There is none if the coarse surface has cut off the top of a hill:
    // then the lowest floor above them counts.
    std::optional<float> below;
    std::optional<float> above;
    for (int i = _firstOfCell[cell]; i < _firstOfCell[cell + 1]; ++i)
    {
        const Triangle& triangle = _triangles[_inCells[i]];
        if (const auto height = HeightIn(triangle.A, triangle.B, triangle.C, point))
        {
            // With a headroom of 1 and feet at 3, floors at 0 and 3.5 count as below and one at 6
            // as above; 3.5 wins.
            auto& best = *height <= point.y + _headroom ? below : above;
            const bool isBetter = !best || (&best == &below ? *height > *best : *height < *best);
            best = isBetter ? height : best;
        }
    }
    return below ? below : above;
}
}
