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

// Which games are on offer, which of them are put forward, and from when on.
class GameCatalog final : public Service
{
public:
    GameCatalog(IGameInfoProvider& gameInfoProvider, IGameUnlockingController& gameUnlocking,
                ISaveStateController& saveState, IRemoteConfigController& remoteConfig, ITimeController& time,
                IAddressableResourcesProvider<GameSelectionConfig>& configProvider,
                IAddressableResourcesProvider<PromotedGamesConfig>& promotedGamesProvider);

    // Until then, and where an asset is missing, the configuration has its defaults and no game is promoted.
    Task<> Setup(CancellationToken ct);
    const GameSelectionConfig& Config() const { return _config; }
    const PromotedGamesConfig& PromotedGames() const { return _promotedGames; }
    // As they are now: the remote value may have arrived since the start.
    Task<PromotedGamesConfig> LoadPromotedGamesConfig(CancellationToken ct);

    // Locked ones too, in the order in which they open.
    std::vector<GameUnlockingInfo> GameList() const;
    // The promoted games of the list that are unlocked.
    std::vector<GameId> CarouselGames(const std::vector<GameUnlockingInfo>& gameList) const;
    // Three of the list, the same all day.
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
