#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;

enum class Waveform : uint8_t
{
    Sine,
    Triangle,
    Square,
    Noise
};

struct Tone
{
    Waveform Wave = Waveform::Sine;
    // In hertz, gliding from the first to the second; an end of 0 means no glide, a start of 0 a rest.
    float Frequency = 0;
    float EndFrequency = 0;
    float Volume = 1;
    // In seconds; the two ramps lie within the length.
    float Length = 0.1f;
    float Attack = 0.005f;
    float Release = 0.05f;

    void Fields(FieldVisitor& visit);
};

// A sound as the tones it is made of, one after the other.
struct AudioClip
{
    std::vector<Tone> Tones;

    // In seconds at pitch 1.
    float Length() const;
    void Fields(FieldVisitor& visit);
};
}
