#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RiruRazadav/Scripts/SaveState/RiruRazadavSaveState.h"
#include "Games/RiruRazadav/Scripts/Scene/IRiruRazadavEngine.h"

#include <vector>

namespace Corvalenta
{
class Camera;
}

namespace Corvalenta::RiruRazadav
{
class FirstTimePrompts;
class Island;
class LevelTasks;
class RiruRazadavUI;
class Seascape;
class Village;

// The center of a level: it keeps the coins, decides what a tap builds and what that costs, and connects island,
// village, tasks and HUD.
class RiruRazadavEngine final : public Component, public IRiruRazadavEngine
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { EndStartDelay().Forget(); }

    void ShowSea(int levelIndex) override;
    void SetUp(const RiruRazadavSaveState* saveState, bool hideTutorial) override;
    Task<> InitializeHats(const Application::IAvatarExtensionConfig& hatConfig, CancellationToken ct) override;

    const RiruRazadavGameSettings& GetGameSettings() const override { return *Settings; }
    const RiruRazadavLevelData& GetCurrentLevel() const override { return *_currentLevel; }
    std::span<const Ref<Block>> LevelBlocks() const override;
    int Coins() const override { return _coinCount; }
    int CurentTask() const override;
    const ReadOnlyProperty<float>& LevelProgress() const override;

    const Event<>& BlockPlaced() const override { return _blockPlaced; }
    const Event<int, RiruRazadavLevelData::TaskType>& TaskComplete() const override;
    const Event<>& LevelComplete() const override;
    const Event<>& GoToNextLevel() const override;
    const Event<int>& CoinsAdded() const override { return _coinsAdded; }
    const Event<>& LightHapticsFeedBack() const override { return _lightHapticsFeedBack; }

    // While this is true, touches neither build nor erase.
    bool IsBusy() const;
    bool IsLevelComplete() const;
    int LevelIndex() const { return _levelIndex; }
    bool CanPayForBlock() const { return _coinCount >= _nextBlockCost; }
    bool IsInEraseMode() const { return _eraseMode; }

    // Builds on the block under the finger, or in `placementCell` if there is no block.
    void AddBlockOnTapPoint(Block* blockUnderCursor, Vector3Int placementCell);
    // Erases the block, and pays back the price of the last one that was bought. Does nothing while a marker restricts
    // a newcomer.
    void RemoveBlock(Block& block);
    // Chooses the type of new blocks.
    void SetBlockIndex(int index) { _blockIndex = index; }
    void ToggleEraseMode();
    void CompleteLevel();

    // `AddCoinFromFarm` and `AddCoinFromIdleVillager` let coins fly from the position to the counter. The coins count
    // when they land.
    void AddCoinFromFarm(Vector3 position);
    void AddCoinFromIdleVillager(Vector3 position);
    // If `saveCoins` is true, raises `CoinsAdded`, so that the controller saves the coins.
    void ChangeCoinCount(int amount, bool saveCoins);

    Asset<RiruRazadavGameSettings> Settings;
    // One template for each type of block, by its index.
    std::vector<Template<Block>> BlockTemplates;
    Ref<Camera> MainCamera;

private:
    using SavedBlocks = std::vector<RiruRazadavBlockSaveState>;

    Task<> EndStartDelay();
    void Resume(const RiruRazadavSaveState& saveState);
    // Prevents a dead end: an island without houses earns nothing. If coins and refunds together don't suffice for a
    // house, as in a new or damaged saved state, the coins are raised to what would be left of the starting coins.
    void MakeFirstHouseAffordable(int landCount);
    // Leaves out blocks that no player can have built, which a damaged file may contain.
    SavedBlocks SoundBlocks(const SavedBlocks& blocks) const;
    Task<> CreateLevelRoutine(SavedBlocks blocks);
    void Initialize();

    // False if the cell is taken.
    bool CreateBlock(int typeIndex, Vector3Int cell);
    void CheckBlocks();
    void SetNextBlockCost();
    void UpdateUI();

    Ref<Island> _island;
    Ref<Village> _village;
    Ref<LevelTasks> _tasks;
    Ref<FirstTimePrompts> _prompts;
    Ref<Seascape> _seascape;
    Ref<RiruRazadavUI> _ui;

    const RiruRazadavLevelData* _currentLevel = nullptr;
    int _levelIndex = 0;
    int _coinCount = 0;
    int _nextBlockCost = 0;
    int _blockIndex = 0; // the type of new blocks
    bool _eraseMode = false;
    bool _initialized = false;
    bool _isStartDelayOver = false;

    Event<> _blockPlaced;
    Event<int> _coinsAdded;
    Event<> _lightHapticsFeedBack;
};
}
