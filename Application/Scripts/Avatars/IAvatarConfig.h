#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
class IAvatarConfig
{
public:
    virtual AvatarId Id() const = 0;
    // Lists are sorted by this number, the lowest first.
    virtual int SortingOrder() const = 0;
    // The avatar's model. Its root node has an `IAvatarBehaviour`.
    virtual const AssetKey<Node>& Prefab() const = 0;
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;
    // A picture of the avatar's face: a UI element that fills its parent.
    virtual const AssetKey<Node>& AvatarIcon() const = 0;

protected:
    ~IAvatarConfig() = default;
};
}
