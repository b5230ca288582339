#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/TownMerge/Scripts/Scene/ITownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeUIHandle.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Files;
}

namespace Corvalenta::Application
{
class IAdsController;
class IBoostTokensController;
class IHighlightController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class ISaveStateController;
class ITargetFrameRateController;
class ITimeController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
}

namespace Corvalenta::TownMerge
{
// Plays the intro once and then the main scene for good, and is all that the two know of the shell.
class TownMergeController final : public Service,
                                  public Application::IGameController,
                                  public IInitializable,
                                  public ITownMergeUserInput,
                                  public TownMergeUIHandle::ICallbacks
{
public:
    TownMergeController(
        Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
        Shared::ISceneEnginesController& sceneEngines, Application::ILoadingScreenController& loadingScreen,
        Application::ISaveStateController& saveState, Application::ITargetFrameRateController& frameRate,
        Application::ITimeController& time, Application::IHapticsController& haptics,
        Application::ISoundsController& sounds, Application::IUIController& ui,
        Application::IUIBlockerController& uiBlocker, Application::IHighlightController& highlights,
        Application::IAdsController& ads, Application::IInterstitialAdsController& interstitials,
        Application::IMissionSystemController& missions, Application::IBoostTokensController& boostTokens,
        Application::IPlayerCharacterVisualsController& visuals, ITownMergeAnalyticsController& analytics,
        Application::IAddressableResourcesProvider<TownMergeConfig>& configProvider, Files& files,
        CancellationToken cancellationToken);

    void Initialize() override;
    Task<Application::GameId> Run(CancellationToken ct) override;

    void SaveGame(std::string prototypeSaveString) override;
    std::optional<std::string> LoadGame() override;
    void SetUnreadableBoardAside(const std::string& text, const std::string& reason) override;
    void PurchasePremiumContainer() override;
    void IntroComplete() override { _introCompleted = true; }

    Task<bool> ShowRewardedAd(std::string adPlacement) override;
    void OnIsBlockedByLowerUIChanged(bool isBlocked) override { _isMainUIBlocked.Set(isBlocked); }
    void OnWorkerButtonClicked(bool isForced) override { PayWorker(isForced, _cancellationToken).Forget(); }

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> RunIntro(CancellationToken ct);
    Task<> RunMainScene(CancellationToken ct);
    // Opens the game screen for as long as `screenLife` lasts, and starts the engine of the scene that was just loaded.
    Task<> StartScene(std::string sceneName, bool firstTimeOpen, CancellationToken screenLife, CancellationToken ct);
    void ListenToEngine(const CancellationToken& ct);

    void OnItemMerged();
    void OnItemLevelUpAfterMerge(bool isHouse);
    void OnLandBlockRaised();
    Task<> FollowUpLevelUp(CancellationToken ct);
    Task<> HandlePendingProcessesBehindBlock(CancellationToken ct);
    Task<> TryRunBoostTokensTutorial(CancellationToken ct);
    Task<> PayWorker(bool isForced, CancellationToken ct);
    void UpdatePremiumCost();

    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ISaveStateController& _saveState;
    Application::ITargetFrameRateController& _frameRate;
    Application::ITimeController& _time;
    Application::IHapticsController& _haptics;
    Application::ISoundsController& _sounds;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    Application::IHighlightController& _highlights;
    Application::IAdsController& _ads;
    Application::IInterstitialAdsController& _interstitials;
    Application::IMissionSystemController& _missions;
    Application::IBoostTokensController& _boostTokens;
    Application::IPlayerCharacterVisualsController& _visuals;
    ITownMergeAnalyticsController& _analytics;
    Application::IAddressableResourcesProvider<TownMergeConfig>& _configProvider;
    Files& _files;
    CancellationToken _cancellationToken; // the game's

    Property<bool> _rewardedAdAvailable;
    Property<int> _premiumGiftCost;
    Property<bool> _isInFocusMode;
    Property<bool> _isBoostTokenTutorialRequired;
    Property<bool> _isMainUIBlocked;
    Property<bool> _isWorkerAllowed;
    Property<bool> _showWorkerButton;
    Property<bool> _isTouchEnabled{true};

    Ref<ITownMergeEngine> _townMergeEngine;
    const TownMergeConfig* _townMergeConfig = nullptr;
    bool _introCompleted = false;
};
}
