#include "Shared/Scripts/Greeting/Greeter.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Shared
{
COMPONENT(Greeter, Component, _hearts, _clips, _words, Optional(_bubble))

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
    if (!_words.empty())
    {
        _bubble->SetText(_words[_answerCount % _words.size()]);
    }
    if (!_clips.empty())
    {
        Get<ClipPlayer>()->Play(_clips[_answerCount % _clips.size()]);
    }
    ++_answerCount;
}
}
