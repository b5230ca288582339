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

// The hats that the player owns, and the one that the avatar wears.
class IHatsController : public IAvatarExtensionsHandler
{
public:
    using Id = AvatarExtensionId;
    using Config = Asset<IAvatarExtensionConfig>;

    // Raised by each call of `AddHat`, even if the player has the hat already.
    virtual Event<Id>& OnHatUnlocked() = 0;
    // Null until the application's controllers have been initialized.
    virtual const IAvatarExtensionData* Hats() const = 0;
    // Whether the player has hats that he has not yet seen in the wardrobe.
    virtual const ReadOnlyProperty<bool>& HasNewHats() const = 0;
    virtual const ReadOnlyProperty<std::optional<Id>>& CurrentHat() const = 0;
    virtual bool OwnsHat(const std::optional<Id>& hatId) const = 0;

    virtual Task<Config> GetHatConfig(std::optional<Id> hatId, CancellationToken ct) = 0;
    virtual Task<std::vector<Config>> GetAllHatConfigs(CancellationToken ct) = 0;

    // Gives the player the hat, which counts as new whatever `isNewHat` says.
    virtual void AddHat(const Id& hatId, bool isNewHat) = 0;
    // Puts the hat on, or takes off the current one if `hatToEquip` is empty.
    virtual void SetHatUsed(std::optional<Id> hatToEquip) = 0;
    virtual void ClearNewHats() = 0;

    // `AttachCurrentHatToObject` and `AttachHatToObject` put a copy of the hat's model below `hatParent`. They return
    // null if there is no such hat.
    virtual Task<Node*> AttachCurrentHatToObject(Node& hatParent, CancellationToken ct) = 0;
    virtual Task<Node*> AttachHatToObject(Id id, Node& hatParent, CancellationToken ct) = 0;

protected:
    ~IHatsController() = default;
};
}
