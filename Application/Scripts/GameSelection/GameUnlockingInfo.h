#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Time/DateTime.h"

#include <optional>

namespace Corvalenta::Application
{
// One game in the list of games, with its state at the time when the list was made.
struct GameUnlockingInfo
{
    // Never null.
    const IGameInfo* GameInfo;
    // When the game will open by itself. Empty if it is unlocked, or has nothing to wait for.
    std::optional<UtcTime> UnlockTime;
    // True if the player has never played the game.
    bool IsNew;
    bool IsUnlocked;
    // Emits the game's id each time the game is unlocked after the list was made.
    Stream<GameId> HasBecomeAvailable;

    const GameId& Id() const { return GameInfo->GetGameId(); }
};
}
