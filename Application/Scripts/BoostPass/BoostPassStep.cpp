/*
 * Relates a number of points in the pass to one step. The remaining points come from the total at
 * which the step ends; the step's share, its progress and its price are then each derived from the
 * one before.
 */
#include "Application/Scripts/BoostPass/BoostPassStep.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::Application
{
BoostPassStep::BoostPassStep(int index, int totalRequiredPoints, BoostPassRewardStepConfig config,
                             bool isFreeTierClaimed, bool isPremiumTierClaimed)
    : _index(index),
      _totalRequiredPoints(totalRequiredPoints),
      _config(std::move(config)),
      _isFreeTierClaimed(isFreeTierClaimed),
      _isPremiumTierClaimed(isPremiumTierClaimed)
{
}

float BoostPassStep::GetProgressAt(int points) const
{
    const int required = _config.RequiredPoints();
    // A step that needs no points counts as full, which also avoids dividing by zero.
    return required > 0 ? static_cast<float>(GetStepBasedPointsAt(points)) / static_cast<float>(required) : 1;
}

void BoostPassStep::MarkAsClaimed(bool isFreeTier)
{
    (isFreeTier ? _isFreeTierClaimed : _isPremiumTierClaimed).Set(true);
}

bool BoostPassStep::IsPurchaseRequired(BoostPassPurchaseTier currentTier) const
{
    using enum BoostPassPurchaseTier;
    // Relies on the order of the enum's numbers.
    return currentTier < (_config.IsPremiumPlus() ? PremiumPlus : Premium);
}

int BoostPassStep::GetInstantCompleteCostAt(int points) const
{
    // Calculated in single precision, as players know the prices. With a tenth of the step missing and a cost of 10,
    // rounding makes the price 2, not 1.
    const float missing = 1 - GetProgressAt(points);
    return std::max(1, static_cast<int>(std::ceil(missing * static_cast<float>(_config.InstantCompleteCost()))));
}

int BoostPassStep::GetRemainingPointsAt(int points) const
{
    return IsCompletedAt(points) ? 0 : _totalRequiredPoints - points;
}

int BoostPassStep::GetStepBasedPointsAt(int points) const
{
    // Take a step that needs 100 points and ends at 300. At 250 points 50 remain, so 50 count; at
    // 150 points 150 remain, and the resulting -50 becomes 0.
    return std::max(0, _config.RequiredPoints() - GetRemainingPointsAt(points));
}

bool BoostPassStep::IsCurrentStepAt(int points) const
{
    // A step that needs 100 and ends at 300 is current from 200 to 299 points: at 199, 101 remain.
    return !IsCompletedAt(points) && GetRemainingPointsAt(points) <= _config.RequiredPoints();
}
}
