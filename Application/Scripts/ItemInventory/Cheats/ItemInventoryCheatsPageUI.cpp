/*
 * Lets the user pick an item from the catalogue and add it to or remove it from the inventory.
 * Setup keeps the controls disabled while the catalogue loads, then fills the selector and
 * connects the buttons. The click handlers keep a reference to the inventory controller, which
 * therefore has to outlive the subscriptions. Adding and removing share one loop, which reads the
 * chosen option and the typed amount at the moment of the click.
 */
#include "Application/Scripts/ItemInventory/Cheats/ItemInventoryCheatsPageUI.h"

#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/Items/ItemsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/InputField.h"

namespace Corvalenta::Application
{
COMPONENT(ItemInventoryCheatsPageUI, CheatsPageUI, _itemSelector, _amountSelector, _addButton, _removeButton,
          _addOneOfEachButton)

Task<> ItemInventoryCheatsPageUI::Setup(ItemsController& items, IItemInventoryController& inventory,
                                        CancellationToken ct)
{
    SetInteractable(false);
    const std::vector<Asset<IItemConfig>> configs = co_await items.GetAllItemConfigs(ct);

    std::vector<std::string> ids;
    for (const Asset<IItemConfig>& config : configs)
    {
        // Ids that are missing or empty are not offered, because RepeatForChosenItem takes an
        // empty option to mean that nothing is chosen.
        if (std::string id = config->Id().Value.value_or(""); !id.empty())
        {
            ids.push_back(std::move(id));
        }
    }
    _itemSelector->SetOptions(std::move(ids));

    const auto add = [&inventory](const ItemId& id) { inventory.AddItem(id, true, 1); }; // one piece, marked as new
    const auto remove = [&inventory](const ItemId& id) { inventory.RemoveItem(id); };
    // If Setup runs again on the same controls, handlers left from the last run would make one
    // click act twice.
    for (const Ref<Button>& button : {_addButton, _removeButton, _addOneOfEachButton})
    {
        button->RemoveClickListeners();
    }
    _addButton->Clicked.Subscribe(this, [this, add] { RepeatForChosenItem(add); });
    _removeButton->Clicked.Subscribe(this, [this, remove] { RepeatForChosenItem(remove); });
    // The handler holds its own copy of the configurations, since the local vector is gone by the
    // time of a click.
    _addOneOfEachButton->Clicked.Subscribe(this,
                                           [configs, add]
                                           {
                                               for (const Asset<IItemConfig>& config : configs)
                                               {
                                                   add(config->Id());
                                               }
                                           });
    SetInteractable(true);
}

void ItemInventoryCheatsPageUI::SetInteractable(bool isInteractable) const
{
    for (const Ref<Control>& control : std::initializer_list<Ref<Control>>{_itemSelector, _amountSelector, _addButton,
                                                                           _removeButton, _addOneOfEachButton})
    {
        control->SetInteractable(isInteractable);
    }
}

void ItemInventoryCheatsPageUI::RepeatForChosenItem(FunctionRef<void(const ItemId&)> action) const
{
    // If the text yields no number, the amount is 0. Zero and negative amounts end the loop before
    // its first pass, while 3 calls the action three times.
    const int amount = TypedNumber(_amountSelector->Value()).value_or(0);
    const std::string id = _itemSelector->ChosenOption();
    for (int i = 0; i < amount && !id.empty(); ++i)
    {
        action(ItemId{id});
    }
}
}
