/*
 * Keeps the surroundings in step with the run's list of grids by comparing the two in each frame.
 * A grid without surroundings gets a shore and four lanes of things on either side, all under one
 * node. When the grid is gone, that node is destroyed and its entry removed, so nobody has to
 * report new or deleted grids.
 */
#include "ZuzadAdide/Scripts/Scene/Scenery.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
COMPONENT(Scenery, Component, _run, _shore, _things)

namespace
{
// How much larger than the grid the shore is. In z there must be room for the gate behind the last row.
constexpr Vector3 Beach{0.7f, 0, 2};
// Distances from the grid. The outer lanes are visible on wide screens only.
constexpr float Lanes[] = {1.4f, 5, 8.6f, 12.2f};
// Lanes begin 3.6 apart, so a gap of 1 remains between them: the first spans 1.4 to 4, the second
// begins at 5.
constexpr float LaneWidth = 2.6f;
}

void Scenery::OnUpdate()
{
    std::erase_if(_surroundings,
                  [](const Surroundings& old)
                  {
                      // The reference to a destroyed grid is empty. The predicate runs once for
                      // each entry, so destroying the things in here happens once too.
                      if (!old.Grid)
                      {
                          Destroy(*old.Things);
                      }
                      return !old.Grid;
                  });
    for (const Ref<CellGrid>& grid : _run->Grids())
    {
        if (std::ranges::count(_surroundings, grid, &Surroundings::Grid) == 0)
        {
            Surround(*grid);
        }
    }
}

void Scenery::Surround(CellGrid& grid)
{
    const Vector3 size{grid.GridSize().x, 1, grid.GridSize().y};
    Node& things = Node::Create("Around " + grid.GetNode().Name(), &GetNode());
    things.SetPosition(grid.GetNode().Position());
    _surroundings.push_back({grid, things});
    // The template fits one cell, so the size in cells serves as the scale: a grid of 5 by 8 gets
    // a shore of 5.7 by 10.
    _shore.Instantiate(things).SetLocalScale(size + Beach);

    for (const float lane : Lanes)
    {
        Strew(things, -1, size.x * 0.5f + lane, size.z);
        Strew(things, 1, size.x * 0.5f + lane, size.z);
    }
}

void Scenery::Strew(Node& parent, float side, float distance, float length) const
{
    Random& random = GetRandom();
    // The random start keeps the lanes from lining up. With a length of 8, the first thing stands
    // between -4 and -2, and the others follow until 4 is reached.
    for (float z = -0.5f * length + random.Float(0, 2); z < 0.5f * length; z += random.Float(2.5f, 5))
    {
        const float x = side * (distance + random.Float(0, LaneWidth));
        random.Pick(_things).Instantiate(parent).SetLocalPosition({x, 0, z});
    }
}
}
