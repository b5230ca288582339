#pragma once

#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Gives one thing that a `Config` describes: an item, a pet, an avatar. If that cannot be loaded, nothing is given or
// shown.
template <class Config>
class CollectibleRewardHandler : public RewardHandler
{
public:
    // False if the thing could not be loaded, so that nobody pays for something that does not exist.
    bool CanRewardBeClaimed() const override { return State() == RewardHandlerState::Initialized || _config; }

protected:
    explicit CollectibleRewardHandler(AssetKey<Config> key) : _key(std::move(key)) {}

    virtual void Give(const Config& config) = 0;
    virtual Task<> Present(const Config& config, CancellationToken ct) = 0;
    virtual void OnNothingToGive() {}

private:
    Task<> LoadReward(CancellationToken ct) final { _config = co_await _key.Load(); }
    void ClaimReward(const std::string& source) final { _config ? Give(*_config) : OnNothingToGive(); }
    Task<> ShowReward(CancellationToken ct) final { return _config ? Present(*_config, std::move(ct)) : Task<>{}; }

    AssetKey<Config> _key;
    Asset<Config> _config;
};
}
