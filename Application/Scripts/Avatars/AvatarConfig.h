#pragma once

#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/WearableConfig.h"

namespace Corvalenta::Application
{
// Has its id as its key, and the label "AvatarConfig".
class AvatarConfig : public WearableConfig<IAvatarConfig, AvatarId>
{
public:
    void Fields(FieldVisitor& visit);

    const AssetKey<Node>& AvatarIcon() const override { return _avatarIcon; }

private:
    AssetKey<Node> _avatarIcon;
};
}
