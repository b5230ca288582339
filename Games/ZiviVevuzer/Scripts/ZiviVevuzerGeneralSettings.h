#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

#include <string_view>

namespace Corvalenta::ZiviVevuzer
{
struct ZiviVevuzerGeneralSettings
{
    ResourceList StartingResources;
    std::vector<Asset<ResourceType>> ResourceTypes;
    std::vector<BlockTemplate> BuildablePrefabs;  // in the order of the build menu
    std::vector<BlockTemplate> OtherBlockPrefabs; // what else may stand in a saved town
    // Nothing goes on without them: a town that has lost one gets it back.
    std::vector<BlockTemplate> EssentialPrefabs;
    int BlocksNeededPerVillager = 4;
    int MaxVisibleVillagers = 6;
    int StartingVillagers = 1;
    float BuildingCostIncresePerAmount = 1.5f; // factor for each copy that stands already
    int AmountOfSecondsSkippedPerPremiumCurrency = 60;
    BlockTemplate GroundSpaceUnlockBuilding;
    BlockTemplate TownHallBlock;

    void Fields(FieldVisitor& visit);
    // Empty for an unknown name.
    BlockTemplate FindPrefab(std::string_view blockName) const;
};

// For a setting by which something is divided: below 1 it is logged, and counts as 1.
int AtLeastOne(int value, std::string_view setting);

struct TownSounds
{
    Asset<AudioClip> Tap;
    Asset<AudioClip> Denied;
    Asset<AudioClip> Lift;
    Asset<AudioClip> Drop;
    Asset<AudioClip> Build;
    Asset<AudioClip> Finish;
    Asset<AudioClip> Collect;
    Asset<AudioClip> Birth;
    Asset<AudioClip> Hop;
    Asset<AudioClip> Splash;

    void Fields(FieldVisitor& visit);
};
}
