#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Copies a node with all that is below it: the current values of all listed fields, also of those listed for cloning
// only. References into the copied tree point into the copy. What is not listed starts anew, and subscriptions, tasks
// and tweens stay with the original.
//
// If the copy is active, its `OnCreated` and `OnEnabled` have run when this returns. The copy has the local pose of the
// original, or the given pose in the world. Without a parent it becomes a root of the active scene.
Node& Clone(const Node& original, Node* parent = nullptr);
Node& Clone(const Node& original, Node* parent, const Pose& worldPose);

// Copies the component's node and returns the same component of the copy.
template <class T>
    requires std::is_base_of_v<Component, T>
T& Clone(const T& original, Node* parent = nullptr)
{
    return *Clone(original.GetNode(), parent).template Get<T>();
}
}
