#pragma once

#include "Engine/Animation/AnimatedComponent.h"

namespace Corvalenta
{
class Animator;
}

// Components on the animated model of a pet.
namespace Corvalenta::VarIvur
{
class PetBehavior;

// Calls `PetBehavior::Attack` when the animation reaches the blow.
class PetAnimationEvents final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;

    void Attack();

    Ref<PetBehavior> MyPet;
};

// Gives the animator the pet's real speed, so that the legs match the movement. Also plays the particle emitter whose
// node has the name of a clip event.
class PetLooks final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { _lastPlace = GetNode().ShownPosition(); }
    void OnUpdate() override;
    void OnClipEvent(const ClipEvent& event) override;

private:
    Ref<Animator> _animator;

    Vector3 _lastPlace{0};
};
}
