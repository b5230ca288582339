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

// One level, as the controller sees it. It plays by itself, tells of every change, and saves nothing.
class IRiruRazadavEngine
{
public:
    // While the loading screen still hides it.
    virtual void ShowSea(int levelIndex) = 0;
    // Once, while the HUD is open. The record is read during the call only; without one the first level begins.
    virtual void SetUp(const RiruRazadavSaveState* saveState, bool hideTutorial) = 0;
    // For the first villager, whoever that is.
    virtual Task<> InitializeHats(const Application::IAvatarExtensionConfig& hatConfig, CancellationToken ct) = 0;

    virtual const RiruRazadavGameSettings& GetGameSettings() const = 0;
    virtual const RiruRazadavLevelData& GetCurrentLevel() const = 0;
    // In the order in which they were placed.
    virtual std::span<const Ref<Block>> LevelBlocks() const = 0;
    virtual int Coins() const = 0;
    // The first task that is not done: the next one already while a task's completion is being celebrated.
    virtual int CurentTask() const = 0;
    // The share of the tasks that are done.
    virtual const ReadOnlyProperty<float>& LevelProgress() const = 0;

    // After each erase, and each tap that may build, also where its cell was taken.
    virtual const Event<>& BlockPlaced() const = 0;
    // With the task's index.
    virtual const Event<int, RiruRazadavLevelData::TaskType>& TaskComplete() const = 0;
    // Once each, the second right after the first.
    virtual const Event<>& LevelComplete() const = 0;
    virtual const Event<>& GoToNextLevel() const = 0;
    // Earnings only: prices and refunds come with `BlockPlaced`.
    virtual const Event<int>& CoinsAdded() const = 0;
    virtual const Event<>& LightHapticsFeedBack() const = 0;

protected:
    ~IRiruRazadavEngine() = default;
};
}
