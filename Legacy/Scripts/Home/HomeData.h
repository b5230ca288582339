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
// The plot as it is saved.
struct HomeData
{
    static constexpr const char* File = "HomeState";

    struct CellData
    {
        Vector3Int coordinates{0};
        std::string cellID; // of its area; empty: always open
        // Of the item that has this as its parent cell.
        std::string itemID;
        int resourceCount = 0;
        int rotationIndex = 0;

        void Fields(FieldVisitor& visit);
    };

    struct ItemInventory
    {
        std::string itemID;
        int count = 1;

        void Fields(FieldVisitor& visit);
    };

    std::vector<CellData> gridData;
    std::vector<ItemInventory> itemInventory;
    std::vector<std::string> unlockedIDs;
    std::string lastPlayTimeString; // UTC; "never" unless it was saved when the scene ended

    void Fields(FieldVisitor& visit);
    // 0 if that is unknown, or lies ahead.
    double SecondsAway(DateTime now) const;
};

// Layouts come with the game, states are the player's. Empty, and logged, where there is none; a state that holds no
// plot is set aside.
std::optional<HomeData> LoadHomeLayout(std::string_view levelName);
std::optional<HomeData> LoadHomeState(std::string_view levelName);
void SaveHomeLayout(const HomeData& data, std::string_view levelName);
void SaveHomeState(const HomeData& data, std::string_view levelName);
}
