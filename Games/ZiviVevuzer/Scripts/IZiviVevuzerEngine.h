#pragma once

#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

namespace Corvalenta::ZiviVevuzer
{
// What the town's screen asks of the town. A `kind` may be a template or any copy of it: all blocks with the same name
// share one price and one level. Levels count from 0.
class IZiviVevuzerEngine
{
public:
    virtual int GetResourceAmount(const ResourceType& type) const = 0;
    // False for a resource that the player has not had since the town was opened, even if the cost is 0.
    virtual bool CanAfford(const ResourceAmount& cost) const = 0;
    virtual bool CanAffordBuilding(const ZiviVevuzerBlock& kind) const = 0;
    // Whether the town has at least `minAmount` copies, and the kind has at least this level. One copy is needed even
    // if `minAmount` is 0.
    virtual bool HasBuilding(const ZiviVevuzerBlock& kind, int minLevel, int minAmount) const = 0;
    // Chooses what the next touch of the town builds. With an empty template it builds nothing.
    virtual void SetBlockToBuild(const BlockTemplate& block) = 0;
    virtual const std::vector<BlockTemplate>& BuildableBlockPrefabs() const = 0;
    // The price of the next copy. It rises with each copy that stands.
    virtual ResourceList GetBuildingCost(const ZiviVevuzerBlock& kind) const = 0;
    virtual int GetBuildingLevel(const ZiviVevuzerBlock& kind) const = 0;
    virtual bool BuildingAtMaxLevel(const ZiviVevuzerBlock& kind) const = 0;
    virtual bool CanUpgradeBuilding(const ZiviVevuzerBlock& kind) const = 0;
    // If the building can be upgraded, pays for it and raises the level of its whole kind at once. All copies are out
    // of use until this one's timer ends.
    virtual void UpgradeBuilding(ZiviVevuzerBlock& block) = 0;
    // Whether the town hall has the level at which this kind appears in the build menu.
    virtual bool BuildingIsUnlocked(const ZiviVevuzerBlock& kind) const = 0;
    // Whether the buildings that this kind requires are there, and have the required levels. One copy of each is
    // enough. The price is not considered.
    virtual bool BuildingCanBePurchased(const ZiviVevuzerBlock& kind) const = 0;
    // In edit mode a touch picks a building up instead of opening its popup.
    virtual void SetEditMode(bool isEnabled) = 0;
    virtual std::vector<BlockTemplate> BlocksUnlockedByNextTownHallUpgrade() const = 0;
    virtual bool IsTownHallBlock(const ZiviVevuzerBlock& kind) const = 0;
    // Moves the camera to the building. `offSet` places the building higher in the picture: 1 stands for two cells
    // along both x and z. `zoom` is the field of view in degrees.
    virtual void CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom) = 0;
    // The generators in which villagers can work, whether any do or not.
    virtual std::vector<ZiviVevuzerBlock*> GetGeneratorBuildingsWithVillagers() const = 0;
    // The first copy that is neither being built nor upgraded, or null.
    virtual ZiviVevuzerBlock* FindReadyCopy(const ZiviVevuzerBlock& kind) const = 0;

protected:
    ~IZiviVevuzerEngine() = default;
};
}
