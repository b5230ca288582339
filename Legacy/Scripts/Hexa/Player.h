#pragma once

#include "Legacy/Scripts/Units/Entity.h"

#include <vector>

namespace Corvalenta::Legacy::Hexa
{
// Lets the player's character harvest and fight on the island. It attacks everything within reach except companions.
class Player final : public Entity
{
public:
    // Null in scenes other than the island.
    static Player* Instance();

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override { ShowHealth(); }
    void OnUpdate() override;

    void CheckForTargets();
    void ForgetTarget(const Entity& entity);
    std::vector<Ref<Entity>> TargetsInAttackDistance() const;
    // Hits all targets within reach once.
    void Attack();

    void TakeDamage(float amount, Node* attacker) override;
    // The character stays where it died.
    void Die() override;
    void FaceTarget(Vector3 target);

private:
    Task<> LookForTargets(CancellationToken ct);
    float DistanceTo(const Entity& entity) const;
    void ShowHealth() const;

    float _attackPower = 1;
    float _attackDistance = 2;
    Ref<Node> _deathNotice;
    std::vector<Ref<Entity>> _targets; // sorted by distance, the nearest first
};
}
