#pragma once

#include "Engine/Core/Object.h"

#include <optional>
#include <string>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;
class IAvatarExtensionRewardConfig;
class RewardHandler;

// Handles one kind of thing that avatars wear, such as hats.
class IAvatarExtensionsHandler
{
public:
    struct SlotAndKeys
    {
        std::string ExtensionType;
        std::string ConfigKey;
        Node* Slot = nullptr;
    };

    // "Hats", "Outfits", "Faces" or "Back".
    virtual std::string GetExtensionType() const = 0;
    // Empty if the reward is of another kind.
    virtual Owned<RewardHandler> GetRewardHandler(const IAvatarExtensionRewardConfig& rewardConfig) = 0;
    // Empty if the avatar cannot wear this kind, and if `avatar` is null.
    virtual std::optional<SlotAndKeys> GetSlotAndKeys(const IAvatarBehaviour* avatar) const = 0;
    virtual bool HandlesAvatarExtension(const IAvatarBehaviour& avatar) const = 0;

protected:
    ~IAvatarExtensionsHandler() = default;
};
}
