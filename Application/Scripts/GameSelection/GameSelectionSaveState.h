#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// The saved record of the choice among games. All games are saved as `GameId::ToString()`.
struct GameSelectionSaveState
{
    UnknownFields Unknown;
    bool HasSeenForcedSecondGameTutorial = false;
    bool HasSeenGameSelectionTutorial = false;
    std::optional<DateTime> LastGameCrossPromotionTime;
    Lazy<std::set<std::string>> LastCrossPromotedGames; // all games that were ever suggested
    // Favourite and liked games are in the order in which the player marked them.
    Lazy<std::vector<std::string>> FavouriteGames;
    Lazy<std::vector<std::string>> LikedGames;

    void Fields(FieldVisitor& visit);
    static GameSelectionSaveState& In(ApplicationSaveState& state);
};
}
