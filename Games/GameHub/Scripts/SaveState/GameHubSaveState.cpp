/*
 * Lists the fields of the saved record and answers questions about it. Readers get the current
 * record through `GetGameHubSaveState`, under the hub's own game id.
 */
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/SavedCount.h"
#include "Utils/Values/Texts.h"

#include <algorithm>

namespace Corvalenta::GameHub
{
FIELDS(GameHubRoomSaveState, Unknown, Index, IsUnlocked, AssignedGame, UnlockEndTime, UnlockDuration)
FIELDS(GameHubSaveState, Unknown, Rooms, HasSeenFirstRoomAssignmentTutorial, HasSeenFirstGamePlayTutorial,
       HasSeenSecondChestTutorial, HasSeenSecondRoomAssignmentTutorial, HasAssignedASecondGameOnce,
       As<Utils::SavedCount>(VisitorBankStack), HasSeenTutorialCompleteMessage)

const Application::GameId& GameHubGameId()
{
    // Created on the first call and then shared, so the returned reference stays valid.
    static const Application::GameId id("gamehub");
    return id;
}

std::optional<Application::GameId> GameHubRoomSaveState::AssignedGameId() const
{
    // Text of nothing but spaces counts as no game, like a missing value.
    const bool hasGame = AssignedGame && !Utils::Trim(*AssignedGame).empty();
    return hasGame ? std::optional{Application::GameId(*AssignedGame)} : std::nullopt;
}

const GameHubRoomSaveState* GameHubSaveState::FindRoom(int index) const
{
    const auto room = std::ranges::find(Rooms, index, &GameHubRoomSaveState::Index);
    // Points into `Rooms`, so it must not be kept while a new build may add a record.
    return room != Rooms.end() ? &*room : nullptr;
}

bool GameHubSaveState::IsRoomUnlocked(int index) const
{
    // One unlocked record is enough, even if `FindRoom` would return another with the same index.
    return std::ranges::any_of(Rooms, [index](const GameHubRoomSaveState& room)
                               { return room.Index == index && room.IsUnlocked; });
}

const GameHubSaveState& GetGameHubSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<GameHubSaveState>(GameHubGameId());
}
}
