/*
 * Controls a bar of item buttons and detects when one is dragged out of it. Whether the bar is
 * open or extended is stored only in the flags of its animator. For dragging, a press on a button
 * sets `_selectedButton`, and `TakeDraggedButton` clears it again, either when the pointer is
 * released or when it hands the button over.
 */
#include "Legacy/Scripts/Prototypes/InventoryBar.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/ModelView.h"
#include "Legacy/Scripts/Input/ItemDropLocation.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"

#include <utility>

namespace Corvalenta::Legacy
{
bool InventoryBar::IsOpen() const
{
    return _animator->GetValue("Open") != 0;
}

bool InventoryBar::IsExtended() const
{
    return _animator->GetValue("Extended") != 0;
}

void InventoryBar::Extend()
{
    _animator->SetFlag("Extended", true);
}

// Until the timer has run, `IsExtended` still returns true, so a further call can start a second
// timer. Clearing the flag twice changes nothing.
void InventoryBar::DeExtend(bool delay)
{
    // The timer belongs to the animator, which ends together with the bar.
    delay ? Repeat(*_animator, 0.01, 1, [this] { DeExt(); }) : DeExt();
}

void InventoryBar::DeExt()
{
    _animator->SetFlag("Extended", false);
}

void InventoryBar::ExtendUnderPointer()
{
    if (ItemDropLocation::IsPointerOver())
    {
        Extend();
    }
    else if (IsExtended())
    {
        // Reached only while the bar is extended, so no more timers start once it has drawn back.
        DeExtend(/*delay=*/true);
    }
}

InventoryButton& InventoryBar::AddButton(const std::string& itemID, bool addFirstInList)
{
    InventoryButton& button = _itemButton.Instantiate(*_itemList);
    button.GetNode().SetName("Button " + itemID);
    button.SetId(itemID);
    button.Pressed.Subscribe(&button,
                             [this, &button]
                             {
                                 // Only the `Pointer` can drag a block or an item out of the bar. While it is a finger
                                 // on the joystick, other fingers can press buttons, but begin no drag.
                                 if (Pointer::Current().WentDown)
                                 {
                                     _selectedButton = button;
                                 }
                             });
    if (addFirstInList)
    {
        button.GetNode().SetFirstSibling();
    }
    return button;
}

InventoryButton* InventoryBar::TakeDraggedButton()
{
    const Pointer pointer = Pointer::Current();
    // Checked first, so a pointer released outside the bar no longer counts as a drag.
    if (!pointer.IsHeld)
    {
        _selectedButton = nullptr;
    }
    const bool hasLeft = _selectedButton && !ItemDropLocation::IsPointerOver() && pointer.IsAboveBar();
    // The exchange clears the selection, so the next frame returns null for the same drag. The
    // result is also null if the button no longer exists.
    return hasLeft ? std::exchange(_selectedButton, nullptr).Get() : nullptr;
}

Node& InventoryBar::ShowModel(const InventoryButton& button, const Template<Node>& model, float scale)
{
    ModelView& view = *button.ModelParent().Get<ModelView>();
    Node& shown = view.Show(model);
    // Multiplies the scale that the copy already has: 0.5 with a `scale` of 2 gives 1. `Fit` comes
    // afterwards, so that it works with the final size.
    shown.SetLocalScale(shown.LocalScale() * scale);
    view.Fit();
    return shown;
}
}
