#pragma once

#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

namespace Corvalenta::ZiviVevuzer
{
// The town as its screen sees it. A `kind` is a template or any of its copies: all blocks of one name share their price
// and their level. Levels count from 0.
class IZiviVevuzerEngine
{
public:
    virtual int GetResourceAmount(const ResourceType& type) const = 0;
    // Never with a resource that the player has not had yet.
    virtual bool CanAfford(const ResourceAmount& cost) const = 0;
    virtual bool CanAffordBuilding(const ZiviVevuzerBlock& kind) const = 0;
    // At least one copy is needed, whatever `minAmount` says.
    virtual bool HasBuilding(const ZiviVevuzerBlock& kind, int minLevel, int minAmount) const = 0;
    // What the next touch of the ground builds; an empty template builds nothing.
    virtual void SetBlockToBuild(const BlockTemplate& block) = 0;
    virtual const std::vector<BlockTemplate>& BuildableBlockPrefabs() const = 0;
    // Of the next copy.
    virtual ResourceList GetBuildingCost(const ZiviVevuzerBlock& kind) const = 0;
    virtual int GetBuildingLevel(const ZiviVevuzerBlock& kind) const = 0;
    virtual bool BuildingAtMaxLevel(const ZiviVevuzerBlock& kind) const = 0;
    virtual bool CanUpgradeBuilding(const ZiviVevuzerBlock& kind) const = 0;
    // If it can: pays, and raises the level of its kind at once. All copies rest until the timer on this one ends.
    virtual void UpgradeBuilding(ZiviVevuzerBlock& block) = 0;
    // By the level of the town hall.
    virtual bool BuildingIsUnlocked(const ZiviVevuzerBlock& kind) const = 0;
    // Whether the buildings stand that it needs; money plays no part.
    virtual bool BuildingCanBePurchased(const ZiviVevuzerBlock& kind) const = 0;
    // In edit mode a touch picks a building up instead of opening its popup.
    virtual void SetEditMode(bool isEnabled) = 0;
    virtual std::vector<BlockTemplate> BlocksUnlockedByNextTownHallUpgrade() const = 0;
    virtual bool IsTownHallBlock(const ZiviVevuzerBlock& kind) const = 0;
    // `offSet` moves the building up the picture; `zoom` is the field of view in degrees.
    virtual void CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom) = 0;
    virtual std::vector<ZiviVevuzerBlock*> GetGeneratorBuildingsWithVillagers() const = 0;
    // The first that is neither being built nor upgraded; null if there is none.
    virtual ZiviVevuzerBlock* FindReadyCopy(const ZiviVevuzerBlock& kind) const = 0;

protected:
    ~IZiviVevuzerEngine() = default;
};
}
