#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::Home
{
// The components that the grid may look for on an item's root node.

// An item that reacts when the player taps it, or walks into its trigger if it has one.
class IInteractableItem
{
public:
    virtual void Interact() = 0;

protected:
    ~IInteractableItem() = default;
};

// Leaves a puff of smoke where the item stood.
class ChestRemoveEffectBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void PlayRemoveEffect() const { _disappearEffect.Instantiate(nullptr, GetNode().WorldPose()); }

private:
    Template<Node> _disappearEffect;
};

// An item that arrows can lead to.
class WaypointableItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::IWaypointGuideTarget& Target() const { return *_target; }
    void SetTargetActive(bool isActive) { _target->GetNode().SetActive(isActive); }

private:
    Ref<Shared::WaypointGuideTarget> _target;
};

// Switches the flag "Toggle" of the item's animator with each interaction. The flag is not saved.
class InteractableItemBehavior : public Component, public IInteractableItem
{
public:
    void Fields(FieldVisitor& visit) override;

    void Interact() override;
    void Close();
    void AnimateItem();

protected:
    bool IsToggled() const { return _interactionAnimator->GetValue("Toggle") != 0; }

private:
    Ref<Animator> _interactionAnimator;
    Ref<Node> _model;
    Vector3 _punch{0.1f, -0.1f, 0.1f};

    TweenSlot _animation;
};
}
