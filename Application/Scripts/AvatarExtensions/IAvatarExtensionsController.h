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

// What the player has of one kind.
class IAvatarExtensionData
{
public:
    virtual const ReactiveList<AvatarExtensionId>& Items() const = 0;
    virtual const ReactiveList<AvatarExtensionId>& NewItems() const = 0;
    virtual const ReadOnlyProperty<std::optional<AvatarExtensionId>>& Current() const = 0;

protected:
    ~IAvatarExtensionData() = default;
};

// Everything that avatars wear. `type` is a kind, such as "Hats"; `configKey` the label of its configurations.
class IAvatarExtensionsController
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Null for a kind without data.
    virtual const IAvatarExtensionData* GetExtensionsByType(std::string_view type) const = 0;
    virtual bool OwnsExtensionByType(std::string_view type, const Id& id) const = 0;

    virtual void ClaimAvatarExtension(std::string_view type, const Id& id) = 0;
    // Nothing takes it off.
    virtual void EquipExtension(std::string_view type, std::optional<Id> id) = 0;
    virtual void ClearNewByType(std::string_view type) = 0;

    // The kinds that an avatar with these slots can wear; the first also takes off all other kinds.
    virtual std::vector<std::string> ResetUnapplicableExtensions(std::vector<const IAvatarExtension*> extensions) = 0;
    virtual std::vector<std::string>
    FilterUnallowedExtensions(std::vector<const IAvatarExtension*> extensions) const = 0;

    virtual void RegisterExtensionHandler(IAvatarExtensionsHandler& handler) = 0;
    virtual void UnregisterExtensionHandler(IAvatarExtensionsHandler& handler) = 0;

    virtual Task<Config> GetExtensionConfig(Id id, std::string configKey, std::string type, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllExtensionConfigs(std::string type, std::string configKey,
                                                             CancellationToken ct) = 0;
    // What the player wears of this kind, as a model below `slot`; null if there is nothing.
    virtual Task<Node*> AttachCurrentToObject(Node& slot, std::string configKey, std::string type,
                                              CancellationToken ct) = 0;

protected:
    ~IAvatarExtensionsController() = default;
};
}
