/*
 * Plays one clip at a time by the player's own clock. Every start goes through `Sample`, which
 * stops the clip before, replaces the run and shows its first moment; `Play` only adds that time
 * then moves on. Each start or stop changes `_runNumber`, by which `Animate` notices that the clip
 * it was advancing is no longer the current one.
 */
#include "Engine/Animation/ClipPlayer.h"

#include "Engine/Animation/AnimatedPose.h"
#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Fields/Fields.h"

#include <cmath>
#include <utility>

namespace Corvalenta
{
COMPONENT(ClipPlayer, AnimatedComponent, _clips, _default, _playsAtOnce)

void ClipPlayer::OnCreated()
{
    if (_playsAtOnce)
    {
        Play();
    }
}

const AnimationClip* ClipPlayer::Find(std::string_view name) const
{
    const auto found = _clips.find(name.empty() ? _default : name);
    if (found != _clips.end() && found->second)
    {
        return found->second.Get();
    }
    AnimationSystem::Current().WarnOnce(fmt::format("{} has no clip '{}'.", Describe(), name));
    return nullptr;
}

void ClipPlayer::Play(std::string_view name)
{
    if (const AnimationClip* clip = Find(name))
    {
        Play(*clip);
    }
}

void ClipPlayer::Play(const AnimationClip& clip)
{
    // At negative speed the clip starts at its end, share 1. The flag is set afterwards because
    // `Sample` calls `Stop`, which clears it.
    Sample(clip, Speed() < 0 ? 1 : 0);
    _isPlaying = true;
}

void ClipPlayer::Sample(std::string_view name, float share)
{
    if (const AnimationClip* clip = Find(name))
    {
        Sample(*clip, share);
    }
}

void ClipPlayer::Sample(const AnimationClip& clip, float share)
{
    Stop();
    _playedTo = Now();
    constexpr int onlyLayer = 0;
    _run.emplace(clip, GetNode(), GetPose(), onlyLayer, share * clip.Length);
    _run->Begin({.Time = _playedTo});
}

void ClipPlayer::Stop()
{
    ++_runNumber;
    _isPlaying = false;
}

double ClipPlayer::Length(std::string_view name) const
{
    const AnimationClip* const clip = Find(name);
    // A clip of 3 seconds at speed -1.5 takes 2 seconds.
    return clip ? clip->Length / std::abs(Speed()) : 0;
}

void ClipPlayer::Animate(bool skipsTime)
{
    const double now = Now();
    // `_playedTo` moves on even when nothing is played, so that skipped time is not made up for
    // later.
    const double seconds = now - std::exchange(_playedTo, now);
    if (skipsTime || !_isPlaying)
    {
        return;
    }
    const int runNumber = _runNumber;
    const auto events = _run->Advance(seconds * Speed(), now);
    // Showing the new moment may wake components that begin or stop a clip here. `_isPlaying` then
    // already speaks for that change and must not be overwritten.
    if (_runNumber == runNumber)
    {
        _isPlaying = _run->Clip().IsLooping || _run->Cursor().LeftOfPass(_run->Clip(), Speed() >= 0) > 0;
    }
    Tell(events, [this, runNumber] { return IsActive() && _runNumber == runNumber; });
}
}
