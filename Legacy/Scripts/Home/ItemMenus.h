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

// The inventory bar: a button for each item that is not on the plot. Opening or closing it also switches the control
// mode.
class ItemInventoryMenu final : public SingletonBehaviour<ItemInventoryMenu>, public InventoryBar
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void ButtonToggleMenu();
    // For the time of a drag. One that was open before stays so.
    void TempOpen();
    void TempClose();
    // An id without a template gets a button without a model.
    void AddItem(const std::string& itemID, bool addFirstInList = false);
    void UpdateListWidth();

private:
    void CreateButtons();
    void SetOpen(bool isOpen);

    Ref<Button> _toggleButton;
    std::optional<Material> _itemMaterial; // left out: models keep their colors
    bool _tempOpen = false;
};

// Two buttons beside an item that turn it: close to it while it is held, further away after a tap.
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
    Ref<Node> _buttonsNear; // each holds a button "Left" and one "Right"
    Ref<Node> _buttonsFar;
    Ref<Node> _shown;
    TweenSlot _fade;
};

// Tells of the item that was tapped, and offers what can be done with it.
class InfoBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Activate(Item& item);
    void Deactivate();
    // Also after it has closed.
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
