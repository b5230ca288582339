/*
 * Searches a grid for a way between two cells in the manner of A*, with octile distances both as
 * the cost of steps and as the estimate of what is left. `Run` takes open cells one by one and
 * lets `Reach` note the costs and predecessors of their neighbours, until the target is taken or
 * no cell is open. `RetracePath` follows these predecessors back from `_best`, so `Run` has to
 * come first.
 */
#include "ZuzadAdide/Scripts/Levels/Pathfinder.h"

#include "Engine/Core/Log.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

#include <algorithm>
#include <unordered_map>

namespace Corvalenta::ZuzadAdide
{
namespace
{
class Search
{
public:
    Search(Cell& start, const Cell& target) : _start(start), _target(target), _best(&start), _open{&start} {}

    // Returns false if the target cannot be reached.
    bool Run();
    // The way to the target, or to the reachable cell nearest to it.
    std::vector<Cell*> RetracePath();

private:
    struct Visit
    {
        int CostSoFar = 0;
        int CostLeft = 0; // a lower bound
        Cell* Previous = nullptr;
        // Stays true after the cell is closed, so no cell enters `_open` twice.
        bool IsOpen = false;
        bool IsClosed = false;

        int Cost() const { return CostSoFar + CostLeft; }
    };

    Cell& TakeNext();
    void Reach(Cell& cell, Cell& from);

    Cell& _start;
    const Cell& _target;
    Cell* _best;
    std::vector<Cell*> _open;
    std::unordered_map<const Cell*, Visit> _visits;
};

bool Search::Run()
{
    while (!_open.empty())
    {
        Cell& current = TakeNext();
        if (&current == &_target)
        {
            _best = &current;
            return true;
        }
        for (Cell* neighbour : current.GetGrid().GetNeighboursForPathfinder(current))
        {
            Reach(*neighbour, current);
        }
    }
    return false;
}

// Takes the next cell to visit. This is not always the one with the lowest cost. Do not change this rule: the shape of
// all generated tracks depends on it.
Cell& Search::TakeNext()
{
    auto next = _open.begin();
    for (auto other = next + 1; other != _open.end(); ++other)
    {
        const Visit& visit = _visits[*other];
        // Both conditions must hold: a cell of cost 44 with 30 left does not replace one of cost
        // 50 with 30 left.
        if (visit.Cost() <= _visits[*next].Cost() && visit.CostLeft < _visits[*next].CostLeft)
        {
            next = other;
        }
    }
    Cell& taken = **next;
    _open.erase(next);
    _visits[&taken].IsClosed = true;
    return taken;
}

void Search::Reach(Cell& cell, Cell& from)
{
    // References into an `unordered_map` survive insertions, so `visit` stays valid during the
    // lookups below.
    Visit& visit = _visits[&cell];
    const int cost = _visits[&from].CostSoFar + GetDistance(from, cell);
    if (visit.IsClosed || (visit.IsOpen && cost >= visit.CostSoFar))
    {
        return;
    }
    visit.CostSoFar = cost;
    visit.CostLeft = GetDistance(cell, _target);
    visit.Previous = &from;
    if (!std::exchange(visit.IsOpen, true))
    {
        _open.push_back(&cell);
    }
    // The start's own `CostLeft` stays 0, which no cell could beat, so the first cell reached
    // replaces it unconditionally. On a tie the earlier cell stays.
    if (_best == &_start || visit.CostLeft < _visits[_best].CostLeft)
    {
        _best = &cell;
    }
}

std::vector<Cell*> Search::RetracePath()
{
    std::vector<Cell*> path;
    // If the start is also the target, the path is empty.
    for (Cell* cell = _best; cell != &_start; cell = _visits[cell].Previous)
    {
        path.push_back(cell);
    }
    std::ranges::reverse(path);
    return path;
}
}

int GetDistance(const Cell& a, const Cell& b)
{
    const IntVector2 way = glm::abs(a.Coordinates() - b.Coordinates());
    const int diagonal = std::min(way.x, way.y);
    // For 5 columns and 2 rows: 2 diagonal and 3 straight steps, 28 + 30 = 58.
    return 14 * diagonal + 10 * (std::max(way.x, way.y) - diagonal);
}

std::optional<std::vector<Cell*>> FindPath(Cell& start, const Cell& target, bool returnIfNotComplete)
{
    Search search(start, target);
    if (!search.Run() && !returnIfNotComplete)
    {
        LogWarning("Can't find a path!");
        return std::nullopt;
    }
    return search.RetracePath();
}
}
