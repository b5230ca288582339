#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Legacy::Home
{
// The saved form of the player's plot.
struct HomeData
{
    static constexpr const char* File = "HomeState";

    struct CellData
    {
        Vector3Int coordinates{0};
        std::string cellID; // id of the area that must be bought first; empty if the cell is always open
        // The item whose parent cell this is. Empty for other cells.
        std::string itemID;
        int resourceCount = 0;
        int rotationIndex = 0;

        void Fields(FieldVisitor& visit);
    };

    struct ItemInventory
    {
        std::string itemID;
        int count = 1; // not used: each entry is one item

        void Fields(FieldVisitor& visit);
    };

    std::vector<CellData> gridData;
    std::vector<ItemInventory> itemInventory;
    std::vector<std::string> unlockedIDs;
    std::string lastPlayTimeString; // when the scene ended, in UTC; in year 1 if the plot was saved while the scene ran

    void Fields(FieldVisitor& visit);
    // Seconds since the scene last ended. 0 if that time is unknown or in the future.
    double SecondsAway(DateTime now) const;
};

// A layout is part of the game's content; a state is the player's own. Loading a file that does not exist logs that and
// returns nothing. A state file that cannot be read is renamed, so that it is not overwritten.
std::optional<HomeData> LoadHomeLayout(std::string_view levelName);
std::optional<HomeData> LoadHomeState(std::string_view levelName);
void SaveHomeLayout(const HomeData& data, std::string_view levelName);
void SaveHomeState(const HomeData& data, std::string_view levelName);
}
