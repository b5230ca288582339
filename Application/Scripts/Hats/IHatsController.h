#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class IAvatarExtensionData;

class IHatsController : public IAvatarExtensionsHandler
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    virtual Event<Id>& OnHatUnlocked() = 0;
    // Null while there is no data.
    virtual const IAvatarExtensionData* Hats() const = 0;
    virtual const ReadOnlyProperty<bool>& HasNewHats() const = 0;
    virtual const ReadOnlyProperty<std::optional<Id>>& CurrentHat() const = 0;
    virtual bool OwnsHat(const std::optional<Id>& hatId) const = 0;

    virtual Task<Config> GetHatConfig(std::optional<Id> hatId, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllHatConfigs(CancellationToken ct) = 0;

    virtual void AddHat(const Id& hatId, bool isNewHat) = 0;
    // Nothing takes the hat off.
    virtual void SetHatUsed(std::optional<Id> hatToEquip) = 0;
    virtual void ClearNewHats() = 0;

    // As a model below `hatParent`; null if there is none.
    virtual Task<Node*> AttachCurrentHatToObject(Node& hatParent, CancellationToken ct) = 0;
    virtual Task<Node*> AttachHatToObject(Id id, Node& hatParent, CancellationToken ct) = 0;

protected:
    ~IHatsController() = default;
};
}
