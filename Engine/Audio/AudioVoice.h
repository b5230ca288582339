#pragma once

#include "Engine/Audio/Oscillator.h"

namespace Corvalenta
{
// One clip being played, sample by sample.
class AudioVoice
{
public:
    static constexpr int SampleRate = Oscillator::SampleRate;

    AudioVoice(const AudioClip& clip, float pitch, float volume, bool isLooping);

    bool HasEnded() const { return _seconds >= _length || _fade <= 0; }
    bool IsLooping() const { return _isLooping && !_isStopping; }
    bool HasSameClip(const AudioVoice& other) const { return _clip == other._clip; }
    // Whether `next` is the same sound again, no louder, and so soon that the two would be heard as one.
    bool Covers(const AudioVoice& next) const;
    void TurnDown(float factor) { _share *= factor; }
    // The sum of the tones that sound now. Must not be called after the end.
    float NextSample();
    // Fades the sound out within some milliseconds: if it were cut off at once, it would click.
    void Stop() { _isStopping = true; }

private:
    struct TimedTone
    {
        float Start;
        float End;
        Oscillator Sound;
    };

    const AudioClip* _clip; // only to tell clips apart
    std::vector<TimedTone> _tones;
    double _length;
    double _seconds = 0; // at pitch 1
    double _secondsPerSample;
    float _volume;
    float _share = 1; // of the volume, after `TurnDown`
    float _fade = 1;
    bool _isLooping;
    bool _isStopping = false;
};
}
