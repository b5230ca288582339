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
inline constexpr const char* ChestSlotItemId = "Chest Slot";   // a pedestal for a chest that was won in another game
inline constexpr const char* HiddenChestItemId = "Chest Blue"; // comes with new land

const Application::GameId& HomeGameId();

struct GridItemSaveState
{
    UnknownFields Unknown;
    std::string ItemId;
    std::string Guid;
    std::optional<GridPosition> Position; // the lowest cell that it covers; empty for the origin
    int RotationIndex = 0;

    // If the file is damaged, the guid may be invalid, but `Cell` and `Rotation` always return a valid result.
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
    // `GridItems` and `UnlockedSectionIds` are sorted by the time of adding or unlocking.
    Lazy<std::vector<GridItemSaveState>> GridItems;
    Lazy<std::vector<std::string>> UnlockedSectionIds;
    // The coins that have been paid for sections that are not unlocked yet.
    Lazy<std::map<std::string, int>> SpentSoftCurrencyPerSection;

    // The first item with this guid. Null if there is none.
    const GridItemSaveState* FindItem(const Utils::ShortGuid& guid) const;
    bool IsItemA(const Utils::ShortGuid& guid, std::string_view itemId) const;
    std::vector<Utils::ShortGuid> GuidsOf(std::string_view itemId) const;
    int SpentOn(const std::string& sectionId) const;
    // How many sections the player has unlocked. The one that he begins with does not count.
    int GetPlatformsBuiltCount() const { return static_cast<int>(UnlockedSectionIds->size()); }

    void Fields(FieldVisitor& visit);
    static GridSaveState& In(HomeSaveState& state);
};

// The content of "home.json".
struct HomeSaveState
{
    UnknownFields Unknown;
    Lazy<Home::GridSaveState> GridSaveState;

    void Fields(FieldVisitor& visit);
};

// Commands for Home's record do nothing before this has been called once.
const HomeSaveState& GetHomeSaveState(Application::ISaveStateController& saveState);
const GridSaveState& GetSavedGrid(Application::ISaveStateController& saveState);
}
