#pragma once

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::ZazerOrivuv
{
struct ZazerOrivuvLevelRewards
{
    int StarsForLevelCompletion = 10;

    void Fields(FieldVisitor& visit);
};

// How many stars of the star pass the player earns in this game.
struct ZazerOrivuvRewardsConfig
{
    std::vector<ZazerOrivuvLevelRewards> RewardsForFirstLevels;
    ZazerOrivuvLevelRewards Rewards; // for all later levels
    int StarsForEnterRageMode = 2;   // for the start of each boost
    int BlocksForRageModeStar = 10;  // rings to break within one boost for each further star

    void Fields(FieldVisitor& visit);
    // The stars for winning the level. Without `shouldUseTutorialRewards`, the first levels pay as much as all others.
    int GetRewardsForLevel(int levelIndex, bool shouldUseTutorialRewards) const;
};
}
