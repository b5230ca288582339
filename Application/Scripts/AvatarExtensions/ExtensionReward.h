#pragma once

#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/Rewards/CollectibleRewardHandler.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Engine/Services/Factory.h"

namespace Corvalenta::Application
{
class IUIController;

// Configuration of a reward that gives one hat, outfit, face or back attachment. The derived class of each kind saves
// `_config` under a field name of its own.
template <class Interface, const AvatarExtensionKind& Kind>
class ExtensionRewardConfig : public Interface
{
public:
    const std::string& ExtensionType() const final { return _extensionType; }
    const AssetKey<IAvatarExtensionConfig>& Config() const final { return _config; }

protected:
    AssetKey<IAvatarExtensionConfig> _config;

private:
    std::string _extensionType = Kind.Key;
};

// Presents the thing that the player was given on the screen of rewards.
class ExtensionRewardHandler : public CollectibleRewardHandler<IAvatarExtensionConfig>
{
protected:
    // `rewardType` is one of `RewardTypes`.
    ExtensionRewardHandler(const IAvatarExtensionRewardConfig& reward, const char* rewardType, IUIController& ui)
        : CollectibleRewardHandler(reward.Config()), _rewardType(rewardType), _ui(ui)
    {
    }

    Task<> Present(const IAvatarExtensionConfig& config, CancellationToken ct) override;

private:
    const char* _rewardType;
    IUIController& _ui;
};

// Handles rewards of the kinds for which it is enough to add the thing to those that the player owns.
template <class Reward, class Controller, void (IRewardsAnalyticsController::*SendClaimed)(const AvatarExtensionId&),
          const char* const& RewardType>
class PlainExtensionRewardHandler final : public ExtensionRewardHandler
{
public:
    using RewardConfig = Reward;

    PlainExtensionRewardHandler(const Reward& reward, Controller& controller, IRewardsAnalyticsController& analytics,
                                IUIController& ui)
        : ExtensionRewardHandler(reward, RewardType, ui), _controller(controller), _analytics(analytics)
    {
    }

private:
    void Give(const IAvatarExtensionConfig& config) override
    {
        _controller.AddItem(config.Id());
        (_analytics.*SendClaimed)(config.Id());
    }

    Controller& _controller;
    IRewardsAnalyticsController& _analytics;
};

template <class Handler>
using ExtensionRewardHandlers = Factory<Handler, const typename Handler::RewardConfig&>;
}
