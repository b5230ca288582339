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

// One movement of the bar that shows the progress towards the next chest.
struct ChestProgressionStep
{
    Utils::Permille CurrentValue;
    Utils::Permille IncreasedValue;
    // The chest that the player gains if this step fills the bar.
    std::optional<Application::RewardChest> Chest;
};

// Turns what the player achieves in games into chests, and gives the player what chests contain.
class IChestRewardsController
{
public:
    // Adds to the progress, which all games share, and gives the player a chest each time it is full. The steps are for
    // `ShowChestRewardProgress`.
    virtual std::vector<ChestProgressionStep> IncreaseChestProgression(const GameId& gameId,
                                                                       Utils::Permille increase) = 0;
    // Shows each step, during which the play goes on, and after a full one the choice what to do with the chest.
    // `openingDelay` is in seconds. `source` is a short text for analytics, such as "pet".
    virtual Task<> ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay,
                                           std::string source, CancellationToken ct) = 0;

    // Opens a chest that the player has found in the world. `preclaimActions` run right before the player gets the
    // content. Returns the content, or null if there is nothing to give, in which case the actions do not run.
    virtual Task<const IRewardConfig*> OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                                       std::vector<std::function<void()>> preclaimActions) = 0;
    // Draws one of the chest's rewards, and loads it for the caller to give. Empty if there is none to draw.
    virtual Task<Owned<RewardHandler>> RollChestReward(const IChestConfig& chestConfig, CancellationToken ct) = 0;

protected:
    ~IChestRewardsController() = default;
};
}
