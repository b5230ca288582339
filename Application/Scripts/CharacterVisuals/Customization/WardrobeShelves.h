#pragma once

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"

namespace Corvalenta::Application
{
class IAvatarConfig;
class IAvatarExtensionConfig;
class IAvatarExtensionData;
class IAvatarsController;
class ISaveStateController;

// The returned shelves keep the references that they are given, and read from them at each call of `AllSorted`.
WardrobeShelf MakeShelf(std::vector<Asset<IAvatarConfig>> configs, const IAvatarsController& avatars,
                        ISaveStateController& saveState);
WardrobeShelf MakeShelf(std::vector<Asset<IAvatarExtensionConfig>> configs, const IAvatarExtensionData& data);
}
