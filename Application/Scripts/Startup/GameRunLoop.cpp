#include "Application/Scripts/Startup/GameRunLoop.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameSelection/SetGameVisitedCommand.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/IStatsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/Popups/GenericErrorPopupUI.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Scripts/UserFunnel/IUserFunnelAnalyticsController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Tasks/TaskScope.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// How long a game may take to end by itself after the next game's cover has been shown.
constexpr double SecondsToLeave = 1;
// After this many failures the player may choose another game, because this one may fail at every start.
constexpr int MostFailuresInARow = 2;
constexpr std::string_view FailuresInARowKey = "GameRunLoop.FailuresInARow";

// Owns the running game and everything that belongs to it. The game is destroyed behind the loading cover, however its
// run ends.
class RunningGame
{
public:
    RunningGame(ILoadingScreenController& loadingScreen, CancellationToken ct)
        : _loadingScreen(loadingScreen), _ct(std::move(ct))
    {
    }
    RunningGame(const RunningGame&) = delete;
    RunningGame& operator=(const RunningGame&) = delete;
    ~RunningGame()
    {
        // If the application is ending, the cover may be gone already.
        if (!_ct.IsCancelled())
        {
            _loadingScreen.EnforceLoadingScreen();
        }
        if (Context)
        {
            Destroy(Context->GetNode());
        }
    }

    Ref<GameContext> Context;

private:
    ILoadingScreenController& _loadingScreen;
    CancellationToken _ct;
};
}

GameRunLoop::GameRunLoop(Services services) : _services(services) {}

Task<> GameRunLoop::Run(GameId next, CancellationToken ct)
{
    while (!ct.IsCancelled())
    {
        co_await _services.LoadingScreen.ShowLoadingScreenWithGameInfo(_services.GameInfoProvider.GetGameInfo(next),
                                                                       ct);
        next = co_await RunGame(next, ct);
        co_await ReleaseUnused();
        // The game may have stopped the clock before it ended.
        _services.Time.SetTimeScale(1);
        co_await NextFrame();
        if (FailuresInARow() >= MostFailuresInARow)
        {
            next = co_await ChooseGame(next, ct);
        }
        _services.Ads.TryPreloadRewardedAd(ct).Forget();
        _services.Ads.TryPreloadInterstitialAd(ct).Forget();
    }
}

Task<GameId> GameRunLoop::RunGame(GameId gameId, CancellationToken ct)
{
    const GameFactories::Function* const create = _services.Factories.Find(gameId);
    if (!create)
    {
        LogError("Attempt to run unknown game: {}", gameId.ToString());
        co_return gameId;
    }

    RunningGame game(_services.LoadingScreen, ct);
    std::exception_ptr error;
    try
    {
        game.Context = (*create)();
        RecordEntry(gameId);
        GameId next = co_await Play(*game.Context, ct);
        _services.MissionSystem.FlushMissionState();
        SetFailuresInARow(0);
        co_return next;
    }
    catch (...)
    {
        if (ct.IsCancelled())
        {
            // The game has run until the program was closed: that is no failure.
            SetFailuresInARow(0);
            _services.MissionSystem.FlushMissionState();
            throw;
        }
        error = std::current_exception();
    }
    LogError("The game '{}' failed and begins anew: {}", gameId.ToString(), Corvalenta::Describe(error));
    SetFailuresInARow(FailuresInARow() + 1);
    _services.LoadingScreen.EnforceLoadingScreen();
    co_await _services.UI.ShowUI(std::make_shared<GenericErrorPopupUIHandle>(error), ct);
    co_return gameId;
}

Task<GameId> GameRunLoop::ChooseGame(GameId failing, CancellationToken ct)
{
    GameId chosen = failing;
    const Subscription choices =
        _services.GameSelection.NextGameRequested().Subscribe([&chosen](const GameId& game) { chosen = game; });
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    co_await _services.BottomMetaBar.ShowGameSelection(ct);
    // If the player tries the same game again, its failures continue to be counted.
    if (chosen != failing)
    {
        SetFailuresInARow(0);
    }
    co_return chosen;
}

int GameRunLoop::FailuresInARow() const
{
    return _services.DevicePreferences.GetInt(FailuresInARowKey);
}

void GameRunLoop::SetFailuresInARow(int count)
{
    _services.DevicePreferences.SetInt(FailuresInARowKey, count);
    _services.DevicePreferences.Save();
}

// Runs the game until it ends by itself or the player has chosen another one. A game that ignores that choice is
// cancelled.
Task<GameId> GameRunLoop::Play(GameContext& game, CancellationToken ct)
{
    std::optional<GameId> requested;
    CancellationSource run{ct};
    TaskScope watch(ct);
    watch.Run(
        [&, run](CancellationToken token) mutable -> Task<>
        {
            co_await AwaitAnotherGame(game.GetGameId(), requested, token);
            run.Cancel();
        });
    try
    {
        const GameId next = co_await game.Run(run.Token());
        co_return requested.value_or(next);
    }
    catch (const Cancelled&)
    {
        if (ct.IsCancelled() || !requested)
        {
            throw;
        }
    }
    co_return *requested;
}

// Waits until the player has chosen another game, and then until the running game has had time to end by itself.
Task<> GameRunLoop::AwaitAnotherGame(GameId running, std::optional<GameId>& requested, CancellationToken ct)
{
    requested = co_await Next(_services.GameSelection.NextGameRequested(),
                              [running](const GameId& id) { return id != running; });
    // The cover hides the game from here on, so its time stands still. The standstill ends with this function, because
    // the game's clean-up may wait on that time.
    const Standstill standstill;
    co_await _services.LoadingScreen.ShowLoadingScreenWithGameInfo(_services.GameInfoProvider.GetGameInfo(*requested),
                                                                   ct);
    co_await Delay(SecondsToLeave, TimeBase::Unscaled);
}

// The order matters: some of these calls read what an earlier one has saved.
void GameRunLoop::RecordEntry(const GameId& gameId)
{
    const int count = _services.Stats.IncreaseEnteredGameCount(gameId);
    if (!_services.SaveState.GetCurrentState().GetFirstVisitedGame())
    {
        _services.Analytics.SetUserProperty({UserProperties::FirstGameId, gameId.ToString()});
        _services.SaveState.ModifyState(SetFirstVisitedGameCommand{gameId});
    }
    _services.Analytics.SetUserProperty({UserProperties::GameId, gameId.ToString()});
    _services.ApplicationAnalytics.SendStartGame(gameId, count);
    _services.UserFunnelAnalytics.HandleStartGame();
    if (IsForcedSecondGame(gameId))
    {
        _services.Analytics.SetUserProperty({UserProperties::ForcedSecondGame, gameId.ToString()});
    }
    _services.SaveState.ModifyState(SetCurrentGameCommand{gameId});
    _services.GameSelection.LockInCurrentPromotedGamePath();
    _services.SaveState.ModifyState(SetGameVisitedCommand{gameId});
    _services.InterstitialAds.NewGameStarted();
}

bool GameRunLoop::IsForcedSecondGame(const GameId& gameId) const
{
    if (!_services.RemoteConfig.GetBooleanValue(RemoteConfigKeys::ForceSecondGame).value_or(false))
    {
        return false;
    }
    const auto unlocks = _services.GameUnlocking.GetUnlocks();
    return unlocks.size() > 1 && unlocks[1].Game == gameId &&
           std::ranges::count(_services.SaveState.GetCurrentState().GetVisitedGames(), gameId) == 0;
}
}
