/*
 * Adds a page for the item inventory to the cheats. The installer binds a controller that is
 * private to this source file; when its base hands it a page, it passes on the two inventory
 * services, and the page does the rest.
 */
#include "Application/Scripts/ItemInventory/Cheats/ItemInventoryCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/ItemInventory/Cheats/ItemInventoryCheatsPageUI.h"

namespace Corvalenta::Application
{
namespace
{
class ItemInventoryCheatsController final : public CheatsPageController<ItemInventoryCheatsPageUI>
{
public:
    ItemInventoryCheatsController(ICheatsController& cheats, ItemsController& items,
                                  IItemInventoryController& inventory)
        : CheatsPageController(cheats), _items(items), _inventory(inventory)
    {
    }

private:
    void Setup(ItemInventoryCheatsPageUI& page) override
    {
        // `Forget` lets the setup run on without being awaited. The token comes from the page and
        // not from this controller, which ties the work to the page's life.
        page.Setup(_items, _inventory, page.DestructionToken()).Forget();
    }

    // Both services are passed on to the page by this controller, which doesn't own them.
    ItemsController& _items;
    IItemInventoryController& _inventory;
};
}

void ItemInventoryCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<ItemInventoryCheatsController>();
}
}
