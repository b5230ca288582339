#pragma once

#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Avatars/WearableConfig.h"

namespace Corvalenta::Application
{
// Describes one avatar. The asset's key is the avatar's id, and its label is "AvatarConfig".
class AvatarConfig : public WearableConfig<IAvatarConfig, AvatarId>
{
public:
    void Fields(FieldVisitor& visit);

    const AssetKey<Node>& AvatarIcon() const override { return _avatarIcon; }

private:
    AssetKey<Node> _avatarIcon;
};
}
