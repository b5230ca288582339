#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Collider;
class WorldText;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// A sign above a building site: a small block, with the number of such blocks that are still needed.
class ConstructionRequirement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void ShowBlock(const Block& block);
    const std::string& BlockID() const { return _blockID; }
    int Amount() const { return _amount; }
    void ChangeAmount(int count);

private:
    Ref<Node> _modelParent;
    Ref<WorldText> _amountText;
    std::string _blockID;
    int _amount = 0;
};

// A building site. At the start all blocks with its id are removed from the world. While the player stands in the
// site's trigger, they are put back one by one, each for such a block from the player's inventory.
class Construction final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    void Initialize(GridManager& gridManager);
    bool IsInitialized() const { return _initialized; }
    bool IsComplete() const { return _isComplete; }
    const std::vector<Ref<ConstructionRequirement>>& Requirements() const { return _requirements; }

private:
    void SetUpCoordinates();
    void HideUnbuild();
    Task<> Build();
    bool TryToPlace(Block& member);
    void Complete();

    bool AddToAmountIfReqExists(const std::string& id);
    void CreateNewReq(const Block& block);
    void RemoveReqByID(const std::string& id);
    ConstructionRequirement* FindReq(const std::string& id) const;
    void UpdateReqPositions();

    std::string _id;
    Template<ConstructionRequirement> _requirement;
    Ref<Node> _requirementsParent;
    float _reqWitdh = 1;             // distance between two signs
    Ref<Block> _finalBlock;          // replaces all blocks when the building is complete
    bool _initialized = false;       // a scene that lists `_blocks` itself may set this too
    std::vector<Ref<Block>> _blocks; // the blocks that are still missing
    Ref<Node> _blocksParent;
    Ref<Node> _light; // shown while the player is inside the trigger, outside of which nothing is built

    Ref<GridManager> _grid;
    std::vector<Ref<Block>> _buildBlocks;      // the blocks that have been placed
    std::vector<Vector3Int> _activeCoodinates; // the first cells of the blocks that have been placed
    std::vector<Ref<ConstructionRequirement>> _requirements;
    bool _active = false; // whether the player is inside the trigger
    bool _isBuilding = false;
    bool _isComplete = false;
};
}
