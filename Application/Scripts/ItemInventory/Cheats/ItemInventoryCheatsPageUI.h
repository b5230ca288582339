#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Fields/FunctionRef.h"

namespace Corvalenta
{
class Button;
class Dropdown;
class InputField;
}

namespace Corvalenta::Application
{
class IItemInventoryController;
class ItemsController;

class ItemInventoryCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    // The page's controls can be used as soon as the catalogue of items has loaded.
    Task<> Setup(ItemsController& items, IItemInventoryController& inventory, CancellationToken ct);

private:
    void SetInteractable(bool isInteractable) const;
    // Runs `action` for the chosen item, as many times as the typed amount says.
    void RepeatForChosenItem(FunctionRef<void(const ItemId&)> action) const;

    Ref<Dropdown> _itemSelector;
    Ref<InputField> _amountSelector;
    Ref<Button> _addButton;
    Ref<Button> _removeButton;
    Ref<Button> _addOneOfEachButton;
};
}
