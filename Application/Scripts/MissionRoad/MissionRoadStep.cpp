/*
 * Publishes changes to one step's points, progress and claims.
 */
#include "Application/Scripts/MissionRoad/MissionRoadStep.h"

namespace Corvalenta::Application
{
void MissionRoadStep::SetCollectedPoints(int collectedPoints)
{
    _collectedPoints = collectedPoints;
    // Not clamped: 30 points of 20 give 1.5. A cost below 1 gives 0 instead of a division by zero.
    _progress = _config.Points < 1 ? 0 : static_cast<float>(collectedPoints) / static_cast<float>(_config.Points);
}

void MissionRoadStep::SetRewardClaimed(MissionRoadTier tier)
{
    ByTier(tier, _isLowTierClaimed, _isMidTierClaimed, _isHighTierClaimed) = true;
}
}
