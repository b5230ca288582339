#include "Application/Scripts/Haptics/HapticsGeneratorBehaviour.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
REGISTER(HapticsGeneratorBehaviour)
}
