/*
 * Draws the inventory bar: a panel that slides between open, closed and hidden, with a sideways
 * list of slots. The displayed items, the dragged item and the transitions arrive as events from
 * the handle, and clicks and drags go back through its callbacks. Slots exist only near the
 * visible part of the list; `UpdateVisibleItems` creates, moves and recycles them and runs after
 * each scroll and each change in the number of items. `_elements` has the same order as the
 * displayed items, so a removal must be made in both.
 */
#include "Games/Home/Scripts/Inventory/ItemInventoryUI.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Toggle.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/Home/Scripts/Inventory/ItemInventoryElementBehaviour.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <optional>

namespace Corvalenta::Home
{
namespace
{
constexpr int InitialElementCount = 8;
constexpr int RowCount = 2;
constexpr int VisibleColumnCount = InitialElementCount / RowCount;
// With 4 columns in view this is 1.5, the point between columns 1 and 2.
constexpr float MiddleOfView = (VisibleColumnCount - 1) / 2.0f; // in columns
// Slots exist as far as this beyond both edges of the list.
constexpr float SpareWidth = 200;
constexpr double SecondsOfSlide = 0.3;

using Element = ItemInventoryElementBehaviour;

// The root listens to its own slots as their `ICallbacks`, so every slot reports drags here, and
// `_draggedElement` decides which one counts.
class ItemInventoryUIRoot final : public Application::UIRoot<ItemInventoryUIHandle>, private Element::ICallbacks
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override;
    const ItemInventoryUIHandle::Contents& Shown() const { return Handle().Shown; }

    bool TryBeginDrag(Element& element) override;
    void OnDragItem(Element& element, const GridController::ItemConfigs& configs, Vector2Int screenPosition) override;
    void OnDragEnd() override;

    void Toggle();
    void OnGridDrag(const GridItemConfig* item);
    void SetToggledState(bool isOpen);
    void SlideBar(bool isVisible);
    void HideImmediate();

    void OnAdded(int index, const DisplayedItem& item);
    void OnReplaced(int index, const DisplayedItem& old, const DisplayedItem& item);
    void OnRemoved(int index, const DisplayedItem& item);
    void UpdateVisibleItems();
    void UpdateNotificationStatus();
    void ScrollToIndex(int index);
    void Fill(Element& element, int index);
    Element& CreateElement();
    Task<> RecycleElement(Element& element);
    Ref<Element>& ElementAt(int index);
    // The list's own `Count` changes only after its events, so it would be out of date in their handlers.
    int ItemCount() const { return static_cast<int>(Shown().DisplayedItems.Values().size()); }
    // At least 8, so that a short list is filled up with placeholders.
    int SlotCount() const { return std::max(ItemCount(), InitialElementCount); }
    // Rounds up: 9 slots in 2 rows need (9 + 1) / 2 = 5 columns.
    int ColumnCount() const { return (SlotCount() + RowCount - 1) / RowCount; }

    Ref<Button> _toggleButton;
    Ref<Node> _toggleNotification;
    Ref<Button> _closeButton;
    Template<Element> _elementPrefab;
    Vector2 _elementSize{0};
    Ref<ScrollView> _scrollRect;
    Ref<Node> _emptyHint;
    Ref<UIElement> _dragTargetArea; // does not move with the panel, because it is read before the panel has opened
    Ref<UIGroup> _canvasGroup;
    Ref<UIElement> _panel;
    Ref<Animator> _animator;
    // How far the panel and the close button lie below their open places when the bar is closed or hidden.
    float _closedDepth = 0;
    float _hiddenDepth = 0;
    float _hiddenCloseButtonDepth = 0;

    bool _isToggledOn = false;
    bool _isInBuilderMode = false;       // if false, an open bar was opened by a drag on the plot
    std::vector<Ref<Element>> _elements; // sorted by slot; empty for slots out of sight
    // Slots that are switched off and emptied, ready for `CreateElement`. A slot that still plays
    // its disappearance is neither here nor in `_elements`.
    std::vector<Element*> _elementPool;
    Ref<Element> _draggedElement;
    // Shared by opening, closing and hiding, so a new slide takes the place of the running one.
    TweenSlot _panelSlide;
    TweenSlot _closeButtonSlide;
    TweenSlot _scrolling;
};

COMPONENT(ItemInventoryUIRoot, UIRoot, _toggleButton, _toggleNotification, _closeButton, _elementPrefab, _elementSize,
          _scrollRect, _emptyHint, _dragTargetArea, _canvasGroup, _panel, _animator, _closedDepth, _hiddenDepth,
          _hiddenCloseButtonDepth)

void ItemInventoryUIRoot::Init()
{
    _toggleButton->Clicked.Subscribe(this, &ItemInventoryUIRoot::Toggle);
    _closeButton->Clicked.Subscribe(this,
                                    [this]
                                    {
                                        // The button stays active while it slides away. A second
                                        // click in that time would open the bar again.
                                        if (_isToggledOn)
                                        {
                                            Toggle();
                                        }
                                    });
    _scrollRect->Position().OnChange(this, &ItemInventoryUIRoot::UpdateVisibleItems);
    Shown().DisplayedItems.Added.Subscribe(this, &ItemInventoryUIRoot::OnAdded);
    Shown().DisplayedItems.Replaced.Subscribe(this, &ItemInventoryUIRoot::OnReplaced);
    Shown().DisplayedItems.Removed.Subscribe(this, &ItemInventoryUIRoot::OnRemoved);
    Shown().CurrentlyDraggedItem.Subscribe(this, &ItemInventoryUIRoot::OnGridDrag);

    _panel->SetAnchoredPosition({0, -_closedDepth});
    _closeButton->Get<UIElement>()->SetAnchoredPosition({0, -_hiddenCloseButtonDepth});
    // The bar vanishes at once when the intro begins, and slides in to its closed place when it
    // ends.
    Shown().IsPlayingIntroTransition.OnChange(this,
                                              [this](bool isPlaying) { isPlaying ? HideImmediate() : SlideBar(true); });
    Shown().IsMapOpen.OnChange(this, [this](bool isOpen) { SlideBar(!isOpen); });

    _scrollRect->Content().GetNode().SetActive(false);
    _closeButton->GetNode().SetActive(false);
    Shown().NewItems.Subscribe(this, &ItemInventoryUIRoot::UpdateNotificationStatus);
    Shown().IsHoverEffectRequired.Subscribe(this, [this](bool isHover) { _animator->SetFlag("IsHover", isHover); });
}

bool ItemInventoryUIRoot::HandleAndroidBackButton()
{
    if (_isToggledOn)
    {
        _toggleButton->Click();
    }
    // True even if the bar was closed and nothing happened.
    return true;
}

void ItemInventoryUIRoot::Toggle()
{
    // While an item is dragged on the plot, `OnGridDrag` decides whether the bar is open, so
    // clicks are ignored.
    if (!Shown().CurrentlyDraggedItem.Get())
    {
        SetToggledState(!_isToggledOn);
        _isInBuilderMode = _isToggledOn;
        Shown().Callbacks.OnIsInBuilderModeChanged(_isInBuilderMode);
        UpdateNotificationStatus();
    }
}

void ItemInventoryUIRoot::OnGridDrag(const GridItemConfig* item)
{
    // In builder mode the player opened the bar himself, and it stays open whatever he drags.
    // Otherwise it opens for an item that can be stored and closes when the drag ends, as `item`
    // is null then.
    if (!_isInBuilderMode)
    {
        SetToggledState(item && item->CanBeStored());
    }
}

void ItemInventoryUIRoot::SetToggledState(bool isOpen)
{
    // Does nothing if the state stays the same, so no slide is restarted and no callback is sent
    // twice.
    if (std::exchange(_isToggledOn, isOpen) == isOpen)
    {
        return;
    }
    Node& list = _scrollRect->Content().GetNode();
    Node& closeButton = _closeButton->GetNode();
    if (isOpen)
    {
        // Switched on before the slide when opening, but switched off only after it when closing,
        // so the list is seen all the way.
        list.SetActive(true);
        closeButton.SetActive(true);
        UpdateVisibleItems();
    }
    _panelSlide = AnchoredMoveYTo(*_panel, isOpen ? 0 : -_closedDepth, SecondsOfSlide)
                      .OnDone(
                          [this, &list, isOpen]
                          {
                              list.SetActive(isOpen);
                              // This slide may have replaced the one with which the bar comes into view.
                              Shown().Callbacks.OnButtonVisible(true);
                          });
    _closeButtonSlide =
        AnchoredMoveYTo(*closeButton.Get<UIElement>(), isOpen ? 0 : -_hiddenCloseButtonDepth, SecondsOfSlide)
            .OnDone([&closeButton, isOpen] { closeButton.SetActive(isOpen); });
    // `Toggle` updates the notification after this call. The callback therefore still learns
    // whether the mark was showing when the player opened the bar.
    Shown().Callbacks.OnIsOpenChanged(isOpen, _toggleNotification->IsSelfActive(), _dragTargetArea->ScreenRect());
}

void ItemInventoryUIRoot::SlideBar(bool isVisible)
{
    // Undoes the opacity of 0 that `HideImmediate` leaves behind.
    _canvasGroup->SetOpacity(1);
    _panelSlide = AnchoredMoveYTo(*_panel, isVisible ? -_closedDepth : -_hiddenDepth, SecondsOfSlide)
                      .OnDone([this, isVisible] { Shown().Callbacks.OnButtonVisible(isVisible); });
}

void ItemInventoryUIRoot::HideImmediate()
{
    _canvasGroup->SetOpacity(0);
    _panel->SetAnchoredPosition({0, -_hiddenDepth});
    Shown().Callbacks.OnButtonVisible(false);
}

// Only one slot can be dragged, because the plot has only one temporary item. With a second finger, one kind of item
// would be placed and another taken from the inventory.
bool ItemInventoryUIRoot::TryBeginDrag(Element& element)
{
    if (_draggedElement)
    {
        return false;
    }
    // Freed in `OnDragEnd`, which a slot also sends when it is disabled in the middle of a drag.
    _draggedElement = element;
    return true;
}

void ItemInventoryUIRoot::OnDragItem(Element& element, const GridController::ItemConfigs& configs,
                                     Vector2Int screenPosition)
{
    const bool isInside = _dragTargetArea->ScreenRect().Contains(screenPosition);
    // Inside the area the finger scrolls the list. Outside, it carries the item over the plot, and
    // the list must stand still.
    element.SetDragScrollLock(!isInside);
    if (_isToggledOn)
    {
        Shown().Callbacks.OnDragItem(isInside, configs, screenPosition);
    }
}

void ItemInventoryUIRoot::OnDragEnd()
{
    _draggedElement = nullptr;
    Shown().Callbacks.OnDropItem();
}

void ItemInventoryUIRoot::OnAdded(int index, const DisplayedItem& item)
{
    // In a short list the slot already exists as a placeholder and is filled here. If there is
    // none, `UpdateVisibleItems` creates it, provided that it is near the view.
    if (const Ref<Element> element = ElementAt(index))
    {
        Fill(*element, index);
        element->PlayAppearAnimation();
    }
    UpdateVisibleItems();
    ScrollToIndex(index);
}

// An item whose amount falls to 0 keeps its place in the list. From 2 to 0 the slot shrinks away,
// from 0 to 1 it grows back, and from 2 to 3 only the number changes.
void ItemInventoryUIRoot::OnReplaced(int index, const DisplayedItem& old, const DisplayedItem& item)
{
    if (const Ref<Element> element = ElementAt(index))
    {
        Fill(*element, index);
        if (item.Amount < 1)
        {
            element->PlayDisappearAnimation();
        }
        else if (old.Amount < 1)
        {
            element->PlayAppearAnimation();
        }
    }
    // An item that has run out is not worth scrolling to.
    if (item.Amount >= 1)
    {
        ScrollToIndex(index);
    }
}

void ItemInventoryUIRoot::OnRemoved(int index, const DisplayedItem& item)
{
    // The call also makes `_elements` long enough for the `erase` below, even if the slot was
    // never in sight.
    if (const Ref<Element> element = ElementAt(index))
    {
        element->SetItem(std::nullopt);
        RecycleElement(*element).Forget();
    }
    // Moves the later slots down by one index. `UpdateVisibleItems` then slides them to their new
    // places.
    _elements.erase(_elements.begin() + index);
    UpdateVisibleItems();
}

void ItemInventoryUIRoot::UpdateVisibleItems()
{
    _emptyHint->SetActive(ItemCount() == 0);
    UIElement& content = _scrollRect->Content();
    content.SetSize(_elementSize * Vector2(ColumnCount(), RowCount));
    const float width = _scrollRect->Get<UIElement>()->Size().x;
    // Slots must not go because the list is pulled beyond its end: a short one returns without a change of position.
    const float scrolled = std::clamp(-content.AnchoredPosition().x, 0.0f, std::max(0.0f, content.Size().x - width));
    // A position is the left edge of a slot, so a slot one width to the left of the view may still
    // touch it. With a view of 400, slots of 100 and a scroll of 300, edges from 0 to 900 are
    // kept.
    const float left = scrolled - _elementSize.x - SpareWidth;
    const float right = scrolled + width + SpareWidth;
    for (int i = 0; i < SlotCount(); ++i)
    {
        // Rows go downwards, so y is negative.
        const Vector2 position = Vector2(CellOfSlot(i)) * Vector2(_elementSize.x, -_elementSize.y);
        const bool isInRange = position.x >= left && position.x <= right;
        Ref<Element>& element = ElementAt(i);
        // The slot under the finger must stay, or the list would stop in the middle of a long drag.
        if (element && !isInRange && element != _draggedElement)
        {
            // The entry is empty at once, although the slot itself may still be playing its
            // disappearance.
            RecycleElement(*std::exchange(element, nullptr)).Forget();
        }
        else if (element)
        {
            element->MoveToPosition(position);
        }
        else if (isInRange)
        {
            element = CreateElement();
            element->SetPosition(position);
            Fill(*element, i);
            // A slot from the pool may have been shrunk to nothing; this brings it back to full
            // size.
            element->PlayAppearAnimation();
        }
    }
}

void ItemInventoryUIRoot::Fill(Element& element, int index)
{
    // Slots behind the last item are there to fill the view, and show the placeholder.
    if (index >= ItemCount())
    {
        element.SetItemAndAmount(std::nullopt, std::nullopt);
        element.SetNotification(false);
        return;
    }
    const DisplayedItem& item = Shown().DisplayedItems[index];
    element.SetItemAndAmount(item.Id, item.Amount);
    element.SetNotification(std::ranges::count(Shown().NewItems.Get(), item.Id.ToString()) > 0);
}

void ItemInventoryUIRoot::UpdateNotificationStatus()
{
    // The mark on the button is for a closed bar. In an open one, the slots show which items are
    // new.
    _toggleNotification->SetActive(!Shown().NewItems->empty() && !_isToggledOn);
    for (int i = 0; i < ItemCount(); ++i)
    {
        if (const Ref<Element> element = ElementAt(i))
        {
            // Filling a slot again with the same item keeps its model, so this costs little more
            // than the new mark.
            Fill(*element, i);
        }
    }
}

// Scrolls so that the item's column comes to the middle of the view, as far as the ends allow.
// With 20 items there are 10 columns, 6 of them hidden; item 12 is in column 6, which gives (6 -
// 1.5) / 6 = 0.75. Item 0 would give a negative value and is clamped to 0.
void ItemInventoryUIRoot::ScrollToIndex(int index)
{
    const int hiddenColumns = ColumnCount() - VisibleColumnCount;
    const float target =
        hiddenColumns > 0
            ? Clamp01((static_cast<float>(CellOfSlot(index).x) - MiddleOfView) / static_cast<float>(hiddenColumns))
            : 0;
    const Vector2 position = _scrollRect->Position();
    // Measured before the slide starts. After a long way, a bump shows the player which slot was
    // meant; nearby it is not needed.
    const bool isFar = std::abs(position.x - target) > 0.1f;
    _scrolling = ScrollTo(*_scrollRect, {target, position.y}, SecondsOfSlide)
                     .OnDone(
                         [this, index, isFar]
                         {
                             // Looked up again after the slide, because the list may have changed
                             // in the meantime.
                             if (isFar && ElementAt(index))
                             {
                                 ElementAt(index)->PlayBumpAnimation();
                             }
                         });
}

Element& ItemInventoryUIRoot::CreateElement()
{
    if (_elementPool.empty())
    {
        Element& element = _elementPrefab.Instantiate(_scrollRect->Content().GetNode());
        // Done once per slot; one from the pool keeps its setup.
        element.Setup({Shown().Catalog, Shown().ConfigLoader, *_scrollRect, *this});
        return element;
    }
    Element& element = *_elementPool.back();
    _elementPool.pop_back();
    element.GetNode().SetActive(true);
    return element;
}

Task<> ItemInventoryUIRoot::RecycleElement(Element& element)
{
    // A slot that is not disappearing is recycled without this delay. `element` must not be used
    // by others during the wait, so callers take it out of `_elements`.
    co_await WaitUntil([&element] { return !element.IsPLayingDisappearAnimation(); });
    // Emptied before it enters the pool, which also cancels a load that is still running for the
    // old item.
    element.SetItemAndAmount(std::nullopt, std::nullopt);
    element.GetNode().SetActive(false);
    _elementPool.push_back(&element);
}

// Grows the list when needed and gives an empty entry for a slot that does not exist. Growing may
// move the entries, so a reference from an earlier call must not be used after a call with a
// higher index.
Ref<Element>& ItemInventoryUIRoot::ElementAt(int index)
{
    const auto slot = static_cast<std::size_t>(index);
    _elements.resize(std::max(_elements.size(), slot + 1));
    return _elements[slot];
}
}

// The first 8 slots go row by row, so that a short list fills the upper row first: slot 5 is in
// column 1, row 1. Later slots go column by column, so the list grows to the right and the first
// ones stay put: slot 8 is in column 4, row 0, and slot 9 below it.
Vector2Int CellOfSlot(int index)
{
    return index < InitialElementCount ? Vector2Int{index % VisibleColumnCount, index / VisibleColumnCount}
                                       : Vector2Int{index / RowCount, index % RowCount};
}
}
