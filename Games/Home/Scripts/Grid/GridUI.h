#pragma once

#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"

#include <optional>
#include <string_view>
#include <utility>

namespace Corvalenta::Home
{
// The item that was tapped, which gets a bubble with its name.
struct TooltipItem
{
    Asset<Application::IItemConfig> Config;
    Ref<Node> Place;
};

// The transparent screen over the plot that receives touches in builder mode. It only passes them on.
class GridUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnPointerDown(Vector2Int screenPosition) = 0;
        virtual void OnPointerUp(Vector2Int screenPosition) = 0;
        virtual void OnDrag(Vector2Int screenPosition) = 0;
        virtual void OnScrollPositionChanged(Vector2 normalizedScrollPosition) = 0;
        virtual void OnRotateItemLeft() = 0;
        virtual void OnRotateItemRight() = 0;
        virtual void OnInteract() = 0;

    protected:
        ~ICallbacks() = default;
    };

    struct Contents
    {
        Stream<std::optional<TooltipItem>> Tooltip;
        ReadOnlyProperty<bool> HasPickedUpAnItem;
        // The share of the plot that is visible at once, from 0 to 1 in both directions.
        Stream<Vector2> VisibleScrollRectPortion;
        Stream<Vector2> ForcedScrollPosition;
        ReadOnlyProperty<bool> IsInBuilderMode;
        // True if the dragged item fits where it is. Empty while no item is dragged.
        Stream<std::optional<bool>> DragItemStatus;
        // Where a finger last held an item that it drags from the inventory bar.
        Stream<std::optional<Vector2Int>> TemporaryDragItemScreenPosition;
        ICallbacks& Callbacks;
    };

    explicit GridUIHandle(Contents contents) : Shown(std::move(contents)) {}
    std::string_view AddressableKey() const override { return "Home/GridUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Contents Shown;
};
}
