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
// The player's own house. A saved game that the program does not have leaves its room empty, and a room with a negative
// cost is not for sale.
std::unique_ptr<HouseState> CreateHouseFromSaveState(const HouseConfig& config, const GameHubSaveState& record,
                                                     const Application::IGameInfoProvider& games,
                                                     ReadOnlyProperty<bool> isExitZoneAvailable,
                                                     ReadOnlyProperty<bool> hasNewGamesAvailableAtOtherHouses);

// A friend's rooms hold the first games of the unlock order, whether the player has them or not.
std::unique_ptr<HouseState>
CreateHouseFromSocialPlayerConfig(const HouseConfig& config, const SocialPlayerConfig& host,
                                  const std::vector<Application::GameUnlockRequirement>& unlocks);
}
