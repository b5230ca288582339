#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"

#include <string>

namespace Corvalenta
{
class Animator;
class Node;
}

namespace Corvalenta::Legacy
{
class InventoryButton;

// A bar of buttons at the bottom of the screen, from which things can be dragged into the world. Its animator needs the
// flags "Open" and "Extended".
class InventoryBar
{
public:
    bool IsOpen() const;
    // The bar is extended while the player holds something over it.
    bool IsExtended() const;
    void Extend();
    // With `delay`, the bar stays extended for one more moment.
    void DeExtend(bool delay = false);
    void DeExt(); // `DeExtend` without a delay
    // Must be called while something is dragged. Extends the bar as long as the pointer is over an `ItemDropLocation`.
    void ExtendUnderPointer();

protected:
    ~InventoryBar() = default;

    InventoryButton& AddButton(const std::string& itemID, bool addFirstInList);
    // Must be called in every frame. When the player has dragged a pressed button out of the bar, returns that button
    // once.
    InventoryButton* TakeDraggedButton();
    // Shows a copy of `model` on the button, and returns it.
    static Node& ShowModel(const InventoryButton& button, const Template<Node>& model, float scale);

    Ref<Animator> _animator;
    Ref<Node> _itemList;
    Template<InventoryButton> _itemButton;

private:
    Ref<InventoryButton> _selectedButton;
};
}
