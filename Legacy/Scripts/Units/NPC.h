#pragma once

#include "Legacy/Scripts/Units/Unit.h"

namespace Corvalenta::Legacy
{
class Entity;

// A companion or an enemy. Companions stay near the player, fight enemies and harvest. Enemies fight companions and the
// `Hexa::Player`.
class NPC : public Unit
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void MoveToTarget(Vector3 target, bool run, float stoppingDistance) override;
    void Target(Entity& newTarget);
    void Attack() override;

protected:
    // Whether this unit attacks `entity` when that is near.
    virtual bool IsPrey(const Entity& entity) const;

private:
    Task<> LookForTargets(CancellationToken ct);
    Task<> Wander(CancellationToken ct);
    void CheckForTargets();
    // False for things on land to which no way leads, such as another isle. The unit would stand at the shore and
    // stare.
    bool CanReach(const Entity& entity) const;
    void DecideWhatNext();
    Vector3 RandomPointNear(Vector3 middle, float radius) const;

    float _maxDistanceFromPlayer = 6;       // a companion that is further away comes back
    float _harvestableDiscoverDistance = 8; // range of the search for targets; companions search around the player

    Ref<Entity> _target;
    Routine _wandering;
};
}
