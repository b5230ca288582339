/*
 * Decides which sections of land are open or for sale, and whether an item fits on the open land.
 * `Load` must finish before `Setup`, which gives each section its first state and collects those
 * for sale. Whether a section is unlocked is read from the configuration and the saved grid each
 * time, while the list of sections for sale is kept here. An unlock must therefore be saved before
 * the neighbours are offered.
 */
#include "Games/Home/Scripts/Grid/GridSections.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Engine/Content/Assets.h"
#include "Engine/Core/Log.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <limits>
#include <set>

namespace Corvalenta::Home
{
namespace
{
// Flattens the item to a box on the ground, one cell high, so the item's own height plays no part
// in the fit tests.
GridBox FloorOf(const GridItemConfig& config, GridPosition minCell, GridRotation rotation)
{
    const GridSize size = Footprint(config.Size(), rotation);
    return {{minCell.X, 0, minCell.Z}, {size.X, 1, size.Z}};
}
}

Task<> GridSections::Load(CancellationToken ct)
{
    _config = co_await Assets::Current().Load<GridSectionsConfig>("Home/GridSections");
    if (_config)
    {
        // Only a view into `_config`, and `_lockedGridSections` holds addresses in the same data.
        // The asset must stay loaded as long as either is used.
        _sections = _config->Sections;
    }
    for (const GridSectionConfig& section : _sections)
    {
        if (section.UnlockWithSoftCurrencyCost() < 0)
        {
            // The section remains in the list, and `CanBeOffered` is what keeps it from being
            // sold.
            LogError("The section '{}' has a negative cost and is not offered.", section.Id());
        }
    }
}

void GridSections::Setup()
{
    for (const GridSectionConfig& section : _sections)
    {
        GridSectionState state = IsUnlocked(section) ? GridSectionState::Unlocked : GridSectionState::Hidden;
        if (CanBeOffered(section))
        {
            state = GridSectionState::Locked;
            _lockedGridSections.push_back(&section);
        }
        _grid.GetGridEngine().SetupGridSection(section, state, _grid.SavedGrid().SpentOn(section.Id()));
    }
    // Runs after the loop, as the minimum needs the complete list of sections for sale.
    UpdateLowestGridUnlock();
    UpdateGridSectionCollision();
}

bool GridSections::IsUnlocked(const GridSectionConfig& section) const
{
    return section.IsAlwaysUnlocked() || Utils::Contains(*_grid.SavedGrid().UnlockedSectionIds, section.Id());
}

std::vector<std::string> GridSections::AllUnlockedSectionIds() const
{
    std::vector<std::string> ids;
    for (const GridSectionConfig& section : _sections)
    {
        if (section.IsAlwaysUnlocked())
        {
            ids.push_back(section.Id());
        }
    }
    const std::vector<std::string>& saved = *_grid.SavedGrid().UnlockedSectionIds;
    // An id appears twice if its section is always unlocked and also saved. Callers should test
    // for membership, not count.
    ids.insert(ids.end(), saved.begin(), saved.end());
    return ids;
}

int GridSections::RemainingCost(const GridSectionConfig& section) const
{
    // Not cut off at 0: a cost of 100 with 120 spent gives -20.
    return section.UnlockWithSoftCurrencyCost() - _grid.SavedGrid().SpentOn(section.Id());
}

bool GridSections::CanBeOffered(const GridSectionConfig& section) const
{
    const std::vector<std::string> unlocked = AllUnlockedSectionIds();
    // One unlocked requirement is enough. A section with no requirements is never offered, and a
    // cost of 0 is allowed.
    return !IsUnlocked(section) && section.UnlockWithSoftCurrencyCost() >= 0 &&
           std::ranges::any_of(section.AppearRequirementIds(),
                               [&](const std::string& id) { return Utils::Contains(unlocked, id); });
}

void GridSections::ShowAsUnlocked(const GridSectionConfig& section)
{
    // Compares addresses, so `section` must be the element of `_sections` itself and not a copy.
    // The saved lowest price is not refreshed here or in `OfferNeighborsOf`; that takes a call to
    // `UpdateLowestGridUnlock`.
    std::erase(_lockedGridSections, &section);
    _grid.GetGridEngine().UnlockGridSection(section);
}

void GridSections::OfferNeighborsOf(const GridSectionConfig& section)
{
    for (const GridSectionConfig& other : _sections)
    {
        // The first test prevents duplicates in the list. `CanBeOffered` comes last because it
        // builds a list of all unlocked ids on each call.
        if (!Utils::Contains(_lockedGridSections, &other) &&
            Utils::Contains(other.AppearRequirementIds(), section.Id()) && CanBeOffered(other))
        {
            _lockedGridSections.push_back(&other);
            _grid.GetGridEngine().AppearGridSection(other);
        }
    }
    // Needed even if no neighbour appears, because the newly unlocked section has changed the open
    // land and `ShowAsUnlocked` leaves the colliders alone.
    UpdateGridSectionCollision();
}

void GridSections::UpdateLowestGridUnlock()
{
    // This largest int is what gets saved when nothing is for sale.
    int lowest = std::numeric_limits<int>::max();
    for (const GridSectionConfig* section : _lockedGridSections)
    {
        lowest = std::min(lowest, RemainingCost(*section));
    }
    _saveState.ModifyState(Application::StoreLowestExpansionPriceCommand{lowest});
}

void GridSections::UpdateGridSectionCollision()
{
    _grid.GetGridEngine().UpdateGridColliders(BoundaryAround(OpenCells()));
}

std::vector<GridPosition> GridSections::OpenCells() const
{
    std::vector<GridPosition> cells;
    for (const GridSectionConfig& section : _sections)
    {
        if (IsUnlocked(section))
        {
            std::ranges::copy(section.GridPositions(), std::back_inserter(cells));
        }
    }
    return cells;
}

std::vector<GridBox> GridSections::OccupiedBoxes(const Utils::ShortGuid& except) const
{
    std::vector<GridBox> boxes;
    // A damaged file may have two items with one guid; only the first is on the plot.
    std::set<Utils::ShortGuid> passed{except};
    for (const GridItemSaveState& item : *_grid.SavedGrid().GridItems)
    {
        const Utils::ShortGuid guid = item.GetGuid();
        // `passed` starts with `except`, so the insertion fails for that item just as it does for
        // a repeated guid. Items without configs take up no space.
        if (const auto* const configs = _grid.FindConfigs(guid); configs && passed.insert(guid).second)
        {
            boxes.push_back(FloorOf(*configs->OnGrid, item.Cell(), item.Rotation()));
        }
    }
    return boxes;
}

bool GridSections::IsFree(const GridBox& footprint, const std::vector<GridBox>& occupied) const
{
    // Tests cell by cell, so an item may stand across two sections. An item of 2 x 1 cells with
    // one cell in each fits if both are unlocked, and fails if either is locked.
    const auto isOpen = [this](GridPosition cell)
    {
        return std::ranges::any_of(_sections, [&](const GridSectionConfig& section)
                                   { return section.Area().Contains({cell, {1, 1, 1}}) && IsUnlocked(section); });
    };
    return std::ranges::none_of(occupied, [&](const GridBox& box) { return box.Overlaps(footprint); }) &&
           std::ranges::all_of(footprint.Cells(), isOpen);
}

bool GridSections::DoesItemFitAtPosition(const Utils::ShortGuid& guid, const GridItemConfig& config,
                                         GridPosition minCell, GridRotation rotation) const
{
    // Leaving out the item's own box lets it move by one cell onto ground that it covers itself.
    return IsFree(FloorOf(config, minCell, rotation), OccupiedBoxes(guid));
}

bool GridSections::DoesItemFitAnywhere(const GridItemConfig& config) const
{
    // Built once, since the occupied boxes are the same for every cell tried.
    const std::vector<GridBox> occupied = OccupiedBoxes({});
    // Tries each open cell as the item's lowest corner, facing North only. Other cells need no
    // test, because that corner must itself be on open land.
    return std::ranges::any_of(OpenCells(), [&](GridPosition cell)
                               { return IsFree(FloorOf(config, cell, GridRotation::North), occupied); });
}
}
