/*
 * Lists the field of `SettingsConfig` for visitors and registers the type.
 */
#include "Application/Scripts/Settings/SettingsConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(SettingsConfig, SupportMailAddress)
REGISTER(SettingsConfig)
}
