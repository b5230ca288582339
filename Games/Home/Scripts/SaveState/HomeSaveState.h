#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Utils/Values/ShortGuid.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::Home
{
inline constexpr const char* PortalItemId = "Portal Runner";
inline constexpr const char* ChestSlotItemId = "Chest Slot";
inline constexpr const char* HiddenChestItemId = "Chest Blue";

const Application::GameId& HomeGameId();

struct GridItemSaveState
{
    UnknownFields Unknown;
    std::string ItemId;
    std::string Guid;
    std::optional<GridPosition> Position; // the lowest cell of its footprint; left out for the origin
    int RotationIndex = 0;

    // These make sense of whatever a file holds.
    Utils::ShortGuid GetGuid() const { return Utils::ShortGuid::FromShortGuidString(Guid); }
    GridPosition Cell() const;
    GridRotation Rotation() const { return ToGridRotation(RotationIndex); }

    void MoveTo(GridPosition cell) { Position = cell == GridPosition{} ? std::nullopt : std::optional{cell}; }
    void Fields(FieldVisitor& visit);
};

struct HomeSaveState;

struct GridSaveState
{
    UnknownFields Unknown;
    // In the order in which they were added, or unlocked.
    Lazy<std::vector<GridItemSaveState>> GridItems;
    Lazy<std::vector<std::string>> UnlockedSectionIds;
    // Of sections that are not paid for yet.
    Lazy<std::map<std::string, int>> SpentSoftCurrencyPerSection;

    // The first one, or null.
    const GridItemSaveState* FindItem(const Utils::ShortGuid& guid) const;
    bool IsItemA(const Utils::ShortGuid& guid, std::string_view itemId) const;
    std::vector<Utils::ShortGuid> GuidsOf(std::string_view itemId) const;
    int SpentOn(const std::string& sectionId) const;
    int GetPlatformsBuiltCount() const { return static_cast<int>(UnlockedSectionIds->size()); }

    void Fields(FieldVisitor& visit);
    static GridSaveState& In(HomeSaveState& state);
};

// "home.json".
struct HomeSaveState
{
    UnknownFields Unknown;
    Lazy<Home::GridSaveState> GridSaveState;

    void Fields(FieldVisitor& visit);
};

// Commands on Home's record take effect once it has been asked for.
const HomeSaveState& GetHomeSaveState(Application::ISaveStateController& saveState);
const GridSaveState& GetSavedGrid(Application::ISaveStateController& saveState);
}
