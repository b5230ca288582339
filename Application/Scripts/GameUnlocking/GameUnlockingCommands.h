/*
 * These commands change what is saved about game unlocking. `UnlockGameCommand` works on the whole
 * application state and also makes `GameUnlockingController` raise `NewAvailableGame`; the other
 * two work on the `GameUnlockingSaveState` record and return a `bool`.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
struct ApplicationSaveState;
struct GameUnlockingSaveState;

struct UnlockGameCommand
{
    GameId Game;

    void Execute(ApplicationSaveState& state) const;
};

struct SetFixedGameUnlockOrderSaveStateCommand
{
    std::optional<std::string> Order;
    UtcTime Time;

    bool Execute(GameUnlockingSaveState& record) const;
};

// Refused if a key for the triggers is saved already.
struct SetFixedGameUnlockTriggersSaveStateCommand
{
    std::optional<std::string> Triggers;

    bool Execute(GameUnlockingSaveState& record) const;
};
}
