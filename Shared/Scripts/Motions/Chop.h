#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tweens/Tween.h"

namespace Corvalenta
{
class Component;
class Node;
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
// Shows how a tree or a rock is hit from `origin`: the model tilts away from the blow, and chips fly. With `breaksOff`
// the blow looks harder, and `chips` is played as its template defines it. The tween ends when `target` is destroyed.
Tween ShowChop(Component& target, Node& model, ParticleEmitter& chips, Color chipColor, Vector3 origin, bool breaksOff);
}
