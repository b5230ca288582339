#include "Engine/Math/SmoothDamp.h"

#include <algorithm>

namespace Corvalenta
{
// A spring that is damped just enough not to swing. After the time t, its distance from the target is
//     (distance + (velocity + stiffness * distance) * t) / e^(stiffness * t)
// The polynomial stands for that power of e, and holds for long steps too.
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed)
{
    if (deltaTime <= 0)
    {
        return current;
    }
    smoothTime = std::max(smoothTime, 1e-4f);
    const float stiffness = 2 / smoothTime;
    const float step = stiffness * deltaTime;
    const float decay = 1 / (1 + step + 0.48f * step * step + 0.235f * step * step * step);

    const Vector3 change = ClampLength(current - target, maxSpeed * smoothTime);
    const Vector3 reachable = current - change;
    const Vector3 push = (velocity + change * stiffness) * deltaTime;
    const Vector3 next = reachable + (change + push) * decay;
    if (glm::dot(target - current, next - target) > 0)
    {
        velocity = Vector3(0);
        return target;
    }
    velocity = (velocity - push * stiffness) * decay;
    return next;
}
}
