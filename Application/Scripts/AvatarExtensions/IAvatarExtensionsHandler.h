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

// One kind of what avatars wear.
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
    // Empty for rewards of another kind.
    virtual Owned<RewardHandler> GetRewardHandler(const IAvatarExtensionRewardConfig& rewardConfig) = 0;
    // Nothing for an avatar that cannot wear this kind, or for none.
    virtual std::optional<SlotAndKeys> GetSlotAndKeys(const IAvatarBehaviour* avatar) const = 0;
    virtual bool HandlesAvatarExtension(const IAvatarBehaviour& avatar) const = 0;

protected:
    ~IAvatarExtensionsHandler() = default;
};
}
