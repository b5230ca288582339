/*
 * Binds the screen manager to its interface, so that features need only know `IUIController`.
 */
#include "Application/Scripts/UI/UIInstaller.h"

#include "Application/Scripts/UI/UIController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void UIInstaller::InstallBindings(Container& container) const
{
    container.Bind<UIController, IUIController>();
}
}
