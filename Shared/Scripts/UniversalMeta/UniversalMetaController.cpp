/*
 * Implements what a game can ask of the meta: to run until another game is chosen, to open the
 * meta screen, to gain star pass points and to spend boost tokens. Several calls are simply passed
 * on to the service that does the work. The switch between games is handled here: a request
 * becomes an event, the wait for that event races against the game's own loop, and the winner
 * supplies the id of the game to run next. Icons for gained points and spent tokens fly from a
 * default source if the caller names none.
 */
#include "Shared/Scripts/UniversalMeta/UniversalMetaController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"
#include "Shared/Scripts/UniversalMeta/MetaScreen.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenFlows.h"
#include "Shared/Scripts/UniversalMeta/PendingProcesses.h"

namespace Corvalenta::Shared
{
using namespace Application;

UniversalMetaController::UniversalMetaController(Services services, Application::GameId gameId,
                                                 CancellationToken lifetime)
    : _services(services),
      _gameId(std::move(gameId)),
      _defaultTweenedIconSourceKey("UniversalMetaController:DefaultTweenedIconSource", std::move(lifetime))
{
}

void UniversalMetaController::Initialize()
{
    // Static, because stars of the shell may still fly from this source after the game has ended. It has no state.
    static ScreenCenterTweenedIconsSource screenCenter;

    _services.GameSelection.NextGameRequested().Subscribe(this, &UniversalMetaController::TrySwitchToNextGame);
    // Both keys share one source object. The returned scopes are kept, because a registration
    // lasts only as long as its scope.
    _iconSources.push_back(_services.TweenedIcons.RegisterSource(_defaultTweenedIconSourceKey, screenCenter));
    _iconSources.push_back(
        _services.TweenedIcons.RegisterSource(_services.MissionRoad.GenericTweenedIconsSourceKey(), screenCenter));
}

const ReadOnlyProperty<bool>& UniversalMetaController::IsBusy() const
{
    return _services.Locks.IsBusy();
}

Stream<bool> UniversalMetaController::IsGameBlocked() const
{
    const auto isInputBlocked =
        Map(_services.UIBlocker.CurrentBlockType(), [](UIBlockType type) { return type == UIBlockType::Blocked; });
    // One reason is enough, so the game stays blocked when an ad ends while a busy lock is still
    // held. Of the block types only `Blocked` counts as a reason.
    return OrLatest(IsBusy(), _services.Ads.IsShowingAd(), isInputBlocked, _services.UI.HasBlockingUIRoots());
}

void UniversalMetaController::TrySwitchToNextGame(const GameId& gameId)
{
    // A request for the game that is already running is dropped, so it neither shows a loading
    // screen nor ends the loop.
    if (gameId != _gameId)
    {
        _nextGame.Raise(gameId);
    }
}

Task<GameId> UniversalMetaController::RunUntilNextGame(CreateRunTaskDelegate taskCreator, CancellationToken ct)
{
    // Shared by both branches of the race: the waiting one sets it and the loop reads it when it
    // ends. The subscription holds it too, so it has to live as long as the last of them and
    // cannot be a local variable. The lambdas below may capture by reference, because this
    // coroutine is suspended, not finished, while they run.
    const auto isChosen = std::make_shared<bool>(false);
    co_return co_await Race(
        [&](CancellationToken run) { return WaitForNextGameAndShowLoadingScreen(isChosen, std::move(run)); },
        [&](CancellationToken run) { return RunLoop(std::move(taskCreator), isChosen, std::move(run)); });
}

Task<GameId> UniversalMetaController::WaitForNextGameAndShowLoadingScreen(std::shared_ptr<bool> isChosen,
                                                                          CancellationToken ct)
{
    // This subscription exists before the loop starts, so `isChosen` is set before any subscriber in the loop can end
    // the loop.
    _nextGame.Subscribe(ct, [isChosen] { *isChosen = true; });
    // Only the first request is awaited. Another one that comes while the loading screen opens
    // does not change the result.
    const GameId next = co_await Next(_nextGame);
    // This branch cannot win the race before the loading screen is shown, so a choice does not cut
    // off the running game in plain sight.
    co_await _services.LoadingScreen.ShowLoadingScreenWithGameInfo(_services.GameInfos.GetGameInfo(next), ct);
    co_return next;
}

Task<GameId> UniversalMetaController::RunLoop(CreateRunTaskDelegate loop, std::shared_ptr<const bool> isChosen,
                                              CancellationToken ct)
{
    co_await loop(ct);
    // A loop may also return normally after it was cancelled. Without this check that would look
    // like a loop that ended by itself, and this game's id would be returned.
    ct.ThrowIfCancelled();
    // If the player has chosen another game, that choice counts, even if the loop ends before the loading screen is
    // shown.
    if (*isChosen)
    {
        // Leaves the race to the other branch, which is still showing the loading screen. If game
        // B is chosen while A runs and A's loop ends at once, returning here would make A the
        // result and lose the choice.
        co_await Forever();
    }
    co_return _gameId;
}

Task<> UniversalMetaController::OpenUniversalMetaUI(CancellationToken ct)
{
    return _services.Screen.Open(_neverInFocusMode, std::move(ct));
}

Task<> UniversalMetaController::OpenUniversalMetaUI(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct)
{
    return _services.Screen.Open(std::move(isInFocusMode), std::move(ct));
}

Task<> UniversalMetaController::HandleAnyPendingProcess(CancellationToken ct)
{
    return _services.Pending.RunPass(std::move(ct));
}

Task<> UniversalMetaController::GainStarPassPoints(int amount, Utils::BreadCrumb breadCrumb,
                                                   const TweenedIconsSourceKey* tweenedIconsSourceKey,
                                                   CancellationToken ct)
{
    _services.MissionRoad.GainPoints(amount, _gameId, breadCrumb.ToString());
    // The points are booked before the icons start, so they count even if the flight is cancelled.
    // The returned task covers only the flight.
    return FlyIcons(tweenedIconsSourceKey, _services.MissionRoad.GenericTweenedIconsTargetKey(), amount, std::move(ct));
}

Task<bool> UniversalMetaController::TrySpendBoostTokens(int count, std::vector<SaveStateCommand> successCommands,
                                                        Utils::BreadCrumb breadCrumb, bool isForcedUsage,
                                                        const TweenedIconsSourceKey* tweenedIconsSourceKey,
                                                        CancellationToken ct)
{
    // `ct` is copied here and not moved, because the flight of the icons below needs it again.
    const bool isSpent = co_await _services.BoostTokens.TryUseTokens(count, std::move(successCommands),
                                                                     std::move(breadCrumb), isForcedUsage, ct);
    // The meta screen has no counter for the boost pass, but a game may have one.
    if (isSpent && _services.TweenedIcons.GetTarget(_services.BoostPass.GenericTweenedIconsTargetKey()))
    {
        // Not awaited, so the caller learns that the tokens are spent while the icons are still in
        // the air.
        FlyIcons(tweenedIconsSourceKey, _services.BoostPass.GenericTweenedIconsTargetKey(), count, ct).Forget();
    }
    co_return isSpent;
}

void UniversalMetaController::OpenShop(Utils::BreadCrumb source)
{
    _services.Flows.OpenShop(std::move(source));
}

Task<> UniversalMetaController::FlyIcons(const TweenedIconsSourceKey* source, const TweenedIconsTargetKey& target,
                                         int amount, CancellationToken ct)
{
    // The flight ends with the caller's token or with this controller, whichever comes first. The
    // second matters for flights that nobody awaits.
    return _services.TweenedIcons.PlayAnimation(source ? *source : _defaultTweenedIconSourceKey, target, amount,
                                                CancellationSource{ct, DestructionToken()}.Token());
}
}
