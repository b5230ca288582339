#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// What players are told about a hat, an outfit, a face or something on the back.
class IAvatarExtensionConfig
{
public:
    virtual AvatarExtensionId Id() const = 0;
    // Lower ones come first.
    virtual int SortingOrder() const = 0;
    virtual const AssetKey<Node>& Prefab() const = 0;
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;

protected:
    ~IAvatarExtensionConfig() = default;
};
}
