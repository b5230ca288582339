/*
 * Creates pick-ups as children of its own node, from the first template whose kind matches, and
 * knows how long each power-up lasts.
 */
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpEngine.h"

#include "Engine/Fields/Fields.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
FIELDS(PowerUpConfig, ChoppingSpeedUpDurationMinutes, MovementSpeedUpDurationMinutes)
COMPONENT(PowerUpEngine, Component, _powerUpConfig, _templates)

TimeSpan PowerUpEngine::DurationOf(PowerUpType type) const
{
    // Every type but `SpeedBoost` gets the chopping duration, even `Magnet`. The default of 0.5
    // minutes gives 30 seconds.
    return TimeSpan::FromMinutes(type == PowerUpType::SpeedBoost ? _powerUpConfig.MovementSpeedUpDurationMinutes
                                                                 : _powerUpConfig.ChoppingSpeedUpDurationMinutes);
}

void PowerUpEngine::SpawnPowerUp(Utils::ShortGuid guid, PowerUpType type, Vector3 position)
{
    const auto found = std::ranges::find(_templates, type, [](const auto& each) { return each->Kind(); });
    if (found != _templates.end())
    {
        found->Instantiate(GetNode(), {position}).Appear(guid);
    }
}

void PowerUpEngine::Clean()
{
    // Clears every child, so nothing that should outlast a level may be placed under this node.
    Utils::DestroyChildren(GetNode());
}
}
