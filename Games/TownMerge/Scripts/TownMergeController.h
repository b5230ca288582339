/*
 * Connects the app's shell with the game's scenes and its screen. Calls come in from two sides: a
 * scene reports through `ITownMergeUserInput`, and the screen reports button presses through
 * `TownMergeUIHandle::ICallbacks`. State goes the other way as `Property` values, so that the
 * screen can follow a price or a flag without asking for it. Work that takes time is a `Task` with
 * a cancellation token, and the short callbacks either store a value or start such a task without
 * waiting for it.
 */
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
// Runs the intro if the player is new, and then the main scene. The scenes get the shell's services only from here.
class TownMergeController final : public Service,
                                  public Application::IGameController,
                                  public IInitializable,
                                  public ITownMergeUserInput,
                                  public TownMergeUIHandle::ICallbacks
{
public:
    // Holds nothing but references. Copying it is cheap and copies no service, but each service
    // must outlive the controller, and the struct can't be assigned anew once it is built.
    struct Services
    {
        Shared::IUniversalMetaController& Meta;
        Shared::IScenesController& Scenes;
        Shared::ISceneEnginesController& SceneEngines;
        Application::ILoadingScreenController& LoadingScreen;
        Application::ISaveStateController& SaveState;
        Application::ITargetFrameRateController& FrameRate;
        Application::ITimeController& Time;
        Application::IHapticsController& Haptics;
        Application::ISoundsController& Sounds;
        Application::IUIController& UI;
        Application::IUIBlockerController& UIBlocker;
        Application::IHighlightController& Highlights;
        Application::IAdsController& Ads;
        Application::IInterstitialAdsController& Interstitials;
        Application::IMissionSystemController& Missions;
        Application::IBoostTokensController& BoostTokens;
        Application::IPlayerCharacterVisualsController& Visuals;
        ITownMergeAnalyticsController& Analytics;
        Application::IAddressableResourcesProvider<TownMergeConfig>& ConfigProvider;
        Files& PlayersFiles;
    };

    TownMergeController(Services services, CancellationToken cancellationToken);

    void Initialize() override;
    Task<Application::GameId> Run(CancellationToken ct) override;

    void SaveGame(std::string prototypeSaveString) override;
    std::optional<std::string> LoadGame() override;
    void SetUnreadableBoardAside(const std::string& text, const std::string& reason) override;
    void PurchasePremiumContainer() override;
    // Leaves only a mark. Nothing else happens inside this call, so code that waits for the end of
    // the intro has to look at the flag.
    void IntroComplete() override { _introCompleted = true; }

    // The screen pays out the coins for an ad only if this yields true, so the result decides
    // about the reward.
    Task<bool> ShowRewardedAd(std::string adPlacement) override;
    // `TownMergeGameUIRoot` calls this from its subscription to `IsBlockedByHigherUI`, so it
    // follows each change in both directions.
    void OnIsBlockedByLowerUIChanged(bool isBlocked) override { _isMainUIBlocked.Set(isBlocked); }
    // The screen passes true for `isForced` while it highlights the button and waits for the
    // click. A click brings no token of its own, so the payment runs under the game's token and
    // may go on after this call returns.
    void OnWorkerButtonClicked(bool isForced) override { PayWorker(isForced, _cancellationToken).Forget(); }

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> RunIntro(CancellationToken ct);
    Task<> RunMainScene(CancellationToken ct);
    // Opens the game's screen until `screenLife` is cancelled, and starts the engine of the scene that was just loaded.
    Task<> StartScene(bool firstTimeOpen, CancellationToken screenLife, CancellationToken ct);
    void ListenToEngine(const CancellationToken& ct);

    void OnItemMerged();
    void OnItemLevelUpAfterMerge(bool isHouse);
    void OnLandBlockRaised();
    Task<> FollowUpLevelUp(CancellationToken ct);
    Task<> HandlePendingProcessesBehindBlock(CancellationToken ct);
    Task<> TryRunBoostTokensTutorial(CancellationToken ct);
    Task<> PayWorker(bool isForced, CancellationToken ct);
    void UpdatePremiumCost();

    Services _services;
    CancellationToken _cancellationToken; // cancelled when the game ends

    Property<bool> _rewardedAdAvailable;
    Property<int> _premiumGiftCost;
    Property<bool> _isInFocusMode; // hides the buttons of the meta screen
    Property<bool> _isBoostTokenTutorialRequired;
    Property<bool> _isMainUIBlocked; // by a screen above the game's own
    Property<bool> _isWorkerAllowed; // true once the tutorial is over
    Property<bool> _showWorkerButton;
    // Has an explicit starting value, so touches count as enabled until something sets it to
    // false.
    Property<bool> _isTouchEnabled{true};

    Ref<ITownMergeEngine> _townMergeEngine;
    // Null until it is set, so it must not be read before that. The config can't be changed
    // through it.
    const TownMergeConfig* _townMergeConfig = nullptr;
    bool _introCompleted = false;
};
}
