#pragma once

#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class ParticleEmitter;
class SplineProjector;
}

// Objects on the track. `SliderCharacterCollider` decides what happens when a racer touches them.
namespace Corvalenta::ZiruvAridi
{
class Slider;
class SlideTrack;

// One lane of a group. The node's local x is the lane's distance from the center line.
class SlideObjectSlot final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Ref<Node> SlotObject; // empty if the lane is free
};

// A group of objects side by side. If it has a place on its parent track, it moves there at the start.
class SlideObject final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    static SlideTrack* FindParentTrack(const Node& child);

    bool ShouldNPCsAvoidObjects() const { return _npcAvoidsObjects; }
    // The first free lane, or null.
    SlideObjectSlot* GetFreeSlot() const;

    // Moves to the place on the track that is nearest to the current position.
    void SnapToSlide();
    // Moves to `SlidePositionPercent`. A group that has no place yet snaps to the track instead.
    void SetToPercent();
    // Calls `SetToPercent` for every group of the scene with the same `MyTrack`.
    void SetAllToPercent();
    // Calls `SetToPercent` in the next frame, and again in the one after it.
    Task<> SetToPercentFrameDelayed(CancellationToken ct);

    double SlidePositionPercent = 0; // share of the track from 0 to 1; 0 means that the group has no place yet
    std::vector<Ref<SlideObjectSlot>> ObjectSlots;
    Ref<SlideTrack> MyTrack;

private:
    // Gives the projector the spline of the parent track. If there is no such track, logs that and returns false.
    bool GetSpline();
    void EmptySlot(int index);

    Ref<SplineProjector> _splineProjector; // if missing, found on this node or added there
    bool _npcAvoidsObjects = false;
    bool _useOneRandomObject = false;    // empties all lanes but one at the start
    bool _removeOneRandomObject = false; // empties one lane at the start
};

// Speeds a racer up from the second contact on, so each pad has two triggers, one behind the other.
class SlideSpeedBoost final : public Component
{
public:
    // Remembers the contact. Returns whether the racer had touched the pad before.
    bool TriggerWith(Slider& slider);

private:
    std::vector<Ref<Slider>> _triggeredList;
};

// Slows a racer down, and disappears when it is touched.
class SlideObstacle final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Die();

private:
    Ref<ParticleEmitter> _deathPaticles;
};

// Throws a racer into the air.
class SlideJumpPad final : public Component
{
};

class ZiruvAridiCollectableStar final : public Component
{
};

// Tells the meaning of the colliders on its node.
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
