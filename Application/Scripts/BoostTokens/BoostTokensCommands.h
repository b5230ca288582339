#pragma once

#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"

// A command that cannot be carried out changes nothing, and logs why.
namespace Corvalenta::Application
{
class IBoostTokensRewardConfig;

// Spends tokens. The follow-up commands, which grant what is bought, run only if there are enough tokens.
struct UseBoostTokensSaveStateCommand
{
    int TokenCount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(BoostTokensSaveState& record) const;
};

// Gives the free tokens with which a player tries a game's boosts. Each game gives them once.
struct ProvideFreeTutorialBoostTokensSaveStateCommand
{
    GameId Game;
    int Amount = 0;

    bool Execute(BoostTokensSaveState& record) const;
};

struct RewardBoostTokensSaveStateCommand
{
    const IBoostTokensRewardConfig& RewardConfig;
    // Does not change the amount that the player gets, but must be above 0.
    float Multiplier = 1;

    bool Execute(BoostTokensSaveState& record) const;
};
}
