#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IAvatarExtensionData;

// The outfits that the player owns, and the one that the avatar wears.
class IOutfitsController : public IAvatarExtensionsHandler
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Null if the player has no outfits and no handler is registered for them.
    virtual const IAvatarExtensionData* Outfits() const = 0;
    virtual bool OwnsOutfit(const std::optional<Id>& id) const = 0;

    virtual Task<Config> GetOutfitConfig(Id id, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllOutfitConfigs(CancellationToken ct) = 0;

    virtual void AddItem(const Id& id) = 0;
    // Makes the avatar wear this outfit. An empty `id` takes the current one off.
    virtual void SetExtensionUsed(std::optional<Id> id) = 0;
    virtual void ClearNewOutfits() = 0;

protected:
    ~IOutfitsController() = default;
};
}
