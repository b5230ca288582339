#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IBoostTokensRewardConfig;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// Manages the boost tokens, which the player spends on boosts. All games share them.
class IBoostTokensController
{
public:
    // Raised each time tokens are spent, with their number and what they were spent on.
    virtual Event<int, Utils::BreadCrumb>& TokensUsed() = 0;
    virtual const ReadOnlyProperty<int>& TokensCount() const = 0;
    // True if the game that is running has already given its free tokens. False if no game is running.
    virtual bool HasReceivedFreeTutorialTokens() const = 0;

    // The target and the source for icons that fly to and from any counter of boost tokens.
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;
    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;

    // Spends tokens and runs `successCommands`, which grant what the player buys; both are saved together. Returns true
    // if that happened. If the player has too few tokens, offers packs and returns false, even if the player has bought
    // one. A count of 0 only runs the commands. `isForcedUsage`, for tutorials, only marks the reported source.
    virtual Task<bool> TryUseTokens(int count, std::vector<SaveStateCommand> successCommands, Utils::BreadCrumb source,
                                    bool isForcedUsage, CancellationToken ct) = 0;
    // Gives the tokens, but shows no screen. `rewardMultiplier` must be above 0, and has no other effect.
    virtual void ClaimBoostTokenReward(const IBoostTokensRewardConfig& rewardConfig, std::string source,
                                       float rewardMultiplier) = 0;
    // Gives the player the free tokens of the running game, which each game does once. Returns true when the player has
    // taken them and their screen has closed, and false if the game gave them before or no game is running.
    virtual Task<bool> TryProvideFreeTutorialTokens(CancellationToken ct) = 0;

protected:
    ~IBoostTokensController() = default;
};
}
