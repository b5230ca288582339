/*
 * Plays the part of a side's base, from standing idle before the battle to its collapse.
 * `SetAsBase` has to come first, as it sets the side, the colors and the callback that later
 * methods use without a check. `TakeDamage` only lowers the health and reports the hit. The state
 * changes in `DoDeathCheck`, and `StartDieing` then plays the collapse, after which the base is
 * `Dead`.
 */
#include "Games/VerurAvivezer/Scripts/Lane/BaseStructureBehaviour.h"

#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/VerurAvivezer/Scripts/Lane/LaneView.h"

#include <fmt/format.h>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr int HealthBeforeBattle = 10; // replaced by the real health when the battle begins
constexpr double GuardLeavesSeconds = 0.4;
constexpr float SmokingBelow = 0.5f; // below this share of its health the base smokes
constexpr float BurningBelow = 0.25f;
constexpr float HopHeight = 0.2f;
constexpr float Depth = 1.6f; // puts the base behind all units near it
}

COMPONENT(BaseStructureBehaviour, Component, _visuals, _avatarSlot, _guard, _colors, _healthBar, _animator, _smoke,
          _flames, _baseDeathAnimation)

void BaseStructureBehaviour::SetAsBase(Side side, IOnBaseInteractionCallback& callback)
{
    _side = side;
    _callback = callback;
    if (side == Side::Player)
    {
        // Templates face left, like the enemy's base.
        for (const Ref<Node>& node : {_visuals, _guard})
        {
            node->SetLocalScale(node->LocalScale() * Vector3(-1, 1, 1));
        }
    }
    else
    {
        // This must happen before the health bar gets its color below, because `TeamColor` returns
        // the player's color until then.
        for (TeamColors* const colors : GetNode().GetAllBelow<TeamColors>(Search::All))
        {
            colors->EnableEnemyGraphics();
        }
    }
    _guard->SetActive(true);
    Stand();
    _healthBar->Hide();
    _healthBar->SetColor(_colors->TeamColor());
    SetHealth(HealthBeforeBattle);
}

void BaseStructureBehaviour::Stand()
{
    StandOnLane(GetNode(), Position(), Depth);
}

void BaseStructureBehaviour::SetHealth(int health)
{
    // Sets the maximum too, so the bar is full again whatever damage came before.
    _currentHealth = _maximumHealth = static_cast<float>(health);
    _healthBar->SetHealth(_currentHealth, _maximumHealth);
}

void BaseStructureBehaviour::ShowHealth()
{
    _healthBar->Show();
    ScaleTo(*_guard, 0, GuardLeavesSeconds).Eased(Ease::InBack);
}

std::string BaseStructureBehaviour::Id() const
{
    return fmt::format("{} Base", EnumName(_side));
}

bool BaseStructureBehaviour::TakeDamage(const Damager& damager, float damage)
{
    // Returns true if no health is left after the hit, so further hits during the collapse return
    // true as well.
    if (IsDead())
    {
        return false;
    }
    _lastDamageDealer = damager.Id;
    _currentHealth -= damage;
    _healthBar->SetHealth(_currentHealth, _maximumHealth);
    // With a maximum of 1000, smoke appears below 500 and flames are added below 250. At exactly
    // 500 there is no smoke yet.
    _smoke->SetActive(_currentHealth < SmokingBelow * _maximumHealth);
    _flames->SetActive(_currentHealth < BurningBelow * _maximumHealth);
    _callback->OnDamageDealt(damage, *this);
    if (_currentHealth <= 0)
    {
        return true;
    }
    _colors->Flash();
    return false;
}

void BaseStructureBehaviour::DoDeathCheck()
{
    if (_currentHealth <= 0 && !IsDead())
    {
        _state = TroopState::MarkedAsDieing;
    }
}

void BaseStructureBehaviour::StartDieing()
{
    // The death is reported when the collapse begins, not when it ends. Call this once, since each
    // call reports a death.
    _healthBar->Hide();
    _animator->SetTrigger("Die");
    _callback->OnDeath(*this);
    DieSoon().Forget();
}

void BaseStructureBehaviour::Cheer()
{
    // The jump ends where it starts, so the avatar hops on the spot.
    LocalJumpTo(*_avatarSlot, _avatarSlot->LocalPosition(), HopHeight, 0.45).Repeated();
}

Task<> BaseStructureBehaviour::DieSoon()
{
    // `Dead` has to wait for the animation, 2 seconds by default.
    co_await Delay(_baseDeathAnimation);
    _state = TroopState::Dead;
}
}
