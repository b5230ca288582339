#pragma once

#include "Engine/Navigation/NavigationShape.h"

#include <optional>
#include <span>

namespace Corvalenta
{
// Knows the exact height of the floor. The navigation surface itself is built from cells: it lies up to one cell too
// high, and cuts off the tops of hills.
class GroundHeights
{
public:
    GroundHeights() = default;
    GroundHeights(std::span<const NavigationShape> shapes, const NavigationSettings& settings);

    // The height of the floor below somebody whose feet are near that point.
    std::optional<float> At(Vector3 point) const;

private:
    struct Triangle
    {
        Vector3 A, B, C;
    };
    struct Range
    {
        int MinX, MaxX, MinZ, MaxZ;
    };

    Range CellsOf(Vector3 min, Vector3 max) const;

    float _headroom = 0; // up to this far above the feet, a floor can be the one that they stand on
    float _cell = 2;     // in units: triangles are looked up by square cells, whatever their height
    Vector3 _min{0};
    int _width = 0; // in cells
    int _depth = 0;
    std::vector<Triangle> _triangles;
    std::vector<int> _firstOfCell; // index into `_inCells`; has one entry more than there are cells
    std::vector<int> _inCells;     // indices of triangles, cell after cell
};
}
