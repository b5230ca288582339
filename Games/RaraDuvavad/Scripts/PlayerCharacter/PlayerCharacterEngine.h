/*
 * Gives other code one place to reach the player's parts, and hides the two visual effects behind
 * methods. The parts are references held in private fields. The speed change needs `_config`,
 * `_character` and `_powerUpAura` together.
 */
#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterConfig.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
class WaypointGuideCompass;
}

namespace Corvalenta::RaraDuvavad
{
class PlayerCharacterBehaviour;
class PowerUpTriggerDetector;
class WoodLogCollectionStack;

// The parts of the player in the scene.
class PlayerCharacterEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The accessors dereference their field without a check, so each field must be set before its
    // first use.
    const PlayerCharacterConfig& Config() const { return *_config; }
    PlayerCharacterBehaviour& Character() const { return *_character; }
    WoodLogCollectionStack& Stack() const { return *_stack; }
    PowerUpTriggerDetector& Detector() const { return *_powerUpDetector; }
    Shared::WaypointGuideCompass& Compass() const { return *_compass; }

    void PlayUpgradeEffect();
    // Changes both the walking speed and the speed of the axe.
    void SetSpeedUpActive(bool isActive);

private:
    Asset<PlayerCharacterConfig> _config;
    Ref<PlayerCharacterBehaviour> _character;
    Ref<WoodLogCollectionStack> _stack;
    Ref<PowerUpTriggerDetector> _powerUpDetector;
    Ref<Shared::WaypointGuideCompass> _compass;
    Ref<ParticleEmitter> _upgradeEffect;
    // A whole node, since it is switched on and off with the speed power-up, while
    // `_upgradeEffect` is merely started.
    Ref<Node> _powerUpAura;
};
}
