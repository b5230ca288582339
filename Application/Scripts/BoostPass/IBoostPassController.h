#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <memory>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class GameId;
class IBoostPassStep;
class TweenedIconsTargetKey;

// The pass of rewards that used boost tokens lead along.
class IBoostPassController
{
public:
    virtual const ReadOnlyProperty<int>& CurrentPoints() const = 0;
    // The first step that is not completed, or else the last one; null without a pass. A new object after each change.
    virtual const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& CurrentStep() const = 0;
    virtual const ReadOnlyProperty<int>& ClaimableRewardsCount() const = 0;
    // The very first reward has been reached and not yet claimed.
    virtual bool IsFirstRewardTutorialRequired() const = 0;
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;

    virtual Task<> Setup(CancellationToken ct) = 0;
    // Done when the player has left the pass, and any new one that began when he did.
    virtual Task<> ShowUI(GameId gameId, Utils::BreadCrumb breadCrumb, CancellationToken ct) = 0;

protected:
    ~IBoostPassController() = default;
};
}
