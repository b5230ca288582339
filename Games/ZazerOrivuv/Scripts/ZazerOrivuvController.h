#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/ZazerOrivuv/Scripts/Scene/IZazerOrivuvEngine.h"

namespace Corvalenta::Application
{
class IAdsController;
class IBoostTokensController;
class IHapticsController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ISoundsController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::ZazerOrivuv
{
class IZazerOrivuvAnalyticsController;
struct ZazerOrivuvSaveState;

// Runs one level after the other, each in a newly loaded scene, and connects it with the shell: screens, rewards,
// sounds, saving and analytics.
class ZazerOrivuvController final : public Service, public Application::IGameController
{
public:
    struct Services
    {
        Application::IUIController& UI;
        Shared::ISceneEnginesController& SceneEngines;
        Application::ILoadingScreenController& LoadingScreen;
        Application::ISaveStateController& SaveState;
        IZazerOrivuvAnalyticsController& Analytics;
        Application::IHapticsController& Haptics;
        Application::IUIBlockerController& UIBlocker;
        Application::ISoundsController& Sounds;
        Shared::IUniversalMetaController& Meta;
        Shared::IScenesController& Scenes;
        Application::IPlayerCharacterVisualsController& Visuals;
        Application::IInterstitialAdsController& Interstitials;
        Application::IBoostTokensController& BoostTokens;
        Application::IAdsController& Ads;
        Application::IMissionSystemController& Missions;
    };

    ZazerOrivuvController(Services services, CancellationToken cancellationToken);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunGameLoop(CancellationToken ct);
    Task<> RunCycle(CancellationToken ct);
    Task<> SetUpLevel(CancellationToken ct);
    void OpenUIs(CancellationToken ct);
    Task<> StartPhase(ReadOnlyProperty<bool> shouldShow, CancellationToken ct);

    Task<> Game(CancellationToken ct);
    Task<bool> GamePhase(CancellationToken ct);
    void OpenGameUIs(const ReadOnlyProperty<bool>& isGameFinished, const CancellationToken& ct);
    // Offers an extra life. False if the player declines.
    Task<bool> HandleDeath(CancellationToken ct);
    Task<> PostGamePhase(bool won, int levelIndex, CancellationToken ct);
    Task<> VictoryPhase(int levelIndex, int attempt, CancellationToken ct);
    Task<> GameOverPhase(CancellationToken ct);

    void OnPressStatus(Shared::PressStatus status);
    void OnLevelProgress(int brokenRings);
    void OnBoostStarted();
    void OnBoostEnded();
    void OnBlockBroken();

    Services _services;
    // Cancelled when the game ends, so stars go on flying while the next level loads.
    CancellationToken _cancellationToken;
    const ZazerOrivuvSaveState& _record;

    Ref<IZazerOrivuvEngine> _engine;
    Ref<Shared::IPressInputEngine> _pressEngine;
    Property<bool> _shouldShowStart;
    Property<bool> _shouldHideLevelProgressBar{true};
    Property<bool> _isInFocusMode;
    int _levelIndex = 0;
    int _popStreak = 0;        // rings broken since the finger was last lifted
    int _tapReleasesCount = 0; // in this attempt
    bool _isInBoostMode = false;
    int _boostStreakCountForNextStar = 0; // rings broken in this boost since its last star
};
}
