#include "Legacy/Scripts/Units/Entity.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Units/HealthBar.h"

namespace Corvalenta::Legacy
{
void Entity::Fields(FieldVisitor& visit)
{
    visit("_health", _health);
    visit("_healthBar", _healthBar, FieldMark::Optional);
}
REGISTER(Entity)

void Entity::TakeDamage(float amount, Node* attacker)
{
    if (_dead)
    {
        return;
    }
    _health -= amount;
    if (_health <= 0)
    {
        _dead = true;
        Die();
    }
}

void Entity::Die()
{
    Destroy(GetNode());
}
}
