#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Describes a hat, an outfit, a face or a back attachment to the player.
class IAvatarExtensionConfig
{
public:
    virtual AvatarExtensionId Id() const = 0;
    // Lists are sorted by this number, the lowest first.
    virtual int SortingOrder() const = 0;
    virtual const AssetKey<Node>& Prefab() const = 0;
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;

protected:
    ~IAvatarExtensionConfig() = default;
};
}
