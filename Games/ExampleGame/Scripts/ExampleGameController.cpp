/*
 * Runs the game as one chain of tasks. `Run` gives `LoadAndPlay` to the universal meta; that loads
 * the scene and wraps `Play`, which counts the start, opens the screens and then fills the chest
 * until it is cancelled. Beside this chain, `Tick` keeps the frame count fresh for the screen, and
 * `OnLog` answers its button.
 */
#include "Games/ExampleGame/Scripts/ExampleGameController.h"

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Games/ExampleGame/Scripts/SaveState/ExampleGameSaveState.h"
#include "Shared/Scripts/Greeting/Greeter.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

namespace Corvalenta::ExampleGame
{
using namespace Application;

namespace
{
constexpr const char* ExampleGameScene = "ExampleGame/Empty"; // the island, in spite of its name
constexpr double SecondsPerProgress = 10;
// Out of 1000, so two steps fill a chest: 2 x 10 seconds of delay, and the showing of progress on
// top.
constexpr Utils::Permille HalfAChest{500};
constexpr float ChestOpeningDelay = 0.5f;         // seconds
constexpr const char* ProgressSource = "example"; // for analytics
}

ExampleGameController::ExampleGameController(IUIController& ui, IChestRewardsController& chestRewards,
                                             ILoadingScreenController& loadingScreen, ISaveStateController& saveState,
                                             Shared::IUniversalMetaController& universalMeta, GameId gameId,
                                             const Clock& clock)
    : _ui(ui),
      _chestRewards(chestRewards),
      _loadingScreen(loadingScreen),
      _saveState(saveState),
      _universalMeta(universalMeta),
      _gameId(std::move(gameId)),
      _clock(clock)
{
}

Task<GameId> ExampleGameController::Run(CancellationToken ct)
{
    // The lambda holds `this`, so the controller must outlive the task that is returned.
    return _universalMeta.RunUntilNextGame([this](CancellationToken run) { return LoadAndPlay(std::move(run)); },
                                           std::move(ct));
}

Task<> ExampleGameController::LoadAndPlay(CancellationToken ct)
{
    const Scene scene = co_await LoadScene(ExampleGameScene);
    // The cleanup may take `scene` by reference, since this coroutine keeps it alive until the
    // whole has been awaited. It ignores its token, so a cancelled game does not call off the
    // unloading.
    co_await WithCleanup([this](CancellationToken run) { return Play(std::move(run)); },
                         [&scene](CancellationToken) { return scene.Unload(); });
}

Task<> ExampleGameController::Play(CancellationToken ct)
{
    // Must come before the command, which has no effect until the record has been asked for once.
    const auto& record = _saveState.GetCurrentState<ExampleGameSaveState>(_gameId);
    // `record` is a reference, so the screen opened below reads the count with this start in it.
    _saveState.ModifyState(IncreaseStartupCountCommand{});
    co_await _universalMeta.OpenUniversalMetaUI(ct);
    // Not awaited, so the loop below runs while the screen is open and goes on after the player
    // closes it. The startup count goes in as a plain number, the frame count as a property that
    // keeps changing.
    _ui.ShowUI(std::make_shared<ExampleUIHandle>(record.StartupCount, _frameCount, *this), ct).Forget();
    co_await _loadingScreen.HideLoadingScreen(ct);

    // A game can fill the chest by what the player achieves. Here there is nothing to win, so it fills by itself.
    while (!ct.IsCancelled())
    {
        co_await Delay(SecondsPerProgress);
        auto steps = _chestRewards.IncreaseChestProgression(_gameId, HalfAChest);
        // Awaited, so the next ten seconds begin only when the showing is over.
        co_await _chestRewards.ShowChestRewardProgress(std::move(steps), ChestOpeningDelay, ProgressSource, ct);
    }
}

void ExampleGameController::Tick()
{
    _frameCount.Set(static_cast<int>(_clock.FrameCount()));
}

void ExampleGameController::OnLog()
{
    LogInfo("Hello World!");
    Shared::Greeter::ReturnHello();
}
}
