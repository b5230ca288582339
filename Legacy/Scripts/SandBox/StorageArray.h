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

// A stack of small blocks: the player's backpack, or a storage that takes one kind from him, or gives it, while he is
// near.
class StorageArray final : public ResourceStack
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Makes it a storage for that block.
    void SetupResourceVisual(const Template<Block>& block, bool isInput, int rate);

    // A full one takes nothing. What starts at the origin is in its place at once.
    void AddResource(bool addToCount, Vector3 startPos);
    void AddDefinedResource(const Block& block, const Pose& start);
    // The newest.
    void RemoveResource(bool tween);
    // The oldest of that name. Gives where it was; the origin if there was none.
    Vector3 RemoveResourceByID(const std::string& resourceID);

    Task<> DepositResources();
    Task<> GiveResources(bool useParticles);

private:
    void ShowResource() override { AddResource(false, Vector3(0)); }
    // To a place that moves with the slot in which it lies.
    Task<> TweenPosition(Ref<Node> mover, Vector3 startposition, float scale);

    bool _pack = false;
    float _resourceScale = 0.5f;
    float _particleScale = 0.5f;
    Ref<Node> _iconParent;
    Ref<WorldText> _requirementText;

    bool _input = false;
    bool _busy = false;
    std::string _resourceID;
};

// Makes one block of several others, from one storage into another.
class Converter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

private:
    Template<Block> _inputBlock;
    Template<Block> _outputBlock;
    int _conversionRate = 1;
    float _conversionTime = 2;
    Ref<StorageArray> _inputStorage;
    Ref<StorageArray> _outputStorage;
    Ref<Node> _progressBar;
    float _time = 0;
};
}
