/*
 * Plays a clip as the sum of its tones. The constructor lays them out on a timeline in seconds at
 * pitch 1, and `NextSample` walks along it in steps that grow with the pitch, so a higher pitch
 * also shortens the clip.
 */
#include "Engine/Audio/AudioVoice.h"

#include <cmath>

namespace Corvalenta
{
namespace
{
constexpr float FadeSeconds = 0.005f;
constexpr double ShortestPause = 0.04; // seconds between two beginnings that are heard as two
}

AudioVoice::AudioVoice(const AudioClip& clip, float pitch, float volume, bool isLooping)
    : _clip(&clip),
      _length(clip.Length()),
      _secondsPerSample(pitch / SampleRate),
      _volume(volume),
      _isLooping(isLooping)
{
    float end = 0;
    for (const Tone& tone : clip.Tones)
    {
        const float start = tone.Start.value_or(end);
        end = start + tone.Length;
        // A rest needs no oscillator, but it has already moved `end` for the next tone.
        if (tone.Frequency > 0)
        {
            _tones.push_back({start, end, {tone, pitch, static_cast<uint32_t>(_tones.size())}});
        }
    }
}

bool AudioVoice::Covers(const AudioVoice& next) const
{
    // The pause is converted to clip time: at pitch 2, 0.04 real seconds are 0.08.
    return HasSameClip(next) && next._secondsPerSample == _secondsPerSample && next._volume <= _volume &&
           !next._isLooping && !_isLooping && !_isStopping && _seconds < ShortestPause * SampleRate * _secondsPerSample;
}

float AudioVoice::NextSample()
{
    float sum = 0;
    for (TimedTone& tone : _tones)
    {
        if (_seconds >= tone.Start && _seconds < tone.End)
        {
            sum += tone.Sound.NextSample(static_cast<float>(_seconds - tone.Start));
        }
    }
    const float sample = sum * _volume * _share * _fade;
    if (_isStopping)
    {
        // Reaches 0 after about 221 samples, which ends the voice.
        _fade -= 1 / (FadeSeconds * SampleRate);
    }
    _seconds += _secondsPerSample;
    if (_isLooping && _seconds >= _length)
    {
        _seconds = std::fmod(_seconds, _length);
    }
    return sample;
}
}
