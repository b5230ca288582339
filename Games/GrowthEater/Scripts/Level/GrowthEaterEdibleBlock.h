#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string>
#include <vector>

namespace Corvalenta::GrowthEater
{
class GrowthEaterEdibleStack;
class GrowthEaterPlayerVisual;
struct GrowthEaterLevelConfig;

// Something that can be eaten. While it is larger than the eater, he can only push it.
class GrowthEaterEdibleBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised when the block has reached the eater's mouth.
    Event<> Swallowed;

    // False if the block has no collider or no mesh. It then destroys itself.
    bool Initialize(const GrowthEaterLevelConfig& level, GrowthEaterPlayerVisual& player);

    // The eater can swallow blocks up to his own size. The experience for a block depends on its size too.
    float Size() const;
    // The diagonal of the block's bounds: in the world if the block `IsPredefined`, otherwise before its node is
    // scaled.
    float BoundsSize() const;
    // True if the block names its renderer. Then everything below its node is part of it, and not a block of its own.
    bool IsPredefined() const { return static_cast<bool>(_preSetRenderer); }
    bool IsEdible() const { return _edible; }
    bool IsEaten() const { return _eaten; }
    bool IsRunner() const { return _escapeFromPlayer; }
    // Whether the block is small enough for a `StarEdible` to take its place. Nothing places stars at present.
    bool CanBeStar() const;

    void OnPlayerSizeChange(float playerSize);
    void SetInPlayerHighlightSphere(bool isInside);
    void JoinStack(GrowthEaterEdibleStack& stack);
    // Called when the block's stack collapses. The block then falls by its own weight.
    void Release(float extraDrag);

private:
    Renderer* ShownRenderer() const;
    void ToggleEdible(bool isEdible);
    void DropToGround();
    void UpdateOutline();
    void OnTouch(const Collider& other, bool isSolid);
    void TouchStack();
    Task<> FlyToPlayer();
    Task<> WatchPlayerDistance();
    Task<> EscapeFromPlayer();
    bool IsChasedWithin(float distance) const;

    bool _disablePhysics = false;  // if set, the eater cannot push the block
    bool _disableCollider = false; // if set, the eater can walk through the block
    float _scaleAddon = 0;         // added to the computed size
    float _scaleOverride = 0;      // replaces the computed size if it is above 0
    // Once a runner can be eaten, it runs away when the eater comes nearer than `_escapeDistance`, until he is as far
    // away as `_calmDistance`.
    bool _escapeFromPlayer = false;
    float _escapeDistance = 5;
    float _calmDistance = 7;
    float _escapeSpeed = 2; // units per second
    Ref<Animator> _animator;
    std::string _moveAnimationBoolName = "moving";
    Ref<Renderer> _preSetRenderer;

    const GrowthEaterLevelConfig* _levelConfig = nullptr;
    Ref<GrowthEaterPlayerVisual> _player;
    Ref<GrowthEaterEdibleStack> _stack;
    Ref<Collider> _collider;
    TweenSlot _drop;
    float _playerSize = 0;
    bool _edible = false;
    bool _eaten = false;
    bool _wasPushed = false;
    bool _isInPlayerHighlightSphere = false;
};

// Blocks that are stacked up. The stack collapses when the eater touches one of them.
class GrowthEaterEdibleStack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { FindEatables().Forget(); }

    void StackTouched(GrowthEaterEdibleBlock& block);

private:
    Task<> FindEatables();
    Task<> Activate(Ref<GrowthEaterEdibleBlock> touched);

    float _rigidbodyDrag = 0;          // added to the drag of each block that falls
    float _activationInterval = 0.01f; // seconds from the fall of one block to that of the next

    std::vector<Ref<GrowthEaterEdibleBlock>> _blocks; // sorted by height, the lowest first
    bool _activated = false;
};
}
