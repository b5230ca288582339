#pragma once

#include "Engine/Math/Quaternion.h"

namespace Corvalenta
{
struct Pose
{
    Vector3 Position{0};
    Quaternion Rotation{1, 0, 0, 0};

    Vector3 Forward() const { return Rotation * Axis::Forward; }
    Vector3 Up() const { return Rotation * Axis::Up; }
    Vector3 Right() const { return Rotation * Axis::Right; }

    // `inner` is given in the space of `outer`; the result in the space around both.
    friend Pose operator*(const Pose& outer, const Pose& inner)
    {
        return {outer.Position + outer.Rotation * inner.Position, outer.Rotation * inner.Rotation};
    }

    bool operator==(const Pose&) const = default;
};
}
