#pragma once

#include "Engine/Audio/Audio.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
struct AudioClip;

// Plays clips in the name of its node. Hiding the node silences it.
class AudioSource final : public Component
{
public:
    // For all that is started from now on.
    float Pitch = 1;
    float Volume = 1;
    // Its own clip begins anew until it is stopped.
    bool IsLooping = false;

    // Its own clip, from the beginning.
    void Play();
    // What is playing goes on. An empty clip, one that failed to load, makes no sound.
    void PlayOnce(const Asset<AudioClip>& clip, float volume = 1);
    void Stop();
    bool IsPlaying() const;

    void Fields(FieldVisitor& visit) override;
    void OnDisabled() override { Stop(); }

private:
    AudioHandle Start(const Asset<AudioClip>& clip, float volume, bool isLooping) const;

    std::optional<Asset<AudioClip>> _clip; // none for a source that is told what to play
    AudioHandle _own;
    std::vector<AudioHandle> _others;
};
}
