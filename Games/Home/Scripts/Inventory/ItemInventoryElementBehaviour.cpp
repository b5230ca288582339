/*
 * Shows one slot of the inventory bar and turns drags on it into scrolling and callbacks. The slot
 * holds a button with the item and a placeholder, and swaps them by scaling one up and the other
 * down. The button loads an item's configurations and model in the background, and drops a load
 * that is no longer wanted. A drag belongs to the finger stored in `_finger` from its accepted
 * begin to its end.
 */
#include "Games/Home/Scripts/Inventory/ItemInventoryElementBehaviour.h"

#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"

#include <string>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
constexpr double SecondsOfChange = 0.2;

// Stops the node's running tweens first, or an older one could go on pulling the scale to its own
// target.
Tween Resize(Node& node, float scale)
{
    KillTweens(node);
    return ScaleTo(node, scale, SecondsOfChange);
}
}

COMPONENT(InventoryItemButtonBehaviour, Component, _itemContainer, _amountText, _notification)
COMPONENT(InventoryItemPlaceholderBehaviour, Component, _image, _defaultColor, _pendingItemDropColor)
COMPONENT(ItemInventoryElementBehaviour, Component, _itemButton, _itemPlaceholder, _animationContainer)

void InventoryItemButtonBehaviour::SetItem(const Application::ItemId& id, Application::IItemsController& catalog,
                                           GridItemConfigLoader& configLoader)
{
    if (id != _itemId)
    {
        ClearItem();
        _itemId = id;
        Load(id, catalog, configLoader, _loading.Token()).Forget();
    }
}

void InventoryItemButtonBehaviour::ClearItem()
{
    // The new source is in place before the old one is cancelled, so the next load gets a token
    // that is still good.
    std::exchange(_loading, {}).Cancel();
    _itemId = {};
    _configs.reset();
    _itemContainer->GetNode().SetActive(false);
}

Task<> InventoryItemButtonBehaviour::Load(Application::ItemId id, Application::IItemsController& catalog,
                                          GridItemConfigLoader& configLoader, CancellationToken ct)
{
    const Asset<Application::IItemConfig> inCatalog = co_await catalog.GetItemConfigById(id, ct);
    const GridItemConfig* const onGrid = inCatalog ? co_await configLoader.LoadGridItemConfig(id, ct) : nullptr;
    if (!onGrid)
    {
        co_return;
    }
    // Set before the model is loaded, so the item can already be dragged while its picture is
    // missing.
    _configs = {onGrid, inCatalog};
    if (const Asset<Node> model = co_await inCatalog->Prefab().Load())
    {
        _itemContainer->GetNode().SetActive(true);
        Application::ShowUIModel(*_itemContainer, Template<Node>{model}, /*isTeaser=*/false, /*isRewardWindow=*/false);
    }
}

// Without an amount, the text is hidden but keeps its value.
void InventoryItemButtonBehaviour::SetAmount(std::optional<int> amount, bool withAnimation)
{
    if (amount && _amountText->Value() != std::to_string(*amount))
    {
        _amountText->Set(*amount);
        if (withAnimation)
        {
            // Ends an earlier punch at once, so that the new one starts from the normal scale.
            CompleteTweens(*_amountText);
            PunchScale(*_amountText, Vector3(1), SecondsOfChange);
        }
    }
    _amountText->GetNode().SetActive(amount.has_value());
}

void InventoryItemPlaceholderBehaviour::SetPendingItemDropState(bool isPendingItemDrop)
{
    Sequence change{*this};
    change.Append(ColorTo(*_image, isPendingItemDrop ? _pendingItemDropColor : _defaultColor, 0.1))
        .Join(ScaleTo(*_image, isPendingItemDrop ? 1.1f : 1.0f, 0.1));
    _currentTween = change;
}

void ItemInventoryElementBehaviour::SetItemAndAmount(const std::optional<Application::ItemId>& itemId,
                                                     std::optional<int> amount)
{
    const auto& configs = _itemButton->Configs();
    // Must come before `SetItem`, which clears the configurations when the id changes. The amount
    // jumps only if the slot already showed this item: 3 to 4 of the same item does, a slot
    // refilled with another item does not.
    _itemButton->SetAmount(amount, configs && configs->OnGrid->Id() == itemId);
    SetItem(itemId);
}

void ItemInventoryElementBehaviour::SetItem(const std::optional<Application::ItemId>& itemId)
{
    GetNode().SetName(itemId ? itemId->ToString() : "Empty");
    Resize(_itemButton->GetNode(), itemId ? 1 : 0);
    Resize(_itemPlaceholder->GetNode(), itemId ? 0 : 1);
    if (itemId)
    {
        _itemButton->SetItem(*itemId, _setupData->Catalog, _setupData->ConfigLoader);
    }
    else
    {
        _itemButton->ClearItem();
    }
}

void ItemInventoryElementBehaviour::SetPosition(Vector2 position)
{
    CompleteTweens(*Get<UIElement>());
    Get<UIElement>()->SetAnchoredPosition(position);
    // Remembered so that a later `MoveToPosition` to the same place does nothing.
    _moveTarget = position;
}

void ItemInventoryElementBehaviour::MoveToPosition(Vector2 position)
{
    // The list calls this for each slot in sight whenever it scrolls. Without the comparison, a
    // running move would start anew each time.
    if (std::exchange(_moveTarget, position) != position)
    {
        CompleteTweens(*Get<UIElement>());
        AnchoredMoveTo(*Get<UIElement>(), position, SecondsOfChange);
    }
}

void ItemInventoryElementBehaviour::PlayAppearAnimation()
{
    Resize(*_animationContainer, 1);
}

void ItemInventoryElementBehaviour::PlayDisappearAnimation()
{
    // Kept because the list waits for this tween before it reuses the slot.
    _disappearing = Resize(*_animationContainer, 0);
}

void ItemInventoryElementBehaviour::PlayBumpAnimation()
{
    CompleteTweens(*_animationContainer);
    PunchScale(*_animationContainer, Vector3(0.1f), 0.3);
}

void ItemInventoryElementBehaviour::OnDragBegin(const PointerEvent& event)
{
    // If the drag is refused, `_finger` stays as it was, so the later events of the refused finger
    // are ignored.
    if (_setupData->Callbacks.TryBeginDrag(*this))
    {
        _finger = event.Finger;
        // The list is told that the drag began sideways. It would pass any other drag on to its parent.
        _setupData->ParentScrollRect.OnDragBegin({.Position = {1, 0}});
    }
}

void ItemInventoryElementBehaviour::OnDrag(const PointerEvent& event)
{
    if (_finger != event.Finger)
    {
        return;
    }
    // The callback below sets the lock, so it works from the next event on.
    if (!_isDragScrollLocked)
    {
        _setupData->ParentScrollRect.OnDrag(event);
    }
    if (const auto configs = _itemButton->Configs())
    {
        _setupData->Callbacks.OnDragItem(*this, *configs, event.Position);
    }
}

void ItemInventoryElementBehaviour::OnDragEnd(const PointerEvent& event)
{
    if (_finger == event.Finger)
    {
        // Cleared before the callbacks, so that the slot does not report the same end again if it
        // is disabled during them.
        _finger.reset();
        _isDragScrollLocked = false;
        _setupData->ParentScrollRect.OnDragEnd(event);
        _setupData->Callbacks.OnDragEnd();
    }
}

void ItemInventoryElementBehaviour::OnDisabled()
{
    if (_finger && !IsDestroyed())
    {
        OnDragEnd({.Finger = *_finger});
    }
}
}
