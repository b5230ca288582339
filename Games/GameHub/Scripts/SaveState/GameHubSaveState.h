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

// A room that the player has bought.
struct GameHubRoomSaveState
{
    UnknownFields Unknown;
    int Index = 0;
    bool IsUnlocked = false; // true once the player has opened the finished room
    std::optional<std::string> AssignedGame;
    std::optional<UtcTime> UnlockEndTime;
    std::optional<TimeSpan> UnlockDuration;

    void Fields(FieldVisitor& visit);
    // Empty if the room has no game, or its saved name is blank.
    std::optional<Application::GameId> AssignedGameId() const;
};

struct GameHubSaveState
{
    UnknownFields Unknown;
    std::vector<GameHubRoomSaveState> Rooms; // in the order of purchase; never removed
    bool HasSeenFirstRoomAssignmentTutorial = false;
    bool HasSeenFirstGamePlayTutorial = false;
    bool HasSeenSecondChestTutorial = false;
    bool HasSeenSecondRoomAssignmentTutorial = false; // true even if the player chose no game there
    bool HasAssignedASecondGameOnce = false;          // set only by the tutorial step that asks for it
    int VisitorBankStack = 0;                         // coins that visitors have paid and the player has not collected
    bool HasSeenTutorialCompleteMessage = false;

    void Fields(FieldVisitor& visit);
    // A damaged file may have several records of one room. The first one then counts for the end time and the game, but
    // the room is unlocked if any of them says so.
    const GameHubRoomSaveState* FindRoom(int index) const;
    bool IsRoomUnlocked(int index) const;
};

const GameHubSaveState& GetGameHubSaveState(Application::ISaveStateController& saveState);
}
