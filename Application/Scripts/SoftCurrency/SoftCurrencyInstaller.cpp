/*
 * Binds the coin controller under its interface and installs the developers' tools for coins,
 * whose controller asks for that same interface.
 */
#include "Application/Scripts/SoftCurrency/SoftCurrencyInstaller.h"

#include "Application/Scripts/SoftCurrency/Cheats/SoftCurrencyCheatsInstaller.h"
#include "Application/Scripts/SoftCurrency/SoftCurrencyController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void SoftCurrencyInstaller::InstallBindings(Container& container) const
{
    container.Bind<SoftCurrencyController, ISoftCurrencyController>();
    container.Install<SoftCurrencyCheatsInstaller>();
}
}
