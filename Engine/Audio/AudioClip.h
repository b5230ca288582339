#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;

enum class Waveform : uint8_t
{
    Sine,
    Triangle,
    Square,
    Saw,
    Noise // its frequency decides between rumble and hiss
};

enum class ToneFilter : uint8_t
{
    None,
    LowPass,
    BandPass,
    HighPass
};

struct Tone
{
    Waveform Wave = Waveform::Sine;
    // In hertz. The tone glides from `Frequency` to `EndFrequency`. An end of 0 means that it does not glide, and a
    // start of 0 makes it a rest.
    float Frequency = 0;
    float EndFrequency = 0;
    float Volume = 1;
    // In seconds. The ramps `Attack` and `Release` lie within the length.
    float Length = 0.1f;
    float Attack = 0.005f;
    float Release = 0.05f;
    // In seconds from the beginning of the clip, so that tones can overlap. If unset, the tone begins when the one
    // before it ends.
    std::optional<float> Start{};
    ToneFilter Filter = ToneFilter::None;
    // In hertz. The cutoff glides like the frequency.
    float Cutoff = 1000;
    float EndCutoff = 0;
    // 0.7 is flat; the higher, the more the filter rings at its cutoff.
    float Resonance = 0.7f;

    void Fields(FieldVisitor& visit);
};

// A sound as the tones it is made of.
struct AudioClip
{
    std::vector<Tone> Tones;
    // Measured when the clip is first heard: see `Loudness.h`.
    mutable std::optional<float> LevelingGain{};

    // In seconds at pitch 1.
    float Length() const;
    void Fields(FieldVisitor& visit);
};
}
