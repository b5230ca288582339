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
    // Places a row of islands and boats along the grid. `side` is -1 for the left and 1 for the right.
    void Strew(Node& parent, float side, float distance, float length) const;

    Ref<GameManager> _run;
    Template<Node> _shore; // the shore of a grid of one cell
    std::vector<Template<Node>> _things;

    std::vector<Surroundings> _surroundings;
};
}
