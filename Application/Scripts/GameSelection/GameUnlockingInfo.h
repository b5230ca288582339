#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Time/DateTime.h"

#include <optional>

namespace Corvalenta::Application
{
// One game of the list, as it was when the list was made.
struct GameUnlockingInfo
{
    // Never null.
    const IGameInfo* GameInfo;
    // When a locked game opens by itself.
    std::optional<UtcTime> UnlockTime;
    // Never played.
    bool IsNew;
    bool IsUnlocked;
    // Speaks each time that this game is unlocked since.
    Stream<GameId> HasBecomeAvailable;

    const GameId& Id() const { return GameInfo->GetGameId(); }
};
}
