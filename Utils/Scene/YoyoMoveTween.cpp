/*
 * Lets a node swing between its height at start, say 1, and `_endValue` below it, 0.8.
 */
#include "Utils/Scene/YoyoMoveTween.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Utils
{
COMPONENT(YoyoMoveTween, Component, _endValue, _duration)

void YoyoMoveTween::OnStart()
{
    MoveYTo(*this, GetNode().Position().y - _endValue, _duration).Eased(Ease::InOutSine).Yoyo();
}
}
