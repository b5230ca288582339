#include "Shared/Scripts/Greeting/Greeter.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Shared
{
COMPONENT(Greeter, Component, _hearts, _clip)

void Greeter::ReturnHello()
{
    for (Greeter* const greeter : FindAllInScenes<Greeter>(Search::Active))
    {
        greeter->Answer();
    }
}

void Greeter::Answer()
{
    _hearts->Play();
    if (auto* const player = Get<ClipPlayer>())
    {
        player->Play(_clip);
    }
}
}
