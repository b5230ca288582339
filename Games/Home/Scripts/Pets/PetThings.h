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

// A piece of food. Pets can find it after one second, and it disappears after five.
class PetFood final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // False while a pet jumps at the food, and once the food has been eaten or disappears.
    bool IsFree() const { return !_isGone && !_leap.IsActive(); }
    // Reserves the food for the pet that jumps at it. If the jump is interrupted, the food is free again.
    void Claim(Tween leap) { _leap = std::move(leap); }
    void Eat();

private:
    Task<> Live();
    Task<> DestroyLater();

    Ref<Node> _eatEffect;

    Tween _leap;
    bool _isGone = false;
};

// A spot on an item where a pet sits down when it touches it.
class PetSpot final : public Component
{
public:
    Ref<PetBehaviour> MyPet;

    // Makes the pet leave, because the item has been picked up, put down or turned.
    void SpotDisturbed() const;
    void TakeSpot(Ref<PetBehaviour> pet) { MyPet = pet; }
    void FreeSpot() { MyPet = nullptr; }
};
}
