/*
 * Measures a clip by running it through a voice that nobody hears, and derives the gain that
 * levels it. The gain is kept in the clip, so later calls don't measure again.
 */
#include "Engine/Audio/Loudness.h"

#include "Engine/Audio/AudioVoice.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
float MeasureLoudness(const AudioClip& clip)
{
    constexpr int window = AudioVoice::SampleRate / 20;
    constexpr int mostWindows = 40; // the clip is measured between two frames, so this must not take long
    AudioVoice voice(clip, /*pitch=*/1, /*volume=*/1, /*isLooping=*/false);
    float loudest = 1e-6f; // silence has no logarithm
    for (int windows = 0; windows < mostWindows && !voice.HasEnded(); ++windows)
    {
        float energy = 0;
        for (int i = 0; i < window && !voice.HasEnded(); ++i)
        {
            const float sample = voice.NextSample();
            energy += sample * sample;
        }
        // A last window that is cut short is still divided by its full size.
        loudest = std::max(loudest, energy / window);
    }
    return 10 * std::log10(loudest);
}

float LevelingGain(const AudioClip& clip)
{
    if (!clip.LevelingGain)
    {
        const float loudness = MeasureLoudness(clip);
        // At -30 dB the gain is 10^(8/20), about 2.5; within the range it is 1.
        clip.LevelingGain = std::pow(10.0f, (std::clamp(loudness, QuietestClip, LoudestClip) - loudness) / 20);
    }
    return *clip.LevelingGain;
}
}
