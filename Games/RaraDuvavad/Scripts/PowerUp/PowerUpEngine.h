#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpBehaviour.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Utils/Values/ShortGuid.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
struct PowerUpConfig
{
    float ChoppingSpeedUpDurationMinutes = 0.5f; // of the strength power-up
    float MovementSpeedUpDurationMinutes = 0.5f;

    void Fields(FieldVisitor& visit);
};

// The parent of the pick-ups in the level.
class PowerUpEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    TimeSpan DurationOf(PowerUpType type) const;
    // Does nothing for a type that has no template.
    void SpawnPowerUp(Utils::ShortGuid guid, PowerUpType type, Vector3 position);
    void Clean();

private:
    PowerUpConfig _powerUpConfig;
    std::vector<Template<PowerUpBehaviour>> _templates;
};
}
