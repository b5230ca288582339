#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Completion.h"
#include "Games/RiruRazadav/Scripts/Scene/IRiruRazadavEngine.h"

#include <optional>

namespace Corvalenta::Application
{
class IChestRewardsController;
class IHapticsController;
class IHatsController;
class ILoadingScreenController;
class ISaveStateController;
class ISoftCurrencyController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IMultiplyRewardsByAdController;
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::RiruRazadav
{
class IRiruRazadavAnalyticsController;

// Runs one level after the other, each in a newly loaded scene. Saves and reports what happens in the level, and pays
// the rewards. `Run` ends only when the player chooses another game.
class RiruRazadavController final : public Service, public Application::IGameController
{
public:
    RiruRazadavController(Application::ILoadingScreenController& loadingScreen,
                          Application::ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
                          IRiruRazadavAnalyticsController& analytics,
                          Application::IChestRewardsController& chestRewards,
                          Application::ISoftCurrencyController& softCurrency, Application::IUIController& ui,
                          Shared::IMultiplyRewardsByAdController& multiplyRewards, Application::IHatsController& hats,
                          Application::IHapticsController& haptics, Shared::IUniversalMetaController& meta,
                          Shared::IScenesController& scenes, const Application::GameId& gameId,
                          CancellationToken cancellationToken);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunLevel(CancellationToken ct);
    // Hides the loading screen, plays the level with its victory, and shows the loading screen again.
    Task<> PlayLevel(CancellationToken ct);
    void ListenToEngine(const CancellationToken& ct);
    Task<> VictoryPhase(CancellationToken ct);

    void OnNextGame(const Application::GameId& game);
    void SaveProggress();
    void SaveIsland(int currentTask);
    void OnTaskComplete(int taskIndex, RiruRazadavLevelData::TaskType taskType);
    void OnLevelComplete();
    void OnGoToNextLevel();
    void AddCoinsToSave(int amount);
    int LevelNumber() const;

    Application::ILoadingScreenController& _loadingScreen;
    Application::ISaveStateController& _saveState;
    Shared::ISceneEnginesController& _sceneEngines;
    IRiruRazadavAnalyticsController& _analytics;
    Application::IChestRewardsController& _chestRewards;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IUIController& _ui;
    Shared::IMultiplyRewardsByAdController& _multiplyRewards;
    Application::IHatsController& _hats;
    Application::IHapticsController& _haptics;
    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Application::GameId _gameId;
    CancellationToken _cancellationToken; // cancelled when the game ends

    Ref<IRiruRazadavEngine> _engine;
    int _currentLevel = 0; // counted from 0; `LevelNumber` counts from 1
    std::optional<Application::GameId> _nextGame;
    // Completed when the player has seen the rewards of a won level, or when he chooses another game.
    std::optional<Completion<>> _completion;
};
}
