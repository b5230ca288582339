/*
 * Copies the shown position of one node, plus an offset, to another in each update, but only while
 * `_ready` is set. Routines move the other node gradually: `Approach` and `Rise` set `_ready` when
 * they end and so hand over to `OnUpdate`, while `Return` leaves it cleared.
 */
#include "Legacy/Scripts/World/MatchPosition.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Legacy/Scripts/Player/PlayerController.h"

namespace Corvalenta::Legacy
{
COMPONENT(MatchPosition, Component, Optional(_other), _matchOtherToThis, _matchRotation, _startTweenSpeed, _offset,
          _matchPlayerPosition)

namespace
{
constexpr float RisePerSecond = 2;

float FrameSeconds()
{
    return static_cast<float>(Engine::Current().GetClock().Delta());
}
}

void MatchPosition::OnEnabled()
{
    if (_other)
    {
        _otherOriginalPos = _other->LocalPosition();
    }
    if (_matchOtherToThis && _startTweenSpeed > 0)
    {
        StartRoutine([this](CancellationToken ct) { return Approach(std::move(ct)); });
    }
    else
    {
        _ready = true;
    }
}

void MatchPosition::OnStart()
{
    if (_matchPlayerPosition && PlayerController::Instance())
    {
        // The player replaces any node that was set as `_other`.
        _other = PlayerController::Instance()->GetNode();
    }
}

void MatchPosition::OnUpdate()
{
    if (!_ready || !_other)
    {
        return;
    }
    Node& moved = _matchOtherToThis ? *_other : GetNode();
    const Node& target = _matchOtherToThis ? GetNode() : *_other;
    moved.SetPosition(target.ShownPosition() + _offset);
    if (_matchRotation)
    {
        moved.SetRotation(target.Rotation());
    }
}

void MatchPosition::StartMatchingPosition()
{
    StartRoutine([this](CancellationToken ct) { return Rise(std::move(ct)); });
}

void MatchPosition::ResetPosition()
{
    // Cleared first, since `OnUpdate` would otherwise pull the node back in each frame of the
    // return.
    _ready = false;
    StartRoutine([this](CancellationToken ct) { return Return(std::move(ct)); });
}

Task<> MatchPosition::Approach(CancellationToken ct)
{
    // At a speed of 10 and 60 frames per second, the share grows by 1/6 per frame. Each step
    // starts from where the other node is now, so it closes in faster than evenly.
    for (float share = 0; share < 1; share += _startTweenSpeed * FrameSeconds())
    {
        if (_other)
        {
            _other->SetPosition(Lerp(_other->Position(), GetNode().Position(), share));
        }
        co_await NextFrame();
    }
    _ready = true;
}

Task<> MatchPosition::Rise(CancellationToken ct)
{
    const Vector3 start = GetNode().Position();
    // Takes half a second. The start is fixed, but the end follows this node if it moves
    // meanwhile.
    for (float share = 0; share < 1; share += RisePerSecond * FrameSeconds())
    {
        _other->SetPosition(Lerp(start, GetNode().Position() + _offset, share));
        co_await NextFrame();
    }
    _ready = true;
}

Task<> MatchPosition::Return(CancellationToken ct)
{
    const Vector3 start = _other->LocalPosition();
    for (float share = 0; share < 1; share += FrameSeconds())
    {
        _other->SetLocalPosition(Lerp(start, _otherOriginalPos, share));
        co_await NextFrame();
    }
    // The last share in the loop is below 1, so the exact place is set here.
    _other->SetLocalPosition(_otherOriginalPos);
}
}
