/*
 * Declares one service with three entry points. `Initialize` and `Dispose` frame its lifetime,
 * `Setup` is the asynchronous step that other code reaches through `IGameLeaderboardsController`,
 * and `Get` is asked with a game's id for the feature of that game. `OnPointsGained` takes the
 * mission road command that reports gained points.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameLeaderboards/IGameLeaderboardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionGameFeature.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class IAvatarsController;
class IGameSelectionController;
class ISaveStateController;
class ITimeController;
struct GameLeaderboardConfig;
struct GameLeaderboardsConfig;
struct MissionRoadGainPointsCommand;

// Shows a leaderboard on each game's page. The player's score in a game is the number of mission road points gained in
// it.
class GameLeaderboardsController final : public Service,
                                         public IGameLeaderboardsController,
                                         public IGameSelectionGameFeatureProvider,
                                         public IInitializable,
                                         public IDisposable
{
public:
    GameLeaderboardsController(IGameSelectionController& gameSelection, ISaveStateController& saveState,
                               ITimeController& time, IAddressableResourcesProvider<GameLeaderboardsConfig>& config,
                               IAddressableResourcesProvider<GameLeaderboardConfig>& opponents,
                               IAvatarsController& avatars, IPlatform& platform);

    void Initialize() override;
    // Ending the scope is the whole clean-up, so anything registered for this object's lifetime
    // has to go into `_registration`.
    void Dispose() override { _registration.End(); }
    Task<> Setup(CancellationToken ct) override;
    std::shared_ptr<IGameSelectionGameFeature> Get(const GameId& gameId) override;

private:
    void OnPointsGained(const MissionRoadGainPointsCommand& command);

    // The references are borrowed, not owned, so these services must outlive the controller.
    IGameSelectionController& _gameSelection;
    ISaveStateController& _saveState;
    ITimeController& _time;
    IAddressableResourcesProvider<GameLeaderboardsConfig>& _config;
    // Unlike `_config`, this resource is bound as one that may be missing, so code that loads
    // opponents has to cope with getting none.
    IAddressableResourcesProvider<GameLeaderboardConfig>& _opponents;
    IAvatarsController& _avatars;
    IPlatform& _platform;
    Utils::Scope _registration;
};
}
