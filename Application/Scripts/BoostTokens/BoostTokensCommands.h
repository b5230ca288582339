#pragma once

#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"

// Each of them logs why it refuses.
namespace Corvalenta::Application
{
class IBoostTokensRewardConfig;

// Pays with tokens, and with them for what the follow-up commands are.
struct UseBoostTokensSaveStateCommand
{
    int TokenCount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(BoostTokensSaveState& record) const;
};

// Once for each game.
struct ProvideFreeTutorialBoostTokensSaveStateCommand
{
    GameId Game;
    int Amount = 0;

    bool Execute(BoostTokensSaveState& record) const;
};

struct RewardBoostTokensSaveStateCommand
{
    const IBoostTokensRewardConfig& RewardConfig;
    // Must be above 0, but the amount is given as it is.
    float Multiplier = 1;

    bool Execute(BoostTokensSaveState& record) const;
};
}
