#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Tasks/Task.h"

#include <string_view>
#include <vector>

namespace Corvalenta::Application
{
class IAvatarExtension;
class IAvatarExtensionConfig;
class IAvatarExtensionsHandler;

// What the player has of one kind, such as hats.
class IAvatarExtensionData
{
public:
    virtual const ReactiveList<AvatarExtensionId>& Items() const = 0;
    // Things that the player has not yet seen in the wardrobe.
    virtual const ReactiveList<AvatarExtensionId>& NewItems() const = 0;
    // Empty if the player wears nothing of this kind.
    virtual const ReadOnlyProperty<std::optional<AvatarExtensionId>>& Current() const = 0;

protected:
    ~IAvatarExtensionData() = default;
};

// Everything that avatars can wear. `type` names a kind, such as "Hats", and `configKey` the label that its
// configurations have, such as "HatConfig".
class IAvatarExtensionsController
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Null if the player has nothing of this kind and no handler is registered for it.
    virtual const IAvatarExtensionData* GetExtensionsByType(std::string_view type) const = 0;
    virtual bool OwnsExtensionByType(std::string_view type, const Id& id) const = 0;

    // Gives the thing to the player, and marks it as new. If he has it already, it is listed once more.
    virtual void ClaimAvatarExtension(std::string_view type, const Id& id) = 0;
    // Puts the thing on, or takes off what is worn of this kind if `id` is empty.
    virtual void EquipExtension(std::string_view type, std::optional<Id> id) = 0;
    virtual void ClearNewByType(std::string_view type) = 0;

    // `ResetUnapplicableExtensions` and `FilterUnallowedExtensions` return the kinds that an avatar with these slots
    // can wear. The first also takes off whatever the player wears of all other kinds.
    virtual std::vector<std::string> ResetUnapplicableExtensions(std::vector<const IAvatarExtension*> extensions) = 0;
    virtual std::vector<std::string>
    FilterUnallowedExtensions(std::vector<const IAvatarExtension*> extensions) const = 0;

    virtual void RegisterExtensionHandler(IAvatarExtensionsHandler& handler) = 0;
    virtual void UnregisterExtensionHandler(IAvatarExtensionsHandler& handler) = 0;

    virtual Task<Config> GetExtensionConfig(Id id, std::string configKey, std::string type, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllExtensionConfigs(std::string type, std::string configKey,
                                                             CancellationToken ct) = 0;
    // Replaces the children of `slot` by a copy of what the player wears of this kind, as `ReplaceModel` does. Null if
    // the player wears nothing of it.
    virtual Task<Node*> AttachCurrentToObject(Node& slot, std::string configKey, std::string type,
                                              CancellationToken ct) = 0;

protected:
    ~IAvatarExtensionsController() = default;
};
}
