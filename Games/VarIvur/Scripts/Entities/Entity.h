#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::VarIvur
{
class HealthBar;
class PetBehavior;
class VarIvurEngine;

// Something that has health and can be hurt. Health is never restored. A health bar appears at the first hit.
class Entity final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;

    float Health() const { return _health; }

    // Does nothing if no health is left.
    void TakeDamage(float amount, const Node& attacker);
    // If `updateBar` is false, the new bar looks full until it is updated. Does nothing in a scene without a
    // `VarIvurEngine`.
    void CreateHealthBar(bool updateBar);

    Ref<PetBehavior> Pet; // the pet on the same node, or null

private:
    Task<> Die(CancellationToken ct);

    float _health = 10;

    float _originalHealth = 0;
    Ref<HealthBar> _healthbar;
    Ref<VarIvurEngine> _gameEngine;
};
}
