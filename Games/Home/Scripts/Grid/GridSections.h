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
// The land: which sections are unlocked, which are for sale, and which items fit where.
class GridSections final : public Service
{
public:
    GridSections(GridController& grid, Application::ISaveStateController& saveState)
        : _grid(grid), _saveState(saveState)
    {
    }

    // If the configuration is missing, an error is logged and there are no sections.
    Task<> Load(CancellationToken ct);
    // Must be called after `GridController::Setup`.
    void Setup();

    bool IsUnlocked(const GridSectionConfig& section) const;
    std::vector<std::string> AllUnlockedSectionIds() const;
    const std::vector<const GridSectionConfig*>& LockedGridSections() const { return _lockedGridSections; }
    // What the player still has to pay. 0 or less if nothing is left.
    int RemainingCost(const GridSectionConfig& section) const;

    // The two steps of showing a section as unlocked, after that has been saved: first its own land, then the sections
    // that are for sale now.
    void ShowAsUnlocked(const GridSectionConfig& section);
    void OfferNeighborsOf(const GridSectionConfig& section);
    // Saves the lowest `RemainingCost` of the sections that are for sale. Nothing reads it yet.
    void UpdateLowestGridUnlock();

    // True if the item would stand on unlocked land, and overlap no other item. `guid` is the item itself, which is
    // ignored.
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
