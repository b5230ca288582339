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

// Owns the tokens that games spend on boosts.
class IBoostTokensController
{
public:
    // Once for each spending, with the amount and its source.
    virtual Event<int, Utils::BreadCrumb>& TokensUsed() = 0;
    virtual const ReadOnlyProperty<int>& TokensCount() const = 0;
    // In the game that is being played.
    virtual bool HasReceivedFreeTutorialTokens() const = 0;

    // Of every counter that shows the tokens.
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;
    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;

    // True: the tokens are spent, and the commands, which are what is bought, have run and are saved with them. A
    // player who has too few is offered packs, and the answer is false whatever he buys there. A count of 0 only runs
    // the commands. A forced use, as in a tutorial, differs in nothing but its source.
    virtual Task<bool> TryUseTokens(int count, std::vector<SaveStateCommand> successCommands, Utils::BreadCrumb source,
                                    bool isForcedUsage, CancellationToken ct) = 0;
    virtual void ClaimBoostTokenReward(const IBoostTokensRewardConfig& rewardConfig, std::string source,
                                       float rewardMultiplier) = 0;
    // Once for each game. True when the player has taken them and their screen has gone.
    virtual Task<bool> TryProvideFreeTutorialTokens(CancellationToken ct) = 0;

protected:
    ~IBoostTokensController() = default;
};
}
