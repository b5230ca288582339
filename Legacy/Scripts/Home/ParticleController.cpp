/*
 * Turns emitted particles into supply: `EmitParticle` sends one out, and the emitter's `Arrived`
 * signal, subscribed in `OnCreated`, leads to `OnArrived`, which pays out.
 */
#include "Legacy/Scripts/Home/ParticleController.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Legacy::Home
{
COMPONENT(ParticleController, Component, Optional(_particles), Optional(_block))

void ParticleController::OnCreated()
{
    if (!_particles)
    {
        _particles = Get<ParticleEmitter>();
    }
    _particles->Arrived.Subscribe(this, &ParticleController::OnArrived);
}

void ParticleController::OnArrived() const
{
    // Without a block or a running sandbox, this step is skipped. The supply below doesn't depend
    // on it, so an arrival can add a block, a supply, both or neither.
    if (SandBox::GameManager* game = SandBox::GameManager::Instance(); game && _block)
    {
        game->AddBlockToInventory(_block->Name(), {}, 1);
    }
    if (Manager* manager = Manager::Instance())
    {
        manager->AddSupply(1);
    }
}

void ParticleController::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::E))
    {
        EmitParticle();
    }
}

void ParticleController::EmitParticle()
{
    _particles->Emit(1);
}
}
