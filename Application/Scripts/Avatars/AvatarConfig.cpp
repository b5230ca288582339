/*
 * Adds the icon to the fields of `WearableConfig`, and registers the config.
 */
#include "Application/Scripts/Avatars/AvatarConfig.h"

namespace Corvalenta::Application
{
DERIVED_FIELDS(AvatarConfig, WearableConfig, _avatarIcon)
REGISTER(AvatarConfig)
}
