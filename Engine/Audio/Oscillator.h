#pragma once

#include "Engine/Audio/AudioClip.h"

namespace Corvalenta
{
// Makes the samples of one tone: its wave, through its filter, within its ramps.
class Oscillator
{
public:
    static constexpr int SampleRate = 44'100;

    // `seed` tells the noises of one clip apart.
    Oscillator(const Tone& tone, float pitch, uint32_t seed) : _tone(tone), _pitch(pitch), _seed(seed) {}

    // Called once for every sample. `seconds` count from the beginning of the tone, at pitch 1.
    float NextSample(float seconds);

private:
    float Wave(float cyclesPerSample) const;
    float Filtered(float level, float cutoff);
    float Glide(float from, float to, float seconds) const;

    Tone _tone;
    float _pitch;
    uint32_t _seed;
    double _cycles = 0;
    float _band = 0; // the filter's two integrators
    float _low = 0;
};
}
