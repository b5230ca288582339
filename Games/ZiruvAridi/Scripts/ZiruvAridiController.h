#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/ZiruvAridi/Scripts/IZiruvAridiController.h"
#include "Games/ZiruvAridi/Scripts/Race/IZiruvAridiEngine.h"
#include "Games/ZiruvAridi/Scripts/UI/BoostUIHandle.h"

namespace Corvalenta::Application
{
class IAdsController;
class IBoostTokensController;
class IHapticsController;
class IHatsController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ITargetFrameRateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
class ISwipeController;
class IUniversalMetaController;
}

namespace Corvalenta::ZiruvAridi
{
class IZiruvAridiAnalyticsController;
class ZiruvAridiRewardsConfig;
struct ZiruvAridiSaveState;

// Runs one race after the other, each in a new scene, and connects them with the shell: rewards, missions,
// advertisements and so on.
class ZiruvAridiController final : public Service,
                                   public IZiruvAridiController,
                                   public IInitializable,
                                   private ZiruvAridiBoostUIHandle::ICallbacks
{
public:
    struct Services
    {
        Application::ILoadingScreenController& LoadingScreen;
        Shared::ISceneEnginesController& SceneEngines;
        Shared::IScenesController& Scenes;
        Application::IUIController& UI;
        Application::ISaveStateController& SaveState;
        Application::IHatsController& Hats;
        Shared::ISwipeController& Swipe;
        Shared::ICameraController& Cameras;
        IZiruvAridiAnalyticsController& Analytics;
        Application::IHapticsController& Haptics;
        Shared::IUniversalMetaController& Meta;
        Application::IPlayerCharacterVisualsController& Visuals;
        Application::IBoostTokensController& BoostTokens;
        Application::IAdsController& Ads;
        Application::ITargetFrameRateController& FrameRate;
        Application::IInterstitialAdsController& Interstitials;
        Application::IMissionSystemController& Missions;
    };

    explicit ZiruvAridiController(Services services);

    void Initialize() override;
    Task<Application::GameId> Run(CancellationToken ct) override;
    void Restart() override { _restartRequested.Raise(); }

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> CoverAtRestart(CancellationToken ct);
    Task<> RunGameLoop(CancellationToken ct);
    Task<> RunLevel(CancellationToken ct);
    Task<> SetupFromCurrentScene(CancellationToken ct);
    Task<> MendStoredTrack(CancellationToken ct);
    Task<> SetupHats(CancellationToken ct);

    Task<> StartPhase(CancellationToken ct);
    Task<> CountdownPhase(CancellationToken ct);
    Task<RaceResult> RacePhase(CancellationToken ct);
    Task<> PostRacePhase(RaceResult result, CancellationToken ct);
    Task<> ResultPhase(CancellationToken ct);
    Task<> GameOverPhase(CancellationToken ct);
    // Returns when the screen has closed. Throws `Cancelled` if it was cancelled.
    Task<> AwaitScreen(std::shared_ptr<Application::UIHandle> handle, CancellationToken ct);

    void ListenToRace(const CancellationToken& race);
    void OnPlayerSliderStartedSliding();
    void OnPlayerSliderStartedFlying(const ReadOnlyProperty<float>& timeLeft);
    void OnPlayerSliderApproachFinalJump();
    void OnPlayerSliderStartedFinalJump();
    void OnKillCount(int count);
    void StarCollected();

    Task<bool> UseBoost(BoostType boostType) override;
    Task<bool> PayForBoost(BoostType boostType, bool useAds, CancellationToken ct);
    void UpdateToNextLevel();
    void GainStars(int amount, const char* source);
    int TotalLevelNumber() const;

    Services _services;
    const ZiruvAridiSaveState& _record;

    CancellationToken _runToken; // for tasks that may last longer than a level, such as flying stars and payments
    Event<> _restartRequested;
    Asset<ZiruvAridiRewardsConfig> _rewardDataConfig;
    Ref<IZiruvAridiEngine> _engine;
    Property<bool> _interactableStartButton{true}; // nothing disables it yet
    Property<bool> _universalFocusMode;            // true hides the buttons of the meta screen
    // True from the press of the start button until the final jump is near, or the player has crashed.
    Property<bool> _isLevelActive;
    Property<bool> _isPlayerFlying;
    Property<float> _gliderDuration; // seconds
    Property<float> _playerSpeed;
    // Stars that can be doubled: those from the track and for the rank, but not those for knock-outs.
    int _starsCollected = 0;
};
}
