#pragma once

#include "Engine/Engine.h"

#include <deque>

namespace Corvalenta
{
class AudioDevice;
struct AudioClip;

// How a clip is played. `Audio` also keeps these as a record of what was played.
struct AudioPlay
{
    std::string Clip{};   // the asset's key
    std::string Source{}; // who plays it, such as a node's path
    float Pitch = 1;      // 2 is an octave higher and half as long
    float Volume = 1;
    bool IsLooping = false;
    double Time = 0; // unscaled seconds since the start, filled in by `Audio`
};

// A sound that was started.
struct AudioHandle
{
    std::uint64_t Id = 0;
    double EndTime = 0; // in unscaled seconds, as `AudioPlay::Time`; infinite for a loop
};

// Plays clips, heard or not. How long a sound lasts is decided by the clock alone, so that a run without a loudspeaker
// takes the same course. Sounds run on unscaled time.
class Audio final : public EngineSystem
{
public:
    // Without a window nothing is heard.
    explicit Audio(Engine& engine);
    ~Audio() override;

    AudioHandle Play(const AudioClip& clip, AudioPlay play = {});
    // Also empties the handle. An empty one stands for a sound that has ended.
    void Stop(AudioHandle& sound);
    bool IsPlaying(const AudioHandle& sound) const;

    // The latest sounds, oldest first.
    const std::deque<AudioPlay>& Plays() const { return _plays; }

private:
    const Clock& _clock;
    std::unique_ptr<AudioDevice> _device;
    std::deque<AudioPlay> _plays;
    std::uint64_t _lastId = 0;
};
}
