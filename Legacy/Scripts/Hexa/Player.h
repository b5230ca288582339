#pragma once

#include "Legacy/Scripts/Units/Entity.h"

#include <vector>

namespace Corvalenta::Legacy::Hexa
{
// The one who harvests and fights on the island: his character strikes at whatever is in reach, but companions.
class Player final : public Entity
{
public:
    // Null in other scenes.
    static Player* Instance();

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnStart() override { ShowHealth(); }
    void OnUpdate() override;

    void CheckForTargets();
    void ForgetTarget(const Entity& entity);
    std::vector<Ref<Entity>> TargetsInAttackDistance() const;
    // One blow at all of them.
    void Attack();

    void TakeDamage(float amount, Node* attacker) override;
    // He stays where he has fallen.
    void Die() override;
    void FaceTarget(Vector3 target);

private:
    Task<> LookForTargets(CancellationToken ct);
    float DistanceTo(const Entity& entity) const;
    void ShowHealth() const;

    float _attackPower = 1;
    float _attackDistance = 2;
    Ref<Node> _deathNotice;
    std::vector<Ref<Entity>> _targets; // the nearest first
};
}
