/*
 * Changes the application's record in memory: session times and count, current and first game,
 * expansion price, and the compensation after a reset. No command here can refuse, so each reports
 * success once its record is found.
 */
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"

#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Application
{
void RecordFirstSessionStartTimeCommand::Execute(ApplicationSaveState& state) const
{
    const UtcTime now = Time.UtcNow();
    // With nothing stored, both sides are the present time. If the clock says 10:00, a stored
    // 12:00 becomes 10:00, while a stored 9:00 stays.
    state.FirstSessionStartTime = std::min<UtcTime>(state.FirstSessionStartTime.value_or(now), now);
}

void RecordCurrentSessionStartTimeCommand::Execute(ApplicationSaveState& state) const
{
    state.CurrentSessionStartTime = Time.UtcNow();
}

void IncreaseSessionCountCommand::Execute(ApplicationSaveState& state) const
{
    // Stays at the largest int once it is reached, where a plain addition would overflow.
    state.SessionCount = Utils::AddSaturated(state.SessionCount, 1);
}

void SetCurrentGameCommand::Execute(ApplicationSaveState& state) const
{
    state.CurrentGame = Game.Value();
}

void SetFirstVisitedGameCommand::Execute(ApplicationSaveState& state) const
{
    state.FirstVisitedGame = Game.ToString();
}

void StoreLowestExpansionPriceCommand::Execute(ApplicationSaveState& state) const
{
    state.PriceOfCheapestExpansion = LowestPrice;
}

void ResetLowestExpansionPriceCommand::Execute(ApplicationSaveState& state) const
{
    state.PriceOfCheapestExpansion.reset();
}

void ConsolidateForSaveStateResetCommand::Execute(ApplicationSaveState& state) const
{
    // Cleared by the same command that pays, so a saved record holds both changes or neither.
    state.IsPendingResetConsolidation = false;
    int& tokenCount = BoostTokensSaveState::In(state).TokenCount;
    tokenCount = Utils::AddSaturated(tokenCount, BoostTokenAmount);
    state.PremiumCurrency = Utils::AddSaturated(state.PremiumCurrency, PremiumCurrencyAmount);
}
}
