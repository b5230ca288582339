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

// Games stand here with the text form of their ids.
struct GameSelectionSaveState
{
    UnknownFields Unknown;
    bool HasSeenForcedSecondGameTutorial = false;
    bool HasSeenGameSelectionTutorial = false;
    std::optional<DateTime> LastGameCrossPromotionTime;
    Lazy<std::set<std::string>> LastCrossPromotedGames;
    // In the order in which the player chose them.
    Lazy<std::vector<std::string>> FavouriteGames;
    Lazy<std::vector<std::string>> LikedGames;

    void Fields(FieldVisitor& visit);
    static GameSelectionSaveState& In(ApplicationSaveState& state);
};
}
