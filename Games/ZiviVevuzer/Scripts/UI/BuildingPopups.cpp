/*
 * Runs the two popups about a building: one tells what it produces and who works there, the other
 * offers its next upgrade. Both open through `OpenFor`, which keeps the building in `_building`,
 * and let go of it through `Release` when they begin to close, so a later press finds null and
 * does nothing. `GiveWay` also moves the camera, and `Dismiss` adds the `Dismissed` event on top
 * of that. `Setup` has to run before a popup is shown, because it stores the engine and connects
 * the buttons.
 */
#include "Games/ZiviVevuzer/Scripts/UI/BuildingPopups.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/IZiviVevuzerEngine.h"
#include "Utils/Scene/Nodes.h"

#include <fmt/format.h>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr float UsualFieldOfView = 55; // degrees, as at the start of the game
}

DERIVED_FIELDS(BuildingPopup, SlidingPanel, _title, _portrait, _dismissButton)

void BuildingPopup::Setup(IZiviVevuzerEngine& engine)
{
    _engine = &engine;
    _dismissButton->Clicked.Subscribe(this, &BuildingPopup::Dismiss);
}

void BuildingPopup::OpenFor(const ZiviVevuzerBlock& kind, ZiviVevuzerBlock* building)
{
    // `Open` raises `Opening` before it returns, so its listeners run while `_building` still has
    // its earlier value.
    Open();
    _building = building;
    const int level = _engine->GetBuildingLevel(kind);
    _title->Set(fmt::format("Lv. {} {}", level + 1, kind.BlockName()));
    Node& portrait = _portrait->Show(kind.IconModel);
    // Not every kind has a model for each level. Without one, the icon model that was just shown
    // remains the whole portrait.
    if (const Ref<Node> stage = kind.LevelModelAt(level))
    {
        // Activate the copy: the template's model for this level may be inactive.
        Template<Node>{*stage}.Instantiate(portrait).SetActive(true);
        _portrait->Fit();
    }
}

Ref<ZiviVevuzerBlock> BuildingPopup::Release()
{
    Close();
    // Reading and clearing happen in one step, so a second call returns null and the building is
    // acted on once.
    return std::exchange(_building, nullptr);
}

void BuildingPopup::GiveWay()
{
    // `Release` closes the popup even when it returns null. A popup about a kind without a ready
    // copy thus closes too, but leaves the camera where it is.
    if (const Ref<ZiviVevuzerBlock> building = Release())
    {
        _engine->CenterOnBuilding(*building, 0, UsualFieldOfView);
    }
}

void BuildingPopup::Dismiss()
{
    // The button can still be pressed while the panel slides away. Without this check such a press
    // would raise `Dismissed` again.
    if (IsOpen())
    {
        GiveWay();
        Dismissed.Raise();
    }
}

COMPONENT(BuildingInfoPopup, BuildingPopup, _buildingVillagerUI, _buildingInfoProductionParent,
          _buildingInfoProductionResourceIcon, _buildingInfoProductionTimeText, _buildingInfoProductionAmountText,
          _buildingInfoCostParent, _buildingInfoCostResourceIcon, _buildingInfoProductionCostText,
          _openUpgradeBuildingPopup, _descriptionText)

void BuildingInfoPopup::Setup(IZiviVevuzerEngine& engine)
{
    BuildingPopup::Setup(engine);
    _openUpgradeBuildingPopup->Clicked.Subscribe(this, &BuildingInfoPopup::AskForUpgrade);
    _buildingVillagerUI->Updated.Subscribe(this, &BuildingInfoPopup::UpdateInfoProductionTimeText);
}

void BuildingInfoPopup::ShowKind(const ZiviVevuzerBlock& kind)
{
    ZiviVevuzerBlock* const copy = _engine->FindReadyCopy(kind);
    // If a copy exists, it takes the place of the kind, so the popup shows that copy's own
    // production.
    Show(copy ? *copy : kind, copy);
}

void BuildingInfoPopup::Show(const ZiviVevuzerBlock& kind, ZiviVevuzerBlock* building)
{
    OpenFor(kind, building);
    const BlockProduction* const production = kind.Production();
    // All three conditions are needed: a mere kind has nobody to assign, and the villager widget
    // dereferences the production in its `Setup`.
    const bool takesVillagers = building && production && production->VillagersNeeded() >= 1;
    _buildingVillagerUI->GetNode().SetActive(takesVillagers);
    if (takesVillagers)
    {
        // The popup itself shows the building's picture and level.
        _buildingVillagerUI->Setup(*building, false, 0);
    }
    _buildingInfoProductionParent->SetActive(production);
    // An empty cost icon means that production uses up nothing, so the cost part stays hidden.
    _buildingInfoCostParent->SetActive(production && !production->GetProductionCostIcon().empty());
    if (production)
    {
        ShowProduction(*production);
    }
    _descriptionText->Set(kind.Description());
    _descriptionText->GetNode().SetActive(!kind.Description().empty());
    _openUpgradeBuildingPopup->GetNode().SetActive(kind.MaxLevel() > 0);
    // For a kind without a ready copy the button is visible but disabled, since there is no
    // building to upgrade.
    _openUpgradeBuildingPopup->SetInteractable(building);
}

void BuildingInfoPopup::ShowProduction(const BlockProduction& production)
{
    _buildingInfoProductionTimeText->Set(production.GetProductionTimeText());
    _buildingInfoProductionAmountText->Set(production.GetGenerationAmount());
    _buildingInfoProductionResourceIcon->SetPicture(production.GetProductionResourceIcon());
    _buildingInfoCostResourceIcon->SetPicture(production.GetProductionCostIcon());
    _buildingInfoProductionCostText->Set(production.GetGenerationCost());
}

void BuildingInfoPopup::UpdateInfoProductionTimeText()
{
    // `_building` must not be null here. `OpenFor` sets it before the villager widget's `Setup`,
    // which already raises `Updated`, and `Release` disconnects the widget before it clears
    // `_building`.
    _buildingInfoProductionTimeText->Set(_building->Production()->GetProductionTimeText());
}

void BuildingInfoPopup::AskForUpgrade()
{
    // The popup is closed before the event is raised, and the camera is not moved back, unlike in
    // `GiveWay`. Listeners receive the building as the event's argument because `_building` is
    // already null.
    if (const Ref<ZiviVevuzerBlock> building = Release())
    {
        UpgradeAskedFor.Raise(building);
    }
}

Ref<ZiviVevuzerBlock> BuildingInfoPopup::Release()
{
    _buildingVillagerUI->Release();
    return BuildingPopup::Release();
}

COMPONENT(UpgradeBuildingPopup, BuildingPopup, _nextLevel, _rewardsList, _upgradeBuildingPopupRequirementsParent,
          _upgradeBuildingPopupMaxLevelNote, _upgradeBuildingPopupButton, _expandSpaceIcon, _productionIncreaseIcon,
          _rewardBuildingIconPrefab, _upgradeRequiredBuildingPrefab, _upgradeRequiredResourceUIPrefab)

void UpgradeBuildingPopup::Setup(IZiviVevuzerEngine& engine)
{
    BuildingPopup::Setup(engine);
    _upgradeBuildingPopupButton->Clicked.Subscribe(this, &UpgradeBuildingPopup::Upgrade);
}

void UpgradeBuildingPopup::Show(ZiviVevuzerBlock& building)
{
    OpenFor(building, &building);
    const bool isAtMaxLevel = _engine->BuildingAtMaxLevel(building);
    // The rewards of the building shown before are removed even at the maximum level, where no new
    // ones are listed.
    Utils::DestroyChildren(*_rewardsList);
    _upgradeBuildingPopupMaxLevelNote->SetActive(isAtMaxLevel);
    _nextLevel->SetActive(!isAtMaxLevel);
    if (!isAtMaxLevel)
    {
        ListRewards(building);
    }
    ShowRequirements();
}

void UpgradeBuildingPopup::ShowRequirements()
{
    // This also covers calls that come before the popup was first shown.
    if (!_building)
    {
        return;
    }
    Utils::DestroyChildren(*_upgradeBuildingPopupRequirementsParent);
    _upgradeBuildingPopupButton->SetInteractable(_engine->CanUpgradeBuilding(*_building));
    if (!_engine->BuildingAtMaxLevel(*_building))
    {
        // The current level, counted from 0, is the index of the step that leads to the next one.
        // A building shown as "Lv. 1" has level 0 and uses entry 0. At the maximum level the
        // lookup is skipped.
        ListRequirements(_building->UpgradeCostsPerLevel()[_engine->GetBuildingLevel(*_building)]);
    }
}

void UpgradeBuildingPopup::ListRewards(const ZiviVevuzerBlock& building)
{
    if (_engine->IsTownHallBlock(building))
    {
        _expandSpaceIcon.Instantiate(*_rewardsList);
        for (const BlockTemplate& kind : _engine->BlocksUnlockedByNextTownHallUpgrade())
        {
            // Amount 1 without a level leaves just the name under the icon, and a reward is never
            // marked as insufficient.
            _rewardBuildingIconPrefab.Instantiate(*_rewardsList)
                .Setup(*kind, 0, 1, /*showLevel=*/false, /*hasSufficentBuilding=*/true);
        }
    }
    // This is a separate test and not an `else`, so a building that meets both conditions lists
    // both kinds of reward.
    if (building.Is(BlockType::Generator))
    {
        _productionIncreaseIcon.Instantiate(*_rewardsList);
    }
}

void UpgradeBuildingPopup::ListRequirements(const LevelDetails& step)
{
    Node& list = *_upgradeBuildingPopupRequirementsParent;
    for (const auto& [kind, level, amount] : step.RequiredBuildings)
    {
        _upgradeRequiredBuildingPrefab.Instantiate(list).Setup(*kind, level, amount, /*showLevel=*/true,
                                                               _engine->HasBuilding(*kind, level, amount));
    }
    for (const ResourceAmount& cost : step.RequiredResources)
    {
        ZiviVevuzerResourceUI& line = _upgradeRequiredResourceUIPrefab.Instantiate(list);
        line.SetupRequirement(cost, *_engine);
        line.SetAffortState(_engine->CanAfford(cost));
    }
}

void UpgradeBuildingPopup::Upgrade()
{
    // While `_building` is null, the requirements are not updated. So until the panel has slid away, it shows what was
    // paid, and not what the next level needs.
    if (const Ref<ZiviVevuzerBlock> building = std::exchange(_building, nullptr))
    {
        _engine->UpgradeBuilding(*building);
        Upgraded.Raise();
        // `Dismiss` ends in `Release`, which must find the building again or the camera would not
        // move back. `Release` then clears it, so a second press on the button upgrades nothing.
        _building = building;
        Dismiss();
    }
}
}
