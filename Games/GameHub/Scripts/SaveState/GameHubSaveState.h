#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::GameHub
{
const Application::GameId& GameHubGameId();

// A room that has been bought.
struct GameHubRoomSaveState
{
    UnknownFields Unknown;
    int Index = 0;
    bool IsUnlocked = false; // its build is complete
    std::optional<std::string> AssignedGame;
    std::optional<UtcTime> UnlockEndTime;
    std::optional<TimeSpan> UnlockDuration;

    void Fields(FieldVisitor& visit);
    // Nothing for a blank text.
    std::optional<Application::GameId> AssignedGameId() const;
};

struct GameHubSaveState
{
    UnknownFields Unknown;
    std::vector<GameHubRoomSaveState> Rooms; // in the order of purchase; never removed
    bool HasSeenFirstRoomAssignmentTutorial = false;
    bool HasSeenFirstGamePlayTutorial = false;
    bool HasSeenSecondChestTutorial = false;
    bool HasSeenSecondRoomAssignmentTutorial = false;
    bool HasAssignedASecondGameOnce = false;
    int VisitorBankStack = 0; // coins that visitors have paid and the player has not collected
    bool HasSeenTutorialCompleteMessage = false;

    void Fields(FieldVisitor& visit);
    // Where a room has several records, the first has its end time and its game, and any may say that it is built.
    const GameHubRoomSaveState* FindRoom(int index) const;
    bool IsRoomUnlocked(int index) const;
};

const GameHubSaveState& GetGameHubSaveState(Application::ISaveStateController& saveState);
}
