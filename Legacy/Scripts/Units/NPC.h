#pragma once

#include "Legacy/Scripts/Units/Unit.h"

namespace Corvalenta::Legacy
{
class Entity;

// Someone who lives near the player: a companion, who stays close, fights enemies and harvests, or an enemy, who fights
// companions and the player of the hexagon island.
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
    // Whether it attacks that one when it is near.
    virtual bool IsPrey(const Entity& entity) const;

private:
    Task<> LookForTargets(CancellationToken ct);
    Task<> Wander(CancellationToken ct);
    void CheckForTargets();
    void DecideWhatNext();
    Vector3 RandomPointNear(Vector3 middle, float radius) const;

    float _maxDistanceFromPlayer = 6;
    float _harvestableDiscoverDistance = 8;

    Ref<Entity> _target;
    Routine _wandering;
};
}
