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

class IBoostTokensController
{
public:
    // With the amount and its source.
    virtual Event<int, Utils::BreadCrumb>& TokensUsed() = 0;
    virtual const ReadOnlyProperty<int>& TokensCount() const = 0;
    // In the game that is being played.
    virtual bool HasReceivedFreeTutorialTokens() const = 0;

    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;
    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;

    // Offers more where there are too few. The commands are what is bought.
    virtual Task<bool> TryUseTokens(int count, std::vector<SaveStateCommand> successCommands, Utils::BreadCrumb source,
                                    bool isForcedUsage, CancellationToken ct) = 0;
    virtual void ClaimBoostTokenReward(const IBoostTokensRewardConfig& rewardConfig, std::string source,
                                       float rewardMultiplier) = 0;
    virtual Task<bool> TryProvideFreeTutorialTokens(CancellationToken ct) = 0;

protected:
    ~IBoostTokensController() = default;
};
}
