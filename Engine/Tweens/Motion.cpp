/*
 * Drives a motion through its states: waiting for the delay, playing, then done or killed. PlayTo
 * is where time comes in: it starts the motion, hands the position to Play and ends it, while
 * NextEvent tells when something is due next. Callbacks and overrides can kill the motion during a
 * step, so its state is asked again after they run.
 */
#include "Engine/Tweens/Motion.h"

#include "Engine/Core/Log.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta::Detail
{
namespace
{
constexpr double Never = std::numeric_limits<double>::infinity();
}

Motion::Motion(const Object* target, Easing ease) : _target(target)
{
    _settings.Ease = std::move(ease);
    if (target)
    {
        target->Attach(*this);
    }
}

void Motion::Release()
{
    if (--_holders == 0)
    {
        delete this;
    }
}

double Motion::PassesLength() const
{
    return IsEndless() ? Never : PassLength() * _settings.Passes;
}

double Motion::Length() const
{
    return _settings.Delay + PassesLength();
}

double Motion::NextEvent() const
{
    if (!HasTarget())
    {
        return Never;
    }
    switch (_state)
    {
    case State::Waiting:
        return PlaysFrom();
    case State::Playing:
        // Counted from the start of the delay: with a delay of 1 s and three passes of 2 s, the
        // events are at 1 and 7, unless an inner one comes earlier.
        return PlaysFrom() + std::min(NextInnerEvent(), PassesLength());
    default:
        return Never;
    }
}

double Motion::NextInnerEvent() const
{
    return Never;
}

void Motion::PlayTo(double time)
{
    // A callback may give up the last other holder, and the motion would be deleted while still in
    // use here.
    const MotionPtr keepAlive(this);
    const double position = time - PlaysFrom();
    if (_state == State::Waiting && HasTarget() && IsReached(0, position))
    {
        _state = State::Playing;
        if (!std::exchange(_hasBegun, true))
        {
            Begin();
        }
    }
    if (!IsPlaying())
    {
        return;
    }
    const bool isOver = IsReached(PassesLength(), position);
    // At the end the exact length is passed, so that the tolerance leaves no value short of it. At
    // the start the tolerance can make the position slightly negative.
    Play(isOver ? PassesLength() : std::max(position, 0.0));
    if (IsPlaying() && _settings.OnUpdate)
    {
        Call(_settings.OnUpdate);
    }
    if (IsPlaying() && isOver)
    {
        End(State::Done);
    }
}

void Motion::Complete()
{
    if (IsEndless())
    {
        Kill();
    }
    else if (IsActive())
    {
        PlayTo(Length());
    }
}

void Motion::Kill()
{
    if (!HasEnded())
    {
        const MotionPtr keepAlive(this);
        // Set before KillParts, so that a call of Kill from there finds the motion ended and
        // returns.
        _state = State::Killed;
        KillParts();
        End(State::Killed);
    }
}

void Motion::End(State state)
{
    _state = state;
    // Taken out first, since a callback may add to the list while it is walked. Waiters are
    // released even by a kill, callbacks only when the motion is done.
    std::vector<Ending> endings = std::exchange(_endings, {});
    for (Ending& ending : endings)
    {
        if (ending.Waiter)
        {
            ending.Waiter->SetResult();
        }
        else if (state == State::Done && HasTarget())
        {
            Call(ending.Callback);
        }
    }
    if (_isPart)
    {
        // The sequence may repeat, and then the callbacks are due again.
        std::erase_if(endings, [](const Ending& ending) { return ending.Waiter != nullptr; });
        _endings = std::move(endings);
    }
}

void Motion::Rewind(bool isBackwards, bool restoresValue)
{
    if (_state != State::Killed)
    {
        _state = State::Waiting;
        _isBackwards = isBackwards;
        PrepareAgain(restoresValue && _hasBegun && HasTarget());
    }
}

void Motion::AddCallback(std::move_only_function<void()> callback)
{
    _endings.push_back({std::move(callback), nullptr});
}

std::shared_ptr<Completion<>> Motion::AddWaiter()
{
    auto waiter = std::make_shared<Completion<>>();
    _endings.push_back({nullptr, waiter});
    return waiter;
}

void Motion::DropCallbacks()
{
    _settings.OnUpdate = nullptr;
    _endings.clear();
}

void Motion::Fail()
{
    LogException(std::current_exception(), "a tween's value");
    Kill();
}

void Motion::Call(std::move_only_function<void()>& callback)
{
    try
    {
        callback();
    }
    catch (...)
    {
        LogException(std::current_exception(), "a tween's callback");
    }
}

float Motion::WayAt(double position) const
{
    const double length = PassLength();
    const double end = PassesLength();
    const double time = _isBackwards ? end - position : position;
    const int last = IsEndless() ? std::numeric_limits<int>::max() : _settings.Passes - 1;
    // With yoyo passes of 2 s, position 2.5 is in pass 1 at a share of 0.25, and the way back
    // makes it 0.75. The limit to the last pass keeps the very end at share 1 instead of the start
    // of another pass.
    const double pass = length > 0 ? std::min(std::floor(time / length), static_cast<double>(last)) : last;
    const double share = length > 0 ? std::clamp(time / length - pass, 0.0, 1.0) : 1;
    const bool isWayBack = _settings.IsYoyo && std::fmod(pass, 2) == 1;
    return _settings.Ease(static_cast<float>(isWayBack ? 1 - share : share));
}
}
