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

// Holds the pick-ups of the level as its children.
class PowerUpEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    TimeSpan DurationOf(PowerUpType type) const;
    // A type without a template shows nothing.
    void SpawnPowerUp(Utils::ShortGuid guid, PowerUpType type, Vector3 position);
    void Clean();

private:
    PowerUpConfig _powerUpConfig;
    std::vector<Template<PowerUpBehaviour>> _templates;
};
}
