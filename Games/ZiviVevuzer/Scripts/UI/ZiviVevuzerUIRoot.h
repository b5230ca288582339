#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Games/ZiviVevuzer/Scripts/UI/BuildMenu.h"
#include "Games/ZiviVevuzer/Scripts/UI/BuildingPopups.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"

namespace Corvalenta
{
class ScrollView;
class UIElement;
class UIGroup;
}

namespace Corvalenta::ZiviVevuzer
{
// The game's only screen. It has the resource bar and the overview of workers, and connects the build menu with the
// popups.
class ZiviVevuzerUIRoot final : public Application::UIRoot<ZiviVevuzerUIHandle>,
                                public Application::IUIDirectQueryHandler<Queries::UpdateResourceUI>,
                                public Application::IUIDirectQueryHandler<Queries::FlyResourceToUI>,
                                public Application::IUIDirectQueryHandler<Queries::UpdateBuildingCosts>,
                                public Application::IUIDirectQueryHandler<Queries::DeselectBlock>,
                                public Application::IUIDirectQueryHandler<Queries::ShowInfoPopup>,
                                public Application::IUIDirectQueryHandler<Queries::CreateBuildingUI>,
                                public Application::IUIDirectQueryHandler<Queries::UpdateVillagerUI>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const Queries::UpdateResourceUI& query) override { UpdateResources(query.Resources); }
    void HandleQuery(const Queries::FlyResourceToUI& query) override { FlyResource(query).Forget(); }
    void HandleQuery(const Queries::UpdateBuildingCosts&) override { _buildMenu->OnPricesChanged(); }
    void HandleQuery(const Queries::DeselectBlock&) override { _buildMenu->SelectEditMode(); }
    void HandleQuery(const Queries::ShowInfoPopup& query) override { _buildingInfoPopup->Show(query.Block); }
    void HandleQuery(const Queries::CreateBuildingUI& query) override;
    void HandleQuery(const Queries::UpdateVillagerUI& query) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

    // The menu, the popups and the overview all open in the same place, so opening one of them closes the others.
    void LetPanelsTakeTurns();
    void UpdateResources(const ResourceList& resources);
    // The counter of the resource, or null if the bar has not shown that resource yet.
    ZiviVevuzerResourceUI* FindResourceUI(const ResourceType& type) const;
    Task<> FlyResource(Queries::FlyResourceToUI query);
    void ShowAssignmentOverview();

    Template<ZiviVevuzerResourceUI> _resourceUIPrefab;
    Ref<Node> _resourceList;
    Template<Image> _flyingResourcePrefab;
    Ref<UIElement> _flyingResourceParent; // covers the whole screen
    Template<ZiviVevuzerBuildingUI> _buildingUIPrefab;
    Ref<Node> _buildingUIParent;
    Ref<Text> _villagerCount;
    Ref<UIGroup> _idlenessHint; // visible only while no villager works
    Ref<Button> _buildMenuButton;
    Ref<BuildMenu> _buildMenu;
    Ref<BuildingInfoPopup> _buildingInfoPopup;
    Ref<UpgradeBuildingPopup> _upgradeBuildingPopup;
    Ref<SlidingPanel> _assignmentOverviewPopup;
    Ref<Button> _assignmentOverviewOpenButton;
    Ref<Button> _assignmentOverviewCloseButton;
    Ref<Text> _assignmentOverviewVillagerCount;
    Template<ZiviVevuzerVillagerAssignmentUI> _assignmentUIPrefab;
    Ref<Node> _assignmentUIParent;
    Ref<ScrollView> _workplaces;

    std::vector<Ref<ZiviVevuzerResourceUI>> _resourceUIs;
};
}
