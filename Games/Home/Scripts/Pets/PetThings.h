#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Home
{
class PetBehaviour;

// A piece of food. It can be touched after a second, and goes off after five.
class PetFood final : public Component
{
public:
    // A pet has claimed it, or it is going off.
    bool Targeted = false;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void Eat();

private:
    Task<> Live();
    Task<> DestroyLater();

    Ref<Node> _eatEffect;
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
