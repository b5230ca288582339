#include "Utils/Scene/Nodes.h"

#include "Engine/Engine.h"
#include "Engine/Physics/Collider.h"

namespace Corvalenta::Utils
{
void DestroyChildren(const Node& node)
{
    // The children of a destroyed node are destroyed too, but stay in their place until the end of the frame.
    while (!node.IsDestroyed() && node.ChildCount() > 0)
    {
        Destroy(node.Child(node.ChildCount() - 1));
    }
}

Vector3 GetRandomPointInsideCollider(const BoxCollider& box)
{
    Random& random = Engine::Current().GetRandom();
    Vector3 point = box.Shape().Center;
    for (int axis = 0; axis < 3; ++axis)
    {
        point[axis] += box.Shape().Size[axis] * random.Float(-0.5f, 0.5f);
    }
    return box.GetNode().ToWorldPoint(point);
}
}
