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

// In world space, any point inside as likely as the next.
Vector3 GetRandomPointInsideCollider(const BoxCollider& box);
}
