#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <map>
#include <string>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

// Counts since the application was installed.
struct StatsSaveState
{
    UnknownFields Unknown;
    // How often each game has been started. The keys are the ids of the games as they were written, with their letter
    // case.
    Lazy<std::map<std::string, int>> StartedGameCount;
    int ChestsClaimedCount = 0;
    int ChestsOpenedCount = 0;

    int GetGameStartedCount(const GameId& gameId) const;

    void Fields(FieldVisitor& visit);
    static StatsSaveState& In(ApplicationSaveState& state);
};
}
