#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Animator;
class NavigationAgent;
class Renderer;
}

namespace Corvalenta::VarIvur
{
class Entity;
class PetEngine;

// An animal. It rests, wanders and digs, near the player or near its starting place. When it has no target and
// touches an animal of another team, it fights that one until one of them has disappeared. In a scene without a
// `PetEngine`, animals stand still.
class PetBehavior final : public Component
{
public:
    enum class Team
    {
        Player = 0,
        Wild = 1,
        Neutral = 2, // fights both other teams
    };

    // A stopping distance with this value means "use `_defaultStoppingDistance`".
    static constexpr float DefaultDistance = 100;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // Hits the target once, whatever its distance.
    void Attack();
    // The next two are called by the `Entity` on the same node.
    void TakeDamage(const Node& attacker);
    void Die();

    void MoveToTarget(Vector3 target, float stoppingDistance);

    Team MyTeam = Team::Player;
    Ref<Entity> AttackTarget;
    Ref<Renderer> Mesh; // flashes at a hit, together with all renderers below it

private:
    struct TintedPart
    {
        Ref<Renderer> Part;
        Color OriginalColor;
    };

    Task<> BehaviorLoop(CancellationToken ct);
    Task<> AttackLoop(CancellationToken ct);
    Task<> Idle(CancellationToken ct);
    Task<> Wander(CancellationToken ct);
    Task<> DigHole(CancellationToken ct);
    Task<> AnimateDamage(CancellationToken ct);

    // Conditions to wait for. Each takes at least one frame. Otherwise a pet that cannot reach the player would rest
    // and wander in an endless loop within a single frame.
    Task<> HasReachedDestination(CancellationToken ct);
    Task<> PlayerTooFar(CancellationToken ct);
    Task<> HasTarget(CancellationToken ct);
    Task<> NoTarget(CancellationToken ct);
    Task<> WaitForWhile(CancellationToken ct);

    Vector3 ChooseDestination() const;
    float DistanceTo(const Node& other) const;
    bool IsPlayerTooFar() const;
    Quaternion RotationTowards(Vector3 point) const;
    void FaceTarget(Vector3 point);
    void SnapFaceTarget(Vector3 point);
    void LookAtLookTarget();
    // Mixes red (at 0) with the animal's own colors (at 1).
    void ShowFlash(float share);

    Ref<NavigationAgent> _agent;
    float _moveSpeed = 2; // units per second
    float _attackDamage = 2;
    float _defaultStoppingDistance = 2;
    bool _followPlayer = true;
    float _maxDistanceFromPlayer = 2; // beyond this, a following pet ends its rest and catches up
    float _lookDistance = 4;          // within this, a resting animal looks at the player
    Ref<Node> _lookTarget;            // the node at which the animal's head looks
    float _holeDigChance = 0;         // each time the animal chooses what to do next
    float _wanderRadius = 4;          // around the player for pets that follow him, or else around `_originaPostion`
    Ref<Animator> _animator;

    Ref<PetEngine> _engine;
    Ref<Node> _playerTransform;
    Vector3 _moveTarget{0};
    Vector3 _originaPostion{0};
    std::vector<TintedPart> _tintedParts;
    bool _idling = false;
    bool _active = false; // true from the start until the animal dies
};
}
