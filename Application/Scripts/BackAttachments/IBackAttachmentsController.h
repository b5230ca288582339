#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IAvatarExtensionData;

// The things to wear on the back that the player owns, such as capes and guitars, and the one that the avatar wears.
class IBackAttachmentsController : public IAvatarExtensionsHandler
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Null until the application's controllers have been initialized.
    virtual const IAvatarExtensionData* BackAttachments() const = 0;
    virtual bool OwnsBackAttachment(const std::optional<Id>& id) const = 0;

    virtual Task<Config> GetBackAttachmentConfig(Id id, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllBackAttachmentConfigs(CancellationToken ct) = 0;

    virtual void AddItem(const Id& id) = 0;
    // Puts the thing on, or takes off the current one if `id` is empty.
    virtual void SetExtensionUsed(std::optional<Id> id) = 0;
    virtual void ClearNewBackAttachments() = 0;

protected:
    ~IBackAttachmentsController() = default;
};
}
