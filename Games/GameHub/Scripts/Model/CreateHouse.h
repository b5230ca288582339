#pragma once

#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Engine/Reactive/Property.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IGameInfoProvider;
}

namespace Corvalenta::GameHub
{
// Builds the player's own house from its saved record. A room whose saved game does not exist any more is empty, and a
// room with a negative price is not for sale.
std::unique_ptr<HouseState> CreateHouseFromSaveState(const HouseConfig& config, const GameHubSaveState& record,
                                                     const Application::IGameInfoProvider& games,
                                                     ReadOnlyProperty<bool> isExitZoneAvailable,
                                                     ReadOnlyProperty<bool> hasNewGamesAvailableAtOtherHouses);

// Builds a friend's house. Its rooms hold the first games of the unlock order, whether the player has these games or
// not.
std::unique_ptr<HouseState>
CreateHouseFromSocialPlayerConfig(const HouseConfig& config, const SocialPlayerConfig& host,
                                  const std::vector<Application::GameUnlockRequirement>& unlocks);
}
