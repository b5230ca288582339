#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"

#include <utility>

namespace Corvalenta::Home
{
class PetBehaviour;

// A piece of food. It can be touched after a second, and goes off after five.
class PetFood final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // False while a pet leaps at it, and once it was eaten or goes off.
    bool IsFree() const { return !_isGone && !_leap.IsActive(); }
    // A leap that is broken off sets it free again.
    void Claim(Tween leap) { _leap = std::move(leap); }
    void Eat();

private:
    Task<> Live();
    Task<> DestroyLater();

    Ref<Node> _eatEffect;

    Tween _leap;
    bool _isGone = false;
};

// A place on an item where a pet settles when it touches it.
class PetSpot final : public Component
{
public:
    Ref<PetBehaviour> MyPet;

    // Its item is lifted, or put down.
    void SpotDisturbed() const;
    void TakeSpot(Ref<PetBehaviour> pet) { MyPet = pet; }
    void FreeSpot() { MyPet = nullptr; }
};
}
