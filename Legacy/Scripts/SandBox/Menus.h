#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"
#include "Legacy/Scripts/Prototypes/InventoryBar.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Legacy
{
class InventoryButton;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;

// The inventory bar, with a button for each kind of block that the player has, and their number.
class ItemInventoryMenu final : public SingletonBehaviour<ItemInventoryMenu>, public InventoryBar
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Does nothing if the palette has no block of that name.
    void AddItem(const std::string& itemID, bool addFirstInList = false);
    bool AddToAmountIfItemButtonExists(const std::string& itemID);
    // Null if the player has no such block.
    InventoryButton* GetBlockInvetoryButton(const std::string& blockID) const;
    // Removes the button together with its last block.
    void DecreaseAmount(InventoryButton& button, bool removeFromPack);
    void ButtonToggleMenu();
    // Nothing to do at the start: each button is created with its first block.
    void CreateButtons() {}

private:
    InventoryButton* FindButton(const std::string& itemID) const;

    Ref<Button> _toggleButton;
    Ref<Node> _emptyNote;
    std::vector<Ref<InventoryButton>> _buttonList;
};

// A button of the palette, which stands for a kind of block, or one of the two that turn erasing on and off.
class ButtonBlock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void ShowBlock(int blockIndex, const Block& block);
    // The whole button is hidden if `amount` is 0.
    void ShowAmount(int amount);
    // The chosen button cannot be pressed again.
    void ShowChosen(bool isChosen);
    void ButtonPressed();

private:
    bool _removeBlock = false; // whether the button chooses erasing
    int _blockIndex = 0;
    Ref<Text> _nameText;
    Ref<Text> _amountText;
    Ref<Node> _chosenMark;
};

// The palette, which shows how many blocks of each kind have been collected, and the switch for mining.
class UIManager final : public SingletonBehaviour<UIManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void UpdateAmounts();
    void ButtonToggleMine();
    void ShowMining(bool isMining);
    // Tells the player once that his pick will take down again what he builds, if it is on.
    void WarnOfPick();
    void ShowErasing(bool isErasing);
    // Disables the chosen button and enables all others.
    void Choose(const ButtonBlock& chosen);

private:
    Ref<Node> _scrollContent;
    Template<ButtonBlock> _blockButton;
    Ref<Button> _mineButton;
    Ref<Node> _miningActiveIndicator;
    Ref<Node> _miningOffIndicator;
    Ref<Node> _openingHint; // disappears by itself after a while
    Ref<Node> _erasingHint;
    Ref<Node> _pickHint; // disappears by itself after a while
    std::vector<Ref<ButtonBlock>> _blockButtons;
};
}
