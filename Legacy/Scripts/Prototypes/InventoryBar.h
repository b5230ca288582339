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

// A bar of buttons at the bottom of the screen, out of which things are dragged into the world. Its animator knows
// "Open" and "Extended".
class InventoryBar
{
public:
    bool IsOpen() const;
    bool IsExtended() const;
    void Extend();
    void DeExtend(bool delay = false);
    void DeExt();
    // While something is dragged: extended as long as that is over the place where it can be dropped.
    void ExtendUnderPointer();

protected:
    ~InventoryBar() = default;

    InventoryButton& AddButton(const std::string& itemID, bool addFirstInList);
    // Called in every frame: the pressed button, once, when the pointer has left the bar with it.
    InventoryButton* TakeDraggedButton();
    // A bare copy of the model on the button.
    static Node& ShowModel(const InventoryButton& button, const Template<Node>& model, float scale);

    Ref<Animator> _animator;
    Ref<Node> _itemList;
    Template<InventoryButton> _itemButton;

private:
    Ref<InventoryButton> _selectedButton;
};
}
