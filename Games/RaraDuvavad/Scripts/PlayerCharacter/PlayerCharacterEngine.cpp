/*
 * Switches the player between its default and powered-up state and plays the upgrade particles.
 * `SetSpeedUpActive` takes both speeds from the config and shows the aura for exactly as long as
 * the faster values apply.
 */
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpBehaviour.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(PlayerCharacterEngine, Component, _config, _character, _stack, _powerUpDetector, _compass, _upgradeEffect,
          _powerUpAura)

void PlayerCharacterEngine::PlayUpgradeEffect()
{
    _upgradeEffect->Play();
}

void PlayerCharacterEngine::SetSpeedUpActive(bool isActive)
{
    // Both speeds are set outright, not scaled, so repeated calls do not add up and `false` always
    // restores the defaults.
    _character->SetSpeeds(isActive ? _config->PowerUpMovementSpeed : _config->DefaultMovementSpeed,
                          isActive ? _config->PowerUpChoppingSpeed : _config->DefaultChoppingSpeed);
    _powerUpAura->SetActive(isActive);
}
}
