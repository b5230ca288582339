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

    // Lets the block fly from `start` into the backpack, or puts it there at once if `start` is the origin. The
    // inventory bar and the backpack each get one block, whatever `amount` is.
    void AddBlockToInventory(const std::string& name, const Pose& start, int amount);
    // Adds the blocks to the inventory bar, but not to the backpack.
    void AddAllBlocksToInventory(int amount);
    // How many blocks of each kind have ever been collected, in the order of the palette.
    const std::vector<int>& BlockInventory() const { return _blockInventory; }
    bool InvetoryHasBlock(int index) const;
    // Null if the scene has no backpack.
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
