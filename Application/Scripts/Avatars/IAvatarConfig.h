#pragma once

#include "Application/Scripts/Avatars/AvatarId.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
class IAvatarConfig
{
public:
    virtual AvatarId Id() const = 0;
    // Lower ones come first.
    virtual int SortingOrder() const = 0;
    // Has an `IAvatarBehaviour` at its root.
    virtual const AssetKey<Node>& Prefab() const = 0;
    virtual const std::string& Name() const = 0;
    virtual const std::string& Description() const = 0;
    // Its face, as an element of a screen that fills its parent.
    virtual const AssetKey<Node>& AvatarIcon() const = 0;

protected:
    ~IAvatarConfig() = default;
};
}
