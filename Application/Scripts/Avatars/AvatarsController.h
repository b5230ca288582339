/*
 * Holds the player's avatars as observable state, hands out their configurations and icons, and
 * puts their models below scene nodes. Other code sees the state through read-only references and
 * changes it by calling methods such as AddAvatar, SetAvatarUsed and ClearNewAvatars. The same
 * object also provides reward handlers to the rewards system, and Dispose ends the registration
 * scope. The container creates it with its collaborators passed in as references.
 */
#pragma once

#include "Application/Scripts/AddressableResources/LabelledConfigs.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
/* Used below only by reference or as template arguments, so declarations are enough here; code
   that needs their members must include their headers. */
class AvatarRewardHandler;
class AvatarsAnalyticsController;
class IAvatarRewardConfig;
class ISaveStateController;
struct AvatarsSaveState;

class AvatarsController final : public Service,
                                public IAvatarsController,
                                public IRewardsController::IHandlerProvider,
                                public IInitializable,
                                public IDisposable
{
public:
    using RewardHandlers = Factory<AvatarRewardHandler, const IAvatarRewardConfig&>;

    AvatarsController(ISaveStateController& saveState, AvatarsAnalyticsController& analytics,
                      IRewardsController& rewards, RewardHandlers& rewardHandlers);

    void Initialize() override;
    /* Ending the scope runs the callback it holds, so the clean-up happens here and does not wait
       for the destructor. */
    void Dispose() override { _rewardRegistration.End(); }

    Event<AvatarId>& OnAvatarUnlocked() override { return _avatarUnlocked; }
    /* A reference to the live map, not a snapshot: what is read through it changes with later
       unlocks. */
    const ReactiveMap<AvatarId, bool>& Avatars() const override { return _ownedAvatars; }
    const ReadOnlyProperty<AvatarId>& CurrentAvatar() const override { return _currentAvatar; }
    const ReadOnlyProperty<bool>& HasNewAvatars() const override { return _hasNewAvatars; }
    /* Only the presence of the key counts. An avatar stored with the value false is owned just
       like one stored with true. */
    bool OwnsAvatar(const AvatarId& avatarId) const override { return _ownedAvatars.Contains(avatarId); }

    /* The id is taken by value because a coroutine keeps a reference parameter as a mere
       reference, which could dangle once the caller's object is gone while the load is still
       waiting. */
    Task<Asset<IAvatarConfig>> GetAvatarConfig(AvatarId avatarId, CancellationToken ct) override;
    Task<std::vector<Asset<IAvatarConfig>>> GetAllAvatarConfigs(CancellationToken ct) override;
    Task<std::vector<AvatarIcon>> GetIconsForAvatarsWithDisposalTarget(std::vector<AvatarId> entries,
                                                                       Node& attachedForDisposal,
                                                                       CancellationToken ct) override;

    void AddAvatar(const AvatarId& avatarId, bool isNewAvatar) override;
    void SetAvatarUsed(const AvatarId& avatarToSet) override;
    void ClearNewAvatars() override;

    Task<IAvatarBehaviour*> UpdateAvatar(Node& root, CancellationToken ct) override;
    Task<IAvatarBehaviour*> UpdateAvatar(AvatarId avatarId, Node& root, CancellationToken ct) override;

    /* The caller owns the returned handler; this class keeps no member for it. */
    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

private:
    const AvatarsSaveState& Record() const;
    void WearDefaultAvatar();
    void UpdateHasNewAvatars();
    Task<Asset<Node>> LoadIcon(AvatarId avatarId, CancellationToken ct);

    /* These four are borrowed, so they must outlive this controller. */
    ISaveStateController& _saveState;
    AvatarsAnalyticsController& _analytics;
    IRewardsController& _rewards;
    RewardHandlers& _rewardHandlers;

    LabelledConfigs<IAvatarConfig> _configs{"AvatarConfig"};
    ReactiveMap<AvatarId, bool> _ownedAvatars;
    Property<AvatarId> _currentAvatar;
    /* Writable here but exposed as a ReadOnlyProperty, so observers cannot set it from outside. */
    Property<bool> _hasNewAvatars;
    Event<AvatarId> _avatarUnlocked;
    /* Declared last and therefore destroyed first, while the maps, properties and events above
       still exist. */
    Utils::Scope _rewardRegistration;
};
}
