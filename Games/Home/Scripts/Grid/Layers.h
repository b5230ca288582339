#pragma once

#include "Engine/Physics/PhysicsTypes.h"

namespace Corvalenta::Home
{
// The layers of Home's scene that the code needs.
inline constexpr LayerMask GroundLayerMask = 1u << 6;
// The walls around open land and the floor below everything. They stop bodies, but queries for touches ignore them.
inline constexpr LayerMask BoundaryLayerMask = 1u << 7;
}
