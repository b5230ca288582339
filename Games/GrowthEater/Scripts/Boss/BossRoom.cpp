/*
 * Plays the boss's animations, and turns the landing in the arena's animation into an effect and
 * the `GroundSlam` event.
 */
#include "Games/GrowthEater/Scripts/Boss/BossRoom.h"

#include "Engine/Fields/Fields.h"

#include <utility>

namespace Corvalenta::GrowthEater
{
COMPONENT(BossVisual, Component, _targetPoint, _animator, _takeDamageTriggerName, _dieTriggerName)

void BossVisual::TakeDamageAnimation()
{
    if (!_dead)
    {
        _animator->SetTrigger(_takeDamageTriggerName);
    }
}

bool BossVisual::DieAnimation()
{
    // The flag is set and tested in one step, and from then on it also mutes
    // `TakeDamageAnimation`.
    if (std::exchange(_dead, true))
    {
        return false;
    }
    _animator->SetTrigger(_dieTriggerName);
    return true;
}

COMPONENT(BossRoom, Component, TrailPrefab, HitEffect, BossParent, _animator, _slamEffect)

void BossRoom::OnCreated()
{
    // Every clip event of this animator counts as the landing.
    _animator->ClipEventMet.Subscribe(this,
                                      [this]
                                      {
                                          _slamEffect.Instantiate(GetNode());
                                          GroundSlam.Raise();
                                      });
}
}
