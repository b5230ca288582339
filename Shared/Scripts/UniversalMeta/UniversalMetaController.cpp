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

UniversalMetaController::UniversalMetaController(BusyLocks& busyLocks, MetaScreen& screen, MetaScreenFlows& flows,
                                                 PendingProcesses& pending, IAdsController& ads,
                                                 IBoostPassController& boostPass, IBoostTokensController& boostTokens,
                                                 IGameSelectionController& gameSelection, IGameInfoProvider& gameInfos,
                                                 ILoadingScreenController& loadingScreen,
                                                 IMissionRoadController& missionRoad,
                                                 ITweenedIconsController& tweenedIcons, IUIBlockerController& uiBlocker,
                                                 IUIController& ui, GameId gameId, CancellationToken lifetime)
    : _busyLocks(busyLocks),
      _screen(screen),
      _flows(flows),
      _pending(pending),
      _ads(ads),
      _boostPass(boostPass),
      _boostTokens(boostTokens),
      _gameSelection(gameSelection),
      _gameInfos(gameInfos),
      _loadingScreen(loadingScreen),
      _missionRoad(missionRoad),
      _tweenedIcons(tweenedIcons),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _gameId(std::move(gameId)),
      _defaultTweenedIconSourceKey("UniversalMetaController:DefaultTweenedIconSource", std::move(lifetime))
{
}

void UniversalMetaController::Initialize()
{
    // It has no state, and the shell's own stars may still fly from it when the game has gone.
    static ScreenCenterTweenedIconsSource screenCenter;

    _gameSelection.NextGameRequested().Subscribe(this, &UniversalMetaController::TrySwitchToNextGame);
    _iconSources.push_back(_tweenedIcons.RegisterSource(_defaultTweenedIconSourceKey, screenCenter));
    _iconSources.push_back(_tweenedIcons.RegisterSource(_missionRoad.GenericTweenedIconsSourceKey(), screenCenter));
}

const ReadOnlyProperty<bool>& UniversalMetaController::IsBusy() const
{
    return _busyLocks.IsBusy();
}

Stream<bool> UniversalMetaController::IsGameBlocked() const
{
    const auto isInputBlocked =
        Map(_uiBlocker.CurrentBlockType(), [](UIBlockType type) { return type == UIBlockType::Blocked; });
    return OrLatest(IsBusy(), _ads.IsShowingAd(), isInputBlocked, _ui.HasBlockingUIRoots());
}

void UniversalMetaController::TrySwitchToNextGame(const GameId& gameId)
{
    if (gameId != _gameId)
    {
        _nextGame.Raise(gameId);
    }
}

Task<GameId> UniversalMetaController::RunUntilNextGame(CreateRunTaskDelegate taskCreator, CancellationToken ct)
{
    const auto isChosen = std::make_shared<bool>(false);
    co_return co_await Race(
        [&](CancellationToken run) { return WaitForNextGameAndShowLoadingScreen(isChosen, std::move(run)); },
        [&](CancellationToken run) { return RunLoop(std::move(taskCreator), isChosen, std::move(run)); });
}

Task<GameId> UniversalMetaController::WaitForNextGameAndShowLoadingScreen(std::shared_ptr<bool> isChosen,
                                                                          CancellationToken ct)
{
    // Noted by a subscriber of its own, and so before any of the loop's has heard of the choice.
    _nextGame.Subscribe(ct, [isChosen] { *isChosen = true; });
    const GameId next = co_await Next(_nextGame);
    co_await _loadingScreen.ShowLoadingScreenWithGameInfo(_gameInfos.GetGameInfo(next), ct);
    co_return next;
}

Task<GameId> UniversalMetaController::RunLoop(CreateRunTaskDelegate loop, std::shared_ptr<const bool> isChosen,
                                              CancellationToken ct)
{
    co_await loop(ct);
    ct.ThrowIfCancelled();
    // The player's choice holds, also where the loop ends while the cover is still coming up.
    if (*isChosen)
    {
        co_await Forever();
    }
    co_return _gameId;
}

Task<> UniversalMetaController::OpenUniversalMetaUI(CancellationToken ct)
{
    return _screen.Open(_neverInFocusMode, std::move(ct));
}

Task<> UniversalMetaController::OpenUniversalMetaUI(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct)
{
    return _screen.Open(std::move(isInFocusMode), std::move(ct));
}

Task<> UniversalMetaController::HandleAnyPendingProcess(CancellationToken ct)
{
    return _pending.RunPass(std::move(ct));
}

Task<> UniversalMetaController::GainStarPassPoints(int amount, Utils::BreadCrumb breadCrumb,
                                                   const TweenedIconsSourceKey* tweenedIconsSourceKey,
                                                   CancellationToken ct)
{
    _missionRoad.GainPoints(amount, _gameId, breadCrumb.ToString());
    return FlyIcons(tweenedIconsSourceKey, _missionRoad.GenericTweenedIconsTargetKey(), amount, std::move(ct));
}

Task<bool> UniversalMetaController::TrySpendBoostTokens(int count, std::vector<SaveStateCommand> successCommands,
                                                        Utils::BreadCrumb breadCrumb, bool isForcedUsage,
                                                        const TweenedIconsSourceKey* tweenedIconsSourceKey,
                                                        CancellationToken ct)
{
    const bool isSpent =
        co_await _boostTokens.TryUseTokens(count, std::move(successCommands), std::move(breadCrumb), isForcedUsage, ct);
    // The meta screen has no counter of the boost pass; a game may bring one.
    if (isSpent && _tweenedIcons.GetTarget(_boostPass.GenericTweenedIconsTargetKey()))
    {
        FlyIcons(tweenedIconsSourceKey, _boostPass.GenericTweenedIconsTargetKey(), count, ct).Forget();
    }
    co_return isSpent;
}

void UniversalMetaController::OpenShop(Utils::BreadCrumb source)
{
    _flows.OpenShop(std::move(source));
}

Task<> UniversalMetaController::FlyIcons(const TweenedIconsSourceKey* source, const TweenedIconsTargetKey& target,
                                         int amount, CancellationToken ct)
{
    return _tweenedIcons.PlayAnimation(source ? *source : _defaultTweenedIconSourceKey, target, amount,
                                       CancellationSource{ct, DestructionToken()}.Token());
}
}
