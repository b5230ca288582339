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

// The boost pass: a row of steps with rewards. Spending boost tokens earns the points that complete the steps.
class IBoostPassController
{
public:
    virtual const ReadOnlyProperty<int>& CurrentPoints() const = 0;
    // The first step that is not completed, or the last one if all are. Null if there is no pass. Changes bring a new
    // object.
    virtual const ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>>& CurrentStep() const = 0;
    virtual const ReadOnlyProperty<int>& ClaimableRewardsCount() const = 0;
    // True if the player has reached the first reward of the first pass, and has not claimed it yet.
    virtual bool IsFirstRewardTutorialRequired() const = 0;
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;

    virtual Task<> Setup(CancellationToken ct) = 0;
    // Shows the pass, and after it any new pass that starts when the player leaves a finished one. Returns when the
    // player has left them.
    virtual Task<> ShowUI(GameId gameId, Utils::BreadCrumb breadCrumb, CancellationToken ct) = 0;

protected:
    ~IBoostPassController() = default;
};
}
