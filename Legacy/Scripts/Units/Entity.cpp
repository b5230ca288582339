/*
 * Keeps a unit's health and turns the hit that uses it up into a single death.
 */
#include "Legacy/Scripts/Units/Entity.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Hexa/Player.h"
#include "Legacy/Scripts/Units/HealthBar.h"

namespace Corvalenta::Legacy
{
COMPONENT(Entity, Component, _health, Optional(_healthBar))

void Entity::OnDisabled()
{
    if (Hexa::Player* player = Hexa::Player::Instance())
    {
        player->ForgetTarget(*this);
    }
}

void Entity::TakeDamage(float amount, Node* attacker)
{
    if (_dead)
    {
        return;
    }
    _health -= amount;
    if (_health <= 0)
    {
        // Set before `Die`, so further hits are ignored: with health 5, two hits of 3 leave 2,
        // then -1, and a third does nothing.
        _dead = true;
        Die();
    }
}

void Entity::Die()
{
    Destroy(GetNode());
}
}
