/*
 * Describes a chest as a reward and handles it by wrapping a second handler, the one for the
 * rolled contents. The wrapper has its own load, claim and show states, so an empty chest still
 * passes through all of them without giving anything.
 */
#pragma once

#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"

namespace Corvalenta::Application
{
class IChestRewardsController;
class IUIController;

// A chest that is opened as soon as it is given.
class IChestRewardConfig : public IRewardConfig
{
public:
    virtual const IChestConfig& ChestConfig() const = 0;
};

class ChestRewardConfig : public IChestRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    // Dereferences without a check, so the chest must be set; the field is marked as required for
    // this reason.
    const IChestConfig& ChestConfig() const override { return *_chestConfig; }

private:
    Asset<IChestConfig> _chestConfig;
};

class ChestRewardHandler final : public RewardHandler
{
public:
    ChestRewardHandler(const IChestRewardConfig& config, IChestRewardsController& chestRewards, IUIController& ui)
        : _config(config), _chestRewards(chestRewards), _ui(ui)
    {
    }

    // False before loading has finished, and also afterwards if the roll came back empty.
    bool CanRewardBeClaimed() const override { return _loadedChestReward && _loadedChestReward->CanRewardBeClaimed(); }

private:
    Task<> LoadReward(CancellationToken ct) override;
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    // Held by reference and read again in `LoadReward`, so the configuration must outlive the
    // handler.
    const IChestRewardConfig& _config;
    IChestRewardsController& _chestRewards;
    IUIController& _ui;
    Owned<RewardHandler> _loadedChestReward; // empty if the chest has nothing to give
};
}
