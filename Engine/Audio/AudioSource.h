#pragma once

#include "Engine/Audio/Audio.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
struct AudioClip;

// Plays clips for its node. When the node becomes inactive, they stop.
class AudioSource final : public Component
{
public:
    // Changes to `Pitch`, `Volume` and `IsLooping` apply to sounds that start afterwards.
    float Pitch = 1;
    float Volume = 1;
    // Whether `Play` repeats the source's own clip until `Stop`.
    bool IsLooping = false;

    // Plays the source's own clip from the beginning, if it has one.
    void Play();
    // Plays another clip once, while those that are playing go on. A clip that failed to load makes no sound.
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
