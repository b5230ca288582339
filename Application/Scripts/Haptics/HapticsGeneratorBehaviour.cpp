/*
 * Registers `HapticsGeneratorBehaviour` with the engine as a component.
 */
#include "Application/Scripts/Haptics/HapticsGeneratorBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(HapticsGeneratorBehaviour)
}
