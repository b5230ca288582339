#pragma once

#include "Application/Scripts/BoostPass/BoostPassConfig.h"
#include "Application/Scripts/BoostPass/BoostPassPurchaseTier.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
// One step of the boost pass, as it was when this object was made: a later claim only changes it if `MarkAsClaimed` is
// called. The parameter `points` is always the number of points in the whole pass, not in the step.
class IBoostPassStep
{
public:
    virtual int Index() const = 0;
    virtual const BoostPassRewardStepConfig& Config() const = 0;
    virtual const ReadOnlyProperty<bool>& IsFreeTierClaimed() const = 0;
    virtual const ReadOnlyProperty<bool>& IsPremiumTierClaimed() const = 0;

    virtual bool IsCompletedAt(int points) const = 0;
    // How much of the step is completed, from 0 to 1.
    virtual float GetProgressAt(int points) const = 0;
    // Tells the subscribers of this object that the reward is claimed. Saves nothing.
    virtual void MarkAsClaimed(bool isFreeTier) = 0;
    // True if the step's premium reward needs a higher tier than `currentTier`.
    virtual bool IsPurchaseRequired(BoostPassPurchaseTier currentTier) const = 0;
    // The price for completing the rest of the step at once, in gems. At least 1.
    virtual int GetInstantCompleteCostAt(int points) const = 0;
    // The points missing until this step is completed, including those for the steps before it.
    virtual int GetRemainingPointsAt(int points) const = 0;
    // How many of the points count for this step.
    virtual int GetStepBasedPointsAt(int points) const = 0;
    virtual bool IsCurrentStepAt(int points) const = 0;

protected:
    ~IBoostPassStep() = default;
};
}
