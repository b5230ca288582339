#pragma once

#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
class Animator;
class NavigationAgent;
class Random;
}

namespace Corvalenta::Shared
{
// A random place on the navigation surface, at most about `range` away from `center`. Empty if 30 tries find none.
std::optional<Vector3> FindRandomWalkablePoint(Vector3 center, float range, Random& random);

// Moves a villager through a town. A component of the game decides where to go. The villager's animator needs the
// parameters "Moving", "Jump", "HappyWave" and "Cold", and the template must have its `NavigationAgent` disabled.
class TownWalker final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    NavigationAgent& Agent() const { return *_agent; }
    Animator& GetAnimator() const { return *_animator; }
    // How far a random walk leads at most.
    float Range() const { return _range; }

    // Lets the villager step out of a door to `nextPos`, growing from nothing on the way. Enables the agent afterwards.
    Task<> StepOut(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct);
    // Returns false, and logs it, if two checks in a row find no navigation surface under the villager. The town should
    // then remove the villager.
    Task<bool> CheckIfOnNavmesh(CancellationToken ct);
    // Walks to `point`, or jumps if there is no way to it. Returns at once if there is no navigation surface.
    Task<> Move(Vector3 point, float stoppingDistance, CancellationToken ct);
    Task<> Jump(Vector3 point, CancellationToken ct);
    Task<> GoToRandomPoint(CancellationToken ct);
    // Stands still for one to three seconds, and sometimes waves or shivers.
    Task<> Rest(CancellationToken ct);
    void ClearPose();
    void Face(Vector3 point);

    static constexpr float ArrivalDistance = 0.1f;

private:
    Ref<NavigationAgent> _agent;
    Ref<Animator> _animator;
    float _range = 5;
    float _growSeconds = 0.1f;
};
}
