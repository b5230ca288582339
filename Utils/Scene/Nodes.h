#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class BoxCollider;
class Node;
}

namespace Corvalenta::Utils
{
void DestroyChildren(const Node& node);

// In world space. All points inside the box are equally likely.
Vector3 GetRandomPointInsideCollider(const BoxCollider& box);
}
