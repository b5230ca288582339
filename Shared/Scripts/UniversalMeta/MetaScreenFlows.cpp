/*
 * Runs one coroutine for each view that the meta screen can open. Each holds its busy lock in a
 * local scope, so the lock is released when the coroutine ends, whether the view was closed or
 * `_lifetime` was cancelled. The flows for game selection, the star road and the boost pass also
 * clear their button's highlight before they open the view. Claiming a mission needs one more
 * piece of state, `_isClaimingMission`, which `ClaimMission` sets and the tap handler reads.
 */
#include "Shared/Scripts/UniversalMeta/MetaScreenFlows.h"

#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"

namespace Corvalenta::Shared
{
using namespace Application;

MetaScreenFlows::MetaScreenFlows(BusyLocks& busyLocks, MetaScreenState& screen,
                                 IUniversalBottomMetaBarController& bottomBar, IGameSelectionController& gameSelection,
                                 IBoostPassController& boostPass, IMissionRoadController& missionRoad,
                                 IMissionSystemController& missionSystem, IPremiumIAPBundleController& bundles,
                                 ISettingsController& settings, ISaveStateController& saveState,
                                 ITweenedIconsController& tweenedIcons, GameId gameId, CancellationToken lifetime)
    : _busyLocks(busyLocks),
      _screen(screen),
      _bottomBar(bottomBar),
      _gameSelection(gameSelection),
      _boostPass(boostPass),
      _missionRoad(missionRoad),
      _missionSystem(missionSystem),
      _bundles(bundles),
      _settings(settings),
      _saveState(saveState),
      _tweenedIcons(tweenedIcons),
      _gameId(std::move(gameId)),
      _lifetime(std::move(lifetime))
{
}

void MetaScreenFlows::OnTapMissionButton()
{
    // While the reward is being claimed the mission still counts as complete, so a second tap must be ignored.
    const auto& mission = _missionSystem.CurrentMission().Get();
    // There may be no current mission, so the null check has to come first.
    if (mission && mission->IsComplete() && !_isClaimingMission)
    {
        ClaimMission().Forget();
    }
}

void MetaScreenFlows::OnBackButton()
{
    // Acts like the games button, but only when no other view is open and the player is not in
    // focus mode, in which that button is hidden or disabled.
    if (_gameSelection.IsGameSelectionAvailable() && !_busyLocks.IsBusy() && !_screen.IsInFocusMode())
    {
        OnGameSelectionButton();
    }
}

Task<> MetaScreenFlows::ShowGameSelection()
{
    // The path is scheduled only for a player who is not in a promoted game already and has not
    // seen the tutorial.
    if (!_gameSelection.IsPlayingPromotedGame() &&
        !_saveState.GetCurrentState().GameSelectionSaveState->HasSeenGameSelectionTutorial)
    {
        // The highlight has to be read before it is cleared below. Otherwise the source would
        // always be "organic-button".
        _gameSelection.SchedulePromotedGamePath(_screen.IsGameSelectionHighlightRequired ? "forced-button"
                                                                                         : "organic-button");
    }
    // While this is held, `HandleAnyPendingProcess` does nothing, so no offer or reward appears
    // over the open view.
    const Utils::Scope busy = _busyLocks.MarkAsBusy(BusyLocks::GameSelection);
    // While a highlight is shown, only the highlighted button can be touched, so it has to go
    // before the view opens.
    _screen.IsGameSelectionHighlightRequired.Set(false);
    co_await _bottomBar.ShowGameSelection(_lifetime);
}

Task<> MetaScreenFlows::ShowShop(Utils::BreadCrumb source)
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    co_await _bottomBar.ShowShop(std::move(source), _lifetime);
    // The free reward may have been claimed in the shop, so the notification is checked again
    // after closing.
    _screen.CheckForShopNotification();
}

Task<> MetaScreenFlows::ShowSettings()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    co_await _settings.ShowSettingsUI(_lifetime);
}

Task<> MetaScreenFlows::ShowFirstPurchaseOffer()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    co_await _bundles.ShowUpsellPopupForPremiumBundle(_gameId.ToString(), _lifetime);
}

Task<> MetaScreenFlows::ShowNoAdsOffer()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    co_await _bundles.ShowUpsellPopupForNoAds(_gameId.ToString(), _lifetime);
}

Task<> MetaScreenFlows::ShowStarRoad()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy(BusyLocks::MissionRoad);
    _screen.IsMissionRoadHighlightRequired.Set(false);
    co_await _bottomBar.ShowStarRoad(_lifetime);
}

Task<> MetaScreenFlows::ShowBoostPass()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy(BusyLocks::BoostPass);
    // Stars that are won meanwhile wait, and fly when their counter is visible again.
    const auto heldStars = _tweenedIcons.SuspendAnimationsFor(_missionRoad.GenericTweenedIconsTargetKey(), _lifetime);
    _screen.IsBoostPassHighlightRequired.Set(false);
    co_await _boostPass.ShowUI(_gameId, {"um_ui", "boost_pass"}, _lifetime);
    // `busy` is still held here, so the screen counts as busy until `Resume` has finished too.
    co_await heldStars->Resume();
}

Task<> MetaScreenFlows::ClaimMission()
{
    const Utils::Scope busy = _busyLocks.MarkAsBusyWhileCovered();
    // Set before the first `co_await`, so a second tap already finds it true.
    _isClaimingMission = true;
    // Clears the flag even if the claim throws or is cancelled. If it stayed true,
    // `OnTapMissionButton` would ignore every later tap.
    const Utils::Scope claiming{[this] { _isClaimingMission = false; }};
    co_await _missionSystem.ClaimRewardAndRollNewMission("universal-meta-ui", _lifetime);
}
}
