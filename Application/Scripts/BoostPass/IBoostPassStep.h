#pragma once

#include "Application/Scripts/BoostPass/BoostPassConfig.h"
#include "Application/Scripts/BoostPass/BoostPassPurchaseTier.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
// A step of the pass as it was when the object was made: later claims reach it only through `MarkAsClaimed`. `points`
// are always those of the whole pass.
class IBoostPassStep
{
public:
    virtual int Index() const = 0;
    virtual const BoostPassRewardStepConfig& Config() const = 0;
    virtual const ReadOnlyProperty<bool>& IsFreeTierClaimed() const = 0;
    virtual const ReadOnlyProperty<bool>& IsPremiumTierClaimed() const = 0;

    virtual bool IsCompletedAt(int points) const = 0;
    // From 0 to 1.
    virtual float GetProgressAt(int points) const = 0;
    // For those who watch this object. It saves nothing.
    virtual void MarkAsClaimed(bool isFreeTier) = 0;
    // Before its premium reward can be claimed.
    virtual bool IsPurchaseRequired(BoostPassPurchaseTier currentTier) const = 0;
    // In premium currency; at least 1.
    virtual int GetInstantCompleteCostAt(int points) const = 0;
    // Until it is completed, those of the steps before it included.
    virtual int GetRemainingPointsAt(int points) const = 0;
    // Those that were earned inside this step.
    virtual int GetStepBasedPointsAt(int points) const = 0;
    virtual bool IsCurrentStepAt(int points) const = 0;

protected:
    ~IBoostPassStep() = default;
};
}
