/*
 * Fills a node with instances of templates once, when the component is created. Places are x and z
 * in the space of the node, at height 0.
 */
#include "Utils/Scene/Planting.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"

#include <algorithm>

namespace Corvalenta::Utils
{
namespace
{
constexpr float MostShift = 0.45f; // of a piece from the middle of its cell, in cells

bool Covers(Vector4 area, Vector2 place)
{
    // `z` and `w` hold the highest x and z. A place exactly on the border is not covered.
    return place.x > area.x && place.y > area.y && place.x < area.z && place.y < area.w;
}
}

COMPONENT(Grove, Component, _tree, _places)
COMPONENT(Scatter, Component, _pieces, _size, _spacing, _clearings, _mostTurn, _seed)

void Grove::OnCreated()
{
    for (const Vector2& place : _places)
    {
        _tree.Instantiate(GetNode(), {GetNode().ToWorldPoint({place.x, 0, place.y})});
    }
}

void Scatter::OnCreated()
{
    Random random(_seed);
    // Fractions are cut: a size of 10 with a spacing of 3 gives 3 cells and leaves a strip of 1
    // empty at the high end.
    const Vector2Int cells{_size / _spacing};
    for (int index = 0; index < cells.x * cells.y && !_pieces.empty(); ++index)
    {
        // With 5 cells in a row, index 7 is cell (2, 1) with its middle at (2.5, 1.5).
        const Vector2 cell = Vector2(index % cells.x, index / cells.x) + 0.5f + random.InCircle() * MostShift;
        const Vector2 place = cell * _spacing - _size / 2.0f;
        // A covered cell draws only its shift, so a changed clearing also changes the pieces of
        // later cells.
        if (std::ranges::none_of(_clearings, [&](Vector4 area) { return Covers(area, place); }))
        {
            Node& piece = random.Pick(_pieces).Instantiate(GetNode());
            piece.SetLocalPose({{place.x, 0, place.y}, FromEuler(0, random.Float(0, _mostTurn), 0)});
            piece.SetLocalScale(piece.LocalScale() * random.Float(0.8f, 1.25f));
        }
    }
}
}
