/*
 * Declares the scene side of the upgrade offices: two trigger zones that publish whether the
 * player is inside, and a component that maps an upgrade group to its zone. Callers get read-only
 * properties to subscribe to, while the zones alone write them from their trigger events.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"

namespace Corvalenta
{
class Collider;
class FieldVisitor;
}

namespace Corvalenta::RovivOvoduze
{
// The trigger that fills the room of an office.
class UpgradeTriggerZone final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<bool>& IsInZone() const { return _isInZone; }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Property<bool> _isInZone;
};

class UpgradeEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const ReadOnlyProperty<bool>& IsInZoneOf(UpgradeGroup group) const;

private:
    // Both zones must be assigned in the scene, as `IsInZoneOf` uses them without a check.
    Ref<UpgradeTriggerZone> _playerUpgradeTriggerZone;
    Ref<UpgradeTriggerZone> _staffUpgradeTriggerZone;
};
}
