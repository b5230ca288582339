#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Random/Random.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class CellGrid;
class GameManager;

// The water around the grids: a shore along each of them, and islands and boats that pass by.
class Scenery final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    struct Surroundings
    {
        Ref<CellGrid> Grid;
        Ref<Node> Things;
    };

    void Surround(CellGrid& grid);
    // A lane of things along the grid, to its left (-1) or right (1).
    void Strew(Node& parent, float side, float distance, float length) const;

    Ref<GameManager> _run;
    Template<Node> _shore; // of a cell
    std::vector<Template<Node>> _things;

    std::vector<Surroundings> _surroundings;
};
}
