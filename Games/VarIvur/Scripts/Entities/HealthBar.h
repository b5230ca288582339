#pragma once

#include "Engine/Math/Color.h"
#include "Legacy/Scripts/Units/HealthBar.h"

namespace Corvalenta::VarIvur
{
class Entity;

// The toolkit's bar, in the color of a side.
class HealthBar final : public Legacy::HealthBar
{
public:
    HealthBar() { _offset = Axis::Up; }

    void Fields(FieldVisitor& visit) override;
    // `SetUp` opens it. A first hit that kills has closed it again before its start.
    void OnStart() override {}

    void SetUp(const Entity& myEntity, bool isEnemy, float currentHealth);

    // Only a strong attack is marked.
    void PreviewDamage(float amount, float oldHealth, float maxHealth, bool weak, bool strong);
    void Unselect();

private:
    Color _allyColor{0, 1, 0, 1};
    Color _enemyColor{1, 0, 0, 1};
};
}
