#pragma once

#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class ParticleEmitter;
class SplineProjector;
}

// What racers meet on the way. `SliderCharacterCollider` says what each does to them.
namespace Corvalenta::ZiruvAridi
{
class Slider;
class SlideTrack;

// A lane of a group; its node's local x says where.
class SlideObjectSlot final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Ref<Node> SlotObject; // empty: the lane is free
};

// A group of things side by side, which puts itself onto the track above it when it starts.
class SlideObject final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    static SlideTrack* FindParentTrack(const Node& child);

    bool ShouldNPCsAvoidObjects() const { return _npcAvoidsObjects; }
    // The first one; null if all are taken.
    SlideObjectSlot* GetFreeSlot() const;

    // Takes the place of the track that is next to where it stands.
    void SnapToSlide();
    void SetToPercent();
    // Every group of the scene that has the same `MyTrack`.
    void SetAllToPercent();
    Task<> SetToPercentFrameDelayed(CancellationToken ct);

    double SlidePositionPercent = 0; // 0 to 1; 0: not placed yet
    std::vector<Ref<SlideObjectSlot>> ObjectSlots;
    Ref<SlideTrack> MyTrack;

private:
    // Gives the projector the spline of the track above. False, and logged, where there is none.
    bool GetSpline();
    void EmptySlot(int index);

    Ref<SplineProjector> _splineProjector; // left out: that of the own node
    bool _npcAvoidsObjects = false;
    bool _useOneRandomObject = false;
    bool _removeOneRandomObject = false;
};

// Works from a racer's second contact on, so it needs two triggers, one behind the other.
class SlideSpeedBoost final : public Component
{
public:
    // Whether he has touched it before.
    bool TriggerWith(Slider& slider);

private:
    std::vector<Ref<Slider>> _triggeredList;
};

class SlideObstacle final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Die();

private:
    Ref<ParticleEmitter> _deathPaticles;
};

class SlideJumpPad final : public Component
{
};

class ZiruvAridiCollectableStar final : public Component
{
};

// Says what the colliders of its node stand for.
class ColliderEvents final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsGoalArea() const { return _goalArea; }
    bool IsFailArea() const { return _failArea; }
    bool IsFinalJumpAproach() const { return _finalJumpAproach; }

private:
    bool _goalArea = false;
    bool _failArea = false;
    bool _finalJumpAproach = false;
};
}
