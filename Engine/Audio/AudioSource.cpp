/*
 * Plays the sounds of a node through the shared `Audio` system and keeps their handles, `_own` for
 * the source's own clip and `_others` for those of `PlayOnce`. Both kinds begin in `Start`, and
 * `Stop` ends them together.
 */
#include "Engine/Audio/AudioSource.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSourceSwitch.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta
{
COMPONENT(AudioSource, Component, _clip, Pitch, Volume, IsLooping)

namespace
{
Audio& Loudspeaker()
{
    return Engine::Current().Get<Audio>();
}

bool IsHeard(const AudioHandle& sound)
{
    return Loudspeaker().IsPlaying(sound);
}
}

AudioHandle AudioSource::Start(const Asset<AudioClip>& clip, float volume, bool isLooping) const
{
    if (!clip)
    {
        return {};
    }
    // The switch only decides the volume: 0.5 for both factors gives 0.25 while it is on, and 0
    // while it is off.
    const bool isOn = Engine::Current().Get<AudioSourceSwitch>().IsOn;
    return Loudspeaker().Play(*clip, {.Clip = clip.Key(),
                                      .Source = GetNode().Path(),
                                      .Pitch = Pitch,
                                      .Volume = isOn ? Volume * volume : 0,
                                      .IsLooping = isLooping});
}

void AudioSource::Play()
{
    Loudspeaker().Stop(_own);
    if (_clip)
    {
        _own = Start(*_clip, 1, IsLooping);
    }
}

void AudioSource::PlayOnce(const Asset<AudioClip>& clip, float volume)
{
    // Drops the handles of sounds that are over, or the list would grow with each call.
    std::erase_if(_others, [](const AudioHandle& sound) { return !IsHeard(sound); });
    _others.push_back(Start(clip, volume, /*isLooping=*/false));
}

void AudioSource::Stop()
{
    Loudspeaker().Stop(_own);
    for (AudioHandle& sound : _others)
    {
        Loudspeaker().Stop(sound);
    }
    _others.clear();
}

bool AudioSource::IsPlaying() const
{
    return IsHeard(_own) || std::ranges::any_of(_others, IsHeard);
}
}
