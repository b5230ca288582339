#include "Engine/Animation/ClipPlayer.h"

#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Fields.h"

#include <cmath>
#include <utility>

namespace Corvalenta
{
COMPONENT(ClipPlayer, AnimatedComponent, _default, _playsAtOnce)

void ClipPlayer::OnCreated()
{
    if (_playsAtOnce)
    {
        Play();
    }
}

void ClipPlayer::SetClip(std::string name, std::shared_ptr<const AnimationClip> clip)
{
    _clips[std::move(name)] = std::move(clip);
}

std::shared_ptr<const AnimationClip> ClipPlayer::Find(std::string_view name) const
{
    const auto found = _clips.find(name.empty() ? _default : name);
    if (found == _clips.end() || !found->second)
    {
        AnimationSystem::Current().WarnOnce(fmt::format("{} has no clip '{}'.", Describe(), name));
        return nullptr;
    }
    return found->second;
}

bool ClipPlayer::Begin(std::string_view name, float share)
{
    const auto clip = Find(name);
    if (clip)
    {
        ++_runNumber;
        _current = name;
        _playedTo = Now();
        _run = ClipRun(clip, GetNode(), share * clip->Length);
        _run.Show();
    }
    return clip != nullptr;
}

void ClipPlayer::Play(std::string_view name)
{
    _isPlaying = Begin(name, Speed() < 0 ? 1 : 0);
}

void ClipPlayer::Rewind()
{
    Begin(std::string(_current), Speed() < 0 ? 1 : 0);
}

void ClipPlayer::Stop()
{
    ++_runNumber;
    _isPlaying = false;
}

void ClipPlayer::Sample(std::string_view name, float share)
{
    Begin(name, share);
    _isPlaying = false;
}

double ClipPlayer::Length(std::string_view name) const
{
    const auto clip = Find(name);
    return clip ? clip->Length / std::abs(Speed()) : 0;
}

void ClipPlayer::Animate(bool isSkipped)
{
    const double now = Now();
    const double seconds = now - std::exchange(_playedTo, now);
    if (isSkipped || !_isPlaying)
    {
        return;
    }
    const ClipRun played = _run; // keeps the clip, whatever the events lead to
    const int runNumber = _runNumber;
    const auto events = _run.Advance(seconds * Speed());
    if (_runNumber == runNumber)
    {
        _isPlaying = played.Clip().IsLooping || _run.Cursor().LeftOfPass(played.Clip(), Speed() >= 0) > 0;
    }
    Tell(events, [this, runNumber] { return IsActive() && _runNumber == runNumber; });
}
}
