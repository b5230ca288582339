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

// Plays one level after the other, each in a scene of its own, and does all that they have to do with the shell.
class ZazerOrivuvController final : public Service, public Application::IGameController
{
public:
    ZazerOrivuvController(Application::IUIController& ui, Shared::ISceneEnginesController& sceneEngines,
                          Application::ILoadingScreenController& loadingScreen,
                          Application::ISaveStateController& saveState, IZazerOrivuvAnalyticsController& analytics,
                          Application::IHapticsController& haptics, Application::IUIBlockerController& uiBlocker,
                          Application::ISoundsController& sounds, Shared::IUniversalMetaController& meta,
                          Shared::IScenesController& scenes, Application::IPlayerCharacterVisualsController& visuals,
                          Application::IInterstitialAdsController& interstitials,
                          Application::IBoostTokensController& boostTokens, Application::IAdsController& ads,
                          CancellationToken cancellationToken, Application::IMissionSystemController& missions);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunGameLoop(CancellationToken ct);
    Task<> RunCycle(CancellationToken ct);
    void FindEngines();
    Task<> SetUpLevel(CancellationToken ct);
    void OpenUIs(CancellationToken ct);
    Task<> StartPhase(ReadOnlyProperty<bool> shouldShow, CancellationToken ct);

    Task<> Game(CancellationToken ct);
    Task<bool> GamePhase(CancellationToken ct);
    void OpenGameUIs(const ReadOnlyProperty<bool>& isGameFinished, const CancellationToken& ct);
    // False if the player gives up.
    Task<bool> HandleDeath(CancellationToken ct);
    Task<> PostGamePhase(bool won, int levelIndex, CancellationToken ct);
    Task<> VictoryPhase(int levelIndex, int attempt, CancellationToken ct);
    Task<> GameOverPhase(CancellationToken ct);

    void OnPressStatus(Shared::PressStatus status);
    void OnLevelProgress(int brokenRings);
    void OnBoostStarted();
    void OnBoostEnded();
    void OnBlockBroken();

    Application::IUIController& _ui;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ISaveStateController& _saveState;
    IZazerOrivuvAnalyticsController& _analytics;
    Application::IHapticsController& _haptics;
    Application::IUIBlockerController& _uiBlocker;
    Application::ISoundsController& _sounds;
    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Application::IPlayerCharacterVisualsController& _visuals;
    Application::IInterstitialAdsController& _interstitials;
    Application::IBoostTokensController& _boostTokens;
    Application::IAdsController& _ads;
    CancellationToken _cancellationToken; // the game's: stars fly on while the next level loads
    Application::IMissionSystemController& _missions;
    const ZazerOrivuvSaveState& _record;

    Ref<IZazerOrivuvEngine> _engine;
    Ref<Shared::IPressInputEngine> _pressEngine;
    Property<bool> _shouldShowStart;
    Property<bool> _shouldHideLevelProgressBar{true};
    Property<bool> _isInFocusMode;
    int _levelIndex = 0;
    int _popStreak = 0; // rings broken since the finger was last lifted
    int _tapReleasesCount = 0;
    bool _isInBoostMode = false;
    int _boostStreakCountForNextStar = 0;
};
}
