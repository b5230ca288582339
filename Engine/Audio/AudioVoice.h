#pragma once

#include "Engine/Audio/AudioClip.h"

namespace Corvalenta
{
// One clip being played, sample by sample.
class AudioVoice
{
public:
    static constexpr int SampleRate = 44'100;

    AudioVoice(const AudioClip& clip, float pitch, float volume, bool isLooping);

    bool HasEnded() const { return _tone == _tones.size() || _fade <= 0; }
    // Between -1 and 1 for volumes up to 1. Only before the end.
    float NextSample();
    // Ends within some milliseconds: a sound cut off at once would click.
    void Stop() { _isStopping = true; }

private:
    void Advance(const Tone& tone);

    std::vector<Tone> _tones;
    size_t _tone = 0;
    double _cycles = 0;
    float _seconds = 0; // since the tone began
    float _pitch;
    float _volume;
    float _fade = 1;
    bool _isLooping;
    bool _isStopping = false;
};
}
