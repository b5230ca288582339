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
    std::vector<BlockTemplate> OtherBlockPrefabs; // other kinds that a saved town may contain
    // The blocks that every town needs. If a saved town lacks one, that block is built again.
    std::vector<BlockTemplate> EssentialPrefabs;
    int BlocksNeededPerVillager = 4; // houses for each villager beyond the first `StartingVillagers`
    int MaxVisibleVillagers = 6;     // the most that live in town, however many houses there are
    int StartingVillagers = 1;
    float BuildingCostIncresePerAmount = 1.5f; // factor on the price for each copy that stands already
    int AmountOfSecondsSkippedPerPremiumCurrency = 60;
    BlockTemplate GroundSpaceUnlockBuilding; // the kind whose level opens the ground
    BlockTemplate TownHallBlock;             // the kind whose level unlocks others in the build menu

    void Fields(FieldVisitor& visit);
    // The kind with this name, or an empty template.
    BlockTemplate FindPrefab(std::string_view blockName) const;
};

// Checks a setting by which the game divides: a value below 1 is logged as an error, and replaced by 1.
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
