/*
 * Registers the root component of the example feature's screen.
 */
#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameUI.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(ExampleFeatureNameUIRoot)
}
