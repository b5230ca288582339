#include "Games/DivirazuDadevod/Scripts/Character/Climbing.h"

#include "Engine/Physics/Body.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Clock.h"

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr float MountHeight = 0.4f;   // from so far below the ledge, the climber swings himself onto it
constexpr float HighestLedge = 10;    // above the climber's feet
constexpr float MountDistance = 0.4f; // how far ahead of his feet the climber will stand
}

std::optional<Vector3> FindLedge(const Node& climber, float height, const QueryFilter& obstacles)
{
    const Physics& physics = Physics::Current();
    const Vector3 feet = climber.Position();
    const Vector3 forward = climber.Forward();
    // Start the ray behind the climber. Fast monsters press themselves into the wall, and a ray doesn't find the
    // collider in which it begins.
    const auto wall = physics.Raycast({feet - forward * 0.5f + Axis::Up * height, forward}, 1.2f, obstacles);
    if (!wall || wall->GetNode().Tag() != "Climbable")
    {
        return std::nullopt;
    }
    const auto top = physics.Raycast({feet + forward * MountDistance + Axis::Up * HighestLedge, -Axis::Up},
                                     HighestLedge - MountHeight, obstacles);
    return top && top->Id == wall->Id ? std::optional(top->Point) : std::nullopt;
}

bool ClimbTowards(Vector3 ledge, Body& climber, float speed)
{
    Node& node = climber.GetNode();
    if (node.Position().y >= ledge.y - MountHeight)
    {
        return false;
    }
    climber.SetVelocity(Vector3(0));
    node.SetPosition(node.Position() + Axis::Up * speed * DeltaTime());
    return true;
}
}
