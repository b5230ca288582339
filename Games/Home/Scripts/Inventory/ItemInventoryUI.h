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
    // One less than the player has while one is in his hand, one more while he holds one over the bar.
    int Amount = 0;
};

// The bar at the foot of the screen.
class ItemInventoryUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // `screenArea`: where an item counts as dropped on the bar, in pixels.
        virtual void OnIsOpenChanged(bool isOpen, bool hasNotificationIcon, Rect screenArea) = 0;
        // The player has opened or closed it himself.
        virtual void OnIsInBuilderModeChanged(bool isInBuilderMode) = 0;
        virtual void OnDragItem(bool isWithinScrollRect, const GridController::ItemConfigs& configs,
                                Vector2Int screenPosition) = 0;
        virtual void OnDropItem() = 0;
        // It has slid into view, or out of it.
        virtual void OnButtonVisible(bool isVisible) = 0;

    protected:
        ~ICallbacks() = default;
    };

    // What is referred to outlives the showing.
    struct Contents
    {
        ReadOnlyProperty<const GridItemConfig*> CurrentlyDraggedItem;
        Stream<bool> IsHoverEffectRequired;
        const ReactiveList<DisplayedItem>& DisplayedItems;
        ReadOnlyProperty<std::vector<std::string>> NewItems;
        Stream<bool> IsPlayingIntroTransition;
        Stream<bool> IsMapOpen;
        Application::IItemsController& Catalog;
        GridItemConfigLoader& ConfigLoader;
        ICallbacks& Callbacks;
    };

    explicit ItemInventoryUIHandle(Contents contents) : Shown(std::move(contents)) {}
    std::string_view AddressableKey() const override { return "Home/ItemInventory/UI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Contents Shown;
};

// Column and row. The first eight slots fill four columns row by row; later ones add whole columns.
Vector2Int CellOfSlot(int index);
}
