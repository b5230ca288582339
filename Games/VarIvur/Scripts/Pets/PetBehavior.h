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

// An animal. It idles, wanders and digs, near the player or near its home, until it touches one of another team: that
// one it fights until either has vanished. In a scene without a `PetEngine` it stands still.
class PetBehavior final : public Component
{
public:
    enum class Team
    {
        Player = 0,
        Wild = 1,
        Neutral = 2, // fights both others
    };

    // As a stopping distance: the pet's own default.
    static constexpr float DefaultDistance = 100;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // One blow, which lands at any distance.
    void Attack();
    // What its `Entity` tells it.
    void TakeDamage(const Node& attacker);
    void Die();

    void MoveToTarget(Vector3 target, float stoppingDistance);

    Team MyTeam = Team::Player;
    Ref<Entity> AttackTarget;
    Ref<Renderer> Mesh; // flashes at a hit, with all solids below it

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

    // Each takes at least a frame: else a pet that cannot reach the player would idle and wander for ever within one.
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
    // From red at 0 to its own colors at 1.
    void ShowFlash(float share);

    Ref<NavigationAgent> _agent;
    float _moveSpeed = 2;
    float _attackDamage = 2;
    float _defaultStoppingDistance = 2;
    bool _followPlayer = true;
    float _maxDistanceFromPlayer = 2;
    float _lookDistance = 4;
    Ref<Node> _lookTarget; // what its look rig follows
    float _holeDigChance = 0;
    float _wanderRadius = 4;
    Ref<Animator> _animator;

    Ref<PetEngine> _engine;
    Ref<Node> _playerTransform;
    Vector3 _moveTarget{0};
    Vector3 _originaPostion{0};
    std::vector<TintedPart> _tintedParts;
    bool _idling = false;
    bool _active = false;
};
}
