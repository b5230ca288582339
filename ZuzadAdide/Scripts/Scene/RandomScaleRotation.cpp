/*
 * Varies a node once, when it is created, by a random shift along its own up axis, a turn around
 * that axis and a new scale.
 */
#include "ZuzadAdide/Scripts/Scene/RandomScaleRotation.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(RandomScaleRotation, Component, _minPositionY, _maxPositionY, _minRotation, _maxRotation, _minScale,
          _maxScale)

void RandomScaleRotation::OnCreated()
{
    Random& random = GetRandom();
    Node& node = GetNode();
    node.SetPosition(node.Position() + node.Up() * random.Float(_minPositionY, _maxPositionY));
    node.SetLocalRotation(node.LocalRotation() * AngleAxis(random.Float(_minRotation, _maxRotation), Axis::Up));
    Vector3 scale{0};
    for (int axis = 0; axis < 3; ++axis)
    {
        // Each axis draws its own number, so the proportions change too. The result replaces the
        // scale the node had.
        scale[axis] = random.Float(_minScale[axis], _maxScale[axis]);
    }
    node.SetLocalScale(scale);
}
}
