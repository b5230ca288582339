/*
 * Turns physics contacts with the player into the zone flags that others subscribe to, and plays
 * the effects of selling and of the upgrade table.
 */
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::RaraDuvavad
{
namespace
{
// Trigger colliders do not count, so a wider trigger on the player cannot set off a zone before
// the body reaches it.
bool IsPlayer(const Collider& other)
{
    return !other.IsTrigger() && other.Get<PlayerCharacterBehaviour>();
}
}

// Names the fields of each component. Optional marks the animator as one that a scene may leave
// out, which matches the null check in PlayUpgradeTableActiveAnimation.
COMPONENT(PlayerCharacterTriggerZone, Component)
COMPONENT(WoodLogSellTarget, Component, _coinParticles, _sparkleParticles)
COMPONENT(TriggerZonesEngine, Component, _nextLevelZone, _sellZone, _upgradeZone, _upgradeEffect,
          Optional(_upgradeTableAnimator), _nextLevelZoneWaypoint, _sellZoneWaypoint, _upgradeZoneWaypoint,
          _woodLogSellTarget)

void PlayerCharacterTriggerZone::OnTriggerEnter(Collider& other)
{
    if (IsPlayer(other))
    {
        _isPlayerInZone.Set(true);
    }
}

// The zone keeps a flag and not a count, so the first matching exit clears it.
void PlayerCharacterTriggerZone::OnTriggerExit(Collider& other)
{
    if (IsPlayer(other))
    {
        _isPlayerInZone.Set(false);
    }
}

void WoodLogSellTarget::PlaySellAnimation()
{
    _coinParticles->Emit(1);
    _sparkleParticles->Emit(1);
}

void TriggerZonesEngine::PlayUpgradeTableActiveAnimation(bool isActive)
{
    if (_upgradeTableAnimator)
    {
        _upgradeTableAnimator->SetFlag("isActive", isActive);
    }
}
}
