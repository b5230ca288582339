/*
 * Draws a box over each chest slot that has a place in the world, and passes the player's taps on
 * to the game's callbacks. `Init` ties the contents of the handle to the screen, and `Idle` then
 * looks for slots without a box in every frame. Selecting a slot makes its box large and the
 * others small, and the highlight goes to the large one. The boxes share one container, which is
 * hidden as a whole, and one property that tells whether a timer is running.
 */
#include "Shared/Scripts/Chests/ChestSlotOverlayUI.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Engine/UI/WorldToUI.h"
#include "Shared/Scripts/Chests/ChestSlotOverlayBehaviour.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Shared
{
namespace
{
class ChestSlotOverlayUIRoot final : public Application::UIRoot<ChestSlotOverlayUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    using Slot = Application::IChestUnlockSlotHandle;

    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // The back key does nothing here: the screen itself cannot be closed, only the boxes on it.
    bool HandleAndroidBackButton() override { return false; }
    const ChestSlotOverlayUIHandle::Contents& Shown() const { return Handle().Shown; }

    void AddOverlay(Slot& slot, Node& place);
    Task<> WatchAd(Slot& slot, ChestSlotOverlayBehaviour& overlay);
    void OnSelectedChestSlotItem(Slot* slot);
    void OnIsOpenButtonHighlightRequired(bool isRequired);
    void OnIsHidden(bool isHidden);
    void UpdateHasAnyRunningTimer();

    Ref<UIGroup> _overlayContainer;
    Template<ChestSlotOverlayBehaviour> _overlayPrefab;
    Vector3 _offset{0}; // from the chest's place in the world to the tip of its box

    std::vector<std::pair<Slot*, Ref<ChestSlotOverlayBehaviour>>> _overlays; // in the order in which they were added
    // Null while all boxes are small. The highlight needs it to find its button.
    Ref<ChestSlotOverlayBehaviour> _maximisedOverlay;
    Property<bool> _hasAnyRunningTimer{false};
    TweenSlot _fade;
};

COMPONENT(ChestSlotOverlayUIRoot, UIRoot, _overlayContainer, _overlayPrefab, _offset)

void ChestSlotOverlayUIRoot::Init()
{
    // Starts invisible, so that the boxes fade in once `OnIsHidden` reports false.
    _overlayContainer->SetOpacity(0);
    Shown().SelectedChestSlotItem.Subscribe(this, &ChestSlotOverlayUIRoot::OnSelectedChestSlotItem);
    Shown().IsOpenButtonHighlightRequired.Subscribe(this, &ChestSlotOverlayUIRoot::OnIsOpenButtonHighlightRequired);
    // A screen above hides the boxes just as `IsHidden` does, but a required highlight overrides
    // both.
    AndLatest(OrLatest(Shown().IsHidden, IsBlockedByHigherUI()), NotLatest(Shown().IsOpenButtonHighlightRequired))
        .Subscribe(this, &ChestSlotOverlayUIRoot::OnIsHidden);
    for (const ChestSlotPlace& place : Shown().ChestSlots)
    {
        place.Slot->EndTime().Subscribe(this, &ChestSlotOverlayUIRoot::UpdateHasAnyRunningTimer);
    }
}

Task<> ChestSlotOverlayUIRoot::Idle(CancellationToken ct)
{
    while (true)
    {
        for (const ChestSlotPlace& place : Shown().ChestSlots)
        {
            // The list is a plain vector that does not report changes, so it is searched in each
            // frame. A slot whose node is still null is tried again in the next one, and the
            // search by slot prevents a second box.
            if (place.Place && std::ranges::count(_overlays | std::views::keys, place.Slot) == 0)
            {
                AddOverlay(*place.Slot, *place.Place);
            }
        }
        co_await NextFrame();
    }
}

void ChestSlotOverlayUIRoot::AddOverlay(Slot& slot, Node& place)
{
    ChestSlotOverlayBehaviour& overlay = _overlayPrefab.Instantiate(_overlayContainer->GetNode());
    SetUpPart(overlay.GetNode());
    overlay.GetNode().GetOrAdd<WorldAnchor>().Follow(place, _offset);
    overlay.Setup(slot, Shown().Time, _hasAnyRunningTimer, Shown().IsAdAvailable);
    // The handlers keep a reference to the slot, which is why the slots must outlive the screen.
    overlay.OpenNowButtonClicked.Subscribe(this, [this, &slot] { Shown().Callbacks.OnOpenNow(slot); });
    overlay.StartOpenButtonClicked.Subscribe(this, [this, &slot] { Shown().Callbacks.OnStartOpen(slot); });
    overlay.CloseButtonClicked.Subscribe(this, [this, &slot] { Shown().Callbacks.OnClose(slot); });
    overlay.WatchAdButtonClicked.Subscribe(this, [this, &slot, &overlay] { WatchAd(slot, overlay).Forget(); });
    overlay.SetMinimized(true);
    _overlays.emplace_back(&slot, overlay);
}

Task<> ChestSlotOverlayUIRoot::WatchAd(Slot& slot, ChestSlotOverlayBehaviour& overlay)
{
    // The player may leave while the advertisement runs. The token ties the wait to the life of
    // this screen, whose container holds the overlay.
    const bool isWatched = co_await Shown().Callbacks.OnWatchAd(slot, DestructionToken());
    overlay.AdWatched(isWatched);
}

void ChestSlotOverlayUIRoot::OnSelectedChestSlotItem(Slot* slot)
{
    _maximisedOverlay = nullptr;
    for (const auto& [own, overlay] : _overlays)
    {
        // For a null `slot` no entry matches, so every box becomes small and `_maximisedOverlay`
        // stays null.
        overlay->SetMinimized(own != slot);
        if (own == slot)
        {
            _maximisedOverlay = overlay;
            // Neighbouring boxes may overlap, and later siblings are drawn over earlier ones.
            overlay->GetNode().SetLastSibling();
        }
    }
}

void ChestSlotOverlayUIRoot::OnIsOpenButtonHighlightRequired(bool isRequired)
{
    if (!isRequired)
    {
        Shown().Highlights.RemoveHighlight();
    }
    else if (_maximisedOverlay)
    {
        // Takes the box that is large at this moment. A later selection does not move the
        // highlight.
        Shown().Highlights.Highlight(DestructionToken(), {_maximisedOverlay->OpenButtonHighlightRect()}).Forget();
    }
}

void ChestSlotOverlayUIRoot::OnIsHidden(bool isHidden)
{
    // Otherwise a tap on an invisible button could spend gems.
    _overlayContainer->SetLettingTouchesThrough(isHidden);
    // Touches change at once, while the picture takes 0.3 seconds to follow.
    _fade = FadeTo(*_overlayContainer, isHidden ? 0 : 1, 0.3);
}

void ChestSlotOverlayUIRoot::UpdateHasAnyRunningTimer()
{
    // Looks at all slots again, because one slot that loses its end time says nothing about the
    // others. An end time that has passed still counts until the slot clears it.
    _hasAnyRunningTimer.Set(std::ranges::any_of(Shown().ChestSlots, [](const ChestSlotPlace& place)
                                                { return place.Slot->EndTime()->has_value(); }));
}
}
}
