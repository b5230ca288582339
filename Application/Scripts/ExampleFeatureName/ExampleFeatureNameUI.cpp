#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameUI.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
REGISTER(ExampleFeatureNameUIRoot)
}
