/*
 * Looks up each clip event by name and plays the matching sound once, so that quick events can
 * overlap.
 */
#include "Engine/Audio/ClipSounds.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(ClipSounds, Component, _sounds)

void ClipSounds::OnClipEvent(const ClipEvent& event)
{
    if (const auto sound = _sounds.find(event.Name); sound != _sounds.end())
    {
        Get<AudioSource>()->PlayOnce(sound->second);
    }
}
}
