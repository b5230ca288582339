/*
 * Registers the page of gem cheats and binds a controller for it. The controller is local to this
 * file, as only the installer names it.
 */
#include "Application/Scripts/PremiumCurrency/Cheats/PremiumCurrencyCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/PremiumCurrency/Cheats/PremiumCurrencyCheatsPageUI.h"

namespace Corvalenta::Application
{
REGISTER(PremiumCurrencyCheatsPageUI)

namespace
{
class PremiumCurrencyCheatsController final : public CheatsPageController<PremiumCurrencyCheatsPageUI>
{
public:
    explicit PremiumCurrencyCheatsController(ICheatsController& cheats) : CheatsPageController(cheats) {}

private:
    // Stays empty because the page has no buttons that need connecting.
    void Setup(PremiumCurrencyCheatsPageUI& page) override {}
};
}

void PremiumCurrencyCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<PremiumCurrencyCheatsController>();
}
}
