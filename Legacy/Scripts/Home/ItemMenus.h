#pragma once

#include "Engine/Drawing/Material.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"
#include "Legacy/Scripts/Prototypes/InventoryBar.h"

#include <optional>
#include <string>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Legacy::Home
{
class Item;

// The inventory bar, with a button for each item that is not on the plot. When the player opens or closes it, the
// control mode changes too.
class ItemInventoryMenu final : public SingletonBehaviour<ItemInventoryMenu>, public InventoryBar
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ButtonToggleMenu();
    // `TempOpen` opens the bar for a drag. `TempClose` closes it afterwards if it was closed before.
    void TempOpen();
    void TempClose();
    // If there is no item with that id, the button has no model.
    void AddItem(const std::string& itemID, bool addFirstInList = false);
    void UpdateListWidth();

private:
    void CreateButtons();
    void SetOpen(bool isOpen);

    Ref<Button> _toggleButton;
    std::optional<Material> _itemMaterial; // for items without a `CustomMenuMaterial`; if missing, they keep their own
    bool _tempOpen = false;
};

// Two buttons beside an item, which turn it left and right. They are close to the item while the player holds it, and
// further away after a tap.
class RotateButtons final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Activate(Item& item, bool far = false);
    void Deactivate();
    void ButtonRotateRight() const;
    void ButtonRotateLeft() const;

private:
    Ref<Node> _buttonsNear; // both variants have a button "Left" and a button "Right"
    Ref<Node> _buttonsFar;
    Ref<Node> _shown;
    TweenSlot _fade;
};

// Describes the item that the player has tapped, with buttons for what can be done with it.
class InfoBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Activate(Item& item);
    void Deactivate();
    // The described item, even after the bubble has closed.
    Item* TargetItem() const { return _targetItem.Get(); }
    void GoToGameButton();

private:
    void Interact();

    Ref<Text> _titleText;
    Ref<Text> _descriptionText;
    Ref<Text> _gameText;
    Ref<Node> _movePromptBox;
    Ref<Button> _gameBox;
    Ref<Button> _interactButton;
    Ref<Item> _targetItem;
    TweenSlot _scale;
};
}
