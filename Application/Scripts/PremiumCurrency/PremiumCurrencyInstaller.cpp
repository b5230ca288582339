/*
 * Binds the gem services to their interfaces, adds a factory for gem rewards and installs the
 * bindings of the cheats.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyInstaller.h"

#include "Application/Scripts/PremiumCurrency/Cheats/PremiumCurrencyCheatsInstaller.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyAnalyticsController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/ShopConnectedPremiumCurrencyController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void PremiumCurrencyInstaller::InstallBindings(Container& container) const
{
    container.Bind<PremiumCurrencyController, IPremiumCurrencyController>();
    container.Bind<ShopConnectedPremiumCurrencyController, IShopConnectedPremiumCurrencyController>();
    container.Bind<PremiumCurrencyAnalyticsController, IPremiumCurrencyAnalyticsController>();
    // A factory, because a handler belongs to one reward: the config is passed in for each
    // handler, while the container supplies the other constructor arguments.
    container.BindFactory<PremiumCurrencyRewardHandler, const IPremiumCurrencyRewardConfig&>();
    container.Install<PremiumCurrencyCheatsInstaller>();
}
}
