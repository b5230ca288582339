/*
 * Defines the reward that removes interstitial advertisements, as a configuration with its texts
 * and a handler that carries out the claim. The configuration holds data alone; the handler needs
 * the saved state.
 */
#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;

// A reward that removes all interstitial advertisements for ever.
class IRemoveAdsRewardConfig : public IRewardConfig
{
public:
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;
};

class RemoveAdsRewardConfig : public IRemoveAdsRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    // Both getters return references to the configuration's own strings, which are valid as long
    // as it lives.
    const std::string& Name() const override { return _name; }
    const std::string& Description() const override { return _description; }

private:
    std::string _name;
    std::string _description;
};

class RemoveAdsRewardHandler final : public RewardHandler
{
public:
    explicit RemoveAdsRewardHandler(ISaveStateController& saveState) : _saveState(saveState) {}

private:
    void ClaimReward(const std::string& source) override;

    // Not owned: the saved state must outlive the handler.
    ISaveStateController& _saveState;
};
}
