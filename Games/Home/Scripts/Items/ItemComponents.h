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
// What an item's root may carry for the grid to find.

// It does something when it is tapped, or walked into.
class IInteractableItem
{
public:
    virtual void Interact() = 0;

protected:
    ~IInteractableItem() = default;
};

// Leaves a puff where the item stood.
class ChestRemoveEffectBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void PlayRemoveEffect() const { _disappearEffect.Instantiate(nullptr, GetNode().WorldPose()); }

private:
    Template<Node> _disappearEffect;
};

// The player can be led to it.
class WaypointableItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::IWaypointGuideTarget& Target() const { return *_target; }
    void SetTargetActive(bool isActive) { _target->GetNode().SetActive(isActive); }

private:
    Ref<Shared::WaypointGuideTarget> _target;
};

// Switches the animator's flag "Toggle", which is not saved.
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
