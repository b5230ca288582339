#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarBehaviour;
class IAvatarConfig;

struct AvatarIcon
{
    AvatarId Id;
    // A UI element that fills its parent.
    Template<Node> Icon;
};

// Manages the avatars that the player owns, and creates their models.
class IAvatarsController
{
public:
    // Raised by each call of `AddAvatar`, even if the player has the avatar already.
    virtual Event<AvatarId>& OnAvatarUnlocked() = 0;
    // All avatars that the player owns are the map's keys. The values have no meaning.
    virtual const ReactiveMap<AvatarId, bool>& Avatars() const = 0;
    virtual const ReadOnlyProperty<AvatarId>& CurrentAvatar() const = 0;
    // Whether the player has avatars that he has not yet seen in the wardrobe.
    virtual const ReadOnlyProperty<bool>& HasNewAvatars() const = 0;
    virtual bool OwnsAvatar(const AvatarId& avatarId) const = 0;

    virtual Task<Asset<IAvatarConfig>> GetAvatarConfig(AvatarId avatarId, CancellationToken ct) = 0;
    virtual Task<std::vector<Asset<IAvatarConfig>>> GetAllAvatarConfigs(CancellationToken ct) = 0;
    // The icons of the avatars in `entries`, in the same order. Avatars without an icon are left out. The icons stay
    // loaded as long as `attachedForDisposal` exists.
    virtual Task<std::vector<AvatarIcon>> GetIconsForAvatarsWithDisposalTarget(std::vector<AvatarId> entries,
                                                                               Node& attachedForDisposal,
                                                                               CancellationToken ct) = 0;

    // Gives the player the avatar. If he did not have it yet and `isNewAvatar` is true, it is marked in the wardrobe
    // until `ClearNewAvatars` is called.
    virtual void AddAvatar(const AvatarId& avatarId, bool isNewAvatar) = 0;
    // Makes this the current avatar, without checking whether the player owns it. An id without text stands for the
    // default avatar.
    virtual void SetAvatarUsed(const AvatarId& avatarToSet) = 0;
    virtual void ClearNewAvatars() = 0;

    // Replaces the children of `root` by the model of the current avatar, or of `avatarId`. Null if there is no such
    // model, and if `root` was destroyed or another call for it began while the model was loading.
    virtual Task<IAvatarBehaviour*> UpdateAvatar(Node& root, CancellationToken ct) = 0;
    virtual Task<IAvatarBehaviour*> UpdateAvatar(AvatarId avatarId, Node& root, CancellationToken ct) = 0;

protected:
    ~IAvatarsController() = default;
};
}
