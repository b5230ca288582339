/*
 * Drives the game as a loop of coroutines around one `_completion` per level. `PlayLevel` connects
 * the engine's events to the save state, the analytics and the haptics, then sleeps until
 * `_completion` is set, either by `OnNextGame` or at the end of `VictoryPhase`. The engine keeps
 * the live blocks and coins, and the handlers here copy them into the saved record.
 * `_currentLevel` ties the two together: it is read from the record when a level starts and moves
 * on as soon as the level is won, before the rewards are shown.
 */
#include "Games/RiruRazadav/Scripts/RiruRazadavController.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/RiruRazadav/Scripts/Analytics/IRiruRazadavAnalyticsController.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/SaveState/RiruRazadavSaveState.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavVictoryUI.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::RiruRazadav
{
using namespace Application;
using namespace Shared;

namespace
{
BlockCounts GetBlockCounts(const IRiruRazadavEngine& engine)
{
    BlockCounts counts;
    for (const Ref<Block>& block : engine.LevelBlocks())
    {
        ++(block->IsLand() ? counts.Ground : counts.Building);
    }
    return counts;
}
}

// The services are kept as references and must outlive this controller. The game id is copied.
RiruRazadavController::RiruRazadavController(
    ILoadingScreenController& loadingScreen, ISaveStateController& saveState, ISceneEnginesController& sceneEngines,
    IRiruRazadavAnalyticsController& analytics, IChestRewardsController& chestRewards,
    ISoftCurrencyController& softCurrency, IUIController& ui, IMultiplyRewardsByAdController& multiplyRewards,
    IHatsController& hats, IHapticsController& haptics, IUniversalMetaController& meta, IScenesController& scenes,
    const GameId& gameId, CancellationToken cancellationToken)
    : _loadingScreen(loadingScreen),
      _saveState(saveState),
      _sceneEngines(sceneEngines),
      _analytics(analytics),
      _chestRewards(chestRewards),
      _softCurrency(softCurrency),
      _ui(ui),
      _multiplyRewards(multiplyRewards),
      _hats(hats),
      _haptics(haptics),
      _meta(meta),
      _scenes(scenes),
      _gameId(gameId),
      _cancellationToken(std::move(cancellationToken))
{
}

Task<GameId> RiruRazadavController::Run(CancellationToken ct)
{
    // Listen during the whole run, because the player may also choose a game between two levels.
    const Subscription choices = _meta.NextGame().Subscribe([this](const GameId& game) { OnNextGame(game); });
    // A choice also completes the running level, so `RunLevel` returns and this check ends the
    // loop. `_nextGame` is never cleared, so one controller serves one run.
    while (!_nextGame)
    {
        co_await RunLevel(ct);
    }
    co_return *_nextGame;
}

void RiruRazadavController::OnNextGame(const GameId& game)
{
    // The first choice counts and later ones are ignored. The result wakes `PlayLevel` if it is
    // already waiting.
    if (!_nextGame)
    {
        _nextGame = game;
        _completion->SetResult();
    }
}

Task<> RiruRazadavController::RunLevel(CancellationToken ct)
{
    // Each level needs a fresh completion, because the last one stays completed and would end the
    // new level at once. It must exist before the scene loads, since a choice during loading
    // completes it.
    _completion.emplace();
    const auto scene = co_await _scenes.LoadScene("RiruRazadav.Scene", ct);
    // If the player chose another game during loading, the level is skipped and the scene is
    // disposed of right away.
    if (!_nextGame)
    {
        co_await PlayLevel(ct);
    }
    co_await scene->DisposeAsync();
}

Task<> RiruRazadavController::PlayLevel(CancellationToken ct)
{
    // The meta screen and the subscriptions of this level end with this token, however the level is left.
    CancellationSource level{ct};
    const Utils::Scope end{[&level] { level.Cancel(); }};

    // Every level has its own scene, so the engine of the previous level must be replaced before
    // anything below uses it.
    _engine = _sceneEngines.RequireEngineAtSceneRoot<IRiruRazadavEngine>();
    const RiruRazadavSaveState& record = GetGameSaveState(_saveState);
    _engine->ShowSea(record.Level);
    co_await _loadingScreen.HideLoadingScreen(ct);
    const auto hat = co_await GetPlayerHatConfig(_saveState.GetCurrentState(), _hats, ct);
    // Must be set before the engine's events and the analytics, because both `SaveIsland` and
    // `LevelNumber` use it.
    _currentLevel = record.Level;

    Property<bool> shouldCloseGameUI{false};
    const auto gameUI = std::make_shared<RiruRazadavUIHandle>(shouldCloseGameUI);
    _ui.ShowUI(gameUI, ct).Forget();
    // The engine's `SetUp` searches the scenes for the active HUD, so the HUD has to be there
    // first.
    co_await gameUI->WaitUntilShown(ct);
    co_await _meta.OpenUniversalMetaUI(level.Token());
    // Subscribe before `SetUp`: that may grant coins to a player who can't afford a first house,
    // and without a listener the grant would be missing from the save.
    ListenToEngine(level.Token());
    _engine->SetUp(&record, /*hideTutorial=*/false);
    if (hat)
    {
        co_await _engine->InitializeHats(*hat, ct);
    }
    _analytics.SendLevelStarted(LevelNumber());

    co_await _completion->Wait();
    // The loading screen covers the scene before the HUD closes and `RunLevel` removes the scene.
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    // `end` would cancel only when the method is left, but the subscriptions and the meta screen
    // should end before the wait for the HUD. `end` remains for the exits by exception.
    level.Cancel();
    shouldCloseGameUI.Set(true);
    co_await gameUI->WaitUntilHidden(ct);
}

void RiruRazadavController::ListenToEngine(const CancellationToken& ct)
{
    _engine->BlockPlaced().Subscribe(ct, [this] { SaveProggress(); });
    _engine->TaskComplete().Subscribe(ct, [this](int index, RiruRazadavLevelData::TaskType type)
                                      { OnTaskComplete(index, type); });
    _engine->GoToNextLevel().Subscribe(ct, [this] { OnGoToNextLevel(); });
    _engine->LevelComplete().Subscribe(ct, [this] { OnLevelComplete(); });
    _engine->CoinsAdded().Subscribe(ct, [this](int amount) { AddCoinsToSave(amount); });
    _engine->LightHapticsFeedBack().Subscribe(ct, [this] { _haptics.LightFeedback(); });
}

void RiruRazadavController::SaveProggress()
{
    SaveIsland(_engine->CurentTask());
}

// Writes the whole island, not just the change, so a placed and an erased block are saved the same
// way. The cost is one entry per block on each save.
void RiruRazadavController::SaveIsland(int currentTask)
{
    SavePlayerProgressCommand progress{_currentLevel, _engine->Coins(), currentTask};
    for (const Ref<Block>& block : _engine->LevelBlocks())
    {
        const Vector3Int cell = block->Coordinates();
        progress.Blocks.push_back({cell.x, cell.y, cell.z, block->TypeIndex()});
    }
    _saveState.ModifyState(std::move(progress));
}

void RiruRazadavController::OnTaskComplete(int taskIndex, RiruRazadavLevelData::TaskType taskType)
{
    _analytics.SendTaskComplete(LevelNumber(), taskIndex, taskType, GetBlockCounts(*_engine), _engine->Coins());
    // Saves the following task as the current one, so a restart during the celebration doesn't
    // repeat the finished task. Completing task 2 saves 3, which is also what `CurentTask` returns
    // in that phase.
    SaveIsland(taskIndex + 1);
}

void RiruRazadavController::AddCoinsToSave(int amount)
{
    // Adds only the difference, because the blocks are unchanged. The engine has already added the
    // same amount to its own count, so a record that matched it before still does.
    _saveState.ModifyState(AddCoinsCommand{amount});
}

void RiruRazadavController::OnLevelComplete()
{
    // Relies on running before `OnGoToNextLevel`, which raises `_currentLevel`. Index 4 is
    // reported as level 5 here, but would be reported as 6 afterwards.
    _analytics.SendLevelWon(LevelNumber(), GetBlockCounts(*_engine), _engine->Coins());
}

void RiruRazadavController::OnGoToNextLevel()
{
    _currentLevel = Utils::AddSaturated(_currentLevel, 1);
    // The next level is saved at once, with no blocks and task 0, so leaving during the victory
    // doesn't bring the won level back.
    _saveState.ModifyState(SavePlayerProgressCommand{_currentLevel, _engine->GetGameSettings().StartingCoins, 0});
    // An event handler can't wait, so the victory runs on its own while `PlayLevel` still waits
    // for `_completion`. It uses the token of the game, not that of the level.
    VictoryPhase(_cancellationToken).Forget();
}

Task<> RiruRazadavController::VictoryPhase(CancellationToken ct)
{
    const RiruRazadavGameSettings& settings = _engine->GetGameSettings();
    // This is still the won level: only the controller's `_currentLevel` has moved on, not the
    // engine's.
    const RiruRazadavLevelData& level = _engine->GetCurrentLevel();
    // One flag decides for both the coins and the chest progress. A level that overrides the
    // rewards must therefore set both.
    const int reward = level.OverrideDefaultLevelRewards ? level.SoftCurrency : settings.SoftCurrency;

    // Pay everything before the first wait, because the player may leave the game at the victory screen.
    constexpr bool updateReactiveProperties = false; // the wallet shows the reward after the victory screen
    _softCurrency.AddSoftCurrency(reward, updateReactiveProperties);
    auto steps = _chestRewards.IncreaseChestProgression(
        _gameId, level.OverrideDefaultLevelRewards ? level.ChestProgression : settings.ChestProgression);
    auto doubling = _multiplyRewards.CreateGenericDoubleRewardsHandler(reward, _softCurrency,
                                                                       std::make_shared<EmptyEconomyHandle>());
    co_await _ui.ShowUI(std::make_shared<RiruRazadavVictoryUIHandle>(reward, std::move(doubling)), ct);

    // Do this even if the player has left the game, because the next game shows the wallet too.
    _softCurrency.UpdateCurrentAmountFromSaveState();
    // After a cancellation the chest progress isn't shown, and `_completion` isn't completed from
    // here.
    ct.ThrowIfCancelled();
    constexpr const char* source = "tb"; // the game's short code, for analytics
    co_await _chestRewards.ShowChestRewardProgress(std::move(steps), /*openingDelay=*/0, source, ct);
    _completion->SetResult();
}

int RiruRazadavController::LevelNumber() const
{
    // The addition saturates, so even the largest saved level doesn't overflow.
    return Utils::AddSaturated(_currentLevel, 1);
}
}
