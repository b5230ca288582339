#pragma once

#include "Engine/Physics/PhysicsTypes.h"

namespace Corvalenta::Home
{
// The layers of Home's scene that code knows of.
inline constexpr LayerMask GroundLayerMask = 1u << 6;
// The walls round open land and the floor below everything: they stop bodies, and no rays.
inline constexpr LayerMask BoundaryLayerMask = 1u << 7;
}
