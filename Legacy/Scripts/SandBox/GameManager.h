#pragma once

#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class GridManager;
class StorageArray;

// Counts the collected blocks, and switches the player between mining and climbing.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Lets the block fly from `start` into the backpack, or puts it there at once if `start` is the origin. `amount`
    // only counts for `BlockInventory`: the inventory bar and the backpack each get one block.
    void AddBlockToInventory(const std::string& name, const Pose& start, int amount);
    // Adds the blocks to the inventory bar, but not to the backpack.
    void AddAllBlocksToInventory(int amount);
    // How many blocks of each kind have been collected in this scene, in the order of the palette. Never goes down.
    const std::vector<int>& BlockInventory() const { return _blockInventory; }
    // Despite its name, tells whether such a block has been collected, even if the player has none left. Nothing in the
    // game calls this.
    bool InvetoryHasBlock(int index) const;
    // Null if the scene has no backpack.
    StorageArray* BackPack() const { return _backPack.Get(); }

    // Makes the digger, the player's steps and the screen agree with `_mine`.
    void SetMining();
    void ToggleMining();

private:
    Ref<GridManager> _gridManager;
    Ref<StorageArray> _backPack;
    bool _mine = true; // whether the player mines blocks instead of climbing them

    std::vector<int> _blockInventory;
    float _originalMaxStepHeight = 0;
};
}
