/*
 * Applies three changes to the saved token balance: spending, a game's free gift, and a configured
 * reward. Each `Execute` finishes its checks before it touches the count, and returns true once
 * the count has been updated.
 */
#include "Application/Scripts/BoostTokens/BoostTokensCommands.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Engine/Core/Log.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/Precision.h"

namespace Corvalenta::Application
{
bool UseBoostTokensSaveStateCommand::Execute(BoostTokensSaveState& record) const
{
    if (record.TokenCount < TokenCount)
    {
        LogError("UseBoostTokensSaveStateCommand: Not enough tokens ({}) to use {} tokens.", record.TokenCount,
                 TokenCount);
        return false;
    }
    // The check above lets a negative count through, and subtracting one would add tokens: with 5
    // saved, using -2 would leave 7.
    if (TokenCount <= 0)
    {
        LogError("UseBoostTokensSaveStateCommand: Attempt to use negative or 0 amount of ({}) tokens.", TokenCount);
        return false;
    }
    record.TokenCount -= TokenCount;
    return true;
}

bool ProvideFreeTutorialBoostTokensSaveStateCommand::Execute(BoostTokensSaveState& record) const
{
    if (Amount < 1)
    {
        LogWarning("ProvideFreeTutorialBoostTokensSaveStateCommand: Attempt to provide none or a negative amount of "
                   "free tutorial tokens.");
        return false;
    }
    // `insert` both tests and marks the game: `second` is false if its id is in the set already.
    // The amount is checked first, so that a refused amount does not use up the game's one gift.
    if (!record.HasReceivedFreeTutorialTokensPerGame.Edit().insert(Game.ToString()).second)
    {
        LogWarning("ProvideFreeTutorialBoostTokensSaveStateCommand: Attempt to provide free tutorial tokens when they "
                   "have already been provided.");
        return false;
    }
    // Saturating addition keeps a very large balance at the limit instead of overflowing.
    record.TokenCount = Utils::AddSaturated(record.TokenCount, Amount);
    return true;
}

bool RewardBoostTokensSaveStateCommand::Execute(BoostTokensSaveState& record) const
{
    if (RewardConfig.Amount() < 1)
    {
        LogError("RewardBoostTokensSaveStateCommand: Invalid boost token amount configured in reward config '{}': "
                 "Amount ({}) must be greater than 0.",
                 RewardConfig.Name(), RewardConfig.Amount());
        return false;
    }
    if (Multiplier <= 0)
    {
        LogError("RewardBoostTokensSaveStateCommand: Invalid multiplier: Multiplier ({}) must be greater than 0.",
                 Utils::RoundToPrecision(Multiplier, 2));
        return false;
    }
    record.TokenCount = Utils::AddSaturated(record.TokenCount, RewardConfig.Amount());
    return true;
}
}
