/*
 * Connects the animated model with the rest of the pet in both directions. Clip events start a
 * blow or a particle effect, and the movement measured in each frame goes back to the animator as
 * a speed.
 */
#include "Games/VarIvur/Scripts/Pets/PetModel.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Time/Clock.h"
#include "Games/VarIvur/Scripts/Pets/PetBehavior.h"

#include <utility>

namespace Corvalenta::VarIvur
{
COMPONENT(PetAnimationEvents, Component, MyPet)
COMPONENT(PetLooks, Component, _animator)

void PetAnimationEvents::OnClipEvent(const ClipEvent& event)
{
    if (event.Name == "Attack")
    {
        Attack();
    }
}

void PetAnimationEvents::Attack()
{
    MyPet->Attack();
}

void PetLooks::OnUpdate()
{
    // Measured, because the agent's speed is 0 while it makes room for another one.
    const Vector3 place = GetNode().ShownPosition();
    // `std::exchange` stores the new place and returns the old one, so the distance covers one
    // update. A way of 0.04 units in 0.02 seconds gives a speed of 2.
    const float way = glm::distance(std::exchange(_lastPlace, place), place);
    // When no time has passed, the division would have no usable result, so the speed is 0.
    _animator->SetNumber("Speed", DeltaTime() > 0 ? way / DeltaTime() : 0);
}

void PetLooks::OnClipEvent(const ClipEvent& event)
{
    const Node* const effect = GetNode().FindBelow(event.Name);
    // An event whose name fits no node, or a node without an emitter, is ignored.
    if (ParticleEmitter* const emitter = effect ? effect->Get<ParticleEmitter>() : nullptr)
    {
        emitter->Play();
    }
}
}
