#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiruRazadav/Scripts/Config/RiruRazadavGameSettings.h"

#include <span>

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
}

namespace Corvalenta::RiruRazadav
{
class Block;
struct RiruRazadavSaveState;

// What the controller asks of a level. The level runs by itself and reports every change, but saves nothing.
class IRiruRazadavEngine
{
public:
    // Shows the sea of this level. Must be called while the loading screen still covers the scene.
    virtual void ShowSea(int levelIndex) = 0;
    // Starts the level. Must be called once, after the HUD has opened. `saveState` is read only during the call. If it
    // is null, the first level begins. `hideTutorial` hides the markers for newcomers; the game itself never sets it.
    virtual void SetUp(const RiruRazadavSaveState* saveState, bool hideTutorial) = 0;
    // Loads the player's hat, which the oldest villager wears.
    virtual Task<> InitializeHats(const Application::IAvatarExtensionConfig& hatConfig, CancellationToken ct) = 0;

    virtual const RiruRazadavGameSettings& GetGameSettings() const = 0;
    virtual const RiruRazadavLevelData& GetCurrentLevel() const = 0;
    // All blocks, in the order in which they were placed.
    virtual std::span<const Ref<Block>> LevelBlocks() const = 0;
    virtual int Coins() const = 0;
    // The first task that is not done. While the completion of a task is being celebrated, this is already the next
    // one.
    virtual int CurentTask() const = 0;
    // The share of the level's tasks that were done when the current one began. The game itself doesn't read it.
    virtual const ReadOnlyProperty<float>& LevelProgress() const = 0;

    // Raised after a block was erased, and after each tap that was allowed to build, even if the cell was taken.
    virtual const Event<>& BlockPlaced() const = 0;
    // Raised with the index of the completed task.
    virtual const Event<int, RiruRazadavLevelData::TaskType>& TaskComplete() const = 0;
    // `LevelComplete` and `GoToNextLevel` are raised once, at the end of the level, one right after the other.
    virtual const Event<>& LevelComplete() const = 0;
    virtual const Event<>& GoToNextLevel() const = 0;
    // Raised with the coins that villagers have earned, or that a player gets because he couldn't pay for a first
    // house. Prices and refunds are not reported here: `BlockPlaced` is raised for those.
    virtual const Event<int>& CoinsAdded() const = 0;
    virtual const Event<>& LightHapticsFeedBack() const = 0;

protected:
    ~IRiruRazadavEngine() = default;
};
}
