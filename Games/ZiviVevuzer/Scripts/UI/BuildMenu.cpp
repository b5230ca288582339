/*
 * Fills the build menu with one card per buildable kind and keeps one choice at a time: either a
 * card is selected and its kind goes to the engine as the block to build, or edit mode is selected
 * and the engine receives an empty block. A pressed card calls back into the menu, which clears
 * the earlier selection and passes the kind on. Changes in resources, prices and levels each
 * refresh a different part of the cards. `Setup` has to come first, because it stores the engine
 * pointer that the other methods dereference.
 */
#include "Games/ZiviVevuzer/Scripts/UI/BuildMenu.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Games/ZiviVevuzer/Scripts/IZiviVevuzerEngine.h"
#include "Games/ZiviVevuzer/Scripts/UI/Widgets.h"

#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
COMPONENT(ZiviVevuzerUIBuildingButton, Component, _readyStyle, _notReadyStyle, _selectedStyle, _resourceUIPrefab,
          _resourceParent, _nameText, _iconParent, _buildButton, _upgradeButton, _lockedMessage)

void ZiviVevuzerUIBuildingButton::Setup(BuildMenu& menu, const IZiviVevuzerEngine& engine, const BlockTemplate& block)
{
    _menu = &menu;
    _engine = &engine;
    _block = block;
    GetNode().SetName(block->BlockName());
    UpdateButtonLevel();
    _iconParent->Show(block->IconModel);
    // Price lines are added only while there are too few, and `UpdateButtonPrices` fills them by
    // index. The engine's price list must therefore not be longer than the block's own cost list:
    // with two costs there are two lines, and a third price would have no line to go to.
    while (_resourceUIs.size() < block->BuildingCost().size())
    {
        _resourceUIs.emplace_back(_resourceUIPrefab.Instantiate(*_resourceParent));
    }
    UpdateButtonPrices();
    _buildButton->Clicked.Subscribe(this, &ZiviVevuzerUIBuildingButton::OnBuildButtonPressed);
    _upgradeButton->Clicked.Subscribe(this, [this] { _menu->KindInspected.Raise(_block); });
}

void ZiviVevuzerUIBuildingButton::UpdateButtonLevel()
{
    _nameText->Set(NameWithLevel(*_block, _engine->GetBuildingLevel(*_block)));
}

void ZiviVevuzerUIBuildingButton::UpdateButtonPrices()
{
    const ResourceList prices = _engine->GetBuildingCost(*_block);
    for (std::size_t index = 0; index < prices.size(); ++index)
    {
        _resourceUIs[index]->Setup(prices[index]);
    }
}

void ZiviVevuzerUIBuildingButton::UpdateLockedState()
{
    GetNode().SetActive(_engine->BuildingIsUnlocked(*_block));
    const bool canBePurchased = _engine->BuildingCanBePurchased(*_block);
    _lockedMessage->GetNode().SetActive(!canBePurchased);
    _buildButton->SetInteractable(canBePurchased);
    _upgradeButton->GetNode().SetActive(canBePurchased);
    _resourceParent->SetActive(canBePurchased);
    if (!canBePurchased)
    {
        // `front()` needs a non-empty list, so a kind that cannot be purchased must name at least
        // one required building. Just the first one is shown. Levels count from 0, so a required
        // level of 1 reads "Lv 2".
        const RequiredBuilding& needed = _block->RequiredBuildingsToPurchase().front();
        _lockedMessage->Set(fmt::format("Requires {} Lv {}", needed.Block->BlockName(), needed.Level + 1));
        ShowNotReady(true);
    }
}

void ZiviVevuzerUIBuildingButton::SetReadyState()
{
    const bool canAfford = _engine->CanAffordBuilding(*_block);
    _readyStyle->SetActive(canAfford);
    ShowNotReady(!canAfford);
    // A selected kind that has become too expensive must also be taken back from the engine, not
    // just lose its highlight.
    if (!canAfford && _selectedStyle->IsSelfActive())
    {
        Withdraw();
    }
}

void ZiviVevuzerUIBuildingButton::ShowNotReady(bool show)
{
    for (const Ref<Node>& style : _notReadyStyle)
    {
        style->SetActive(show);
    }
}

void ZiviVevuzerUIBuildingButton::OnBuildButtonPressed()
{
    if (_selectedStyle->IsSelfActive())
    {
        Withdraw();
    }
    else if (_readyStyle->IsSelfActive() && _menu->IsOpen())
    {
        // This clears the highlight of every card, this one included, so the card's own highlight
        // has to be set afterwards.
        _menu->UnSelectAllBuildButtons();
        _selectedStyle->SetActive(true);
        _menu->SetBlockToBuild(_block);
    }
}

void ZiviVevuzerUIBuildingButton::Withdraw()
{
    UnSelect();
    _menu->SetBlockToBuild({});
}

COMPONENT(BuildMenu, SlidingPanel, _buildingButtonPrefab, _builderButtonsParent, _editModeButton,
          _editModeButtonSelectedState, _closeBuildMenuButton, _buildModeInfo, _editModeInfo)

void BuildMenu::Setup(IZiviVevuzerEngine& engine)
{
    _engine = &engine;
    for (const BlockTemplate& kind : engine.BuildableBlockPrefabs())
    {
        ZiviVevuzerUIBuildingButton& button = _buildingButtonPrefab.Instantiate(*_builderButtonsParent);
        button.Setup(*this, engine, kind);
        // This comes after the card's `Setup` because it may deactivate the card, and `Setup`
        // needs an active one.
        button.UpdateLockedState();
        _buildingButtons.emplace_back(button);
    }
    _editModeButton->Clicked.Subscribe(this, &BuildMenu::SelectEditMode);
    _closeBuildMenuButton->Clicked.Subscribe(this, &BuildMenu::Hide);
    SelectEditMode();
}

void BuildMenu::Show()
{
    // Opening the menu settles any earlier `GiveWay`, so a later `ComeBack` does not open it a
    // second time.
    _hasGivenWay = false;
    _engine->SetEditMode(true);
    Open();
}

void BuildMenu::GiveWay()
{
    // A menu that was already closed must not be remembered, or `ComeBack` would open one that the
    // player had not left open.
    if (IsOpen())
    {
        _hasGivenWay = true;
        SelectEditMode();
        Close();
    }
}

void BuildMenu::ComeBack()
{
    if (_hasGivenWay)
    {
        Show();
    }
}

void BuildMenu::Hide()
{
    // The selection is dropped first, so the engine holds no block to build once edit mode ends.
    SelectEditMode();
    _engine->SetEditMode(false);
    Close();
}

void BuildMenu::SetBlockToBuild(const BlockTemplate& block)
{
    _engine->SetBlockToBuild(block);
    // An empty block means that nothing is being built, so exactly one of the two hints is
    // visible.
    _buildModeInfo->GetNode().SetActive(static_cast<bool>(block));
    _editModeInfo->SetActive(!block);
    if (block)
    {
        _buildModeInfo->Set(block->CanHaveBlockBelow ? "Tap a green plot or a home" : "Tap a free green plot to build");
    }
}

void BuildMenu::UnSelectAllBuildButtons()
{
    for (const auto& button : _buildingButtons)
    {
        button->UnSelect();
    }
    _editModeButtonSelectedState->SetActive(false);
}

void BuildMenu::SelectEditMode()
{
    SetBlockToBuild({});
    UnSelectAllBuildButtons();
    // `UnSelectAllBuildButtons` also clears the mark of the edit mode button, so the mark is set
    // after it.
    _editModeButtonSelectedState->SetActive(true);
}

void BuildMenu::OnResourcesChanged()
{
    for (const auto& button : _buildingButtons)
    {
        // The order matters for a card that is affordable but locked: `SetReadyState` removes its
        // not-ready marks, and `UpdateLockedState` then puts them back.
        button->SetReadyState();
        button->UpdateLockedState();
    }
}

void BuildMenu::OnPricesChanged()
{
    for (const auto& button : _buildingButtons)
    {
        button->UpdateButtonPrices();
    }
}

void BuildMenu::OnLevelsChanged()
{
    for (const auto& button : _buildingButtons)
    {
        button->UpdateButtonLevel();
        button->UpdateLockedState();
    }
}
}
