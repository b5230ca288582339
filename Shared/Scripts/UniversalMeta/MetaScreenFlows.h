/*
 * Maps the callbacks of the meta screen to coroutines that open views. The callbacks return
 * nothing, so they start a task and `Forget()` it, and the task goes on after the callback has
 * returned. Some callbacks share a flow, such as the three that open the shop.
 * `OnTapMissionButton` and `OnBackButton` first check whether they may act at all.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIHandle.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class IBoostPassController;
class IGameSelectionController;
class IMissionRoadController;
class IMissionSystemController;
class IPremiumIAPBundleController;
class ISaveStateController;
class ISettingsController;
class IUniversalBottomMetaBarController;
}

namespace Corvalenta::Shared
{
class BusyLocks;
class MetaScreenState;

// Handles the buttons of the meta screen. Each button opens a view, and `BusyLocks` is busy until that view has closed
// or the game ends.
class MetaScreenFlows final : public Service, public UniversalMetaUIHandle::ICallbacks
{
public:
    // The started tasks go on using this object and the services passed here, so all of these must
    // stay alive until `lifetime` has been cancelled and the tasks have ended.
    MetaScreenFlows(BusyLocks& busyLocks, MetaScreenState& screen,
                    Application::IUniversalBottomMetaBarController& bottomBar,
                    Application::IGameSelectionController& gameSelection, Application::IBoostPassController& boostPass,
                    Application::IMissionRoadController& missionRoad,
                    Application::IMissionSystemController& missionSystem,
                    Application::IPremiumIAPBundleController& bundles, Application::ISettingsController& settings,
                    Application::ISaveStateController& saveState, Application::ITweenedIconsController& tweenedIcons,
                    Application::GameId gameId, CancellationToken lifetime);

    // Public, so the shop can also be opened from elsewhere with a source of its own. The shop
    // buttons below differ only in the source that they pass.
    void OpenShop(Utils::BreadCrumb source) { ShowShop(std::move(source)).Forget(); }

    void OnGameSelectionButton() override { ShowGameSelection().Forget(); }
    void OnShopButton() override { OpenShop({"um_ui", "shop_button"}); }
    void OnSettingsButton() override { ShowSettings().Forget(); }
    // Has no view of its own, and leads to the game selection as well.
    void OnLeaderboardsButton() override { OnGameSelectionButton(); }
    void OnBoostTokensButton() override { OpenShop({"um_ui", "bt_button"}); }
    void OnPremiumCurrencyButton() override { OpenShop({"um_ui", "pc_button"}); }
    void OpenFirstPurchaseUpsell() override { ShowFirstPurchaseOffer().Forget(); }
    void OpenNoAdsPurchaseUpsell() override { ShowNoAdsOffer().Forget(); }
    void OnTapStarPass() override { ShowStarRoad().Forget(); }
    void OnBoostPassButton() override { ShowBoostPass().Forget(); }
    // Claims the reward if the mission is complete. Otherwise the tap has no effect.
    void OnTapMissionButton() override;
    void OnBackButton() override;

private:
    Task<> ShowGameSelection();
    // Takes `source` by value, so that the coroutine owns it after the caller has returned.
    Task<> ShowShop(Utils::BreadCrumb source);
    Task<> ShowSettings();
    Task<> ShowFirstPurchaseOffer();
    Task<> ShowNoAdsOffer();
    Task<> ShowStarRoad();
    Task<> ShowBoostPass();
    Task<> ClaimMission();

    BusyLocks& _busyLocks;
    MetaScreenState& _screen;
    Application::IUniversalBottomMetaBarController& _bottomBar;
    Application::IGameSelectionController& _gameSelection;
    Application::IBoostPassController& _boostPass;
    Application::IMissionRoadController& _missionRoad;
    Application::IMissionSystemController& _missionSystem;
    Application::IPremiumIAPBundleController& _bundles;
    Application::ISettingsController& _settings;
    Application::ISaveStateController& _saveState;
    Application::ITweenedIconsController& _tweenedIcons;
    Application::GameId _gameId;
    // Passed to every view that is opened here, so the end of the game also ends a view that is
    // still open.
    CancellationToken _lifetime;

    // True from the start of `ClaimMission` until that task ends, in whatever way.
    bool _isClaimingMission = false;
};
}
