#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Utils/Values/ShortGuid.h"

#include <span>
#include <string>
#include <vector>

namespace Corvalenta::Home
{
// The land: which sections are open, which are for sale, and what fits where.
class GridSections final : public Service
{
public:
    GridSections(GridController& grid, Application::ISaveStateController& saveState)
        : _grid(grid), _saveState(saveState)
    {
    }

    // Without the configuration, which is logged, there are no sections.
    Task<> Load(CancellationToken ct);
    // After the grid's own.
    void Setup();

    bool IsUnlocked(const GridSectionConfig& section) const;
    std::vector<std::string> AllUnlockedSectionIds() const;
    const std::vector<const GridSectionConfig*>& LockedGridSections() const { return _lockedGridSections; }
    // What is left to pay; 0 or less for a free one.
    int RemainingCost(const GridSectionConfig& section) const;

    // The two halves of opening a section whose unlock is saved: its own land, and then what follows from it.
    void ShowAsUnlocked(const GridSectionConfig& section);
    void OfferNeighborsOf(const GridSectionConfig& section);
    // Saves the cheapest price that is left, for other features.
    void UpdateLowestGridUnlock();

    // On open land, and on no saved item but the one with this guid.
    bool DoesItemFitAtPosition(const Utils::ShortGuid& guid, const GridItemConfig& config, GridPosition minCell,
                               GridRotation rotation) const;
    bool DoesItemFitAnywhere(const GridItemConfig& config) const;

private:
    bool CanBeOffered(const GridSectionConfig& section) const;
    std::vector<GridPosition> OpenCells() const;
    std::vector<GridBox> OccupiedBoxes(const Utils::ShortGuid& except) const;
    bool IsFree(const GridBox& footprint, const std::vector<GridBox>& occupied) const;
    void UpdateGridSectionCollision();

    GridController& _grid;
    Application::ISaveStateController& _saveState;

    Asset<GridSectionsConfig> _config;
    std::span<const GridSectionConfig> _sections;
    std::vector<const GridSectionConfig*> _lockedGridSections;
};
}
