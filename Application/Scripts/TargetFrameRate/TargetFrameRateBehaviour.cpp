/*
 * Registers the component with the engine. Its methods are defined in the header.
 */
#include "Application/Scripts/TargetFrameRate/TargetFrameRateBehaviour.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
REGISTER(TargetFrameRateBehaviour)
}
