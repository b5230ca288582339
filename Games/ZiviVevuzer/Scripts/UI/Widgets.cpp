/*
 * Fills the small widgets that the menus and popups are built from: a resource line, a building
 * icon and the villager controls. Each takes its data in `Setup`, which must come before its other
 * updates. The villager widget keeps the production between `Setup` and `Release`. Its buttons
 * change that production, then `UpdateUI` reads everything from it again and raises `Updated`, so
 * that the owner can refresh its own texts.
 */
#include "Games/ZiviVevuzer/Scripts/UI/Widgets.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/IZiviVevuzerEngine.h"
#include "Utils/Scene/Nodes.h"

#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// `text` and the marks may be null.
void ShowSufficiency(bool isSufficient, Text* text, Node* sufficientMark, Node* insufficientMark)
{
    if (text)
    {
        text->SetColor(isSufficient ? Color::White : Color{1, 0, 0, 1});
    }
    for (Node* mark : {sufficientMark, insufficientMark})
    {
        if (mark)
        {
            // Exactly one mark fits the state. If sufficient, the first mark gives true == true
            // and is shown, and the second gives false == true and is hidden. If not, both results
            // are reversed.
            mark->SetActive((mark == sufficientMark) == isSufficient);
        }
    }
}
}

std::string NameWithLevel(const ZiviVevuzerBlock& kind, int level)
{
    return fmt::format("{} Lv. {}", kind.BlockName(), level + 1);
}

COMPONENT(ZiviVevuzerResourceUI, Component, _resourceAmountText, _resourceIcon, Optional(_flyingResourceTarget),
          Optional(_sufficentIcon), Optional(_insufficentIcon))

void ZiviVevuzerResourceUI::Setup(const ResourceAmount& resourceAmount)
{
    _resourceType = resourceAmount.ResourceType;
    GetNode().SetName(_resourceType->Name());
    _resourceIcon->SetPicture(_resourceType->Icon());
    _resourceAmountText->Set(resourceAmount.Amount);
}

void ZiviVevuzerResourceUI::SetupRequirement(const ResourceAmount& resourceAmount, const IZiviVevuzerEngine& engine)
{
    Setup(resourceAmount);
    // `Setup` has to run first because it sets `_resourceType`. The plain amount that it wrote is
    // replaced here: a stock of 30 and a requirement of 50 read "30 / 50".
    _resourceAmountText->Set(fmt::format("{} / {}", engine.GetResourceAmount(*_resourceType), resourceAmount.Amount));
}

void ZiviVevuzerResourceUI::SetAffortState(bool canAfford)
{
    ShowSufficiency(canAfford, _resourceAmountText.Get(), _sufficentIcon.Get(), _insufficentIcon.Get());
}

COMPONENT(ZiviVevuzerBuildingIcon, Component, Optional(_nameText), _iconParent, Optional(_sufficentIcon),
          Optional(_insufficentIcon))

void ZiviVevuzerBuildingIcon::Setup(const ZiviVevuzerBlock& kind, int level, int amount, bool showLevel,
                                    bool hasSufficentBuilding)
{
    if (_nameText)
    {
        // Amount 3 and level 1 with `showLevel` give "3 X Quarry Level 2". An amount of 1 is left
        // out, so without the level just "Quarry" remains.
        _nameText->Set((amount >= 2 ? fmt::format("{} X ", amount) : "") + kind.BlockName() +
                       (showLevel ? fmt::format(" Level {}", level + 1) : ""));
    }
    _iconParent->Show(kind.IconModel);
    ShowSufficiency(hasSufficentBuilding, _nameText.Get(), _sufficentIcon.Get(), _insufficentIcon.Get());
}

COMPONENT(ZiviVevuzerVillagerAssignmentUI, Component, Optional(_buildingName), _villagerCount, _addVillagerButton,
          _removeVillagerButton, Optional(_buildingIcon), Optional(_resourceIcon), Optional(_resourceText),
          _villagerIconsParent, _villagerIconPrefab, _assignedVillagerColor, _unAssignedVillagerColor)

void ZiviVevuzerVillagerAssignmentUI::OnCreated()
{
    // The buttons are connected here and not in `Setup`, which runs again for each building shown
    // and would subscribe again.
    _addVillagerButton->Clicked.Subscribe(this, &ZiviVevuzerVillagerAssignmentUI::OnAddVillagerButtonPressed);
    _removeVillagerButton->Clicked.Subscribe(this, &ZiviVevuzerVillagerAssignmentUI::OnRemoveVillagerButtonPressed);
}

void ZiviVevuzerVillagerAssignmentUI::Setup(const ZiviVevuzerBlock& block, bool showBuildingIcon, int level)
{
    // The block must have a production, since the code below uses it without a check.
    _production = block.Production();
    if (_buildingName)
    {
        _buildingName->Set(NameWithLevel(block, level));
    }
    if (_buildingIcon)
    {
        _buildingIcon->GetNode().SetActive(showBuildingIcon);
        if (showBuildingIcon)
        {
            _buildingIcon->Setup(block, level, /*amount=*/1, /*showLevel=*/true, /*hasSufficentBuilding=*/true);
        }
    }
    Utils::DestroyChildren(*_villagerIconsParent);
    // The list must be emptied along with the nodes, or `UpdateUI` would go on colouring icons of
    // the previous building.
    _villagerIcons.clear();
    for (int count = 0; count < _production->VillagersNeeded(); ++count)
    {
        _villagerIcons.emplace_back(_villagerIconPrefab.Instantiate(*_villagerIconsParent));
    }
    // This comes last because it colours the icons that were just created.
    UpdateUI();
}

void ZiviVevuzerVillagerAssignmentUI::UpdateUI()
{
    // Valid only between `Setup` and `Release`, because `_production` is dereferenced without a
    // check.
    const int assigned = _production->AssignedVillagers();
    _villagerCount->Set(fmt::format("{}/{}", assigned, _production->VillagersNeeded()));
    // With 2 of 3 places filled, both buttons work. At 3 of 3 adding is disabled, and at 0 of 3
    // removing is.
    _addVillagerButton->SetInteractable(assigned < _production->VillagersNeeded());
    _removeVillagerButton->SetInteractable(assigned > 0);
    for (int index = 0; index < std::ssize(_villagerIcons); ++index)
    {
        // Villagers fill the icons from the front: with 2 assigned, indexes 0 and 1 get the
        // assigned colour and the rest get the other one.
        _villagerIcons[index]->SetColor(index < assigned ? _assignedVillagerColor : _unAssignedVillagerColor);
    }
    if (_resourceIcon && _resourceText)
    {
        _resourceIcon->SetPicture(_production->GetProductionResourceIcon());
        _resourceText->Set(_production->GetProductionTimeText());
    }
    Updated.Raise();
}

void ZiviVevuzerVillagerAssignmentUI::OnAddVillagerButtonPressed()
{
    if (!_production)
    {
        return;
    }
    // Check again: the popup and the overview may both show this building, and the other one may have filled it.
    if (_production->AssignedVillagers() < _production->VillagersNeeded())
    {
        _production->TryAddVillager();
    }
    // This runs even if nobody was added, so a widget that had fallen behind shows the current
    // count again.
    UpdateUI();
}

void ZiviVevuzerVillagerAssignmentUI::OnRemoveVillagerButtonPressed()
{
    if (_production)
    {
        _production->RemoveVillager();
        UpdateUI();
    }
}
}
