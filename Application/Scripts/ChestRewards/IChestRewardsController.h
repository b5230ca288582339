#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Values/Permille.h"

#include <functional>
#include <vector>

namespace Corvalenta::Application
{
class GameId;
class IChestConfig;
class IRewardConfig;
class RewardHandler;

// One movement of the progress bar.
struct ChestProgressionStep
{
    Utils::Permille CurrentValue;
    Utils::Permille IncreasedValue;
    // What the player gains where the bar is full.
    std::optional<Application::RewardChest> Chest;
};

class IChestRewardsController
{
public:
    // Gains the chests that are paid for; the steps are there to be shown.
    virtual std::vector<ChestProgressionStep> IncreaseChestProgression(const GameId& gameId,
                                                                       Utils::Permille increase) = 0;
    // `openingDelay` in seconds; `source` is a short text, such as "pet".
    virtual Task<> ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay,
                                           std::string source, CancellationToken ct) = 0;

    // The actions are run before the content is given. Null if there was none.
    virtual Task<const IRewardConfig*> OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                                       std::vector<std::function<void()>> preclaimActions) = 0;
    virtual Task<Owned<RewardHandler>> RollChestReward(const IChestConfig& chestConfig, CancellationToken ct) = 0;

protected:
    ~IChestRewardsController() = default;
};
}
