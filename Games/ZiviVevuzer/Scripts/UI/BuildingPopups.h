#pragma once

#include "Engine/Reactive/Event.h"
#include "Games/ZiviVevuzer/Scripts/UI/SlidingPanel.h"
#include "Games/ZiviVevuzer/Scripts/UI/Widgets.h"

namespace Corvalenta::ZiviVevuzer
{
// The base of the popups about a building. Once it has begun to close, a popup no longer acts on the building.
class BuildingPopup : public SlidingPanel
{
public:
    void Fields(FieldVisitor& visit) override;

    virtual void Setup(IZiviVevuzerEngine& engine);
    // Closes the popup, and moves the camera back from the building.
    void GiveWay() override;

    // Raised when the popup begins to close and no other panel replaces it.
    Event<> Dismissed;

protected:
    // `building` is null if no copy of the kind is ready.
    void OpenFor(const ZiviVevuzerBlock& kind, ZiviVevuzerBlock* building);
    // Closes the popup, and returns the building that it showed.
    virtual Ref<ZiviVevuzerBlock> Release();
    void Dismiss();

    IZiviVevuzerEngine* _engine = nullptr;
    Ref<ZiviVevuzerBlock> _building;

private:
    Ref<Text> _title;
    Ref<ModelView> _portrait;
    Ref<Button> _dismissButton;
};

// Shows what a building is, what it produces, and who works in it.
class BuildingInfoPopup final : public BuildingPopup
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IZiviVevuzerEngine& engine) override;
    void Show(ZiviVevuzerBlock& building) { Show(building, &building); }
    // Shows the first copy of the kind that is ready. If there is none, the popup only informs about the kind.
    void ShowKind(const ZiviVevuzerBlock& kind);

    Event<Ref<ZiviVevuzerBlock>> UpgradeAskedFor;

private:
    void Show(const ZiviVevuzerBlock& kind, ZiviVevuzerBlock* building);
    void ShowProduction(const BlockProduction& production);
    void UpdateInfoProductionTimeText();
    void AskForUpgrade();
    Ref<ZiviVevuzerBlock> Release() override;

    Ref<ZiviVevuzerVillagerAssignmentUI> _buildingVillagerUI;
    Ref<Node> _buildingInfoProductionParent;
    Ref<Image> _buildingInfoProductionResourceIcon;
    Ref<Text> _buildingInfoProductionTimeText;
    Ref<Text> _buildingInfoProductionAmountText;
    Ref<Node> _buildingInfoCostParent;
    Ref<Image> _buildingInfoCostResourceIcon;
    Ref<Text> _buildingInfoProductionCostText;
    Ref<Button> _openUpgradeBuildingPopup;
    Ref<Text> _descriptionText;
};

// Shows what the next level of a building costs and what it gains.
class UpgradeBuildingPopup final : public BuildingPopup
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IZiviVevuzerEngine& engine) override;
    void Show(ZiviVevuzerBlock& building);
    // Updates the list, because the town goes on producing while the popup is open.
    void ShowRequirements();

    Event<> Upgraded;

private:
    void ListRewards(const ZiviVevuzerBlock& building);
    void ListRequirements(const LevelDetails& step);
    void Upgrade();

    Ref<Node> _nextLevel; // holds both lists
    Ref<Node> _rewardsList;
    Ref<Node> _upgradeBuildingPopupRequirementsParent;
    Ref<Node> _upgradeBuildingPopupMaxLevelNote;
    Ref<Button> _upgradeBuildingPopupButton;
    Template<Node> _expandSpaceIcon;
    Template<Node> _productionIncreaseIcon;
    Template<ZiviVevuzerBuildingIcon> _rewardBuildingIconPrefab;
    Template<ZiviVevuzerBuildingIcon> _upgradeRequiredBuildingPrefab;
    Template<ZiviVevuzerResourceUI> _upgradeRequiredResourceUIPrefab;
};
}
