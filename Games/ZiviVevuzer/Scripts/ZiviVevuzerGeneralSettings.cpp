/*
 * Lists the fields of the settings and the sounds by name for the engine, and holds two helpers:
 * one finds a block kind by its name, the other keeps a setting from being used as a divisor below
 * 1.
 */
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerGeneralSettings.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZiviVevuzer
{
FIELDS(ZiviVevuzerGeneralSettings, StartingResources, ResourceTypes, BuildablePrefabs, OtherBlockPrefabs,
       EssentialPrefabs, BlocksNeededPerVillager, MaxVisibleVillagers, StartingVillagers, BuildingCostIncresePerAmount,
       AmountOfSecondsSkippedPerPremiumCurrency, Required(GroundSpaceUnlockBuilding), Required(TownHallBlock))
REGISTER(ZiviVevuzerGeneralSettings)

FIELDS(TownSounds, Tap, Denied, Lift, Drop, Build, Finish, Collect, Birth, Hop, Splash)

BlockTemplate ZiviVevuzerGeneralSettings::FindPrefab(std::string_view blockName) const
{
    // The essential kinds are not searched. One that is in neither of these two lists is not found
    // by its name.
    for (const auto* prefabs : {&BuildablePrefabs, &OtherBlockPrefabs})
    {
        for (const BlockTemplate& prefab : *prefabs)
        {
            if (prefab->BlockName() == blockName)
            {
                return prefab;
            }
        }
    }
    return {};
}

int AtLeastOne(int value, std::string_view setting)
{
    if (value < 1)
    {
        LogError("The setting {} is {}. It counts as 1.", setting, value);
        return 1;
    }
    return value;
}
}
