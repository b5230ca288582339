#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::VarIvur
{
class HealthBar;
class PetBehavior;
class VarIvurEngine;

// Something that can be hurt. It has a bar from its first hit on, and never heals.
class Entity final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;

    float Health() const { return _health; }

    // The dead take none.
    void TakeDamage(float amount, const Node& attacker);
    // There is none in a scene without a `VarIvurEngine`.
    void CreateHealthBar(bool updateBar);

    Ref<PetBehavior> Pet; // on the same node, if there is one

private:
    Task<> Die(CancellationToken ct);

    float _health = 10;

    float _originalHealth = 0;
    Ref<HealthBar> _healthbar;
    Ref<VarIvurEngine> _gameEngine;
};
}
