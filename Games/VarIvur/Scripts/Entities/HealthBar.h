#pragma once

#include "Engine/Math/Color.h"
#include "Legacy/Scripts/Units/HealthBar.h"

namespace Corvalenta::VarIvur
{
class Entity;

// The health bar of the older toolkit, in the color of a side.
class HealthBar final : public Legacy::HealthBar
{
public:
    HealthBar() { _offset = Axis::Up; }

    void Fields(FieldVisitor& visit) override;
    // Does not open the bar, as the base class would: `SetUp` does that. If the first hit kills, the bar has been
    // closed again before this call, and must stay so.
    void OnStart() override {}

    void SetUp(const Entity& myEntity, bool isEnemy, float currentHealth);

    // The game calls neither `PreviewDamage` nor `Unselect` yet. `weak` has no effect: only strong attacks are marked.
    void PreviewDamage(float amount, float oldHealth, float maxHealth, bool weak, bool strong);
    void Unselect(); // removes the mark of a strong attack

private:
    Color _allyColor{0, 1, 0, 1};
    Color _enemyColor{1, 0, 0, 1};
};
}
