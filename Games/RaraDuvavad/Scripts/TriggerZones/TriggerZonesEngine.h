/*
 * Declares the scene side of the trigger zones. Each zone keeps one flag, which physics callbacks
 * set and clear, and TriggerZonesEngine gathers the zones, their waypoints and the sell target in
 * one place. Data flows outwards as read-only properties, while the controller acts on the scene
 * through the few methods that switch or animate objects. Nothing here decides what a zone means
 * for the game.
 */
#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class Collider;
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RaraDuvavad
{
// A trigger that knows whether the player stands in it.
class PlayerCharacterTriggerZone final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    // A zone that is switched off cannot count on an exit callback. SetNextLevelZoneActive(false)
    // does this to the road out, and without the reset the flag could stay true, so that the next
    // entry would bring no change.
    void OnDisabled() override { _isPlayerInZone.Set(false); }

    const ReadOnlyProperty<bool>& IsPlayerInZone() const { return _isPlayerInZone; }

private:
    Property<bool> _isPlayerInZone{false};
};

// The place that sold logs fly to.
class WoodLogSellTarget final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector3 Position() const { return GetNode().Position(); }
    void PlaySellAnimation();

private:
    Ref<ParticleEmitter> _coinParticles;
    Ref<ParticleEmitter> _sparkleParticles;
};

// The three zones of a level: the sawmill, the workbench and the road out.
class TriggerZonesEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Hands out the zone's own property by reference, so subscribers must not use it after the
    // zone is gone. The zone is required and therefore not checked.
    const ReadOnlyProperty<bool>& IsPlayerInNextLevelZone() const { return _nextLevelZone->IsPlayerInZone(); }
    const ReadOnlyProperty<bool>& IsPlayerInSellZone() const { return _sellZone->IsPlayerInZone(); }
    const ReadOnlyProperty<bool>& IsPlayerInUpgradeZone() const { return _upgradeZone->IsPlayerInZone(); }
    WoodLogSellTarget& SellTarget() const { return *_woodLogSellTarget; }
    Shared::WaypointGuideTarget& NextLevelZoneWaypoint() const { return *_nextLevelZoneWaypoint; }
    Shared::WaypointGuideTarget& SellZoneWaypoint() const { return *_sellZoneWaypoint; }
    Shared::WaypointGuideTarget& UpgradeZoneWaypoint() const { return *_upgradeZoneWaypoint; }

    // Switches the whole node and not just a flag, so an inactive zone cannot report the player at
    // all.
    void SetNextLevelZoneActive(bool isActive) { _nextLevelZone->GetNode().SetActive(isActive); }
    void SetUpgradeEffectActive(bool canUpgrade) { _upgradeEffect->SetActive(canUpgrade); }
    void PlayUpgradeTableActiveAnimation(bool isActive);

private:
    Ref<PlayerCharacterTriggerZone> _nextLevelZone;
    Ref<PlayerCharacterTriggerZone> _sellZone;
    Ref<PlayerCharacterTriggerZone> _upgradeZone;
    Ref<Node> _upgradeEffect;
    // The one reference that may be empty. The table then simply has no animation.
    Ref<Animator> _upgradeTableAnimator;
    Ref<Shared::WaypointGuideTarget> _nextLevelZoneWaypoint;
    Ref<Shared::WaypointGuideTarget> _sellZoneWaypoint;
    Ref<Shared::WaypointGuideTarget> _upgradeZoneWaypoint;
    Ref<WoodLogSellTarget> _woodLogSellTarget;
};
}
