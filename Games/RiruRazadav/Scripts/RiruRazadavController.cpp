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

RiruRazadavController::RiruRazadavController(Services services, const Application::GameId& gameId,
                                             CancellationToken cancellationToken)
    : _services(services), _gameId(gameId), _cancellationToken(std::move(cancellationToken))
{
}

Task<GameId> RiruRazadavController::Run(CancellationToken ct)
{
    // For the whole run: a choice may also come between two levels.
    const Subscription choices = _services.Meta.NextGame().Subscribe([this](const GameId& game) { OnNextGame(game); });
    while (!_nextGame)
    {
        co_await RunLevel(ct);
    }
    co_return *_nextGame;
}

void RiruRazadavController::OnNextGame(const GameId& game)
{
    if (!_nextGame)
    {
        _nextGame = game;
        _completion->SetResult();
    }
}

Task<> RiruRazadavController::RunLevel(CancellationToken ct)
{
    _completion.emplace();
    const auto scene = co_await _services.Scenes.LoadScene("RiruRazadav.Scene", ct);
    if (!_nextGame)
    {
        co_await PlayLevel(ct);
    }
    co_await scene->DisposeAsync();
}

Task<> RiruRazadavController::PlayLevel(CancellationToken ct)
{
    // The meta screen and the subscriptions end with this, on every way out.
    CancellationSource level{ct};
    const Utils::Scope end{[&level] { level.Cancel(); }};

    _engine = _services.SceneEngines.RequireEngineAtSceneRoot<IRiruRazadavEngine>();
    const RiruRazadavSaveState& record = GetGameSaveState(_services.SaveState);
    _engine->ShowSea(record.Level);
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    const auto hat = co_await GetPlayerHatConfig(_services.SaveState.GetCurrentState(), _services.Hats, ct);
    _currentLevel = record.Level;

    Property<bool> shouldCloseGameUI{false};
    const auto gameUI = std::make_shared<RiruRazadavUIHandle>(shouldCloseGameUI);
    _services.UI.ShowUI(gameUI, ct).Forget();
    co_await gameUI->WaitUntilShown(ct);
    co_await _services.Meta.OpenUniversalMetaUI(level.Token());
    ListenToEngine(level.Token());
    _engine->SetUp(&record, false);
    if (hat)
    {
        co_await _engine->InitializeHats(*hat, ct);
    }
    _services.Analytics.SendLevelStarted(LevelNumber());

    co_await _completion->Wait();
    co_await _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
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
    _engine->LightHapticsFeedBack().Subscribe(ct, [this] { _services.Haptics.LightFeedback(); });
}

void RiruRazadavController::SaveProggress()
{
    SaveIsland(_engine->CurentTask());
}

void RiruRazadavController::SaveIsland(int currentTask)
{
    SavePlayerProgressCommand progress{_currentLevel, _engine->Coins(), currentTask};
    for (const Ref<Block>& block : _engine->LevelBlocks())
    {
        const Vector3Int cell = block->Coordinates();
        progress.Blocks.push_back({cell.x, cell.y, cell.z, block->TypeIndex()});
    }
    _services.SaveState.ModifyState(std::move(progress));
}

void RiruRazadavController::OnTaskComplete(int taskIndex, RiruRazadavLevelData::TaskType taskType)
{
    _services.Analytics.SendTaskComplete(LevelNumber(), taskIndex, taskType, GetBlockCounts(*_engine),
                                         _engine->Coins());
    SaveIsland(taskIndex + 1);
}

void RiruRazadavController::AddCoinsToSave(int amount)
{
    _services.SaveState.ModifyState(AddCoinsCommand{amount});
}

void RiruRazadavController::OnLevelComplete()
{
    _services.Analytics.SendLevelWon(LevelNumber(), GetBlockCounts(*_engine), _engine->Coins());
}

void RiruRazadavController::OnGoToNextLevel()
{
    _currentLevel = Utils::AddSaturated(_currentLevel, 1);
    _services.SaveState.ModifyState(
        SavePlayerProgressCommand{_currentLevel, _engine->GetGameSettings().StartingCoins, 0});
    VictoryPhase(_cancellationToken).Forget();
}

Task<> RiruRazadavController::VictoryPhase(CancellationToken ct)
{
    const RiruRazadavGameSettings& settings = _engine->GetGameSettings();
    const RiruRazadavLevelData& level = _engine->GetCurrentLevel();
    const int reward = level.OverrideDefaultLevelRewards ? level.SoftCurrency : settings.SoftCurrency;

    // All is booked before the first wait: the player may leave at the victory screen.
    _services.SoftCurrency.AddSoftCurrency(reward, false);
    auto steps = _services.ChestRewards.IncreaseChestProgression(
        _gameId, level.OverrideDefaultLevelRewards ? level.ChestProgression : settings.ChestProgression);
    auto doubling = _services.MultiplyRewards.CreateGenericDoubleRewardsHandler(reward, _services.SoftCurrency,
                                                                                std::make_shared<EmptyEconomyHandle>());
    co_await _services.UI.ShowUI(std::make_shared<RiruRazadavVictoryUIHandle>(reward, std::move(doubling)), ct);

    // Also for one who has left: the next game shows the wallet too.
    _services.SoftCurrency.UpdateCurrentAmountFromSaveState();
    ct.ThrowIfCancelled();
    co_await _services.ChestRewards.ShowChestRewardProgress(std::move(steps), 0, "tb", ct);
    _completion->SetResult();
}

int RiruRazadavController::LevelNumber() const
{
    return Utils::AddSaturated(_currentLevel, 1);
}
}
