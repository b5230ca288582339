/*
 * Names the fields through which resource kinds and their amounts are read and written.
 */
#include "Games/ZiviVevuzer/Scripts/Resources/ResourceType.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZiviVevuzer
{
FIELDS(ResourceType, _identifier, _name, _icon)
REGISTER(ResourceType)

FIELDS(ResourceAmount, Required(ResourceType), Amount)
}
