#pragma once

#include "Engine/Reactive/Event.h"
#include "Games/ZiviVevuzer/Scripts/UI/SlidingPanel.h"
#include "Games/ZiviVevuzer/Scripts/UI/Widgets.h"

namespace Corvalenta::ZiviVevuzer
{
// Each popup acts on the building that it shows, and on none once it has begun to close.
class BuildingPopup : public SlidingPanel
{
public:
    void Fields(FieldVisitor& visit) override;

    virtual void Setup(IZiviVevuzerEngine& engine);
    void GiveWay() override { Release(); }

    // It closes, and no other panel takes its place.
    Event<> Dismissed;

protected:
    // `building` is null for a kind of which no copy is ready.
    void OpenFor(const ZiviVevuzerBlock& kind, ZiviVevuzerBlock* building);
    // Closes, and gives its building up.
    virtual Ref<ZiviVevuzerBlock> Release();
    // The same, and the camera draws back from the building.
    void Dismiss();

    IZiviVevuzerEngine* _engine = nullptr;
    Ref<ZiviVevuzerBlock> _building;

private:
    Ref<Text> _title;
    Ref<ModelView> _portrait;
    Ref<Button> _dismissButton;
};

// What a building is and makes, and who works in it.
class BuildingInfoPopup final : public BuildingPopup
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IZiviVevuzerEngine& engine) override;
    void Show(ZiviVevuzerBlock& building) { Show(building, &building); }
    // Its first ready copy; without one only the facts.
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

// What the next level takes and brings.
class UpgradeBuildingPopup final : public BuildingPopup
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IZiviVevuzerEngine& engine) override;
    void Show(ZiviVevuzerBlock& building);
    // The town works on while it is open.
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
