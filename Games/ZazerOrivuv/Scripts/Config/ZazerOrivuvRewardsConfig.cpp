/*
 * Picks the stars for a win: an early level's own entry if the caller allows it and the list has
 * one, otherwise the common reward.
 */
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvRewardsConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZazerOrivuv
{
FIELDS(ZazerOrivuvLevelRewards, StarsForLevelCompletion)
FIELDS(ZazerOrivuvRewardsConfig, RewardsForFirstLevels, Rewards, StarsForEnterRageMode, BlocksForRageModeStar)
REGISTER(ZazerOrivuvRewardsConfig)

int ZazerOrivuvRewardsConfig::GetRewardsForLevel(int levelIndex, bool shouldUseTutorialRewards) const
{
    // With three entries, index 2 still has its own reward and index 3 gets the common one.
    const bool hasOwnReward = shouldUseTutorialRewards && levelIndex < std::ssize(RewardsForFirstLevels);
    return (hasOwnReward ? RewardsForFirstLevels[levelIndex] : Rewards).StarsForLevelCompletion;
}
}
