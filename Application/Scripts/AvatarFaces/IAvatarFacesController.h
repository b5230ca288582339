#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IAvatarExtensionData;

// The faces that the player owns, and the one that the avatar wears.
class IAvatarFacesController : public IAvatarExtensionsHandler
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Null until the application's controllers have been initialized.
    virtual const IAvatarExtensionData* Faces() const = 0;
    virtual bool OwnsFace(const std::optional<Id>& id) const = 0;

    virtual Task<Config> GetFaceConfig(Id id, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllFaceConfigs(CancellationToken ct) = 0;

    virtual void AddItem(const Id& id) = 0;
    // Puts the face on, or takes off the current one if `id` is empty.
    virtual void SetExtensionUsed(std::optional<Id> id) = 0;
    virtual void ClearNewFaces() = 0;

protected:
    ~IAvatarFacesController() = default;
};
}
