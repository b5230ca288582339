/*
 * Keeps a flag for each office that tells whether the player is inside. Only colliders whose node
 * is tagged "Player" change it, so staff or objects with another tag passing through do not.
 * `UpgradeEngine` hands out the flag of the group asked for.
 */
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(UpgradeTriggerZone, Component)

void UpgradeTriggerZone::OnTriggerEnter(Collider& other)
{
    if (other.GetNode().Tag() == "Player")
    {
        _isInZone.Set(true);
    }
}

void UpgradeTriggerZone::OnTriggerExit(Collider& other)
{
    if (other.GetNode().Tag() == "Player")
    {
        _isInZone.Set(false);
    }
}

COMPONENT(UpgradeEngine, Component, _playerUpgradeTriggerZone, _staffUpgradeTriggerZone)

const ReadOnlyProperty<bool>& UpgradeEngine::IsInZoneOf(UpgradeGroup group) const
{
    return (group == UpgradeGroup::Player ? _playerUpgradeTriggerZone : _staffUpgradeTriggerZone)->IsInZone();
}
}
