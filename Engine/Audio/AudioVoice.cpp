#include "Engine/Audio/AudioVoice.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Corvalenta
{
namespace
{
constexpr float FadeSeconds = 0.005f;

// A new random level in each cycle, so that the frequency decides between rumble and hiss.
float NoiseLevel(double cycles)
{
    uint32_t bits = static_cast<uint32_t>(cycles) * 0x9e3779b9u;
    bits = (bits ^ (bits >> 16)) * 0x85ebca6bu;
    bits ^= bits >> 13;
    return static_cast<float>(bits & 0xffff) / 32767.5f - 1;
}

float Level(Waveform wave, double cycles)
{
    const auto share = static_cast<float>(cycles - std::floor(cycles));
    switch (wave)
    {
    case Waveform::Sine:
        return std::sin(2 * std::numbers::pi_v<float> * share);
    case Waveform::Triangle:
        return 1 - 4 * std::abs(share - 0.5f);
    case Waveform::Square:
        return share < 0.5f ? 1 : -1;
    case Waveform::Noise:
        return NoiseLevel(cycles);
    }
    return 0;
}

float Ramp(float seconds, float length)
{
    return seconds < length ? seconds / length : 1;
}

float Envelope(const Tone& tone, float seconds)
{
    // Things that are struck fall silent quickly at first, then ever more slowly.
    const float release = Ramp(tone.Length - seconds, tone.Release);
    return Ramp(seconds, tone.Attack) * release * release;
}

float Frequency(const Tone& tone, float seconds)
{
    const float end = tone.EndFrequency > 0 ? tone.EndFrequency : tone.Frequency;
    return std::lerp(tone.Frequency, end, seconds / tone.Length);
}
}

AudioVoice::AudioVoice(const AudioClip& clip, float pitch, float volume, bool isLooping)
    : _tones(clip.Tones), _pitch(pitch), _volume(volume), _isLooping(isLooping)
{
    std::erase_if(_tones, [](const Tone& tone) { return !(tone.Length > 0); });
}

float AudioVoice::NextSample()
{
    const Tone& tone = _tones[_tone];
    const float sound = tone.Frequency > 0 ? Level(tone.Wave, _cycles) * Envelope(tone, _seconds) * tone.Volume : 0;
    const float sample = sound * _volume * _fade;
    if (_isStopping)
    {
        _fade -= 1 / (FadeSeconds * SampleRate);
    }
    Advance(tone);
    return sample;
}

void AudioVoice::Advance(const Tone& tone)
{
    const float step = _pitch / SampleRate;
    _cycles += Frequency(tone, _seconds) * step;
    _seconds += step;
    if (_seconds >= tone.Length)
    {
        _seconds = 0;
        _cycles = 0;
        ++_tone;
        if (_isLooping && _tone == _tones.size())
        {
            _tone = 0;
        }
    }
}
}
