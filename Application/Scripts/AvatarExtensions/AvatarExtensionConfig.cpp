/*
 * Visits the fields of `WearableConfig` first, then the two that take precedence over them when
 * not empty.
 */
#include "Application/Scripts/AvatarExtensions/AvatarExtensionConfig.h"

namespace Corvalenta::Application
{
void AvatarExtensionConfig::Fields(FieldVisitor& visit)
{
    WearableConfig::Fields(visit);
    visit("_hatName", _hatName);
    visit("_Description", _hatDescription);
}
REGISTER(AvatarExtensionConfig)
}
