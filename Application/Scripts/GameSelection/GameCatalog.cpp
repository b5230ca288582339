/*
 * Combines the unlocking rules, the games' information, the save state and the configuration into
 * lists of games. `Setup` has to finish before the loaded configuration and promoted games are
 * used. `GameList` makes the full list, which callers then pass to `CarouselGames` or `DailyMix`
 * to get a selection, so both work on the same snapshot.
 */
#include "Application/Scripts/GameSelection/GameCatalog.h"

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
constexpr int DailyMixSize = 3;
}

GameCatalog::GameCatalog(IGameInfoProvider& gameInfoProvider, IGameUnlockingController& gameUnlocking,
                         ISaveStateController& saveState, IRemoteConfigController& remoteConfig, ITimeController& time,
                         IAddressableResourcesProvider<GameSelectionConfig>& configProvider,
                         IAddressableResourcesProvider<PromotedGamesConfig>& promotedGamesProvider)
    : _gameInfoProvider(gameInfoProvider),
      _gameUnlocking(gameUnlocking),
      _saveState(saveState),
      _remoteConfig(remoteConfig),
      _time(time),
      _configProvider(configProvider),
      _promotedGamesProvider(promotedGamesProvider)
{
}

Task<> GameCatalog::Setup(CancellationToken ct)
{
    // The two loads don't depend on each other, so they are awaited together. The members are set
    // only after both are done.
    auto [config, promotedGames] = co_await WhenAll(_configProvider.Get(ct), LoadPromotedGamesConfig(ct));
    _config = config ? *config : GameSelectionConfig();
    _promotedGames = std::move(promotedGames);
}

// The remote value comes first, then the asset, and then an empty list. A remote value that names
// no game counts as missing. The result is only returned, and it is `Setup` that stores it.
Task<PromotedGamesConfig> GameCatalog::LoadPromotedGamesConfig(CancellationToken ct)
{
    if (const auto key = _remoteConfig.GetStringValue(RemoteConfigKeys::PromotedGames))
    {
        if (const auto generated =
                PromotedGamesConfigBuilder::TryBuildUnlockOrderConfigFromKey(*key, _gameInfoProvider))
        {
            co_return *generated;
        }
    }
    const PromotedGamesConfig* const asset = co_await _promotedGamesProvider.Get(ct);
    co_return asset ? *asset : PromotedGamesConfig();
}

std::vector<GameUnlockingInfo> GameCatalog::GameList() const
{
    // All entries share this one stream, and each filters it for its own game.
    const Stream<GameId> unlockings = ToStream(_gameUnlocking.NewAvailableGame());
    std::vector<GameUnlockingInfo> games;
    for (const GameUnlockRequirement& requirement : _gameUnlocking.GetUnlocks())
    {
        // Games without information are left out, so `GameInfo` is never null in the list.
        if (const IGameInfo* const game = _gameInfoProvider.GetGameInfo(requirement.Game))
        {
            // The id is captured by value because the filter is used after this loop has ended. A
            // game is new as long as it has no saved state.
            const auto isThisGame = [id = requirement.Game](const GameId& unlocked) { return unlocked == id; };
            games.push_back({.GameInfo = game,
                             .UnlockTime = requirement.UnlockTime,
                             .IsNew = !_saveState.HasState(requirement.Game),
                             .IsUnlocked = requirement.Unlocked,
                             .HasBecomeAvailable = Where(unlockings, isThisGame)});
        }
    }
    return games;
}

std::vector<GameId> GameCatalog::CarouselGames(const std::vector<GameUnlockingInfo>& gameList) const
{
    std::vector<GameId> games;
    // Going through the promoted games, not `gameList`, keeps the order of the configuration.
    for (const GameId& promoted : _promotedGames.Games)
    {
        const auto entry = std::ranges::find(gameList, promoted, &GameUnlockingInfo::Id);
        if (entry != gameList.end() && entry->IsUnlocked)
        {
            games.push_back(promoted);
        }
    }
    return games;
}

std::vector<GameId> GameCatalog::DailyMix(std::vector<GameUnlockingInfo> gameList) const
{
    // The seed is derived from the day, so the same list gives the same games until the next day.
    // A list with other entries or another order can give different ones. `gameList` is a copy, so
    // the caller's order isn't changed.
    Random(static_cast<std::uint64_t>(_time.SeedByDay())).Shuffle(gameList);
    std::vector<GameId> games;
    // Takes the whole list if it has fewer than three games. Locked games aren't filtered out.
    for (const GameUnlockingInfo& entry : std::views::take(gameList, DailyMixSize))
    {
        games.push_back(entry.Id());
    }
    return games;
}

bool GameCatalog::HasReachedStarPassLevel(int level) const
{
    const auto& road = _saveState.GetCurrentState().MissionRoadSaveState;
    // For level 4, three completed steps on the first road aren't enough, but one completed road
    // is, even with no steps on the next. Without a saved road no level is reached, not even 0.
    return road.Exists() && (road->CompletedRoadsCount > 0 || road->CompletedStepsCount >= level);
}
}
