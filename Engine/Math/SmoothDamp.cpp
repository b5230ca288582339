#include "Engine/Math/SmoothDamp.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
float Limited(float change, float limit)
{
    return std::clamp(change, -limit, limit);
}
Vector2 Limited(Vector2 change, float limit)
{
    return ClampLength(change, limit);
}
Vector3 Limited(Vector3 change, float limit)
{
    return ClampLength(change, limit);
}

float Dot(float a, float b)
{
    return a * b;
}
template <class Vector>
float Dot(Vector a, Vector b)
{
    return glm::dot(a, b);
}

// A critically damped spring; the polynomial stands for e to the power of the step and holds for long steps too.
template <class Value>
Value Damp(Value current, Value target, Value& velocity, float smoothTime, float deltaTime, float maxSpeed)
{
    if (deltaTime <= 0)
    {
        return current;
    }
    smoothTime = std::max(smoothTime, 1e-4f);
    const float stiffness = 2 / smoothTime;
    const float step = stiffness * deltaTime;
    const float decay = 1 / (1 + step + 0.48f * step * step + 0.235f * step * step * step);

    const Value change = Limited(current - target, maxSpeed * smoothTime);
    const Value reachable = current - change;
    const Value push = (velocity + change * stiffness) * deltaTime;
    const Value next = reachable + (change + push) * decay;
    if (Dot(target - current, next - target) > 0)
    {
        velocity = Value{0};
        return target;
    }
    velocity = (velocity - push * stiffness) * decay;
    return next;
}
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime, float maxSpeed)
{
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float deltaTime,
                   float maxSpeed)
{
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}

Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed)
{
    return Damp(current, target, velocity, smoothTime, deltaTime, maxSpeed);
}
}
