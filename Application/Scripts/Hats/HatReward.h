#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"

namespace Corvalenta::Application
{
class IHatsController;
class ISaveStateController;

class IHatRewardConfig : public IAvatarExtensionRewardConfig
{
};

class HatRewardConfig : public ExtensionRewardConfig<IHatRewardConfig, ExtensionKinds::Hats>
{
public:
    void Fields(FieldVisitor& visit);
};

// Gives the player a hat. If his avatar wears none, it puts the new one on. That happens only once for each player.
class HatRewardHandler final : public ExtensionRewardHandler
{
public:
    using RewardConfig = IHatRewardConfig;

    HatRewardHandler(const IHatRewardConfig& reward, IHatsController& hats, ISaveStateController& saveState,
                     IRewardsAnalyticsController& analytics, IUIController& ui);

private:
    void Give(const IAvatarExtensionConfig& config) override;
    Task<> Present(const IAvatarExtensionConfig& config, CancellationToken ct) override;
    Task<> EquipFirstHatIfNonEquipped(AvatarExtensionId hatId, CancellationToken ct);

    IHatsController& _hats;
    ISaveStateController& _saveState;
    IRewardsAnalyticsController& _analytics;
};
}
