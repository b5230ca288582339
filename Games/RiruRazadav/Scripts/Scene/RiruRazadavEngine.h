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

// The middle of a level: keeps the coins, decides what a tap builds and what that costs, and joins island, village,
// tasks and HUD.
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

    // While it is, touches neither build nor erase.
    bool IsBusy() const;
    bool IsLevelComplete() const;
    int LevelIndex() const { return _levelIndex; }
    bool CanPayForBlock() const { return _coinCount >= _nextBlockCost; }
    bool IsInEraseMode() const { return _eraseMode; }

    // Builds on the block under the finger, or without one in `placementCell`.
    void AddBlockOnTapPoint(Block* blockUnderCursor, Vector3Int placementCell);
    // Pays back what the newest block cost. Refused while a newcomer is led by markers.
    void RemoveBlock(Block& block);
    void SetBlockIndex(int index) { _blockIndex = index; }
    void ToggleEraseMode();
    void CompleteLevel();

    // Coins fly from there to the counter, and count when they land.
    void AddCoinFromFarm(Vector3 position);
    void AddCoinFromIdleVillager(Vector3 position);
    void ChangeCoinCount(int amount, bool saveCoins);

    Asset<RiruRazadavGameSettings> Settings;
    // By type index.
    std::vector<Template<Block>> BlockTemplates;
    Ref<Camera> MainCamera;

private:
    using SavedBlocks = std::vector<RiruRazadavBlockSaveState>;

    Task<> EndStartDelay();
    void Resume(const RiruRazadavSaveState& saveState);
    // Bare land earns nothing. Where coins and refunds together do not reach to a house, as in a new record or a
    // damaged one, he gets what the starting coins would have left him.
    void MakeFirstHouseAffordable(int landCount);
    // Without those that no player can have built.
    SavedBlocks SoundBlocks(const SavedBlocks& blocks) const;
    Task<> CreateLevelRoutine(SavedBlocks blocks);
    void Initialize();

    // False where the cell is taken.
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
    int _blockIndex = 0;
    bool _eraseMode = false;
    bool _initialized = false;
    bool _isStartDelayOver = false;

    Event<> _blockPlaced;
    Event<int> _coinsAdded;
    Event<> _lightHapticsFeedBack;
};
}
