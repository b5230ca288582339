#include "Shared/Scripts/UniversalMeta/MetaScreen.h"

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Reactive/Streams.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenFlows.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"

namespace Corvalenta::Shared
{
using namespace Application;

MetaScreen::MetaScreen(MetaScreenState& state, MetaScreenFlows& flows, IUIController& ui,
                       IGameSelectionController& gameSelection, IMissionSystemController& missionSystem,
                       IMissionRoadController& missionRoad, IBoostPassController& boostPass,
                       IBoostTokensController& boostTokens, IPremiumCurrencyController& premiumCurrency,
                       IPremiumIAPBundleController& bundles, IInterstitialAdsController& interstitialAds,
                       IHatsController& hats, IAvatarsController& avatars, IHighlightController& highlights,
                       IGameInfoProvider& gameInfos, ITweenedIconsController& tweenedIcons)
    : _state(state),
      _flows(flows),
      _ui(ui),
      _gameSelection(gameSelection),
      _missionSystem(missionSystem),
      _missionRoad(missionRoad),
      _boostPass(boostPass),
      _boostTokens(boostTokens),
      _premiumCurrency(premiumCurrency),
      _bundles(bundles),
      _interstitialAds(interstitialAds),
      _hats(hats),
      _avatars(avatars),
      _highlights(highlights),
      _gameInfos(gameInfos),
      _tweenedIcons(tweenedIcons)
{
}

Task<> MetaScreen::Open(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct)
{
    _state.FollowFocusMode(isInFocusMode);
    _state.CheckForBundleStatus();
    _state.CheckForShopNotification();
    _state.CheckForGameSelectionLockedState();

    const auto handle = MakeHandle(std::move(isInFocusMode));
    Show(handle, CancellationSource{ct, DestructionToken()}.Token()).Forget();
    co_await handle->WaitUntilShown(ct);
}

Task<> MetaScreen::Show(std::shared_ptr<UniversalMetaUIHandle> handle, CancellationToken ct)
{
    const Utils::Scope button = handle->IsGameSelectionAvailable ? _state.OfferGamesButton() : Utils::Scope{};
    co_await _ui.ShowUI(std::move(handle), ct);
}

std::shared_ptr<UniversalMetaUIHandle> MetaScreen::MakeHandle(ReadOnlyProperty<bool> isInFocusMode) const
{
    return std::make_shared<UniversalMetaUIHandle>(
        UniversalMetaUIInputs{
            .IsGameSelectionAvailable = _gameSelection.IsGameSelectionAvailable(),
            .MissionState = _missionSystem.CurrentMission(),
            .CurrentBoostPassStep = _boostPass.CurrentStep(),
            .CurrentBoostPassPoints = _boostPass.CurrentPoints(),
            .CurrentMissionRoadStep = _missionRoad.CurrentStep(),
            .ClaimableMissionRoadRewardsCount = _missionRoad.ClaimableRewardsCount(),
            .IsMissionRoadHighlightRequired = _state.IsMissionRoadHighlightRequired,
            .IsBoostPassHighlightRequired = _state.IsBoostPassHighlightRequired,
            .IsGameSelectionHighlightRequired = _state.IsGameSelectionHighlightRequired,
            .BoostTokenAmount = _boostTokens.TokensCount(),
            .PremiumCurrencyAmount = _premiumCurrency.CurrentAmount(),
            .IsInFocusMode = std::move(isInFocusMode),
            .IsGameSelectionNotificationRequired = _state.IsGameSelectionNotificationRequired,
            .IsShopNotificationRequired = _state.IsShopNotificationRequired,
            .IsGameSelectionButtonLocked = ReadOnlyProperty<bool>(false),
            .IsLeaderboardButtonLocked = ReadOnlyProperty<bool>(false),
            .IsFirstPurchaseBundleButtonShown =
                AndLatest(_state.IsFirstPurchaseBundleShown, NotLatest(_bundles.FirstPurchaseDone())),
            .IsNoAdsPurchaseButtonShown =
                AndLatest(_bundles.HasProgressedEnoughToShowNoAdsPurchase(), NotLatest(_bundles.NoAdsPurchaseDone()),
                          _interstitialAds.AreInterstitialsAllowedByRemoteConfig()),
            .IsCustomizationNotificationRequired = OrLatest(_hats.HasNewHats(), _avatars.HasNewAvatars()),
            .Highlights = _highlights,
            .GameInfos = _gameInfos,
            .TweenedIcons = _tweenedIcons,
            .PremiumCurrencyTargetKey = _premiumCurrency.GenericTweenedIconsTargetKey(),
            .PremiumCurrencySourceKey = _premiumCurrency.GenericTweenedIconsSourceKey(),
            .BoostTokensTargetKey = _boostTokens.GenericTweenedIconsTargetKey(),
            .BoostTokensSourceKey = _boostTokens.GenericTweenedIconsSourceKey(),
            .MissionRoadPointsTargetKey = _missionRoad.GenericTweenedIconsTargetKey(),
            .BoostPassPointsTargetKey = _boostPass.GenericTweenedIconsTargetKey()},
        _flows);
}
}
