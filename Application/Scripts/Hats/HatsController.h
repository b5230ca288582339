/*
 * Offers the player's hats through `IHatsController`. The shared `ExtensionKindController` does
 * most of the work and is set up here for the hats kind and for `HatRewardHandler`. `Initialize`
 * connects the saved data to two properties, so a change such as a newly equipped hat reaches
 * screens through them. Analytics are sent only when a hat is selected or the new ones are marked
 * as seen.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionKindController.h"
#include "Application/Scripts/Hats/HatReward.h"
#include "Application/Scripts/Hats/IHatsController.h"

namespace Corvalenta::Application
{
class HatsAnalyticsController;

class HatsController final : public ExtensionKindController<IHatsController, ExtensionKinds::Hats, HatRewardHandler>
{
public:
    HatsController(IAvatarExtensionsController& extensions, HatsAnalyticsController& analytics,
                   RewardHandlers& rewardHandlers)
        : ExtensionKindController(extensions, rewardHandlers), _analytics(analytics)
    {
    }

    void Initialize() override;

    Event<Id>& OnHatUnlocked() override { return _hatUnlocked; }
    const IAvatarExtensionData* Hats() const override { return Data(); }
    const ReadOnlyProperty<bool>& HasNewHats() const override { return _hasNewHats; }
    const ReadOnlyProperty<std::optional<Id>>& CurrentHat() const override { return _currentHat; }
    bool OwnsHat(const std::optional<Id>& hatId) const override { return Owns(hatId); }

    Task<Config> GetHatConfig(std::optional<Id> hatId, CancellationToken ct) override;
    Task<std::vector<Config>> GetAllHatConfigs(CancellationToken ct) override { return GetAllConfigs(ct); }

    void AddHat(const Id& hatId, bool isNewHat) override;
    // Reports each call as a selection, including those where `HatRewardHandler` equips the first
    // hat for the player.
    void SetHatUsed(std::optional<Id> hatToEquip) override;
    void ClearNewHats() override;

    Task<Node*> AttachCurrentHatToObject(Node& hatParent, CancellationToken ct) override;
    Task<Node*> AttachHatToObject(Id id, Node& hatParent, CancellationToken ct) override;

private:
    HatsAnalyticsController& _analytics;

    // Raised by `AddHat` only; putting on a hat does not raise it.
    Event<Id> _hatUnlocked;
    // Copies of what the saved data says. Screens may subscribe to them before that data has been loaded.
    Property<bool> _hasNewHats;
    // `AttachCurrentHatToObject` takes the hat from here, so it finds none until `Initialize` has
    // connected the data.
    Property<std::optional<Id>> _currentHat;
};
}
