/*
 * Binds the highlight controller in a container under its interface, `IHighlightController`.
 */
#include "Application/Scripts/Highlight/HighlightInstaller.h"

#include "Application/Scripts/Highlight/HighlightController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void HighlightInstaller::InstallBindings(Container& container) const
{
    container.Bind<HighlightController, IHighlightController>();
}
}
