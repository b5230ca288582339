#pragma once

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"

namespace Corvalenta::Application
{
class IAvatarConfig;
class IAvatarExtensionConfig;
class IAvatarExtensionData;
class IAvatarsController;
class ISaveStateController;

// A shelf goes on reading what is given to it by reference.
WardrobeShelf MakeShelf(std::vector<Asset<IAvatarConfig>> configs, const IAvatarsController& avatars,
                        ISaveStateController& saveState);
WardrobeShelf MakeShelf(std::vector<Asset<IAvatarExtensionConfig>> configs, const IAvatarExtensionData& data);
}
