#include "Engine/Audio/Oscillator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Corvalenta
{
namespace
{
constexpr float Pi = std::numbers::pi_v<float>;
constexpr float HighestFrequency = 0.45f; // in cycles per sample; above 0.5, a wave would sound lower again

// From -1 to 1, and always the same for the same number.
float RandomLevel(uint32_t number)
{
    uint32_t bits = number * 0x9e3779b9u;
    bits = (bits ^ (bits >> 16)) * 0x85ebca6bu;
    bits ^= bits >> 13;
    return static_cast<float>(bits & 0xffff) / 32767.5f - 1;
}

// Smooths a wave that jumps up by 2 at the beginning of its cycle: adding this spreads the jump over two samples. A
// sharp jump has overtones above half the sample rate, which come back as a whistle out of tune.
float SoftJump(float share, float sharePerSample)
{
    const float after = std::max(0.0f, 1 - share / sharePerSample);
    const float before = std::max(0.0f, 1 - (1 - share) / sharePerSample);
    return before * before - after * after;
}

float Ramp(float seconds, float length)
{
    return seconds < length ? seconds / length : 1;
}

float Envelope(const Tone& tone, float seconds)
{
    // The release is squared, because things that are struck fall silent quickly at first, then ever more slowly.
    const float release = Ramp(std::max(0.0f, tone.Length - seconds), tone.Release);
    return Ramp(seconds, tone.Attack) * release * release;
}
}

float Oscillator::NextSample(float seconds)
{
    const float cyclesPerSample = Glide(_tone.Frequency, _tone.EndFrequency, seconds);
    const float level = Filtered(Wave(cyclesPerSample), Glide(_tone.Cutoff, _tone.EndCutoff, seconds));
    _cycles += cyclesPerSample;
    return level * Envelope(_tone, seconds) * _tone.Volume;
}

// The frequency at a time of the tone, in cycles per sample.
float Oscillator::Glide(float from, float to, float seconds) const
{
    const float hertz = to > 0 ? std::lerp(from, to, seconds / _tone.Length) : from;
    return std::clamp(hertz * _pitch / SampleRate, 1e-6f, HighestFrequency);
}

float Oscillator::Wave(float cyclesPerSample) const
{
    const auto share = static_cast<float>(_cycles - std::floor(_cycles));
    switch (_tone.Wave)
    {
    case Waveform::Sine:
        return std::sin(2 * Pi * share);
    case Waveform::Triangle:
        return 1 - 4 * std::abs(share - 0.5f);
    case Waveform::Square:
        return (share < 0.5f ? 1 : -1) + SoftJump(share, cyclesPerSample) -
               SoftJump(share < 0.5f ? share + 0.5f : share - 0.5f, cyclesPerSample);
    case Waveform::Saw:
        return 1 - 2 * share + SoftJump(share, cyclesPerSample);
    case Waveform::Noise:
    {
        const uint32_t cycle = static_cast<uint32_t>(_cycles) + (_seed << 20);
        return std::lerp(RandomLevel(cycle), RandomLevel(cycle + 1), share * share * (3 - 2 * share));
    }
    }
    return 0;
}

// A state-variable filter with trapezoidal integrators, which stays stable while its cutoff glides.
float Oscillator::Filtered(float level, float cutoff)
{
    if (_tone.Filter == ToneFilter::None)
    {
        return level;
    }
    const float gain = std::tan(Pi * cutoff);
    const float damping = 1 / std::max(_tone.Resonance, 0.1f);
    const float band = (_band + gain * (level - _low)) / (1 + gain * (gain + damping));
    const float low = _low + gain * band;
    _band = 2 * band - _band;
    _low = 2 * low - _low;
    if (_tone.Filter == ToneFilter::HighPass)
    {
        return level - damping * band - low;
    }
    return _tone.Filter == ToneFilter::LowPass ? low : damping * band;
}
}
