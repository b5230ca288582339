/*
 * Shows a new player where to go next, by arrows that come and go with his progress. The component
 * lends its targets in the scene, and the service decides when each is shown. The decisions travel
 * as streams of booleans, fed among others by a reactive count of unlocked sections. The service
 * is also a listener to the purchase of sections, and Dispose takes it off that list.
 */
#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Services/Service.h"
#include "Games/Home/Scripts/Chests/ChestItemsController.h"
#include "Games/Home/Scripts/Chests/ChestSlotItemsController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Grid/SectionPurchase.h"
#include "Games/Home/Scripts/Portal/PortalItemsController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::Home
{
// The places where the first three sections are bought.
class WaypointEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Ref<Shared::WaypointGuideTarget> FirstPurchaseWaypoint;
    Ref<Shared::WaypointGuideTarget> SecondPurchaseWaypoint;
    Ref<Shared::WaypointGuideTarget> ThirdPurchaseWaypoint;
};

// Leads a new player by arrows: first to the first three sections, then to the portal.
class WaypointFlowController final : public Service, public IDisposable, private ISectionUnlockListener
{
public:
    // Only keeps references, so nothing is shown or listened to before Setup is called. The
    // services belong to others and must outlive this one.
    WaypointFlowController(GridController& grid, ItemPlacement& placement, SectionPurchase& purchase,
                           ChestItemsController& hiddenChests, ChestSlotItemsController& chestSlots,
                           PortalItemsController& portal, Shared::IWaypointGuideController& waypointGuide,
                           Shared::ISceneEnginesController& sceneEngines, Application::ISaveStateController& saveState,
                           Application::IUIBlockerController& uiBlocker)
        : _grid(grid),
          _placement(placement),
          _purchase(purchase),
          _hiddenChests(hiddenChests),
          _chestSlots(chestSlots),
          _portal(portal),
          _waypointGuide(waypointGuide),
          _sceneEngines(sceneEngines),
          _saveState(saveState),
          _uiBlocker(uiBlocker)
    {
    }

    void Setup();
    // The purchase knows this object by reference. If it were not taken off the list here, the
    // next unlock would call a listener that no longer exists.
    void Dispose() override { _purchase.UnregisterSectionUnlockListener(*this); }

private:
    // The listener is a private base, so outsiders cannot treat this service as one. It can hand
    // itself over only from within its own members.
    void StartOfSectionUnlock(const GridSectionConfig& section) override;
    // Returns a stream instead of a plain answer, so that an arrow can follow sections that are
    // unlocked later.
    Stream<bool> HasSections(int count) const;
    void AddArrow(Shared::WaypointGuideTarget& target, const Stream<bool>& isShown);
    void AddPortalArrow(const Stream<bool>& isShown);

    GridController& _grid;
    ItemPlacement& _placement;
    SectionPurchase& _purchase;
    ChestItemsController& _hiddenChests;
    ChestSlotItemsController& _chestSlots;
    PortalItemsController& _portal;
    Shared::IWaypointGuideController& _waypointGuide;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISaveStateController& _saveState;
    Application::IUIBlockerController& _uiBlocker;

    Property<int> _unlockedSectionReactive{0}; // how many sections the player has unlocked
};
}
