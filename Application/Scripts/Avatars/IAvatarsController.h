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
    // An element of a screen that fills its parent.
    Template<Node> Icon;
};

class IAvatarsController
{
public:
    // Raised for every avatar that is given, also for one that the player has.
    virtual Event<AvatarId>& OnAvatarUnlocked() = 0;
    // All that the player owns; the values mean nothing.
    virtual const ReactiveMap<AvatarId, bool>& Avatars() const = 0;
    virtual const ReadOnlyProperty<AvatarId>& CurrentAvatar() const = 0;
    virtual const ReadOnlyProperty<bool>& HasNewAvatars() const = 0;
    virtual bool OwnsAvatar(const AvatarId& avatarId) const = 0;

    virtual Task<Asset<IAvatarConfig>> GetAvatarConfig(AvatarId avatarId, CancellationToken ct) = 0;
    virtual Task<std::vector<Asset<IAvatarConfig>>> GetAllAvatarConfigs(CancellationToken ct) = 0;
    // In the order of `entries`, without those that have no icon. They stay loaded as long as `attachedForDisposal`
    // lives.
    virtual Task<std::vector<AvatarIcon>> GetIconsForAvatarsWithDisposalTarget(std::vector<AvatarId> entries,
                                                                               Node& attachedForDisposal,
                                                                               CancellationToken ct) = 0;

    virtual void AddAvatar(const AvatarId& avatarId, bool isNewAvatar) = 0;
    // Does not ask whether the player owns it.
    virtual void SetAvatarUsed(const AvatarId& avatarToSet) = 0;
    virtual void ClearNewAvatars() = 0;

    // The current avatar, or the given one, as the only child of `root`. Null if it has no model, or if a later call
    // has taken `root` meanwhile.
    virtual Task<IAvatarBehaviour*> UpdateAvatar(Node& root, CancellationToken ct) = 0;
    virtual Task<IAvatarBehaviour*> UpdateAvatar(AvatarId avatarId, Node& root, CancellationToken ct) = 0;

protected:
    ~IAvatarsController() = default;
};
}
