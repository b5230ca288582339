/*
 * Late in each frame, `_turn` moves a share of the way towards the target's direction and is
 * multiplied onto the head's local rotation. The next update, or disabling, puts the saved
 * rotation back, while `_turn` itself carries on from frame to frame.
 */
#include "Engine/Animation/LookRig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"

#include <cmath>
#include <utility>

namespace Corvalenta
{
COMPONENT(LookRig, Component, Optional(_head), Optional(_target), _targetOffset, _maxAngle, _sharpness)

void LookRig::OnLateUpdate()
{
    if (!_head)
    {
        return;
    }
    // In the same time this covers the same share of the way, whatever the frame rate.
    _turn = Slerp(_turn, WantedTurn(), 1 - std::exp(-_sharpness * DeltaTime()));
    _unturned = _head->LocalRotation();
    _head->SetLocalRotation(*_unturned * _turn);
}

Quaternion LookRig::WantedTurn() const
{
    const Quaternion none{1, 0, 0, 0};
    if (!_target)
    {
        return none;
    }
    // Measured in the head's space before it is turned, which is why `_turn` is multiplied on the
    // right.
    const Vector3 way = _head->ToLocalDirection(_target->Position() + _targetOffset - _head->Position());
    return RotateTowards(none, LookRotation(way), _maxAngle);
}

void LookRig::TakeTurnBack()
{
    // The exchange empties `_unturned`, so a second call changes nothing.
    if (const auto unturned = std::exchange(_unturned, std::nullopt); unturned && _head)
    {
        _head->SetLocalRotation(*unturned);
    }
}
}
