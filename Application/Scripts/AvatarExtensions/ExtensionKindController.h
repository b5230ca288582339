/*
 * Binds the general controller to one kind at compile time, so that a derived class need not
 * repeat the kind's key and label. `Initialize` registers the object as the kind's handler and
 * `Dispose` withdraws it. In between, `IAvatarExtensionsController` passes it rewards of that
 * kind, while the protected methods carry calls the other way.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/AvatarExtension.h"
#include "Application/Scripts/AvatarExtensions/ExtensionReward.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Base of the controllers for hats, outfits, faces and back attachments. They keep no data: they pass each call to
// `IAvatarExtensionsController`, with the name of their kind. `Handler` gives the player rewards of this kind, which
// are described by a `Handler::RewardConfig`.
template <class Interface, const AvatarExtensionKind& Kind, class Handler>
class ExtensionKindController : public Service, public Interface, public IInitializable, public IDisposable
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;
    using RewardHandlers = ExtensionRewardHandlers<Handler>;

    ExtensionKindController(IAvatarExtensionsController& extensions, RewardHandlers& rewardHandlers)
        : _extensions(extensions), _rewardHandlers(rewardHandlers)
    {
    }

    // A derived class that overrides this has to call it, or rewards of this kind find no handler
    // and the kind may have no data.
    void Initialize() override { _extensions.RegisterExtensionHandler(*this); }
    void Dispose() final { _extensions.UnregisterExtensionHandler(*this); }

    std::string GetExtensionType() const final { return Kind.Key; }
    // True if the avatar has a slot of this kind, whether or not something is in it.
    bool HandlesAvatarExtension(const IAvatarBehaviour& avatar) const final { return FindSlot(&avatar, Kind.Key); }

    std::optional<IAvatarExtensionsHandler::SlotAndKeys> GetSlotAndKeys(const IAvatarBehaviour* avatar) const final
    {
        if (Node* const slot = FindSlot(avatar, Kind.Key))
        {
            // For hats this gives "Hats", "HatConfig" and the node below which the hat goes.
            return {{Kind.Key, Kind.ConfigKey, slot}};
        }
        return std::nullopt;
    }

    Owned<RewardHandler> GetRewardHandler(const IAvatarExtensionRewardConfig& rewardConfig) final
    {
        // The kind's name alone does not prove the type of the configuration, so the cast checks
        // it. A configuration of another type gives an empty result.
        if (const auto* const own = dynamic_cast<const typename Handler::RewardConfig*>(&rewardConfig))
        {
            return _rewardHandlers.Create(*own);
        }
        return {};
    }

protected:
    // Not null once `Initialize` has run, because registration adds an entry for the kind. Before
    // that it is null unless the save has already supplied one.
    const IAvatarExtensionData* Data() const { return _extensions.GetExtensionsByType(Kind.Key); }
    // An empty `id` counts as not owned, so the worn thing can be passed without a check.
    bool Owns(const std::optional<Id>& id) const { return id && _extensions.OwnsExtensionByType(Kind.Key, *id); }
    Task<Config> GetConfig(Id id, CancellationToken ct)
    {
        // Here the label comes before the kind, but in `GetAllExtensionConfigs` the kind comes
        // first. Both are strings, so the compiler does not notice if they are swapped.
        return _extensions.GetExtensionConfig(std::move(id), Kind.ConfigKey, Kind.Key, std::move(ct));
    }
    Task<std::vector<Config>> GetAllConfigs(CancellationToken ct)
    {
        return _extensions.GetAllExtensionConfigs(Kind.Key, Kind.ConfigKey, std::move(ct));
    }

    void Claim(const Id& id) { _extensions.ClaimAvatarExtension(Kind.Key, id); }
    // An empty `id` takes off what is worn of this kind.
    void Equip(std::optional<Id> id) { _extensions.EquipExtension(Kind.Key, std::move(id)); }
    void ClearNew() { _extensions.ClearNewByType(Kind.Key); }

private:
    IAvatarExtensionsController& _extensions;
    // Creates a handler for each reward, with the reward's configuration as the argument.
    RewardHandlers& _rewardHandlers;
};
}
