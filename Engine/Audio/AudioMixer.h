#pragma once

#include "Engine/Audio/AudioVoice.h"

#include <span>

namespace Corvalenta
{
// Adds up all sounds that play at the same time. When there are too many, the oldest one is dropped, and a loop only if
// there are nothing but loops. A clip that starts while it still sounds is turned down, so that a handful of coins is
// hardly louder than one. If it has only just begun, at the same pitch and no more quietly, both are heard as one,
// because a shot in each frame would drone.
class AudioMixer
{
public:
    static constexpr size_t MaxVoices = 32;

    void Start(uint64_t id, AudioVoice voice);
    void Stop(uint64_t id);
    size_t VoiceCount() const { return _voices.size(); }

    void Fill(std::span<float> samples);

private:
    struct Entry
    {
        std::vector<uint64_t> Ids; // of all sounds that are heard as this one; it stops with the last of them
        AudioVoice Voice;
    };

    float Limit(float sum);

    std::vector<Entry> _voices; // oldest first
    float _peak = 0;            // of the last moments
};
}
