#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::Application
{
class ITimeController;
struct ApplicationSaveState;

// The first time stays, unless the clock was ahead then: games are unlocked so long after it.
struct RecordFirstSessionStartTimeCommand
{
    const ITimeController& Time;
    void Execute(ApplicationSaveState& state) const;
};

struct RecordCurrentSessionStartTimeCommand
{
    const ITimeController& Time;
    void Execute(ApplicationSaveState& state) const;
};

struct IncreaseSessionCountCommand
{
    void Execute(ApplicationSaveState& state) const;
};

struct SetCurrentGameCommand
{
    GameId Game;
    void Execute(ApplicationSaveState& state) const;
};

struct SetFirstVisitedGameCommand
{
    GameId Game;
    void Execute(ApplicationSaveState& state) const;
};

// What the home world's cheapest piece of land costs; nothing once there is no more to buy.
struct StoreLowestExpansionPriceCommand
{
    int LowestPrice = 0;
    void Execute(ApplicationSaveState& state) const;
};

struct ResetLowestExpansionPriceCommand
{
    void Execute(ApplicationSaveState& state) const;
};

// Makes up for a file that was too old to be read.
struct ConsolidateForSaveStateResetCommand
{
    int BoostTokenAmount = 0;
    int PremiumCurrencyAmount = 0;
    void Execute(ApplicationSaveState& state) const;
};
}
