/*
 * Binds the controller behind the shop's cheats page. The controller is private to this file and
 * does one thing: it passes the save state on to the page.
 */
#include "Application/Scripts/Shop/Cheats/ShopCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Shop/Cheats/ShopCheatsPageUI.h"

namespace Corvalenta::Application
{
namespace
{
class ShopCheatsController final : public CheatsPageController<ShopCheatsPageUI>
{
public:
    ShopCheatsController(ICheatsController& cheats, ISaveStateController& saveState)
        : CheatsPageController(cheats), _saveState(saveState)
    {
    }

private:
    void Setup(ShopCheatsPageUI& page) override { page.Setup(_saveState); }

    // The page's click handler keeps a reference to this object too.
    ISaveStateController& _saveState;
};
}

void ShopCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<ShopCheatsController>();
}
}
