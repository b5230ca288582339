#pragma once

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Analytics/HomeAnalyticsController.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridSections.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/Inventory/ItemInventoryUIController.h"

#include <cstdint>

namespace Corvalenta::Home
{
// Teaches the inventory bar, once in a player's life: open it, drag an item onto the plot, and close it.
class ItemTutorial final : public Service
{
public:
    ItemTutorial(ItemInventoryUIController& bar, ItemPlacement& placement, GridSections& sections,
                 GridItemConfigLoader& configLoader, HomeAnalyticsController& analytics,
                 Application::IItemsController& catalog, Application::IItemInventoryController& inventory,
                 Application::ISaveStateController& saveState, Application::IUIController& ui,
                 Application::IUIBlockerController& uiBlocker, Application::IHighlightController& highlights)
        : _bar(bar),
          _placement(placement),
          _sections(sections),
          _configLoader(configLoader),
          _analytics(analytics),
          _catalog(catalog),
          _inventory(inventory),
          _saveState(saveState),
          _ui(ui),
          _uiBlocker(uiBlocker),
          _highlights(highlights)
    {
    }

    // Does nothing if the player has no item that fits on the plot. If the tutorial is running already, only waits for
    // its end.
    Task<> TryShowTutorial(CancellationToken ct);

private:
    Task<> Teach(CancellationToken ct);
    // Returns when the player has opened or closed the inventory bar.
    Task<> LeadToBar(bool opens, CancellationToken ct);
    // Returns whether the player has placed an item. If he closes the bar instead, the hint ends too, because he would
    // have nothing to drag and could not walk.
    Task<bool> HintAtDragging(CancellationToken ct);
    Task<bool> HasItemThatFits(CancellationToken ct);
    std::int64_t TotalItemAmount() const;

    ItemInventoryUIController& _bar;
    ItemPlacement& _placement;
    GridSections& _sections;
    GridItemConfigLoader& _configLoader;
    HomeAnalyticsController& _analytics;
    Application::IItemsController& _catalog;
    Application::IItemInventoryController& _inventory;
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    Application::IHighlightController& _highlights;

    Property<bool> _isRunning{false};
    Property<bool> _isShowingDragTutorial{false};
};
}
