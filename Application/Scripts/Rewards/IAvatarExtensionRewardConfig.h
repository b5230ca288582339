#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"

namespace Corvalenta::Application
{
// A reward that gives something for the avatar to wear.
class IAvatarExtensionRewardConfig : public IRewardConfig
{
public:
    // "Hats", "Outfits", "Faces" or "Back".
    virtual const std::string& ExtensionType() const = 0;
    virtual const AssetKey<IAvatarExtensionConfig>& Config() const = 0;
};
}
