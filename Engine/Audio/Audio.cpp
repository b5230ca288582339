/*
 * Starts and stops sounds and records them. A handle carries its end time, computed at the start,
 * so `IsPlaying` asks only the clock and answers alike with or without a device.
 */
#include "Engine/Audio/Audio.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioDevice.h"
#include "Engine/Input/Input.h"

#include <algorithm>
#include <limits>

namespace Corvalenta
{
namespace
{
constexpr size_t MaxRecords = 10'000;
constexpr float MinPitch = 0.01f;
}

Audio::Audio(Engine& engine)
    : _clock(engine.GetClock()),
      _device(engine.Options().HasWindow ? std::make_unique<AudioDevice>(engine.Get<Input>()) : nullptr)
{
}

Audio::~Audio() = default;

AudioHandle Audio::Play(const AudioClip& clip, AudioPlay play)
{
    const float pitch = std::max(play.Pitch, MinPitch);
    // A clip of 3 seconds at pitch 2 ends after 1.5. `MinPitch` keeps zero and negative pitches
    // out of the division.
    const double length = play.IsLooping ? std::numeric_limits<double>::infinity() : clip.Length() / pitch;
    play.Time = _clock.Now(TimeBase::Unscaled);
    const AudioHandle sound{++_lastId, play.Time + length};
    if (_device)
    {
        _device->Start(sound.Id, clip, pitch, play.Volume, play.IsLooping);
    }

    // At the limit the oldest record makes room, so the list stays bounded.
    if (_plays.size() == MaxRecords)
    {
        _plays.pop_front();
    }
    _plays.push_back(std::move(play));
    return sound;
}

void Audio::Stop(AudioHandle& sound)
{
    if (_device && IsPlaying(sound))
    {
        _device->Stop(sound.Id);
    }
    sound = {};
}

bool Audio::IsPlaying(const AudioHandle& sound) const
{
    // A loop's infinite end is never reached, and an empty handle, with end time 0, counts as
    // ended.
    return _clock.Now(TimeBase::Unscaled) + Clock::Tolerance < sound.EndTime;
}
}
