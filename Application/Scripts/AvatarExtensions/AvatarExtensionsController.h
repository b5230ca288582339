/*
 * Joins the save state, rewards and analytics for all kinds of wearable things. Callers read
 * through `IAvatarExtensionData` and change things through methods that save first and then
 * refresh that data. The controllers of single kinds register themselves as handlers, and rewards
 * reach them through `GetHandler`. Configurations are looked up by label, separately from what the
 * player owns.
 */
#pragma once

#include "Application/Scripts/AddressableResources/LabelledConfigs.h"
#include "Application/Scripts/AvatarExtensions/AvatarExtensionData.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Engine/Services/Service.h"

#include <map>

namespace Corvalenta::Application
{
class AvatarExtensionsAnalyticsController;
class ISaveStateController;

// Holds references to its three services, which have to outlive it.
class AvatarExtensionsController final : public Service,
                                         public IAvatarExtensionsController,
                                         public IRewardsController::IHandlerProvider,
                                         public IInitializable,
                                         public IDisposable
{
public:
    AvatarExtensionsController(ISaveStateController& saveState, IRewardsController& rewards,
                               AvatarExtensionsAnalyticsController& analytics)
        : _saveState(saveState), _rewards(rewards), _analytics(analytics)
    {
    }

    void Initialize() override;
    // Ends the registration made in `Initialize`, so that the rewards controller no longer turns
    // to this object.
    void Dispose() override { _rewardRegistration.End(); }

    const IAvatarExtensionData* GetExtensionsByType(std::string_view type) const override;
    bool OwnsExtensionByType(std::string_view type, const Id& id) const override;

    void ClaimAvatarExtension(std::string_view type, const Id& id) override;
    void EquipExtension(std::string_view type, std::optional<Id> id) override;
    void ClearNewByType(std::string_view type) override;

    std::vector<std::string> ResetUnapplicableExtensions(std::vector<const IAvatarExtension*> extensions) override;
    std::vector<std::string> FilterUnallowedExtensions(std::vector<const IAvatarExtension*> extensions) const override;

    void RegisterExtensionHandler(IAvatarExtensionsHandler& handler) override;
    void UnregisterExtensionHandler(IAvatarExtensionsHandler& handler) override;

    Task<Config> GetExtensionConfig(Id id, std::string configKey, std::string type, CancellationToken ct) override;
    Task<std::vector<Config>> GetAllExtensionConfigs(std::string type, std::string configKey,
                                                     CancellationToken ct) override;
    Task<Node*> AttachCurrentToObject(Node& slot, std::string configKey, std::string type,
                                      CancellationToken ct) override;

    // Called by the rewards controller. An empty result means that this object has no handler for
    // the reward.
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

private:
    // Copies the saved record of every kind into `_ownedExtensions`.
    void UpdateExtensions();
    LabelledConfigs<IAvatarExtensionConfig>& ConfigsOf(const std::string& configKey);

    ISaveStateController& _saveState;
    IRewardsController& _rewards;
    AvatarExtensionsAnalyticsController& _analytics;

    // `std::less<>` allows lookups by `std::string_view` without building a string. Entries are
    // handed out by pointer, so none may be erased or replaced.
    std::map<std::string, AvatarExtensionData, std::less<>> _ownedExtensions; // by kind
    // Filled on demand by `ConfigsOf`.
    std::map<std::string, LabelledConfigs<IAvatarExtensionConfig>> _configs;  // by label
    // Not owned. Each stays here from its registration until it unregisters.
    std::vector<IAvatarExtensionsHandler*> _handlers;
    // Empty until `Initialize` has run.
    Utils::Scope _rewardRegistration;
};
}
