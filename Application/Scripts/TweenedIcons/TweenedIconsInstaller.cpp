/*
 * Registers `TweenedIconsController` in the given container together with its interface
 * `ITweenedIconsController`, and does nothing else.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsInstaller.h"

#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void TweenedIconsInstaller::InstallBindings(Container& container) const
{
    container.Bind<TweenedIconsController, ITweenedIconsController>();
}
}
