#include "ZuzadAdide/Scripts/Scene/Scenery.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
COMPONENT(Scenery, Component, _run, _shore, _things)

void Scenery::OnUpdate()
{
    std::erase_if(_surroundings,
                  [](const Surroundings& old)
                  {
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
    _shore.Instantiate(things).SetLocalScale(size + Vector3(0.7f, 0, 0.7f));

    Random& random = GetRandom();
    for (const float side : {-1.0f, 1.0f})
    {
        for (float z = -0.5f * size.z; z < 0.5f * size.z; z += random.Float(2.5f, 5))
        {
            const float distance = size.x * 0.5f + random.Float(1.4f, 4);
            random.Pick(_things).Instantiate(things).SetLocalPosition({side * distance, 0, z});
        }
    }
}
}
