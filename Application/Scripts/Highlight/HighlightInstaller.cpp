#include "Application/Scripts/Highlight/HighlightInstaller.h"

#include "Application/Scripts/Highlight/HighlightController.h"
#include "Engine/Container.h"

namespace Corvalenta::Application
{
void HighlightInstaller::InstallBindings(Container& container) const
{
    container.Bind<HighlightController, IHighlightController>();
}
}
