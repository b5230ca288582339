/*
 * Connects the panels of the screen with each other and turns the engine's messages into changes
 * on them. Init hands the engine to the menu and the popups before it subscribes to their signals.
 * Resource amounts arrive either at once or after an icon has flown to the bar, and both ways end
 * in UpdateResources, which refreshes the menu, the upgrade popup and the counters. Counters are
 * created when a resource first appears and are then found again by their type.
 */
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIRoot.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Games/ZiviVevuzer/Scripts/IZiviVevuzerEngine.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
constexpr float TallestList = 600; // of workplaces; a longer one scrolls

// The running tweens are completed first, so that payments in quick succession each start from the
// counter's resting scale and not from a stretched one.
void Punch(ZiviVevuzerResourceUI& counter)
{
    CompleteTweens(counter);
    PunchScale(counter, Vector3(0.3f), 0.2);
}
}

COMPONENT(ZiviVevuzerUIRoot, UIRoot, _resourceUIPrefab, _resourceList, _flyingResourcePrefab, _flyingResourceParent,
          _buildingUIPrefab, _buildingUIParent, _villagerCount, _idlenessHint, _buildMenuButton, _buildMenu,
          _buildingInfoPopup, _upgradeBuildingPopup, _assignmentOverviewPopup, _assignmentOverviewOpenButton,
          _assignmentOverviewCloseButton, _assignmentOverviewVillagerCount, _assignmentUIPrefab, _assignmentUIParent,
          _workplaces)

void ZiviVevuzerUIRoot::Init()
{
    _buildMenu->Setup(Handle().Engine);
    _buildingInfoPopup->Setup(Handle().Engine);
    _upgradeBuildingPopup->Setup(Handle().Engine);
    LetPanelsTakeTurns();
    // Ignore the button while the menu is open: in a wide window it stays visible beside the menu.
    _buildMenuButton->Clicked.Subscribe(this,
                                        [this]
                                        {
                                            if (!_buildMenu->IsOpen())
                                            {
                                                _buildMenu->Show();
                                            }
                                        });
    // Inspecting a kind opens the info popup, and through LetPanelsTakeTurns that opening makes
    // the menu give way.
    _buildMenu->KindInspected.Subscribe(this,
                                        [this](const BlockTemplate& kind) { _buildingInfoPopup->ShowKind(*kind); });
    _buildingInfoPopup->UpgradeAskedFor.Subscribe(this, [this](const Ref<ZiviVevuzerBlock>& building)
                                                  { _upgradeBuildingPopup->Show(*building); });
    _upgradeBuildingPopup->Upgraded.Subscribe(this, [this] { _buildMenu->OnLevelsChanged(); });
    _assignmentOverviewOpenButton->Clicked.Subscribe(this, &ZiviVevuzerUIRoot::ShowAssignmentOverview);
    _assignmentOverviewCloseButton->Clicked.Subscribe(this, [this] { _assignmentOverviewPopup->Close(); });
}

// Subscribes each panel to the opening of the others, in both directions: four panels make 4 * 3 =
// 12 subscriptions. A panel added below this node later is not included.
void ZiviVevuzerUIRoot::LetPanelsTakeTurns()
{
    const std::vector<SlidingPanel*> panels = GetNode().GetAllBelow<SlidingPanel>(Search::All);
    for (SlidingPanel* panel : panels)
    {
        panel->GetNode().SetActive(false);
        for (SlidingPanel* other : panels)
        {
            // A panel that listened to itself would give way to its own opening.
            if (other != panel)
            {
                panel->Opening.Subscribe(other, &SlidingPanel::GiveWay);
            }
        }
    }
    _buildingInfoPopup->Dismissed.Subscribe(_buildMenu.Get(), &BuildMenu::ComeBack);
    _upgradeBuildingPopup->Dismissed.Subscribe(_buildMenu.Get(), &BuildMenu::ComeBack);
    _assignmentOverviewCloseButton->Clicked.Subscribe(_buildMenu.Get(), &BuildMenu::ComeBack);
}

void ZiviVevuzerUIRoot::HandleQuery(const Queries::CreateBuildingUI& query)
{
    // The new panel is handed straight to the block; this class keeps no reference to it.
    query.Block.AssingUI(_buildingUIPrefab.Instantiate(*_buildingUIParent));
}

void ZiviVevuzerUIRoot::HandleQuery(const Queries::UpdateVillagerUI& query)
{
    const std::string count = fmt::format("{}/{}", query.VillagerCount, query.MaxVillagerCount);
    _villagerCount->Set(count);
    _assignmentOverviewVillagerCount->Set(count);
    // End a running fade before starting the next, or two of them would set the same opacity when
    // counts change quickly.
    CompleteTweens(*_idlenessHint);
    // The first number counts the idle, so equal numbers mean that nobody works: 5/5 fades the
    // hint in, 4/5 fades it out.
    FadeTo(*_idlenessHint, query.VillagerCount == query.MaxVillagerCount ? 1 : 0, 0.3);
}

void ZiviVevuzerUIRoot::UpdateResources(const ResourceList& resources)
{
    _buildMenu->OnResourcesChanged();
    _upgradeBuildingPopup->ShowRequirements();
    for (const ResourceAmount& resource : resources)
    {
        ZiviVevuzerResourceUI* counter = FindResourceUI(*resource.ResourceType);
        // Only a resource without a counter gets a new one. Resources missing from the list keep
        // their counter and its last amount.
        if (!counter)
        {
            counter = &_resourceUIPrefab.Instantiate(*_resourceList);
            _resourceUIs.emplace_back(counter);
            Punch(*counter);
        }
        counter->Setup(resource);
    }
}

ZiviVevuzerResourceUI* ZiviVevuzerUIRoot::FindResourceUI(const ResourceType& type) const
{
    const auto counter =
        std::ranges::find_if(_resourceUIs, [&](const auto& other) { return other->GetResourceType() == type; });
    return counter != _resourceUIs.end() ? counter->Get() : nullptr;
}

// The query is taken by value because the handler doesn't wait for this task: a reference to the
// message would dangle after the first co_await. The list inside it is still a reference and must
// outlive the flight of 0.3 + 0.8 = 1.1 seconds.
Task<> ZiviVevuzerUIRoot::FlyResource(Queries::FlyResourceToUI query)
{
    const ResourceType& type = *query.Resource.ResourceType;
    // Null for a resource that is new to the bar. The icon then flies to the list itself, and
    // UpdateResources creates and punches the counter, so the punch at the end is skipped.
    const Ref<ZiviVevuzerResourceUI> counter = FindResourceUI(type);
    Image& icon = _flyingResourcePrefab.Instantiate(_flyingResourceParent->GetNode());
    icon.SetPicture(type.Icon());
    UIElement& element = *icon.Get<UIElement>();
    const Vector2 start = WorldToElement(*Camera::Main(), query.StartWorldPosition, *_flyingResourceParent);
    co_await AnchoredMoveTo(element, start + Vector2(0, 150), 0.3).From(start);
    const Node& target = counter ? counter->FlyingResourceTarget() : *_resourceList;
    co_await MoveTo(icon, target.Position(), 0.8).Eased(Ease::InQuad);
    Destroy(icon.GetNode());
    // The amounts change only now, so that the number rises when the icon arrives and not when it
    // sets off.
    UpdateResources(query.Resources);
    if (counter)
    {
        Punch(*counter);
    }
}

void ZiviVevuzerUIRoot::ShowAssignmentOverview()
{
    // While the overview is open its lines are not rebuilt; they are made anew at each opening.
    if (_assignmentOverviewPopup->IsOpen())
    {
        return;
    }
    const IZiviVevuzerEngine& engine = Handle().Engine;
    _assignmentOverviewPopup->Open();
    Utils::DestroyChildren(*_assignmentUIParent);
    for (const ZiviVevuzerBlock* block : engine.GetGeneratorBuildingsWithVillagers())
    {
        ZiviVevuzerVillagerAssignmentUI& line = _assignmentUIPrefab.Instantiate(*_assignmentUIParent);
        line.GetNode().SetName(block->BlockName());
        line.Setup(*block, /*showBuildingIcon=*/true, engine.GetBuildingLevel(*block));
    }
    UIElement& content = _workplaces->Content();
    // The height of the content depends on the lines just added, so the layout is forced before
    // the size is read.
    content.LayoutNow();
    // The list is as tall as its content up to the limit: 450 stays 450, while 900 becomes 600 and
    // scrolls.
    _workplaces->Get<UIElement>()->SetHeight(std::min(content.Size().y, TallestList));
}
}
