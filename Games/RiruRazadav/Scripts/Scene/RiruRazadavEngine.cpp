/*
 * Runs one level: it holds the coins, the price of the next block and the erase mode, and passes
 * the rest on to the island, the village, the tasks and the prompts. `SetUp` either starts afresh
 * or rebuilds a saved island block by block, and both ways end in `Initialize`, which opens the
 * level for play. After that, each accepted tap or erasure changes the island, rechecks the tasks,
 * updates the price and the HUD, and raises `_blockPlaced` so that the controller can save. The
 * task events are those of `_tasks` itself, handed out directly.
 */
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Engine/Content/Assets.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/Scenery.h"
#include "Games/RiruRazadav/Scripts/Tasks/FirstTimePrompts.h"
#include "Games/RiruRazadav/Scripts/Tasks/LevelTasks.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavUI.h"
#include "Games/RiruRazadav/Scripts/Village/Village.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr double StartDelay = 2; // seconds before markers are shown, and before the first level takes touches
// An island of 100 blocks takes about 3 seconds to rebuild, plus the pause after it.
constexpr double SecondsPerRebuiltBlock = 0.03;
constexpr double PauseAfterRebuild = 0.5;
constexpr float FarmCoinScale = 1;
constexpr float IdleCoinScale = 0.5f;
}

COMPONENT(RiruRazadavEngine, Component, Required(Settings), BlockTemplates, MainCamera, _island, _village, _tasks,
          _prompts, _seascape)

Task<> RiruRazadavEngine::EndStartDelay()
{
    co_await Delay(StartDelay);
    _isStartDelayOver = true;
    _prompts->AllowIndicator();
}

void RiruRazadavEngine::ShowSea(int levelIndex)
{
    _seascape->Show(levelIndex);
}

void RiruRazadavEngine::SetUp(const RiruRazadavSaveState* saveState, bool hideTutorial)
{
    _ui = FindInScenes<RiruRazadavUI>(Search::Active);
    LogInfo("Found: {}", _ui->Describe());
    _ui->SetUp(*this);
    // The HUD stays hidden while a saved island is rebuilt, until `Initialize` shows it.
    _ui->HideGameUI(/*instantly=*/true);

    _levelIndex = saveState ? saveState->Level : 0;
    _currentLevel = &Settings->PickLevel(_levelIndex);
    _tasks->SetUp(*_currentLevel, saveState ? saveState->CurrentTask : 0, *_ui);
    _prompts->SetUp(*_ui, hideTutorial);
    _village->PopulationChanged.Subscribe(this, &RiruRazadavEngine::UpdateUI);
    if (saveState)
    {
        Resume(*saveState);
    }
    else
    {
        _coinCount = Settings->StartingCoins;
        Initialize();
    }
}

void RiruRazadavEngine::Resume(const RiruRazadavSaveState& saveState)
{
    // Takes a checked copy, because the rebuilding goes on after `SetUp` has returned, when the
    // saved record may no longer be read.
    SavedBlocks blocks = SoundBlocks(saveState.Blocks);
    _coinCount = saveState.Coins;
    // Without a storey above height 0 there is no house yet. This also holds for an empty island.
    if (std::ranges::all_of(blocks, [](const RiruRazadavBlockSaveState& block) { return block.Y == 0; }))
    {
        MakeFirstHouseAffordable(static_cast<int>(blocks.size()));
    }
    _ui->SetLevelNumber(_levelIndex);
    CreateLevelRoutine(std::move(blocks)).Forget();
}

void RiruRazadavEngine::MakeFirstHouseAffordable(int landCount)
{
    // Counts the land at its price, because erasing blocks gives their price back. With 5 coins
    // and land worth 20 the player has 25; if that is too little for a first house and
    // `StartingCoins` is 50, he gets 25 more.
    const int worth = Utils::AddSaturated(_coinCount, Settings->IslandCost(landCount));
    if (worth < Settings->IslandCost(RiruRazadavGameSettings::BlocksOfFirstHouse))
    {
        ChangeCoinCount(Settings->StartingCoins - worth, /*saveCoins=*/true);
    }
}

RiruRazadavEngine::SavedBlocks RiruRazadavEngine::SoundBlocks(const SavedBlocks& blocks) const
{
    SavedBlocks sound;
    for (RiruRazadavBlockSaveState block : blocks)
    {
        // `CreateBlock` expects one block per cell within reach. Of two saved blocks in the same
        // cell the first is kept and the second is skipped with a warning.
        if (!Island::IsWithinReach(block.Cell()) ||
            std::ranges::find(sound, block.Cell(), &RiruRazadavBlockSaveState::Cell) != sound.end())
        {
            LogWarning("Skipping the saved block at ({}, {}, {})", block.X, block.Y, block.Z);
            continue;
        }
        // An unknown type costs the block its color but not its place. The index must be valid,
        // because `CreateBlock` uses it on `BlockTemplates` unchecked: with 5 templates, a saved 5
        // becomes 0.
        if (block.TypeIndex < 0 || block.TypeIndex >= std::ssize(BlockTemplates))
        {
            block.TypeIndex = 0;
        }
        sound.push_back(std::move(block));
    }
    return sound;
}

// Takes the list by value, so that the coroutine owns it across its waits.
Task<> RiruRazadavEngine::CreateLevelRoutine(SavedBlocks blocks)
{
    for (const RiruRazadavBlockSaveState& block : blocks)
    {
        CreateBlock(block.TypeIndex, block.Cell());
        CheckBlocks();
        co_await Delay(SecondsPerRebuiltBlock);
    }
    co_await Delay(PauseAfterRebuild);
    // If the player is leaving, the HUD is gone already while the scene still exists.
    if (_ui)
    {
        Initialize();
    }
}

void RiruRazadavEngine::Initialize()
{
    // The price comes first, because `UpdateUI` shows it.
    SetNextBlockCost();
    UpdateUI();
    // From here on `IsBusy` no longer reports the rebuilding.
    _initialized = true;
    // Show the panel before the first task begins: that may be complete already, and then it hides the panel again.
    _ui->ShowGameUI();
    _tasks->Begin();
    _ui->CreateBlockButtons(_levelIndex);
    if (_levelIndex == 0)
    {
        _ui->HideEraseButton();
    }
}

Task<> RiruRazadavEngine::InitializeHats(const Application::IAvatarExtensionConfig& hatConfig, CancellationToken ct)
{
    // If no hat could be loaded, the village is left as it is.
    if (const Asset<Node> hat = co_await hatConfig.Prefab().Load())
    {
        _village->SetHat(Template<Node>{hat});
    }
}

bool RiruRazadavEngine::IsBusy() const
{
    // Busy during the rebuilding, the celebration of a task, after the end of the level and, in
    // the first level only, during the start delay.
    return !_initialized || _tasks->IsCompletingTask() || IsLevelComplete() || (_levelIndex == 0 && !_isStartDelayOver);
}

void RiruRazadavEngine::AddBlockOnTapPoint(Block* blockUnderCursor, Vector3Int placementCell)
{
    if (!CanPayForBlock())
    {
        _ui->ShowNotEnoughCoinsPrompt();
        return;
    }
    if (blockUnderCursor)
    {
        // Heights count from 0 for land, so with a maximum of 5 a block at height 5 is the last
        // one, and nothing can be put on it.
        if (blockUnderCursor->Coordinates().y == Settings->MaxBuildingHeight)
        {
            _ui->ShowMaxHeightPrompt();
            return;
        }
        blockUnderCursor->RemoveFarm();
    }
    // A tap on a block builds on top of it; without a block the given cell is used.
    const Vector3Int target = blockUnderCursor ? blockUnderCursor->CellAbove() : placementCell;
    if (!_prompts->AllowsBuildingAt(target) || !Island::IsWithinReach(target))
    {
        _prompts->ShakeIndicator();
        return;
    }
    if (CreateBlock(_blockIndex, target))
    {
        // Must come before `SetNextBlockCost`, which replaces the price just paid with the next
        // one.
        _coinCount -= _nextBlockCost;
        SetNextBlockCost();
        UpdateUI();
    }
    else
    {
        _ui->ShowTakenCellPrompt();
    }
    CheckBlocks();
    // Raised last, so that the controller saves the block, the payment and the task together.
    _blockPlaced.Raise();
    _lightHapticsFeedBack.Raise();
}

bool RiruRazadavEngine::CreateBlock(int typeIndex, Vector3Int cell)
{
    Block* const block = _island->CreateBlock(BlockTemplates[typeIndex], typeIndex, cell);
    if (block)
    {
        block->SetUp(*_village);
    }
    return block != nullptr;
}

void RiruRazadavEngine::RemoveBlock(Block& block)
{
    if (_prompts->RestrictsBuilding())
    {
        return;
    }
    _island->RemoveBlock(block);
    CheckBlocks();
    // The count is already one lower, so this is the price at which the last block was bought. The
    // fifth block costs `BlockCost(4)`, and erasing any one of five gives `BlockCost(4)` back.
    // Placing and erasing therefore never gains coins.
    _coinCount = Utils::AddSaturated(_coinCount, Settings->BlockCost(_island->BlockCount()));
    SetNextBlockCost();
    UpdateUI();
    _blockPlaced.Raise();
    _lightHapticsFeedBack.Raise();
}

void RiruRazadavEngine::CheckBlocks()
{
    // Refresh the island first, so that the tasks are checked against its new state.
    _island->Refresh(Settings->NoFarmsNextToBuildings);
    _tasks->CheckTaskProgress();
}

void RiruRazadavEngine::SetNextBlockCost()
{
    _nextBlockCost = Settings->BlockCost(_island->BlockCount());
    _prompts->CheckForErasePromt().Forget();
}

void RiruRazadavEngine::ToggleEraseMode()
{
    _eraseMode = !_eraseMode;
    _prompts->OnEraseModeChanged();
    _lightHapticsFeedBack.Raise();
}

void RiruRazadavEngine::AddCoinFromFarm(Vector3 position)
{
    // Only starts the coin's flight and leaves `_coinCount` alone. No coins start after the end of
    // the level, since the saved record may by then belong to the next one.
    if (_ui && !IsLevelComplete())
    {
        _ui->TweenCoin(position, Settings->FarmCoinReward, FarmCoinScale).Forget();
    }
}

void RiruRazadavEngine::AddCoinFromIdleVillager(Vector3 position)
{
    if (_ui && !IsLevelComplete())
    {
        _ui->TweenCoin(position, Settings->VillagetIdleReward, IdleCoinScale).Forget();
    }
}

void RiruRazadavEngine::ChangeCoinCount(int amount, bool saveCoins)
{
    _coinCount = Utils::AddSaturated(_coinCount, amount);
    UpdateUI();
    // The event makes the controller add the amount to the save, so pass true only for coins that
    // no other save covers.
    if (saveCoins)
    {
        _coinsAdded.Raise(amount);
    }
}

void RiruRazadavEngine::UpdateUI()
{
    // The population can still change after the HUD is gone, when the player leaves.
    if (_ui)
    {
        _ui->UpdateUI(_coinCount, _village->Population(), _nextBlockCost);
    }
}

void RiruRazadavEngine::CompleteLevel()
{
    _tasks->CompleteLevel();
}

bool RiruRazadavEngine::IsLevelComplete() const
{
    return _tasks->IsLevelComplete();
}

std::span<const Ref<Block>> RiruRazadavEngine::LevelBlocks() const
{
    return _island->Blocks();
}

int RiruRazadavEngine::CurentTask() const
{
    // A save during the celebration must not store the finished task again, so while task 2 is
    // being celebrated this returns 3.
    return _tasks->TaskIndex() + (_tasks->IsCompletingTask() ? 1 : 0);
}

const ReadOnlyProperty<float>& RiruRazadavEngine::LevelProgress() const
{
    return _tasks->LevelProgress();
}

const Event<int, RiruRazadavLevelData::TaskType>& RiruRazadavEngine::TaskComplete() const
{
    return _tasks->TaskComplete;
}

const Event<>& RiruRazadavEngine::LevelComplete() const
{
    return _tasks->LevelComplete;
}

const Event<>& RiruRazadavEngine::GoToNextLevel() const
{
    return _tasks->GoToNextLevel;
}
}
