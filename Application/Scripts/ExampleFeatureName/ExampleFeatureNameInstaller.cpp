/*
 * Binds the example feature's controller, so that others can use it through
 * `IExampleFeatureNameController`.
 */
#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameInstaller.h"

#include "Application/Scripts/ExampleFeatureName/ExampleFeatureNameController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void ExampleFeatureNameInstaller::InstallBindings(Container& container) const
{
    container.Bind<ExampleFeatureNameController, IExampleFeatureNameController>();
}
}
