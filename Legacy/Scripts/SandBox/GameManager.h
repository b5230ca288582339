#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class GridManager;
class StorageArray;

// Takes in every block that is collected, and says whether the player mines or climbs.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // It flies from `start` into the backpack; from the origin it is there at once. Bar and backpack get one, whatever
    // the amount.
    void AddBlockToInventory(const std::string& name, const Pose& start, int amount);
    // Into the bar only.
    void AddAllBlocksToInventory(int amount);
    // For each block of the palette, how many were ever collected.
    const std::vector<int>& BlockInventory() const { return _blockInventory; }
    bool InvetoryHasBlock(int index) const;
    // Null where the scene has none.
    StorageArray* BackPack() const { return _backPack.Get(); }

    void SetMining();
    void ToggleMining();

private:
    Ref<GridManager> _gridManager;
    Ref<StorageArray> _backPack;
    bool _mine = true;

    std::vector<int> _blockInventory;
    float _originalMaxStepHeight = 0;
};
}
