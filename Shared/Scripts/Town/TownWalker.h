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
// A place on the navigation surface within about `range` of `center`; none if 30 tries find none.
std::optional<Vector3> FindRandomWalkablePoint(Vector3 center, float range, Random& random);

// The legs of somebody who lives in a town; the game's own component says what he does next. His animator knows
// "Moving", "Jump", "HappyWave" and "Cold". His agent is disabled in the template.
class TownWalker final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    NavigationAgent& Agent() const { return *_agent; }
    Animator& GetAnimator() const { return *_animator; }
    // Of a stroll.
    float Range() const { return _range; }

    // Grows from nothing while he walks out of a door; then his agent takes over.
    Task<> StepOut(Vector3 nextPos, bool lookAtNextPos, CancellationToken ct);
    // False, and logged, if he has no floor under his feet at two looks: the town then removes him.
    Task<bool> CheckIfOnNavmesh(CancellationToken ct);
    // Walks there, or jumps where no way leads. Done at once without a floor.
    Task<> Move(Vector3 point, float stoppingDistance, CancellationToken ct);
    Task<> Jump(Vector3 point, CancellationToken ct);
    Task<> GoToRandomPoint(CancellationToken ct);
    // Stands for one to three seconds, now and then waving or shivering.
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
