/*
 * Connects the inventory bar, the turn buttons and the info bubble of the home scene to the plot.
 * The bar builds its buttons from the inventory of the `GridManager` and hands a dragged button to
 * the `ItemPlacer`; the turn buttons and the bubble follow an item in the world and pass presses
 * on. The other components are looked up on the manager's node at each use, so the manager must
 * exist before any of this runs.
 */
#include "Legacy/Scripts/Home/ItemMenus.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Foundation/Utilities.h"
#include "Legacy/Scripts/Home/ControlModes.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/HomeData.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/ItemPlacer.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Home/UIManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"

#include <utility>

namespace Corvalenta::Legacy::Home
{
COMPONENT(ItemInventoryMenu, Component, _animator, _itemList, _itemButton, _toggleButton, _itemMaterial)
COMPONENT(RotateButtons, Component, _buttonsNear, _buttonsFar)
COMPONENT(InfoBubble, Component, _titleText, _descriptionText, _gameText, _movePromptBox, _gameBox, _interactButton)

namespace
{
constexpr float ButtonWidth = 220; // of the template `Legacy/InventoryButton`

GridManager& Plot()
{
    return *GridManager::Instance();
}
}

// ---- The bar ----

void ItemInventoryMenu::OnStart()
{
    _toggleButton->Clicked.Subscribe(this, &ItemInventoryMenu::ButtonToggleMenu);
    // The inventory is already filled here, because the `GridManager` starts before other
    // components and loads the plot then.
    CreateButtons();
}

void ItemInventoryMenu::OnUpdate()
{
    InventoryButton* button = TakeDraggedButton();
    if (button && Plot().Get<ItemPlacer>()->CreateItemToDrag(button->Id(), *button))
    {
        // Reached only if the placer accepted the item; after a refusal the button keeps its
        // normal look.
        button->Get<Animator>()->SetTrigger("Outside");
    }
}

void ItemInventoryMenu::CreateButtons()
{
    for (const HomeData::ItemInventory& entry : Plot().ItemInventory())
    {
        AddItem(entry.itemID);
    }
}

void ItemInventoryMenu::AddItem(const std::string& itemID, bool addFirstInList)
{
    const InventoryButton& button = AddButton(itemID, addFirstInList);
    // An id without a matching item still gets a button, only without a model, so that the buttons
    // stay in step with the inventory entries.
    if (const Template<Item> item = Plot().FindItem(itemID))
    {
        for (Renderer* renderer :
             ShowModel(button, item->Model(), item->MenuScale()).GetAllBelow<Renderer>(Search::All))
        {
            renderer->ReplaceMaterial(item->CustomMenuMaterial ? item->CustomMenuMaterial : _itemMaterial);
        }
    }
    UpdateListWidth();
}

void ItemInventoryMenu::UpdateListWidth()
{
    // Counts inventory entries, not buttons, so an entry must be in the inventory before `AddItem`
    // is called for it. Three entries give 3 * 220 = 660.
    _itemList->Get<UIElement>()->SetWidth(static_cast<float>(Plot().ItemInventory().size()) * ButtonWidth);
}

void ItemInventoryMenu::SetOpen(bool isOpen)
{
    _animator->SetFlag("Open", isOpen);
    isOpen ? UIManager::Instance()->LiftBottom() : UIManager::Instance()->LowerBottom();
}

void ItemInventoryMenu::ButtonToggleMenu()
{
    Plot().Get<ControlModes>()->ButtonSwitchMode();
    SetOpen(!IsOpen());
}

void ItemInventoryMenu::TempOpen()
{
    if (!IsOpen())
    {
        SetOpen(true);
        // Set only if the bar was closed, so that `TempClose` leaves a bar alone that was already
        // open.
        _tempOpen = true;
    }
}

void ItemInventoryMenu::TempClose()
{
    // The flag is cleared as it is read, so a second call in a row does nothing.
    if (std::exchange(_tempOpen, false))
    {
        SetOpen(false);
    }
}

// ---- Turning ----

void RotateButtons::OnCreated()
{
    for (const Ref<Node>& variant : {_buttonsNear, _buttonsFar})
    {
        variant->FindBelow("Left")->Get<Button>()->Clicked.Subscribe(this, &RotateButtons::ButtonRotateLeft);
        variant->FindBelow("Right")->Get<Button>()->Clicked.Subscribe(this, &RotateButtons::ButtonRotateRight);
    }
}

void RotateButtons::Activate(Item& item, bool far)
{
    GetNode().SetActive(true);
    GetNode().GetOrAdd<WorldAnchor>().Follow(item.GetNode());
    _buttonsNear->SetActive(!far);
    _buttonsFar->SetActive(far);
    // Remembered so that `Deactivate` fades the variant on screen and can tell whether there is
    // one.
    _shown = far ? _buttonsFar : _buttonsNear;
    _fade = FadeTo(*_shown, 1, 0.5).From(0);
}

void RotateButtons::Deactivate()
{
    if (_shown)
    {
        // `_shown` is emptied at once, so a repeated call does not start the fade again. The node
        // is switched off only when the fade is done, or the fade would not be seen.
        _fade = FadeTo(*std::exchange(_shown, nullptr), 0, 0.3).OnDone([this] { GetNode().SetActive(false); });
    }
}

void RotateButtons::ButtonRotateRight() const
{
    Plot().Get<ItemPlacer>()->RotateItem();
}

void RotateButtons::ButtonRotateLeft() const
{
    Plot().Get<ItemPlacer>()->RotateItem(/*counterClockwise=*/true);
}

// ---- The bubble ----

void InfoBubble::OnCreated()
{
    _interactButton->Clicked.Subscribe(this, &InfoBubble::Interact);
    _gameBox->Clicked.Subscribe(this, &InfoBubble::GoToGameButton);
}

void InfoBubble::Activate(Item& item)
{
    GetNode().SetActive(true);
    _targetItem = item;
    // The bubble is reused for all items, so each optional part is switched on or off here and
    // nothing is left over from the previous item.
    _interactButton->GetNode().SetActive(static_cast<bool>(item.InteractionAnimator));
    _titleText->Set(item.DisplayName.empty() ? Utilities::Without(item.Name(), "Item ") : item.DisplayName);
    _descriptionText->Set(item.Description.empty() ? "Used to decorate your home space" : item.Description);
    _gameBox->GetNode().SetActive(!item.SceneToLoad.empty());
    _gameText->Set("From " + item.FromGameName);
    _movePromptBox->SetActive(!item.Immovable);
    GetNode().GetOrAdd<WorldAnchor>().Follow(item.GetNode());
    _scale = ScaleTo(*this, 1, 0.3).From(0);
}

void InfoBubble::Deactivate()
{
    // Hidden at once, so that it cannot be pressed while the bubble shrinks. `_targetItem` stays
    // set, which `GoToGameButton` relies on after closing the bubble.
    _interactButton->GetNode().SetActive(false);
    _scale = ScaleTo(*this, 0, 0.3).OnDone([this] { GetNode().SetActive(false); });
}

void InfoBubble::Interact()
{
    if (_targetItem && _targetItem->InteractionAnimator)
    {
        Animator& animator = *_targetItem->InteractionAnimator;
        // A value of 0 switches the flag on, any other value switches it off.
        animator.SetFlag("Toggle", animator.GetValue("Toggle") == 0);
        // Brings a punch that is still running to its end, so that quick presses start from the
        // item's normal scale and do not add up.
        CompleteTweens(_targetItem->GetNode());
        PunchScale(_targetItem->GetNode(), {0.1f, -0.1f, 0.1f}, 0.3, 1, 0.2f);
    }
}

void InfoBubble::GoToGameButton()
{
    Deactivate();
    if (_targetItem)
    {
        // The game's scene is recorded before the outro starts, while the item is known to exist.
        Manager::Instance()->SetLastGame(_targetItem->SceneToLoad);
        Plot().Get<Travel>()->StartOutroAlt();
    }
}
}
