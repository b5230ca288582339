/*
 * Registers the hat marker class, which adds nothing to its base.
 */
#include "Application/Scripts/Hats/UIHatBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(UIHatBehaviour)
}
