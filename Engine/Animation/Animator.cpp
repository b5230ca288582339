/*
 * Plays the states of a table, one current state per layer. Values set by code are only stored;
 * `Animate` then moves each layer's clip on, takes transitions due at its end, and after that at
 * most one that depends on values alone. `Enter` is the one place where a state begins. Event
 * handlers run in the middle of this and may enter states, replace the table or disable the
 * component, so layers are found by index and checked again after each call that reports events.
 */
#include "Engine/Animation/Animator.h"

#include "Engine/Animation/AnimatedPose.h"
#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
COMPONENT(Animator, AnimatedComponent, _table)

void Animator::OnCreated()
{
    if (_table && *_table)
    {
        SetTable(**_table);
    }
}

void Animator::SetTable(const AnimatorTable& table)
{
    _currentTable = &table;
    // Comes before the layers are cleared, because their number tells which channels to let go.
    // Without `KeepsPose`, the old table's pose goes back to rest.
    for (int i = 0; i < std::ssize(_layers); ++i)
    {
        GetPose().LetGo(i, {.Time = Now(), .KeepsPose = false});
    }
    _layers.clear();
    // A table without states of its own gets no layers at all, even if it has `MoreLayers`;
    // otherwise two of those make three layers.
    _layers.resize(table.States.empty() ? 0 : 1 + table.MoreLayers.size());
    for (std::size_t i = 0; i < _layers.size(); ++i)
    {
        _layers[i].Table = i == 0 ? &table : &table.MoreLayers[i - 1];
        std::ranges::for_each(_layers[i].Table->MissingStates(),
                              [this](const std::string& state) { WarnOfMissingState(state); });
        Enter(_layers[i].Table->States.at(0), 0, _layers[i]);
    }
}

void Animator::WarnOfMissingState(std::string_view state) const
{
    AnimationSystem::Current().WarnOnce(fmt::format("{}: the animator's table has no state '{}'.", Describe(), state));
}

void Animator::SetValue(std::string_view name, Value value)
{
    const auto found = _values.find(name);
    if (found != _values.end())
    {
        // Replaces the kind along with the number: a name last set as a flag is no longer a
        // trigger.
        found->second = value;
        return;
    }
    _values.emplace(name, value);
    // Only a new name gets here, so one that was first set without a table is not checked later.
    if (_currentTable && !_currentTable->Knows(name))
    {
        AnimationSystem::Current().WarnOnce(fmt::format("{}: the animator's table knows no '{}'.", Describe(), name));
    }
}

float Animator::GetValue(std::string_view name) const
{
    const auto found = _values.find(name);
    return found != _values.end() ? found->second.Number : 0;
}

bool Animator::AreMet(const AnimatorTransition& transition) const
{
    return std::ranges::all_of(transition.When, [this](const AnimatorCondition& condition)
                               { return condition.IsMetBy(GetValue(condition.Parameter)); });
}

// Transitions from any state go before those of the current state, and within each list the first
// that fits wins.
const AnimatorTransition* Animator::FindTransition(const Layer& layer, bool atEnd) const
{
    const auto usesTrigger = [this](const AnimatorCondition& condition)
    {
        const auto found = _values.find(condition.Parameter);
        return found != _values.end() && found->second.IsTrigger;
    };
    for (const AnimatorTransition& transition : layer.Table->AnyState)
    {
        // Without a trigger the condition would last, and begin the same state anew in every frame.
        const bool isUseful = transition.To != layer.State->Name || std::ranges::any_of(transition.When, usesTrigger);
        if (transition.WaitsForEnd() == atEnd && isUseful && AreMet(transition))
        {
            return &transition;
        }
    }
    const auto found = std::ranges::find_if(layer.State->Transitions, [&](const AnimatorTransition& transition)
                                            { return transition.WaitsForEnd() == atEnd && AreMet(transition); });
    return found != layer.State->Transitions.end() ? &*found : nullptr;
}

void Animator::Take(const AnimatorTransition& transition, Layer& layer)
{
    for (const AnimatorCondition& condition : transition.When)
    {
        if (const auto found = _values.find(condition.Parameter); found != _values.end() && found->second.IsTrigger)
        {
            // Uses up only the triggers that this transition asked for; flags and numbers keep
            // their values.
            found->second.Number = 0;
        }
    }
    if (const AnimatorState* state = layer.Table->Find(transition.To))
    {
        // A clip played backwards starts at its end.
        Enter(*state, Rate(*state) < 0 ? 1 : 0, layer);
    }
}

void Animator::Enter(const AnimatorState& state, float share, Layer& layer)
{
    const AnimationClip& clip = state.PlayedClip();
    layer.State = &state;
    // The number is new even if the same state begins again, which is how `Move` notices that its
    // run was replaced.
    layer.RunNumber = ++_runCount;
    layer.PlayedTo = Now();
    // The layer's index comes from its address, so `layer` must be an element of `_layers`, not a
    // copy.
    layer.Run = ClipRun(clip, GetNode(), GetPose(), static_cast<int>(&layer - _layers.data()), share * clip.Length);
    // The fade into a short clip is shortened, so that the clip reaches its last pose in time.
    const auto length = static_cast<float>(clip.Length / std::abs(Rate(state)));
    // A clip without tracks wants nothing, so the present pose is kept instead of falling back to
    // rest.
    layer.Run.Begin({.Time = Now(),
                     .FadeSeconds = _hasBeenSeen ? std::min(state.FadeSeconds, length) : 0,
                     .KeepsPose = state.KeepsPose || clip.Tracks.empty()});
}

double Animator::Rate(const AnimatorState& state) const
{
    const auto factor = state.SpeedFrom.empty() ? _values.end() : _values.find(state.SpeedFrom);
    // A speed value that was never set counts as 1, not as the 0 that `GetValue` returns. Speeds
    // of 2 and 0.5 with a value of -1 give -1: normal pace, backwards.
    return Speed() * state.Speed * (factor != _values.end() ? factor->second.Number : 1);
}

void Animator::Play(std::string_view state, float share, int layer)
{
    Layer* const played = FindLayer(layer);
    // An unknown layer is reported in the same way as an unknown state.
    if (const AnimatorState* found = played ? played->Table->Find(state) : nullptr)
    {
        Enter(*found, share, *played);
    }
    else
    {
        WarnOfMissingState(state);
    }
}

void Animator::Rebind()
{
    for (Layer& layer : _layers)
    {
        layer.Run.Rebind(GetNode());
    }
}

const std::string& Animator::State(int layer) const
{
    static const std::string none;
    const Layer* const found = FindLayer(layer);
    return found ? found->State->Name : none;
}

std::vector<std::string> Animator::StateNames(int layer) const
{
    std::vector<std::string> names;
    if (const Layer* const found = FindLayer(layer))
    {
        for (const AnimatorState& state : found->Table->States)
        {
            names.push_back(state.Name);
        }
    }
    return names;
}

double Animator::StateLength(int layer) const
{
    const Layer* const found = FindLayer(layer);
    return found ? found->Run.Clip().Length / std::abs(Rate(*found)) : 0;
}

Task<> Animator::WaitForState(StateWait wait, CancellationToken token)
{
    co_await NextFrame();
    double seconds = 0;
    TimeBase timeBase = TimeBase::Scaled;
    // The animator may have been destroyed during the frame; the delay is then 0 seconds.
    if (Animator* const animator = wait.Source.Get())
    {
        // Values that were set after the animators' phase of the last frame have had no effect yet.
        for (std::size_t i = 0; i < animator->_layers.size(); ++i)
        {
            animator->TakeDueTransition(animator->_layers[i]);
        }
        seconds = animator->StateLength(wait.Layer) * wait.Multiplier;
        timeBase = animator->GetTimeBase();
    }
    co_await Delay(seconds, timeBase);
}

bool Animator::TakeDueTransition(Layer& layer)
{
    const AnimatorTransition* const transition = IsActive() ? FindTransition(layer, /*atEnd=*/false) : nullptr;
    if (transition)
    {
        Take(*transition, layer);
    }
    return transition != nullptr;
}

void Animator::Animate(bool skipsTime)
{
    const double now = Now();
    // Both conditions are read anew for each layer, since a handler may have disabled the
    // component or set a table with fewer layers.
    for (std::size_t i = 0; i < _layers.size() && IsActive(); ++i)
    {
        // The mark moves on even when time is skipped; otherwise the next frame would make up for
        // it.
        const double seconds = now - std::exchange(_layers[i].PlayedTo, now);
        if (skipsTime)
        {
            continue;
        }
        PlayOn(i, seconds);
        if (i < _layers.size() && TakeDueTransition(_layers[i]))
        {
            // Reports the events at the time where the new clip starts. The product is 0 or -0, and its sign tells the
            // direction in which the clip is played.
            Move(i, 0 * Rate(_layers[i]));
        }
    }
    // After skipped time nothing has been shown yet, so states entered before the next regular
    // frame start without a fade.
    _hasBeenSeen = !skipsTime;
}

void Animator::PlayOn(std::size_t index, double seconds)
{
    // States without a length may lead to each other in a circle.
    constexpr int MostChanges = 100;
    // One frame can pass through several states. If a clip has 0.3 seconds left at rate 2, it ends
    // after 0.15; of a frame of 0.2 seconds, the remaining 0.05 go to the next state.
    for (int changes = 0; changes < MostChanges; ++changes)
    {
        Layer& layer = _layers[index];
        const double rate = Rate(layer);
        // At rate 0 the end is never reached, and the division below must not happen.
        const AnimatorTransition* const next = rate != 0 ? FindTransition(layer, /*atEnd=*/true) : nullptr;
        const double toEnd = next ? layer.Run.Cursor().LeftOfPass(layer.Run.Clip(), rate > 0) / std::abs(rate) : 0;
        // The tolerance lets a clip end in this frame when only rounding keeps it from its end.
        const bool ends = next && toEnd <= seconds + Clock::Tolerance;
        const double step = ends ? toEnd : seconds;
        if (!Move(index, step * rate, ends) || !ends)
        {
            return;
        }
        Take(*next, _layers[index]);
        // Because of the tolerance, the step can be slightly longer than the time that was left.
        seconds = std::max(seconds - step, 0.0);
    }
}

bool Animator::Move(std::size_t index, double clipSeconds, bool endsPass)
{
    // Read before any handler runs. Afterwards a different number, a missing layer or an inactive
    // component stops the remaining events and makes this return false.
    const int runNumber = _layers[index].RunNumber;
    const auto goesOn = [this, index, runNumber]
    { return IsActive() && index < _layers.size() && _layers[index].RunNumber == runNumber; };
    Tell(_layers[index].Run.Advance(clipSeconds, Now(), endsPass), goesOn);
    return goesOn();
}
}
