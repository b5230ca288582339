/*
 * Pairs the pedestals on the grid with unlock slots and carries the player's actions to the
 * controller of those slots. BindAvailableItems builds the pairs, which the other methods look up.
 * Events from the grid then change _selectedSlot, the overlay screen receives that property, and
 * its buttons come back through the callbacks. After a section unlock the pairing runs again,
 * followed by the chests not yet seen and the tutorial. Open and the tutorial share
 * _failedOpenings, by which the tutorial learns that an opening did not succeed.
 */
#include "Games/Home/Scripts/Chests/ChestSlotItemsController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <memory>

namespace Corvalenta::Home
{
namespace
{
// As long as exactly two sections have been unlocked, each visit puts the first pedestal back here, if there is room.
constexpr GridPosition FirstTimeCell{4, 0, 29};
}

COMPONENT(ChestSlotGridItemBehavior, ChestStand, _waypointGuideTarget)

void ChestSlotItemsController::Initialize()
{
    _services.Grid.RegisterItemInteractionHandler(*this);
    _services.Grid.RegisterItemPlayerColliderTriggerHandler(*this);
    _services.Purchase.RegisterSectionUnlockListener(*this);
    _services.Placement.CurrentlyDraggedItem().Subscribe(this,
                                                         [this](const GridItemConfig* dragged)
                                                         {
                                                             // Null means that no item is being dragged, which
                                                             // leaves the selection as it is.
                                                             if (dragged)
                                                             {
                                                                 Select(nullptr);
                                                             }
                                                         });
    _selectedSlot.Subscribe(this, &ChestSlotItemsController::OnSelectedSlotChange);
}

void ChestSlotItemsController::AdjustSlotsForFTUE()
{
    const std::vector<Utils::ShortGuid> pedestals = _services.Grid.SavedGrid().GuidsOf(ChestSlotItemId);
    // The check for pedestals protects front(), which must not be called on an empty vector.
    if (_services.Grid.SavedGrid().GetPlatformsBuiltCount() == 2 && !pedestals.empty())
    {
        _services.Placement.PutWhereFree(pedestals.front(), FirstTimeCell);
    }
}

void ChestSlotItemsController::Setup()
{
    // Has to come first, because the loop below goes over the pairs made here.
    BindAvailableItems();
    for (const ChestSlotItemHandle& handle : _chestSlotItemHandles)
    {
        // Chests that have not been seen are left for SpawnNewChests, which tests for false.
        if (handle.SlotHandle->HasBeenSeen() == true)
        {
            handle.Item->TrySpawnInstant(*handle.SlotHandle, _services.Time);
        }
    }
    UpdateAdAvailability();
    UpdateWaypointState();
}

void ChestSlotItemsController::BindAvailableItems()
{
    const std::vector<Slot*> slots = _services.UnlockSlots.GetChestUnlockSlots();
    for (const Utils::ShortGuid& guid : _services.Grid.SavedGrid().GuidsOf(ChestSlotItemId))
    {
        auto* const item = _services.Grid.GetItemComponent<ChestSlotGridItemBehavior>(guid);
        // This runs again after a section unlock, so pedestals that have a slot are skipped. Once
        // the slots are used up, further pedestals stay without one.
        if (item && !FindSlot(guid) && _chestSlotItemHandles.size() < slots.size())
        {
            // The number of pairs is also the index of the next slot: with two pedestals paired,
            // the third gets slots[2]. This relies on the slots coming in the same order at each
            // call, or one slot could land on two pedestals.
            Slot* const slot = slots[_chestSlotItemHandles.size()];
            // The arrow needs both: waypoints switched on for the whole plot, and a chest in this
            // slot.
            item->Waypoint().Setup(AndLatest(_areWaypointsEnabled, slot->HasChest()));
            _services.WaypointGuide.AddWaypoint(item->Waypoint());
            _chestSlotItemHandles.push_back({guid, slot, item});
            _places.push_back({slot, item->GetNode()});
        }
    }
}

Application::IChestUnlockSlotHandle* ChestSlotItemsController::FindSlot(const Utils::ShortGuid& guid) const
{
    const auto handle = std::ranges::find(_chestSlotItemHandles, guid, &ChestSlotItemHandle::Guid);
    // Null tells the callers that the item is not a paired pedestal. They need this, because the
    // grid reports other items too.
    return handle != _chestSlotItemHandles.end() ? handle->SlotHandle : nullptr;
}

ReadOnlyProperty<Application::UIState> ChestSlotItemsController::ShowUI()
{
    const Stream<bool> isBlocked = Map(_services.UIBlocker.CurrentBlockType(), [](Application::UIBlockType type)
                                       { return type != Application::UIBlockType::None; });
    const auto handle = std::make_shared<Shared::ChestSlotOverlayUIHandle>(
        "Home/ChestSlotItemsUI",
        Shared::ChestSlotOverlayUIHandle::Contents{
            .ChestSlots = _places,
            .SelectedChestSlotItem = _selectedSlot,
            .IsOpenButtonHighlightRequired = _isOpenButtonHighlightRequired,
            .IsHidden = OrLatest(_services.Transitions.IsMapOpen(), _services.Placement.IsInBuilderMode(),
                                 _services.Transitions.IsPlayingIntroTransition(), isBlocked),
            .IsAdAvailable = _canShowAds,
            .Time = _services.Time,
            .Highlights = _services.Highlights,
            .Callbacks = *this});
    // Not awaited: the screen runs on by itself, and the caller gets its state to watch.
    _services.UI.ShowUI(handle, DestructionToken()).Forget();
    return handle->State();
}

Task<> ChestSlotItemsController::SpawnNewChests(CancellationToken ct)
{
    const auto block = _services.UIBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    // Lasts until the end of the function, so the flag is still true during the tutorial.
    const Utils::Scope spawning = Utils::ScopedValue(_isSpawningChests, true);
    // Goes over a copy, because a section unlocked during one of the waits could add pairs and
    // make the iterators of the member invalid.
    for (const ChestSlotItemHandle& handle : std::vector{_chestSlotItemHandles})
    {
        if (handle.SlotHandle->HasBeenSeen() == false)
        {
            co_await _services.Grid.ActivateCloseupCamera(handle.Guid, ct);
            handle.Item->TrySpawn(*handle.SlotHandle, _services.Time);
            // Comes after the chest has appeared, so a chest whose close-up ends in an exception
            // still counts as unseen.
            _services.UnlockSlots.MarkSlotAsSeen(*handle.SlotHandle);
            // Keeps the chest in view for a second before the camera moves on.
            co_await Delay(1);
        }
    }
    _services.Character.ActivateCharacterCamera();
    co_await TryShowTutorial(ct);
}

Task<> ChestSlotItemsController::TryShowTutorial(CancellationToken ct)
{
    if (_services.SaveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial ||
        _chestSlotItemHandles.empty())
    {
        co_return;
    }
    Slot& slot = *_chestSlotItemHandles.front().SlotHandle;
    // An empty slot, or a chest that still costs premium currency, ends the attempt without
    // marking the tutorial as seen. A later call can therefore try again.
    if (!slot.HasChest() || slot.PremiumCurrencyCost().Get() > 0)
    {
        co_return;
    }
    const auto block = _services.UIBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    co_await _services.Grid.ActivateCloseupCamera(_chestSlotItemHandles.front().Guid, ct);
    // Set before the highlight goes up, and not through Select, which ignores changes as long as
    // the highlight is on.
    _selectedSlot.Set(&slot);
    const Utils::Scope highlight = Utils::ScopedValue(_isOpenButtonHighlightRequired, true);
    // Also ends after a failed opening: the highlight is gone then although the chest is still there, and the player
    // could not go on.
    co_await WaitUntil([this, &slot, failed = _failedOpenings]
                       { return !slot.HasChest() || _failedOpenings != failed; });
    _services.Character.ActivateCharacterCamera();
    // A failed opening leaves the tutorial unseen, so it is tried again after the next chests have
    // been shown.
    if (!slot.HasChest())
    {
        _services.SaveState.ModifyState(Application::MarkChestSlotTutorialSeenCommand{});
    }
}

Task<> ChestSlotItemsController::PostSectionUnlock(const GridSectionConfig& section, CancellationToken ct)
{
    // New pedestals must be paired before SpawnNewChests, which goes over the pairs alone. The
    // waypoints come last, so that no arrow is switched on here before the chests and the tutorial
    // are done.
    BindAvailableItems();
    co_await SpawnNewChests(ct);
    UpdateWaypointState();
}

Task<> ChestSlotItemsController::HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct)
{
    if (Slot* const slot = FindSlot(guid))
    {
        // Works as a toggle: with slot A selected, an interaction with A clears the selection, and
        // one with B selects B.
        Select(_selectedSlot.Get() == slot ? nullptr : slot);
        UpdateAdAvailability();
    }
    return {};
}

Task<> ChestSlotItemsController::OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct)
{
    Slot* const slot = FindSlot(guid);
    // The player counts as walking up only with the joystick pressed and no item being dragged. A
    // pedestal that is dragged onto the character therefore does not open its box.
    const bool hasWalkedUp = !_services.Placement.CurrentlyDraggedItem().Get() && _services.Joystick.IsPressed();
    // Unlike an interaction, this needs a chest in the slot, and it selects without toggling.
    if (slot && slot->HasChest() && hasWalkedUp)
    {
        _services.Haptics.LightFeedback();
        Select(slot);
        UpdateAdAvailability();
    }
    return {};
}

Task<> ChestSlotItemsController::OnTriggerExit(Utils::ShortGuid guid, CancellationToken ct)
{
    // Leaving one pedestal keeps the box of another: whoever walks from A into B before leaving A
    // still has B selected. An unpaired item gives null, which matches only when nothing is
    // selected, and then the call changes nothing.
    if (FindSlot(guid) == _selectedSlot.Get())
    {
        Select(nullptr);
    }
    return {};
}

void ChestSlotItemsController::Select(Slot* slot)
{
    // A finger that was down before the tutorial began must not close the box whose button the tutorial points at.
    if (!_isOpenButtonHighlightRequired)
    {
        _selectedSlot.Set(slot);
    }
}

void ChestSlotItemsController::OnSelectedSlotChange(const Slot* slot)
{
    const auto& firstTime = *_services.SaveState.GetCurrentState().FirstTimeUserExperienceSaveState;
    // The selection made by the tutorial does not count, since its flag is still unset at that
    // time. The first chest selected after that does: it switches the arrows off, and the saved
    // mark keeps UpdateWaypointState from switching them on again.
    if (slot && slot->HasChest() && firstTime.HasSeenChestSlotTutorial && !firstTime.HasSeenSecondChest)
    {
        _areWaypointsEnabled.Set(false);
        _services.SaveState.ModifyState(Application::MarkSecondChestSeenCommand{});
    }
}

void ChestSlotItemsController::UpdateWaypointState()
{
    const auto& firstTime = *_services.SaveState.GetCurrentState().FirstTimeUserExperienceSaveState;
    // This method can switch the waypoints on but not off; that happens in OnSelectedSlotChange.
    if (!firstTime.HasSeenSecondChest && firstTime.HasBuiltEnoughGridSectionAtHomeToAccessTheHouse)
    {
        _areWaypointsEnabled.Set(true);
    }
}

void ChestSlotItemsController::UpdateAdAvailability()
{
    // A snapshot, taken in Setup and when the player walks up to or interacts with a pedestal. An
    // ad that finishes loading in between does not change it.
    _canShowAds.Set(Application::HasEnoughProgressToWatchAds(_services.SaveState.GetCurrentState()) &&
                    _services.Ads.HasPreloadedRewardedAd());
}

void ChestSlotItemsController::OnStartOpen(Slot& slot)
{
    _services.UnlockSlots.TrySchedulingChest(slot, DestructionToken()).Forget();
}

void ChestSlotItemsController::OnOpenNow(Slot& slot)
{
    // Also lets Select work again, so the box can be closed. The tutorial's wait goes on until the
    // chest is gone or the opening has failed.
    _isOpenButtonHighlightRequired.Set(false);
    Open(slot, DestructionToken()).Forget();
    _services.Haptics.LightFeedback();
}

Task<> ChestSlotItemsController::Open(Slot& slot, CancellationToken ct)
{
    const auto block = _services.UIBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    // The search result is used without a check, so the slot must belong to a pair. The screen is
    // given slots from _places, which holds the same ones.
    const Ref<ChestSlotGridItemBehavior> item =
        std::ranges::find(_chestSlotItemHandles, &slot, &ChestSlotItemHandle::SlotHandle)->Item;
    // Starts before the result is known. The scope below then lets the chest disappear or takes
    // the opening back.
    item->OpenChest();
    {
        bool isOpened = false;
        // A scope, because an exception counts as a failed opening too.
        const Utils::Scope outcome{[&]
                                   {
                                       // The tutorial compares this with the count it noted when
                                       // its wait began: with 2 noted, a failure makes it 3 and
                                       // ends the wait. A success leaves it at 2.
                                       _failedOpenings += isOpened ? 0 : 1;
                                       // The pedestal may be gone by the time the opening ends.
                                       if (item)
                                       {
                                           isOpened ? item->DisappearChest() : item->CancelOpenChest();
                                       }
                                   }};
        isOpened = co_await _services.UnlockSlots.TryOpeningChest(slot, ct);
    }
    // The inner block has ended here, so the outcome is settled before the item tutorial is tried.
    // A false result gets here too, but an exception does not.
    co_await _services.Tutorial.TryShowTutorial(ct);
}

Task<bool> ChestSlotItemsController::OnWatchAd(Slot& slot, CancellationToken ct)
{
    const bool isWatched =
        co_await _services.UnlockSlots.TryReducingHandleDurationWithRewardedAd(slot, "h_chest_slot_timer", ct);
    // Given after the wait, whether or not the ad was watched.
    _services.Haptics.LightFeedback();
    co_return isWatched;
}
}
