#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameSelection/Config/GameSelectionConfig.h"
#include "Application/Scripts/GameSelection/Config/PromotedGamesConfig.h"
#include "Application/Scripts/GameSelection/GameUnlockingInfo.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IGameUnlockingController;
class IRemoteConfigController;
class ISaveStateController;
class ITimeController;

// Lists the games that the player can choose from, and the ones that are promoted.
class GameCatalog final : public Service
{
public:
    GameCatalog(IGameInfoProvider& gameInfoProvider, IGameUnlockingController& gameUnlocking,
                ISaveStateController& saveState, IRemoteConfigController& remoteConfig, ITimeController& time,
                IAddressableResourcesProvider<GameSelectionConfig>& configProvider,
                IAddressableResourcesProvider<PromotedGamesConfig>& promotedGamesProvider);

    // Loads the configuration and the promoted games. Before that, `Config` has its default values and no game is
    // promoted.
    Task<> Setup(CancellationToken ct);
    const GameSelectionConfig& Config() const { return _config; }
    const PromotedGamesConfig& PromotedGames() const { return _promotedGames; }
    // Loads the promoted games again, because the remote value may have arrived after `Setup`.
    Task<PromotedGamesConfig> LoadPromotedGamesConfig(CancellationToken ct);

    // The games of `IGameUnlockingController::GetUnlocks`: locked ones too, in the order in which they open.
    std::vector<GameUnlockingInfo> GameList() const;
    // The promoted games that are in `gameList` and unlocked.
    std::vector<GameId> CarouselGames(const std::vector<GameUnlockingInfo>& gameList) const;
    // Three random games of `gameList`. They stay the same all day.
    std::vector<GameId> DailyMix(std::vector<GameUnlockingInfo> gameList) const;

    bool HasReachedStarPassLevel(int level) const;

private:
    IGameInfoProvider& _gameInfoProvider;
    IGameUnlockingController& _gameUnlocking;
    ISaveStateController& _saveState;
    IRemoteConfigController& _remoteConfig;
    ITimeController& _time;
    IAddressableResourcesProvider<GameSelectionConfig>& _configProvider;
    IAddressableResourcesProvider<PromotedGamesConfig>& _promotedGamesProvider;

    GameSelectionConfig _config;
    PromotedGamesConfig _promotedGames;
};
}
