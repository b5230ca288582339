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
// How a tree or a rock takes a stroke from `origin`: its model reels away, and chips fly. One that breaks a piece off
// is harder, and plays the emitter as it is. The tween ends with `target`.
Tween ShowChop(Component& target, Node& model, ParticleEmitter& chips, Color chipColor, Vector3 origin, bool breaksOff);
}
