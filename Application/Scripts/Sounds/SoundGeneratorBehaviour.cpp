/*
 * Forwards sounds to the sounds controller at normal pitch. They use the default source `FX1`, and
 * so share its limit with the sounds of clicked controls.
 */
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(SoundGeneratorBehaviour)

void SoundGeneratorBehaviour::Play(const Asset<AudioClip>& soundClip, float volume) const
{
    if (_soundsController)
    {
        _soundsController->Play(soundClip, /*pitch=*/1, volume);
    }
}
}
