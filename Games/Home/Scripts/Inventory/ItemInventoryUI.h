#pragma once

#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
struct DisplayedItem
{
    Application::ItemId Id;
    // The amount that the player has, but one less while such an item is dragged onto the plot, and one more while one
    // from the plot is held over the bar.
    int Amount = 0;
};

// The inventory bar at the bottom of the screen.
class ItemInventoryUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // `screenArea` is where an item counts as dropped on the bar, in pixels.
        virtual void OnIsOpenChanged(bool isOpen, bool hasNotificationIcon, Rect screenArea) = 0;
        // Called only when the player opens or closes the bar, not when the program does.
        virtual void OnIsInBuilderModeChanged(bool isInBuilderMode) = 0;
        // `isWithinScrollRect` is true over the whole bar, not only over its list.
        virtual void OnDragItem(bool isWithinScrollRect, const GridController::ItemConfigs& configs,
                                Vector2Int screenPosition) = 0;
        virtual void OnDropItem() = 0;
        // Called when the bar has moved into view, or out of it.
        virtual void OnButtonVisible(bool isVisible) = 0;

    protected:
        ~ICallbacks() = default;
    };

    // All references must stay valid while the screen is shown.
    struct Contents
    {
        ReadOnlyProperty<const GridItemConfig*> CurrentlyDraggedItem;
        Stream<bool> IsHoverEffectRequired; // true while an item from outside is held over the bar
        const ReactiveList<DisplayedItem>& DisplayedItems;
        ReadOnlyProperty<std::vector<std::string>> NewItems;
        Stream<bool> IsPlayingIntroTransition;
        Stream<bool> IsMapOpen; // "the map" is the list of games
        Application::IItemsController& Catalog;
        GridItemConfigLoader& ConfigLoader;
        ICallbacks& Callbacks;
    };

    explicit ItemInventoryUIHandle(Contents contents) : Shown(std::move(contents)) {}
    std::string_view AddressableKey() const override { return "Home/ItemInventory/UI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Contents Shown;
};

// The column and row of a slot. The first eight slots fill four columns row by row. Later slots fill one column after
// the other.
Vector2Int CellOfSlot(int index);
}
