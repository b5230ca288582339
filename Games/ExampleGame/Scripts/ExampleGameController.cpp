#include "Games/ExampleGame/Scripts/ExampleGameController.h"

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Engine.h"
#include "Engine/Tasks/Flows.h"
#include "Games/ExampleGame/Scripts/SaveState/ExampleGameSaveState.h"

namespace Corvalenta::ExampleGame
{
using namespace Application;

namespace
{
constexpr const char* ExampleGameScene = "ExampleGame/Empty";
constexpr double SecondsPerProgress = 10;
constexpr Utils::Permille ChestProgress{500};
constexpr float ChestOpeningDelay = 0.5f;
}

ExampleGameController::ExampleGameController(IUIController& ui, IChestRewardsController& chestRewards,
                                             ILoadingScreenController& loadingScreen, ISaveStateController& saveState,
                                             GameId gameId)
    : _ui(ui),
      _chestRewards(chestRewards),
      _loadingScreen(loadingScreen),
      _saveState(saveState),
      _gameId(std::move(gameId))
{
}

Task<GameId> ExampleGameController::Run(CancellationToken ct)
{
    const Scene scene = co_await LoadScene(ExampleGameScene);
    co_return co_await WithCleanup([this](CancellationToken run) { return Play(std::move(run)); },
                                   [&scene](CancellationToken) { return scene.Unload(); });
}

Task<GameId> ExampleGameController::Play(CancellationToken ct)
{
    // Commands change only records that somebody has asked for.
    const auto& record = _saveState.GetCurrentState<ExampleGameSaveState>(_gameId);
    _saveState.ModifyState(IncreaseStartupCountCommand{});
    _ui.ShowUI(std::make_shared<ExampleUIHandle>(record.StartupCount, _frameCount, *this), ct).Forget();
    co_await _loadingScreen.HideLoadingScreen(ct);

    while (!ct.IsCancelled())
    {
        co_await Delay(SecondsPerProgress);
        auto steps = _chestRewards.IncreaseChestProgression(_gameId, ChestProgress);
        co_await _chestRewards.ShowChestRewardProgress(std::move(steps), ChestOpeningDelay, "example", ct);
    }
    co_return _gameId;
}

void ExampleGameController::Tick()
{
    _frameCount.Set(static_cast<int>(Engine::Current().GetClock().FrameCount()));
}

void ExampleGameController::OnLog()
{
    LogInfo("Hello World!");
}
}
