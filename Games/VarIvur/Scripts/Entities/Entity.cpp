/*
 * Lets a node lose health and die. `TakeDamage` leads through it all: it creates the health bar if
 * there is none, subtracts, updates the bar and tells the pet. When no health is left it also
 * starts the death, which runs on by itself until the node is destroyed.
 */
#include "Games/VarIvur/Scripts/Entities/Entity.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"
#include "Games/VarIvur/Scripts/Entities/VarIvurEngine.h"
#include "Games/VarIvur/Scripts/Pets/PetBehavior.h"

namespace Corvalenta::VarIvur
{
namespace
{
constexpr double ShrinkSeconds = 1.5;
constexpr float JumpDistance = 2; // backwards
constexpr float JumpHeight = 2;
constexpr double JumpSeconds = 1;
// Longer than both the shrinking (1.5) and the jump (1), so neither is cut off.
constexpr double SecondsToVanish = 2;
}

COMPONENT(Entity, Component, _health)

// Not in `OnStart`, because a contact can happen before that.
void Entity::OnCreated()
{
    Pet = Get<PetBehavior>();
    // The full health against which the bar is measured, kept before any hit can lower `_health`.
    _originalHealth = _health;
}

void Entity::OnStart()
{
    _gameEngine = FindInScenes<VarIvurEngine>(Search::Active);
}

void Entity::CreateHealthBar(bool updateBar)
{
    if (!_gameEngine)
    {
        return;
    }
    _healthbar = _gameEngine->AddHealthBar();
    _healthbar->SetUp(*this, Pet && Pet->MyTeam == PetBehavior::Team::Wild, _health);
    if (updateBar)
    {
        _healthbar->UpdateBar(_health, _originalHealth);
    }
}

void Entity::TakeDamage(float amount, const Node& attacker)
{
    // A dying entity stays for two more seconds and can still be hit. Without this it would die
    // twice.
    if (_health <= 0)
    {
        return;
    }
    if (!_healthbar)
    {
        constexpr bool updateBar = false; // happens below, after the loss
        CreateHealthBar(updateBar);
    }
    // May fall below zero: 10 health and a hit of 12 leave -2, which the bar is given too.
    _health -= amount;
    if (_healthbar)
    {
        _healthbar->UpdateBar(_health, _originalHealth);
    }
    if (Pet)
    {
        Pet->TakeDamage(attacker);
    }
    if (_health > 0)
    {
        return;
    }

    if (Pet)
    {
        Pet->Die();
    }
    // Not awaited, so the bar is removed at once and not after the two seconds.
    Die(DestructionToken()).Forget();
    if (_healthbar)
    {
        _healthbar->RemoveBar();
    }
}

Task<> Entity::Die(CancellationToken ct)
{
    // Shrinks slowly at first, so that the jump is visible.
    ScaleTo(*this, 0, ShrinkSeconds).Eased(Ease::InQuad);
    JumpTo(*this, GetNode().Position() - GetNode().Forward() * JumpDistance, JumpHeight, JumpSeconds);
    co_await Delay(SecondsToVanish);
    Destroy(GetNode());
}
}
