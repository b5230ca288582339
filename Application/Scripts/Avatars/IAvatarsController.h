#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAvatarBehaviour;
class IAvatarConfig;

class IAvatarsController
{
public:
    // Raised for every avatar that is given, also for one that the player has.
    virtual Event<AvatarId>& OnAvatarUnlocked() = 0;
    // All that the player owns; true marks one as new.
    virtual const ReactiveMap<AvatarId, bool>& Avatars() const = 0;
    virtual const ReadOnlyProperty<AvatarId>& CurrentAvatar() const = 0;
    virtual const ReadOnlyProperty<bool>& HasNewAvatars() const = 0;
    virtual bool OwnsAvatar(const AvatarId& avatarId) const = 0;

    virtual Task<Asset<IAvatarConfig>> GetAvatarConfig(AvatarId avatarId, CancellationToken ct) = 0;
    virtual Task<std::vector<Asset<IAvatarConfig>>> GetAllAvatarConfigs(CancellationToken ct) = 0;

    virtual void AddAvatar(const AvatarId& avatarId, bool isNewAvatar) = 0;
    virtual void SetAvatarUsed(const AvatarId& avatarToSet) = 0;
    virtual void ClearNewAvatars() = 0;

    // The current avatar, or the given one, as a model below `root`; null if there is none.
    virtual Task<IAvatarBehaviour*> UpdateAvatar(Node& root, CancellationToken ct) = 0;
    virtual Task<IAvatarBehaviour*> UpdateAvatar(AvatarId avatarId, Node& root, CancellationToken ct) = 0;

protected:
    ~IAvatarsController() = default;
};
}
