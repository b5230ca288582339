/*
 * Gathers the data of many services into one handle and shows the meta screen with it. `Open`
 * brings the values in `MetaScreenState` up to date, builds the handle, starts `Show` in the
 * background, and waits only until the screen has appeared. The two tasks share the handle: `Show`
 * passes it to the UI while `Open` waits on it. Clicks do not come back here, but go to
 * `MetaScreenFlows`, which the handle gets as its callbacks.
 */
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

// `Services` consists of references, so the copy owns nothing, and the services must outlive this
// object.
MetaScreen::MetaScreen(Services services)
    : _services(services), _highlights(MakeOwned<HighlightController>(services.FrameRates, services.UI))
{
}

Task<> MetaScreen::Open(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct)
{
    // Must come before `isInFocusMode` is moved into the handle.
    _services.State.FollowFocusMode(isInFocusMode);
    // This check and the next two run before the screen is shown, so that it does not open with
    // values from an earlier check.
    _services.State.CheckForBundleStatus();
    _services.State.CheckForShopNotification();
    _services.State.CheckForGameSelectionLockedState();

    const auto handle = MakeHandle(std::move(isInFocusMode));
    // `Show` ends only when the screen has closed, so awaiting it here would hold up the caller.
    // Its token combines `ct` with the destruction of this service, and whichever comes first ends
    // the screen.
    Show(handle, CancellationSource{ct, DestructionToken()}.Token()).Forget();
    co_await handle->WaitUntilShown(ct);
}

Task<> MetaScreen::Show(std::shared_ptr<UniversalMetaUIHandle> handle, CancellationToken ct)
{
    // The scope adds one to the count of games buttons, and takes it away when this coroutine
    // ends, even by cancellation. Without game selection the scope is empty and the count stays
    // unchanged. The handle has to be read here, because the next line moves it away.
    const Utils::Scope button = handle->IsGameSelectionAvailable ? _services.State.OfferGamesButton() : Utils::Scope{};
    co_await _services.UI.ShowUI(std::move(handle), ct);
}

// Some buttons depend on several conditions. The first purchase button needs enough progress and
// no purchase yet: true and not false give true, and the purchase then turns it to false. The
// no-ads button also needs the remote config to allow interstitials. For the customization
// notification, either new hats or new avatars are enough.
std::shared_ptr<UniversalMetaUIHandle> MetaScreen::MakeHandle(ReadOnlyProperty<bool> isInFocusMode) const
{
    return std::make_shared<UniversalMetaUIHandle>(
        UniversalMetaUIInputs{
            .IsGameSelectionAvailable = _services.GameSelection.IsGameSelectionAvailable(),
            .MissionState = _services.MissionSystem.CurrentMission(),
            .CurrentBoostPassStep = _services.BoostPass.CurrentStep(),
            .CurrentBoostPassPoints = _services.BoostPass.CurrentPoints(),
            .CurrentMissionRoadStep = _services.MissionRoad.CurrentStep(),
            .ClaimableMissionRoadRewardsCount = _services.MissionRoad.ClaimableRewardsCount(),
            .IsMissionRoadHighlightRequired = _services.State.IsMissionRoadHighlightRequired,
            .IsBoostPassHighlightRequired = _services.State.IsBoostPassHighlightRequired,
            .IsGameSelectionHighlightRequired = _services.State.IsGameSelectionHighlightRequired,
            .BoostTokenAmount = _services.BoostTokens.TokensCount(),
            .PremiumCurrencyAmount = _services.PremiumCurrency.CurrentAmount(),
            .IsInFocusMode = std::move(isInFocusMode),
            .IsGameSelectionNotificationRequired = _services.State.IsGameSelectionNotificationRequired,
            .IsShopNotificationRequired = _services.State.IsShopNotificationRequired,
            .IsGameSelectionButtonLocked = ReadOnlyProperty<bool>(false),
            .IsLeaderboardButtonLocked = ReadOnlyProperty<bool>(false),
            .IsFirstPurchaseBundleButtonShown =
                AndLatest(_services.State.IsFirstPurchaseBundleShown, NotLatest(_services.Bundles.FirstPurchaseDone())),
            .IsNoAdsPurchaseButtonShown = AndLatest(_services.Bundles.HasProgressedEnoughToShowNoAdsPurchase(),
                                                    NotLatest(_services.Bundles.NoAdsPurchaseDone()),
                                                    _services.InterstitialAds.AreInterstitialsAllowedByRemoteConfig()),
            .IsCustomizationNotificationRequired =
                OrLatest(_services.Hats.HasNewHats(), _services.Avatars.HasNewAvatars()),
            .Highlights = *_highlights,
            .GameInfos = _services.GameInfos,
            .TweenedIcons = _services.TweenedIcons,
            .PremiumCurrencyTargetKey = _services.PremiumCurrency.GenericTweenedIconsTargetKey(),
            .PremiumCurrencySourceKey = _services.PremiumCurrency.GenericTweenedIconsSourceKey(),
            .BoostTokensTargetKey = _services.BoostTokens.GenericTweenedIconsTargetKey(),
            .BoostTokensSourceKey = _services.BoostTokens.GenericTweenedIconsSourceKey(),
            .MissionRoadPointsTargetKey = _services.MissionRoad.GenericTweenedIconsTargetKey(),
            .BoostPassPointsTargetKey = _services.BoostPass.GenericTweenedIconsTargetKey()},
        _services.Flows);
}
}
