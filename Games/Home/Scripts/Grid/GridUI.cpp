/*
 * Turns touches, scrolling and button clicks into calls of the handle's callbacks, and shows what
 * the handle's streams report back. GridUIRoot::Init connects both directions: it gives the
 * pointer handler and the bubble their targets, then subscribes to the streams. The effect of a
 * touch comes back through those streams, so the classes here decide little themselves. The
 * feedback indicator follows two sources, a finger on the plot and a finger that drags from the
 * inventory bar.
 */
#include "Games/Home/Scripts/Grid/GridUI.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"

namespace Corvalenta::Home
{
namespace
{
// Handles presses and drags on one node. If another node took the drag, the press would end, and the item would be
// dropped. While no item is picked up, drags go to the scroll view above.
class GridUIPointerHandler final : public Component, public IPressHandler, public IDragHandler, public ITouchArea
{
public:
    Event<Vector2Int> Dragged;

    // Keeps the address and not a copy, so the contents must outlive this component. Must run
    // before the first pointer event, which reads them.
    void Setup(const GridUIHandle::Contents& shown) { _shown = &shown; }

    void OnPress(const PointerEvent& event) override { _shown->Callbacks.OnPointerDown(event.Position); }
    void OnRelease(const PointerEvent& event) override { _shown->Callbacks.OnPointerUp(event.Position); }

    void OnDragBegin(const PointerEvent& event) override
    {
        // The flag is up to date by now, because the press that came before the drag has already
        // picked up the item in OnPointerDown.
        if (!_shown->HasPickedUpAnItem)
        {
            event.PassOn();
        }
    }

    void OnDrag(const PointerEvent& event) override
    {
        // Moves the indicator first, so that it is already under the finger when the callback
        // reports a dragged item and makes it appear.
        Dragged.Raise(event.Position);
        _shown->Callbacks.OnDrag(event.Position);
    }

    // Nothing to do here, since letting go of the item is handled by OnRelease.
    void OnDragEnd(const PointerEvent& event) override {}

private:
    const GridUIHandle::Contents* _shown = nullptr;
};

class GridItemInfoBubbleBehaviour final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;

    void Setup(GridUIHandle::ICallbacks& callbacks)
    {
        _rotateLeftButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnRotateItemLeft(); });
        _rotateRightButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnRotateItemRight(); });
        _interactionButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnInteract(); });
        GetNode().SetActive(false);
    }

    void Show(const TooltipItem& item)
    {
        _titleText->Set(item.Config->ItemName());
        _descriptionText->Set(item.Config->Description());
        _interactionButton->GetNode().SetActive(item.Config->Interactable());
        GetNode().SetActive(true);
        Get<WorldAnchor>()->Follow(*item.Place, _offset);
        // Comes after the texts and the visibility of the interaction button have been set, so
        // that the layout takes them into account before the animations start.
        Get<UIElement>()->LayoutNow();
        _scaling = ScaleTo(*_container, 1, 0.3).From(0);
        SlideIn(*_rotateLeftButton, 100);
        SlideIn(*_rotateRightButton, -100);
    }

    void Hide()
    {
        // The node stays active until the bubble has shrunk, or the animation could not be seen.
        _scaling = ScaleTo(*_container, 0, 0.3).OnDone([this] { GetNode().SetActive(false); });
    }

private:
    static void SlideIn(const Button& button, float from)
    {
        UIElement& element = *button.Get<UIElement>();
        // Ends a slide that is still running from an earlier Show, so that two tweens do not move
        // the same button.
        CompleteTweens(element);
        // The target is fixed, so zero must be the resting place of both buttons. The left one
        // starts at 100 and the right one at -100, and they move in opposite directions.
        AnchoredMoveXTo(element, 0, 0.3).From(from).Eased(Ease::OutBack);
    }

    Ref<Node> _container;
    Ref<Text> _titleText;
    Ref<Text> _descriptionText;
    Ref<Button> _rotateLeftButton;
    Ref<Button> _rotateRightButton;
    Ref<Button> _interactionButton;
    Vector3 _offset{0};

    TweenSlot _scaling;
};

class GridUIRoot final : public Application::UIRoot<GridUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    void HandleTooltipItemChanged(const std::optional<TooltipItem>& item);
    void HandleIsInBuilderModeChanged(bool isInBuilderMode);
    void HandleDragItemStatusChanged(std::optional<bool> fits);
    void HandleVisibleScrollRectPortionChanged(Vector2 portion);
    void HandleScrollPositionChanged(Vector2 position);
    void MoveIndicator(std::optional<Vector2Int> screenPosition);

    Ref<GridItemInfoBubbleBehaviour> _infoBubble;
    Ref<GridUIPointerHandler> _pointerHandler;
    Ref<ScrollView> _scrollRect;
    Ref<Image> _gridItemFeedbackIndicator;
    Color _canPlaceItemColor{0, 1, 0, 1};
    Color _cannotPlaceItemColor{1, 0, 0, 1};

    TweenSlot _indicatorScaling;
};

REGISTER(GridUIPointerHandler)
COMPONENT(GridItemInfoBubbleBehaviour, Component, _container, _titleText, _descriptionText, _rotateLeftButton,
          _rotateRightButton, _interactionButton, _offset)
COMPONENT(GridUIRoot, UIRoot, _infoBubble, _pointerHandler, _scrollRect, _gridItemFeedbackIndicator, _canPlaceItemColor,
          _cannotPlaceItemColor)

void GridUIRoot::Init()
{
    const GridUIHandle::Contents& shown = Handle().Shown;
    _gridItemFeedbackIndicator->GetNode().SetLocalScale(0);
    _pointerHandler->Setup(shown);
    _infoBubble->Setup(shown.Callbacks);

    shown.Tooltip.Subscribe(this, &GridUIRoot::HandleTooltipItemChanged);
    shown.VisibleScrollRectPortion.Subscribe(this, &GridUIRoot::HandleVisibleScrollRectPortionChanged);
    // Leaves out the value that the property starts with. ItemPlacement sets it to (0, 0) without
    // meaning a scroll request, and applying it would move the view to one end of the plot.
    shown.ForcedScrollPosition.OnChange(this, &GridUIRoot::HandleScrollPositionChanged);
    shown.IsInBuilderMode.Subscribe(this, &GridUIRoot::HandleIsInBuilderModeChanged);
    shown.DragItemStatus.Subscribe(this, &GridUIRoot::HandleDragItemStatusChanged);
    shown.TemporaryDragItemScreenPosition.Subscribe(this, &GridUIRoot::MoveIndicator);
    _pointerHandler->Dragged.Subscribe(this, &GridUIRoot::MoveIndicator);
    // The scroll view's first position means nothing, so only changes are reported.
    _scrollRect->Position().OnChange(this,
                                     [&shown](Vector2 position) { shown.Callbacks.OnScrollPositionChanged(position); });
}

void GridUIRoot::HandleTooltipItemChanged(const std::optional<TooltipItem>& item)
{
    if (!item)
    {
        _infoBubble->Hide();
    }
    else if (Handle().Shown.IsInBuilderMode)
    {
        // A tap outside builder mode also sets the tooltip item, because ItemPlacement uses it to
        // find what to interact with. No bubble may appear then.
        _infoBubble->Show(*item);
    }
}

void GridUIRoot::HandleIsInBuilderModeChanged(bool isInBuilderMode)
{
    if (!isInBuilderMode)
    {
        // Entering builder mode does not bring back a bubble. That takes a new tooltip item.
        _infoBubble->Hide();
    }
}

void GridUIRoot::HandleDragItemStatusChanged(std::optional<bool> fits)
{
    Image& indicator = *_gridItemFeedbackIndicator;
    indicator.GetNode().SetActive(fits.has_value());
    if (fits)
    {
        indicator.SetColor(*fits ? _canPlaceItemColor : _cannotPlaceItemColor);
    }
    _indicatorScaling = fits ? ScaleTo(indicator, 1, 0.3).Eased(Ease::OutBack) : ScaleTo(indicator, 0, 0.2);
}

void GridUIRoot::HandleVisibleScrollRectPortionChanged(Vector2 portion)
{
    // The content grows as the visible share shrinks: a portion of (0.5, 0.25) gives an upper
    // anchor of (2, 4), which makes the content twice as wide and four times as high as its
    // parent. Neither share may be zero.
    _scrollRect->Content().SetAnchors({Vector2(0), 1.0f / portion});
}

void GridUIRoot::HandleScrollPositionChanged(Vector2 position)
{
    // Without this, the momentum of an earlier swipe would carry the view away from the new
    // position.
    _scrollRect->SetVelocity(Vector2(0));
    _scrollRect->SetPosition(position);
}

void GridUIRoot::MoveIndicator(std::optional<Vector2Int> screenPosition)
{
    if (screenPosition)
    {
        // Without a position, the indicator stays where it was.
        _gridItemFeedbackIndicator->Get<UIElement>()->SetScreenPosition(*screenPosition);
    }
}
}
}
