/*
 * Ties the unlock slots to the house's stands and runs what the player sees of them: selection,
 * spawning, opening and the tutorial. Setup must come first, because it fills the map from slots
 * to stands on which the lookups rely. Trigger zones then set the selected slot, the overlay UI
 * follows that property, and its buttons call back into this class. Opening a chest counts
 * failures, which the waiting tutorial watches. When the run's token ends, selection and map are
 * emptied.
 */
#include "Games/GameHub/Scripts/Chests/GameHubChestsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/UI/Screens.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <cstddef>
#include <memory>
#include <utility>

namespace Corvalenta::GameHub
{
using namespace Application;

void GameHubChestsController::SetupAfterSceneLoad(IGameHubEngine& engine, CancellationToken ct)
{
    // The selection and the map point to slots and nodes of this house, so they are dropped as
    // soon as the run ends.
    _runEnd = ct.OnCancel(
        [this]
        {
            _selectedSlot.Set(nullptr);
            _chestSlotMap.clear();
        });

    const std::vector<Slot*> slots = _unlockSlots.GetChestUnlockSlots();
    // Slots and stands are paired by index up to the shorter list: with 4 slots and 3 stands, the
    // last slot gets no entry and `StandOf` returns null for it.
    for (std::size_t i = 0; i < std::min(slots.size(), engine.ChestSlots().size()); ++i)
    {
        Slot* const slot = slots[i];
        const Ref<ChestSlotBehaviour>& stand = engine.ChestSlots()[i];
        _chestSlotMap.push_back({slot, stand->GetNode()});
        stand->IsPlayerInTriggerZone().Subscribe(ct, [this, slot](bool isInside)
                                                 { OnPlayerInTriggerZone(*slot, isInside); });
        // Chests not seen yet are left out here, so that `TrySpawnPendingChests` can present them
        // with camera and sound.
        if (slot->HasChest() && slot->HasBeenSeen() == true)
        {
            stand->TrySpawnInstant(*slot, _time);
        }
    }
}

void GameHubChestsController::OnPlayerInTriggerZone(Slot& slot, bool isInside)
{
    if (isInside && slot.HasChest())
    {
        _selectedSlot.Set(&slot);
    }
    else if (!isInside && _selectedSlot.Get() == &slot)
    {
        // Only the selected slot may clear the selection. If the player enters zone B before
        // leaving zone A, the late exit from A must not deselect B.
        _selectedSlot.Set(nullptr);
    }
    _adAvailability.CheckForAds(DestructionToken());
}

// Rebuilds the selection from the zones' present state, for when it was set by something other
// than a zone event. If zones overlap, the first slot in the map wins.
void GameHubChestsController::SelectWherePlayerStands()
{
    const auto place =
        std::ranges::find_if(_chestSlotMap, [this](const Shared::ChestSlotPlace& one)
                             { return one.Slot->HasChest().Get() && StandOf(*one.Slot)->IsPlayerInTriggerZone(); });
    _selectedSlot.Set(place != _chestSlotMap.end() ? place->Slot : nullptr);
}

Task<> GameHubChestsController::OpenOverlayUIAndWaitUntilShown(CancellationToken ct)
{
    // The overlay hides while input is blocked, except while the tutorial prepares, when the boxes
    // must stay visible during the camera move.
    const Stream<bool> isBlocked =
        Map(_uiBlocker.CurrentBlockType(), [](UIBlockType type) { return type != UIBlockType::None; });
    const auto handle = std::make_shared<Shared::ChestSlotOverlayUIHandle>(
        "GameHub/ChestSlotOverlayUI",
        Shared::ChestSlotOverlayUIHandle::Contents{
            .ChestSlots = _chestSlotMap,
            .SelectedChestSlotItem = _selectedSlot,
            .IsOpenButtonHighlightRequired = _isOpenButtonHighlightRequired,
            .IsHidden = AndLatest(isBlocked, NotLatest(_isPreparingForFirstChestTutorial)),
            .IsAdAvailable = _adAvailability.CanShowAds(),
            .Time = _time,
            .Highlights = _highlights,
            .Callbacks = *this});
    return OpenAndWaitUntilShown(_ui, handle, std::move(ct));
}

Task<> GameHubChestsController::TrySpawnPendingChests(CancellationToken ct)
{
    // Input stays blocked until the last pending chest has been shown, or the task ends early.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    for (Slot* const slot : _unlockSlots.GetChestUnlockSlots())
    {
        const Ref<ChestSlotBehaviour> stand = StandOf(*slot);
        if (stand && slot->HasChest() && slot->HasBeenSeen() == false)
        {
            const Utils::Scope camera = stand->PushFocusCamera(_cameras);
            stand->TrySpawn(*slot, _time);
            // Marking the slot right after the spawn keeps a later call from presenting the same
            // chest again.
            _unlockSlots.MarkSlotAsSeen(*slot);
            _sounds.Play(stand->ChestSpawnAudioClip());
            // The camera scope lives until the end of this pass, so the wait also keeps the view
            // on the chest for a second.
            co_await Delay(1);
        }
    }
}

Task<> GameHubChestsController::WaitUntilAnyChestIsSelected(CancellationToken ct)
{
    // Completes without a zone event if a slot is selected already.
    co_await First(_selectedSlot, [](const Slot* slot) { return slot != nullptr; });
}

Task<> GameHubChestsController::TryShowFirstChestTutorial(CancellationToken ct)
{
    const bool hasSeenFirst = _saveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial;
    const bool hasSeenBoth = hasSeenFirst && GetGameHubSaveState(_saveState).HasSeenSecondChestTutorial;
    Slot* const slot = FirstSlotWithChest();
    // The lesson needs a chest that costs nothing now. The second flag counts only once the first
    // is set, so a player who has seen just one lesson gets the other.
    if (hasSeenBoth || !slot || slot->PremiumCurrencyCost().Get() > 0)
    {
        co_return;
    }

    Utils::Scope preparing = Utils::ScopedValue(_isPreparingForFirstChestTutorial, true);
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const Utils::Scope camera = StandOf(*slot)->PushFocusCamera(_cameras);
    _sounds.Play(StandOf(*slot)->MoveCameraAudioClip());
    co_await _cameras.WaitForBlending(ct);

    // The player may stand at another chest, which is selected and costs gems.
    _selectedSlot.Set(slot);
    const Utils::Scope highlight = Utils::ScopedValue(_isOpenButtonHighlightRequired, true);
    preparing.End();

    const auto input = _uiBlocker.AddUIBlock(UIBlockType::None);
    // The count is captured before the wait, so one more failure ends it. With 2 failures at the
    // start, a third releases the player instead of holding the tutorial on a chest that would not
    // open.
    co_await WaitUntil([this, slot, failed = _failedOpenings]
                       { return !slot->HasChest() || _failedOpenings != failed; });
    // A chest that is still there means the opening failed. The lesson is then not marked and can
    // be shown again.
    if (!slot->HasChest())
    {
        _saveState.ModifyState(hasSeenFirst ? SaveStateCommand{MarkSecondChestTutorialAsSeenCommand{}}
                                            : SaveStateCommand{MarkChestSlotTutorialSeenCommand{}});
    }
    // The tutorial chose the slot itself, so the selection must be matched to the player's real
    // position again.
    SelectWherePlayerStands();
}

void GameHubChestsController::OnStartOpen(Slot& slot)
{
    _unlockSlots.TrySchedulingChest(slot, DestructionToken()).Forget();
}

void GameHubChestsController::OnOpenNow(Slot& slot)
{
    // Drops the highlight at the tap, before the result is known.
    _isOpenButtonHighlightRequired.Set(false);
    Open(slot, DestructionToken()).Forget();
    _haptics.LightFeedback();
}

Task<> GameHubChestsController::Open(Slot& slot, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const Ref<ChestSlotBehaviour> stand = StandOf(slot);
    if (!stand)
    {
        co_return;
    }
    stand->OpenChest();
    _sounds.Play(stand->ChestOpenAudioClip());

    // Stays false if the opening throws, which is how the scope below recognises the failure.
    bool isOpened = false;
    // A scope, because an exception counts as a failed opening too.
    Utils::Scope failure{[&]
                         {
                             _failedOpenings += isOpened ? 0 : 1;
                             if (stand && !isOpened)
                             {
                                 stand->CancelOpenChest();
                             }
                         }};
    // The chest's opening animation is already running by now. It is taken back if this returns
    // false.
    isOpened = co_await _unlockSlots.TryOpeningChest(slot, ct);
    // Runs the failure step now, so that the tutorial's wait and the stand learn of a failure
    // before the handlers run. After a success it adds 0 and changes nothing.
    failure.End();
    // The stand is tested again because it may have gone while the opening was awaited.
    if (stand && isOpened)
    {
        stand->DisappearChest();
        _sounds.Play(stand->ChestDisappearAudioClip());
    }

    // Iterates over a copy, since a handler registered during one of the waits could otherwise
    // invalidate the loop.
    for (IGameHubChestsOpenCallbackHandler* const handler : std::vector{_chestOpenHandlers})
    {
        co_await handler->HandleAfterChestOpen(ct);
    }
}

Task<bool> GameHubChestsController::OnWatchAd(Slot& slot, CancellationToken ct)
{
    const bool isWatched =
        co_await _unlockSlots.TryReducingHandleDurationWithRewardedAd(slot, "gh_chest_slot_timer", ct);
    _haptics.LightFeedback();
    // Looks for the next ad whether or not this one was watched to the end.
    _adAvailability.CheckForAds(DestructionToken());
    co_return isWatched;
}

IChestUnlockSlotHandle* GameHubChestsController::FirstSlotWithChest() const
{
    const auto place = std::ranges::find_if(_chestSlotMap, [](const Shared::ChestSlotPlace& one)
                                            { return one.Slot->HasChest().Get(); });
    return place != _chestSlotMap.end() ? place->Slot : nullptr;
}

// Gives null both for a slot without an entry and for one whose node is gone, so callers that run
// after a wait can test the result.
Ref<ChestSlotBehaviour> GameHubChestsController::StandOf(const Slot& slot) const
{
    const auto place = std::ranges::find(_chestSlotMap, &slot, &Shared::ChestSlotPlace::Slot);
    return place != _chestSlotMap.end() && place->Place ? place->Place->Get<ChestSlotBehaviour>() : nullptr;
}
}
