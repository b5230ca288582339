/*
 * Declares the controller behind the rating popup, which is also the popup's callback object. The
 * Property fields are shared with the popup through AppRatingFlowUIHandle: the controller sets
 * them and the popup follows. Initialize fills them from the save state, Setup loads the config,
 * and TryShowAppRatingFlow opens the popup when it is time.
 */
#pragma once

#include "Application/Scripts/AppRatingFlow/AppRatingFlowUI.h"
#include "Application/Scripts/AppRatingFlow/IAppRatingFlowController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class AppRatingFlowAnalyticsController;
class IAppRatingFlowDeviceController;
class IRewardsController;
class ISaveStateController;
class ITimeController;
class IUIController;
struct AppRatingFlowConfig;
template <class T>
class IAddressableResourcesProvider;

class AppRatingFlowController final : public Service,
                                      public IAppRatingFlowController,
                                      public AppRatingFlowUIHandle::ICallbacks,
                                      public IInitializable
{
public:
    AppRatingFlowController(IUIController& ui, ISaveStateController& saveState, ITimeController& time,
                            CancellationToken cancellationToken, IAppRatingFlowDeviceController& device,
                            IAddressableResourcesProvider<AppRatingFlowConfig>& configProvider,
                            IRewardsController& rewards, AppRatingFlowAnalyticsController& analytics);

    // Needs the save state only, so it works before Setup has loaded the config.
    void Initialize() override { UpdateStatus(); }
    Task<> Setup(CancellationToken ct) override;
    Task<> TryShowAppRatingFlow(CancellationToken ct) override;
    // Shows the popup even if it is not time for it yet.
    Task<> ShowAppRatingFlow(CancellationToken ct);

private:
    // A click cannot wait, so the claim runs on by itself.
    void OnClaim() override { ClaimReward(_cancellationToken).Forget(); }
    void OnConsentSelected(AppRatingConsentResponse response) override;
    void OnStarSelected(int stars) override;
    void OnCloseRequested() override;

    bool IsPlayerEngaged() const;
    void UpdateStatus();
    Task<> Rate(int stars, CancellationToken ct);
    Task<> ClaimReward(CancellationToken ct);

    IUIController& _ui;
    ISaveStateController& _saveState;
    ITimeController& _time;
    // Used for the popup and for the work its buttons start, which may outlast the `ct` of the
    // game that asked.
    CancellationToken _cancellationToken;
    IAppRatingFlowDeviceController& _device;
    IAddressableResourcesProvider<AppRatingFlowConfig>& _configProvider;
    IRewardsController& _rewards;
    AppRatingFlowAnalyticsController& _analytics;

    // Not owned. Null until Setup has loaded it, so each use must check.
    const AppRatingFlowConfig* _config = nullptr;
    Property<bool> _isOpen{false};
    Property<bool> _isCloseButtonAvailable{false}; // once the player has answered the first question
    Property<bool> _isDimOverlayOn{false};         // while the store asks for a review
    Property<AppRatingFlowUIState> _status{AppRatingFlowUIState::AskingConsent};
    // True while a claim runs, and for good once one was tried without a configured reward.
    bool _claimingReward = false;
};
}
