#include "Engine/Tweens/SequenceMotion.h"

#include <algorithm>
#include <cassert>
#include <limits>

namespace Corvalenta::Detail
{
void SequenceMotion::Insert(double at, MotionPtr part)
{
    assert(!HasBegun() && "A sequence is built before its first frame.");
    assert(!part->IsEndless() && "What never ends cannot be part of a sequence: repeat the sequence.");
    part->BecomePart();
    _startOfLast = at;
    _length = std::max(_length, at + part->Length());
    const auto next = std::ranges::upper_bound(_parts, at, {}, &Part::Start);
    _parts.insert(next, {at, std::move(part)});
}

void SequenceMotion::Play(double position)
{
    while (IsPlaying())
    {
        const double time = position - _pass * _length;
        const bool isOver = IsReached(_length, time);
        if (isOver)
        {
            PlayPartsTo(_length);
        }
        else
        {
            PlayPartsTo(IsEased() ? GetEasing()(static_cast<float>(time / _length)) * _length : time);
        }

        const bool isLast = !IsEndless() && _pass + 1 == Passes();
        if (!IsPlaying() || !isOver || isLast)
        {
            return;
        }
        ++_pass;
        RewindParts(!IsYoyo());
        if (IsEndless() && IsReached(_length, 0))
        {
            return; // without a length: one pass per frame, or the frame would never end
        }
    }
}

void SequenceMotion::PlayPartsTo(double time)
{
    // The parts are played step by step from event to event, so that their callbacks come in time order, however they
    // overlap.
    double now = 0;
    do
    {
        now = std::min(time, NextPartEvent());
        for (std::size_t i = 0; i < _parts.size() && IsPlaying(); ++i)
        {
            const Part& part = _parts[IsWayBack() ? _parts.size() - 1 - i : i];
            part.Motion->PlayTo(now - StartOf(part));
        }
    } while (now < time && IsPlaying());
}

double SequenceMotion::NextPartEvent() const
{
    double next = std::numeric_limits<double>::infinity();
    for (const Part& part : _parts)
    {
        next = std::min(next, StartOf(part) + part.Motion->NextEvent());
    }
    return next;
}

double SequenceMotion::NextInnerEvent() const
{
    // In an eased sequence the moments of the events are not known beforehand.
    return _pass * _length + (IsEased() ? _length : std::min(NextPartEvent(), _length));
}

bool SequenceMotion::IsWayBack() const
{
    const int pass = IsBackwards() ? Passes() - 1 - _pass : _pass;
    return (IsYoyo() && pass % 2 == 1) != IsBackwards();
}

double SequenceMotion::StartOf(const Part& part) const
{
    return IsWayBack() ? _length - part.Start - part.Motion->Length() : part.Start;
}

void SequenceMotion::PrepareAgain(bool restoresValue)
{
    _pass = 0;
    RewindParts(restoresValue);
}

void SequenceMotion::RewindParts(bool restoresValue)
{
    // Of several parts that change one value, the one that is rewound last decides. This order leaves the value that
    // the first of them begins with.
    for (std::size_t i = _parts.size(); i-- > 0;)
    {
        _parts[IsWayBack() ? _parts.size() - 1 - i : i].Motion->Rewind(IsWayBack(), restoresValue);
    }
}

void SequenceMotion::DropCallbacks()
{
    Motion::DropCallbacks();
    for (const Part& part : _parts)
    {
        part.Motion->DropCallbacks();
    }
}

void SequenceMotion::KillParts()
{
    for (const Part& part : _parts)
    {
        part.Motion->Kill();
    }
}
}
