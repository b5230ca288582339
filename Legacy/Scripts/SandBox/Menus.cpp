/*
 * Runs the inventory bar and the block palette. The bar creates a button with the first block of a
 * kind, counts further blocks on it, and destroys it when the amount falls below 1. The palette
 * creates its buttons at the start, one for each block of the grid manager's palette, and hides
 * those with an amount of 0. A block's position in that palette is the index that links its
 * button, its amount in the inventory and the choice in the block editor.
 */
#include "Legacy/Scripts/SandBox/Menus.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Foundation/Utilities.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/StorageArray.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(ItemInventoryMenu, Component, _animator, _itemList, _itemButton, _toggleButton, _emptyNote)
COMPONENT(ButtonBlock, Component, _removeBlock, Optional(_nameText), Optional(_amountText), Optional(_chosenMark))
COMPONENT(UIManager, Component, _scrollContent, _blockButton, _mineButton, _miningActiveIndicator, _miningOffIndicator,
          _openingHint, _erasingHint, _pickHint)

// ---- The bar ----

void ItemInventoryMenu::OnStart()
{
    _animator->SetFlag("Open", true);
    _toggleButton->Clicked.Subscribe(this, &ItemInventoryMenu::ButtonToggleMenu);
}

void ItemInventoryMenu::OnUpdate()
{
    _emptyNote->SetActive(_buttonList.empty());
    if (const InventoryButton* button = TakeDraggedButton())
    {
        GridManager::Instance()->Editor().CreateItemToDrag(button->Id());
    }
}

void ItemInventoryMenu::ButtonToggleMenu()
{
    _animator->SetFlag("Open", !IsOpen());
}

void ItemInventoryMenu::AddItem(const std::string& itemID, bool addFirstInList)
{
    const Template<Block> block = GridManager::Instance()->GetBlockByName(itemID);
    // The second operand also counts the block if there is a button for it, so only the first
    // block of a kind gets past this check.
    if (!block || AddToAmountIfItemButtonExists(itemID))
    {
        return;
    }
    InventoryButton& button = AddButton(itemID, addFirstInList);
    ShowModel(button, block->Model(), block->IconScale()).SetName(itemID);
    button.AddToAmount();
    // Appended whatever `addFirstInList` says, so the order of this list says nothing about the
    // order in the bar.
    _buttonList.push_back(button);
}

InventoryButton* ItemInventoryMenu::FindButton(const std::string& itemID) const
{
    const auto found = std::ranges::find(_buttonList, itemID, [](const auto& button) { return button->Id(); });
    return found != _buttonList.end() ? found->Get() : nullptr;
}

bool ItemInventoryMenu::AddToAmountIfItemButtonExists(const std::string& itemID)
{
    InventoryButton* button = FindButton(itemID);
    if (button)
    {
        button->AddToAmount();
    }
    return button != nullptr;
}

InventoryButton* ItemInventoryMenu::GetBlockInvetoryButton(const std::string& blockID) const
{
    InventoryButton* button = FindButton(blockID);
    return button && button->Amount() >= 1 ? button : nullptr;
}

void ItemInventoryMenu::DecreaseAmount(InventoryButton& button, bool removeFromPack)
{
    button.DecreaseAmount();
    // `DepositResources` passes false because it has taken the block out of the backpack itself.
    // With true, the backpack would lose two blocks for one.
    if (StorageArray* pack = GameManager::Instance()->BackPack(); pack && removeFromPack)
    {
        pack->RemoveResourceByID(button.Id());
    }
    if (button.Amount() < 1)
    {
        // The list has to forget the button before the button is destroyed, because `FindButton`
        // dereferences every entry.
        std::erase(_buttonList, &button);
        Destroy(button.GetNode());
    }
}

// ---- The palette ----

void ButtonBlock::OnCreated()
{
    Get<Button>()->Clicked.Subscribe(this, &ButtonBlock::ButtonPressed);
}

void ButtonBlock::ShowBlock(int blockIndex, const Block& block)
{
    _blockIndex = blockIndex;
    GetNode().SetName(block.Name());
    // Both texts are optional fields, but a button that stands for a block needs them, as they are
    // used unchecked here and in `ShowAmount`.
    _nameText->Set(Utilities::Without(block.Name(), "Block "));
    Get<Image>()->SetColor(block.GetColor());
    // Keeps the button hidden until `UpdateAmounts` finds a block of this kind.
    ShowAmount(0);
}

void ButtonBlock::ShowAmount(int amount)
{
    GetNode().SetActive(amount > 0);
    _amountText->Set(amount);
}

void ButtonBlock::ShowChosen(bool isChosen)
{
    Get<Button>()->SetInteractable(!isChosen);
    if (_chosenMark)
    {
        _chosenMark->SetActive(isChosen);
    }
}

void ButtonBlock::ButtonPressed()
{
    UIManager::Instance()->Choose(*this);
    UIManager::Instance()->ShowErasing(_removeBlock);
    BlockEditor& editor = GridManager::Instance()->Editor();
    // A button without `_removeBlock` that never went through `ShowBlock` chooses block 0, the
    // initial value of `_blockIndex`.
    _removeBlock ? editor.StartErasing() : editor.SetBlockIndex(_blockIndex);
}

void UIManager::OnStart()
{
    _mineButton->Clicked.Subscribe(this, &UIManager::ButtonToggleMine);
    for (const Template<Block>& block : GridManager::Instance()->Pallette())
    {
        ButtonBlock& button = _blockButton.Instantiate(*_scrollContent);
        // The size before the button is added is the index of its block: 0 for the first, 1 for
        // the second. The button must therefore be added after this call.
        button.ShowBlock(static_cast<int>(_blockButtons.size()), *block);
        _blockButtons.push_back(button);
    }
}

void UIManager::UpdateAmounts()
{
    for (std::size_t i = 0; i < _blockButtons.size(); ++i)
    {
        // The inventory is read by palette index, so it has to keep the palette's order and have
        // an entry for each button.
        _blockButtons[i]->ShowAmount(GameManager::Instance()->BlockInventory().at(i));
    }
}

void UIManager::ButtonToggleMine()
{
    // Leaves the indicators alone, since they are set by `ShowMining`.
    GameManager::Instance()->ToggleMining();
}

void UIManager::ShowMining(bool isMining)
{
    _miningActiveIndicator->SetActive(isMining);
    _miningOffIndicator->SetActive(!isMining);
    if (_pickHint && !isMining)
    {
        _pickHint->SetActive(false);
    }
}

void UIManager::WarnOfPick()
{
    // The active indicator doubles as the record of whether mining is on, so this relies on
    // `ShowMining` having been called for the present state.
    if (_pickHint && _miningActiveIndicator->IsActive())
    {
        _pickHint->SetActive(true);
    }
}

void UIManager::ShowErasing(bool isErasing)
{
    _erasingHint->SetActive(isErasing);
    if (_openingHint)
    {
        _openingHint->SetActive(!isErasing);
    }
}

void UIManager::Choose(const ButtonBlock& chosen)
{
    // Searches the nodes below instead of going through `_blockButtons`, to reach also those
    // buttons that `OnStart` did not create.
    for (ButtonBlock* button : GetNode().GetAllBelow<ButtonBlock>(Search::All))
    {
        button->ShowChosen(button == &chosen);
    }
}
}
