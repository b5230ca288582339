/*
 * Holds one step's configuration, its place in the pass and what is claimed. Questions about
 * points take the points as an argument and store nothing, so one object serves for any number of
 * points. After construction only the two claimed properties change.
 */
#pragma once

#include "Application/Scripts/BoostPass/IBoostPassStep.h"

namespace Corvalenta::Application
{
class BoostPassStep final : public IBoostPassStep
{
public:
    // `totalRequiredPoints` is the number of points in the pass at which this step is completed.
    BoostPassStep(int index, int totalRequiredPoints, BoostPassRewardStepConfig config, bool isFreeTierClaimed,
                  bool isPremiumTierClaimed);

    int Index() const override { return _index; }
    const BoostPassRewardStepConfig& Config() const override { return _config; }
    const ReadOnlyProperty<bool>& IsFreeTierClaimed() const override { return _isFreeTierClaimed; }
    const ReadOnlyProperty<bool>& IsPremiumTierClaimed() const override { return _isPremiumTierClaimed; }

    bool IsCompletedAt(int points) const override { return points >= _totalRequiredPoints; }
    float GetProgressAt(int points) const override;
    void MarkAsClaimed(bool isFreeTier) override;
    bool IsPurchaseRequired(BoostPassPurchaseTier currentTier) const override;
    int GetInstantCompleteCostAt(int points) const override;
    int GetRemainingPointsAt(int points) const override;
    int GetStepBasedPointsAt(int points) const override;
    bool IsCurrentStepAt(int points) const override;

private:
    int _index;
    int _totalRequiredPoints;
    // A copy of its own, so the step doesn't need the list it was built from.
    BoostPassRewardStepConfig _config;
    // Changed through `MarkAsClaimed`; other code can only watch it through the read-only getter.
    Property<bool> _isFreeTierClaimed;
    Property<bool> _isPremiumTierClaimed;
};
}
