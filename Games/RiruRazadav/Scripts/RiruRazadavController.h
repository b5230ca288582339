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
    struct Services
    {
        Application::ILoadingScreenController& LoadingScreen;
        Application::ISaveStateController& SaveState;
        Shared::ISceneEnginesController& SceneEngines;
        IRiruRazadavAnalyticsController& Analytics;
        Application::IChestRewardsController& ChestRewards;
        Application::ISoftCurrencyController& SoftCurrency;
        Application::IUIController& UI;
        Shared::IMultiplyRewardsByAdController& MultiplyRewards;
        Application::IHatsController& Hats;
        Application::IHapticsController& Haptics;
        Shared::IUniversalMetaController& Meta;
        Shared::IScenesController& Scenes;
    };

    RiruRazadavController(Services services, const Application::GameId& gameId, CancellationToken cancellationToken);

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

    Services _services;
    Application::GameId _gameId;
    CancellationToken _cancellationToken; // the game's

    Ref<IRiruRazadavEngine> _engine;
    int _currentLevel = 0;
    std::optional<Application::GameId> _nextGame;
    std::optional<Completion<>> _completion; // of the level's run: by its victory, or by the choice of a game
};
}
