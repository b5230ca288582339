#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Prototypes/ResourceStack.h"

#include <string>

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;

// A stack of small blocks: either the player's backpack, or a storage for one kind of block. While the player is near,
// a storage takes blocks from the player or gives them.
class StorageArray final : public ResourceStack
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Makes this stack a storage for `block`. An input takes blocks from the player, an output gives them. The sign
    // above the stack shows `rate`, the number of blocks that one conversion takes or gives.
    void SetupResourceVisual(const Template<Block>& block, bool isInput, int rate);

    // Adds a block that flies in from `startPos`, or is in its place at once if `startPos` is the origin. Does nothing
    // if the stack is full. With `addToCount` false, the block is one that `ResourceCount` includes already.
    void AddResource(bool addToCount = true, Vector3 startPos = Vector3(0));
    // Like `AddResource`, but for the backpack, which holds blocks of all kinds.
    void AddDefinedResource(const Block& block, const Pose& start);
    // Removes the newest block. With `tween`, it shrinks away instead of vanishing at once.
    void RemoveResource(bool tween = false);
    // Removes the oldest block of that name and returns its position, or the origin if there was none.
    Vector3 RemoveResourceByID(const std::string& resourceID);

    // Takes blocks from the player until the player leaves.
    Task<> DepositResources();
    // Gives blocks to the player until the player leaves or the storage is empty. With `useParticles`, a particle is
    // emitted for each block, and the player gets the block when the particle arrives.
    Task<> GiveResources(bool useParticles = false);

private:
    void ShowResource() override;
    // Moves a block to its place in the stack, which may itself move meanwhile.
    Task<> TweenPosition(Ref<Node> mover, Vector3 startposition, float scale);

    bool _pack = false; // whether this is the backpack
    float _resourceScale = 0.5f;
    float _particleScale = 0.5f;
    Ref<Node> _iconParent;
    Ref<WorldText> _requirementText;

    bool _input = false;
    bool _busy = false; // true while `DepositResources` or `GiveResources` runs
    std::string _resourceID;
};

// Takes several blocks from an input storage and adds one block of another kind to an output storage. The kiln, for
// example, bakes sand into bricks.
class Converter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Template<Block> _inputBlock;
    Template<Block> _outputBlock;
    int _conversionRate = 1;   // how many input blocks make one output block
    float _conversionTime = 2; // seconds
    Ref<StorageArray> _inputStorage;
    Ref<StorageArray> _outputStorage;
    Ref<Node> _progressBar;
    float _time = 0; // seconds that the present conversion has taken so far
};
}
