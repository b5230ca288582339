#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::Application
{
class ITimeController;
struct ApplicationSaveState;

// Keeps the time that was recorded first, unless it lies in the future because the clock was wrong then: games are
// unlocked a certain time after the first session.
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

// Saves what the player still has to pay for the cheapest expansion that is for sale: a piece of land at home, or a
// room of the game house. If none is for sale, Home saves the largest `int`, and the game house resets the price.
struct StoreLowestExpansionPriceCommand
{
    int LowestPrice = 0;
    void Execute(ApplicationSaveState& state) const;
};

struct ResetLowestExpansionPriceCommand
{
    void Execute(ApplicationSaveState& state) const;
};

// Compensates the player for a saved file that was too old to be read.
struct ConsolidateForSaveStateResetCommand
{
    int BoostTokenAmount = 0;
    int PremiumCurrencyAmount = 0;
    void Execute(ApplicationSaveState& state) const;
};
}
