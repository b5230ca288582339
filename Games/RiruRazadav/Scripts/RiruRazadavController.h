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

// Plays one level after the other, each in a scene of its own: saves what the engine tells, reports it, and pays the
// rewards. Its run ends only with the choice of another game.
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
    // From lifting the cover to lowering it again.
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
    CancellationToken _cancellationToken; // the game's

    Ref<IRiruRazadavEngine> _engine;
    int _currentLevel = 0;
    std::optional<Application::GameId> _nextGame;
    std::optional<Completion<>> _completion; // of the level's run: by its victory, or by the choice of a game
};
}
