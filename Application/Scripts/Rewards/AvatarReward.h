/*
 * Describes an avatar as a reward and handles giving it. The configuration holds just the key of
 * the avatar, which the handler passes on to `CollectibleRewardHandler`. That base works with the
 * avatar's configuration, and `Give` and `Present` fill in what is specific to avatars.
 */
#pragma once

#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Rewards/CollectibleRewardHandler.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"

namespace Corvalenta::Application
{
class IAvatarsController;
class IRewardsAnalyticsController;
class IUIController;

class IAvatarRewardConfig : public IRewardConfig
{
public:
    virtual const AssetKey<IAvatarConfig>& AvatarConfig() const = 0;
};

class AvatarRewardConfig : public IAvatarRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    const AssetKey<IAvatarConfig>& AvatarConfig() const override { return _avatarConfig; }

private:
    AssetKey<IAvatarConfig> _avatarConfig;
};

class AvatarRewardHandler final : public CollectibleRewardHandler<IAvatarConfig>
{
public:
    /* `config` is used only for its key, but the services are kept as references and must outlive
       the handler. */
    AvatarRewardHandler(const IAvatarRewardConfig& config, IAvatarsController& avatars,
                        IRewardsAnalyticsController& analytics, IUIController& ui)
        : CollectibleRewardHandler(config.AvatarConfig()), _avatars(avatars), _analytics(analytics), _ui(ui)
    {
    }

private:
    /* Both overrides are private, as they are meant to be called through the base class. */
    void Give(const IAvatarConfig& avatar) override;
    Task<> Present(const IAvatarConfig& avatar, CancellationToken ct) override;

    IAvatarsController& _avatars;
    IRewardsAnalyticsController& _analytics;
    IUIController& _ui;
};
}
