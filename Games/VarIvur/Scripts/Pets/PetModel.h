#pragma once

#include "Engine/Animation/AnimatedComponent.h"

namespace Corvalenta
{
class Animator;
}

// What sits on a pet's animated model.
namespace Corvalenta::VarIvur
{
class PetBehavior;

// Lets the blow land when the animation shows it.
class PetAnimationEvents final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;

    void Attack();

    Ref<PetBehavior> MyPet;
};

// Keeps the legs in step with the ground, whatever the pet is busy with. A clip event plays the emitter of its name.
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
