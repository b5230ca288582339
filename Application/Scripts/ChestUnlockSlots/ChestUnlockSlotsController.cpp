/*
 * Connects the slots in the world with the saved record, advertisements, notifications and
 * analytics. `SetupController` has to finish first: it creates `_slots` once the config is loaded,
 * and until then requests about slots find nothing and do nothing. A request comes with a handle,
 * which is first matched to one of the controller's own filled slots. Opening and advertisements
 * take time, so what they need later is copied before the wait or checked again after it.
 * Meanwhile `Tick` keeps the prices up to date.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Chest/ChestCommands.h"
#include "Application/Scripts/ChestUnlockSlots/ChestOffer.h"
#include "Application/Scripts/ChestUnlockSlots/ChestOpener.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotCommands.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsAnalyticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Time/Clock.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double SecondsPerRefresh = 1;

// The tutorial type is tested first, so such a chest is reported as "tutorial" even if it was free
// or paid for. Of the others, a paid chest counts as skipped if its timer was started, and as
// instant if not.
ChestUnlockSlotsAnalyticsOpenType OpenTypeOf(const ChestUnlockDataSaveState& chest, bool isFree)
{
    using enum ChestUnlockSlotsAnalyticsOpenType;
    if (chest.Config == ChestConfigTypes::Tutorial)
    {
        return Tutorial;
    }
    return isFree ? Free : chest.EndTimeUtc ? Skip : Instant;
}
}

ChestUnlockSlotsController::ChestUnlockSlotsController(
    IAddressableResourcesProvider<ChestUnlockSlotsConfig>& configProvider, ISaveStateController& saveState,
    ITimeController& time, Clock& clock, IAdsController& ads, INotificationsController& notifications,
    ChestOpener& opener, Offers offers, ChestUnlockSlotsAnalyticsController& analytics)
    : _configProvider(configProvider),
      _saveState(saveState),
      _time(time),
      _clock(clock),
      _ads(ads),
      _notifications(notifications),
      _opener(opener),
      _offers(offers),
      _analytics(analytics)
{
}

void ChestUnlockSlotsController::Initialize()
{
    _notifications.RegisterNotificationSource(*this);
    // Otherwise a chest that was opened early would still be announced as ready at the end of its timer.
    _saveState.SubscribeToChanges<FreeSlotSaveStateCommand>(this, [this] { _notifications.UpdateNotifications(); });
}

Task<> ChestUnlockSlotsController::SetupController(CancellationToken ct)
{
    const ChestUnlockSlotsConfig* const config = co_await _configProvider.Get(ct);
    // The record must be complete before `_slots` is created below, because the handles copy it.
    // If the ids were renewed later, the handles would still name the chests by their old ones.
    _saveState.ModifyState(EvaluateUnlockSlotsSaveStateCommand{});
    if (RenewUnreadableChestIdsCommand::IsNeeded(_saveState.GetCurrentState()))
    {
        _saveState.ModifyState(RenewUnreadableChestIdsCommand{});
    }
    // Without a config, `_slots` stays empty and no handles are offered.
    if (config)
    {
        for (ChestUnlockSlotHandle& handle : _slots.emplace(*config, _saveState, _time).Handles())
        {
            // The pointers stay valid because `ChestSlots` adds handles only in its constructor
            // and never removes one.
            _handles.push_back(&handle);
        }
    }
}

void ChestUnlockSlotsController::Tick()
{
    _secondsSinceRefresh += _clock.Delta(TimeBase::Unscaled);
    if (_secondsSinceRefresh >= SecondsPerRefresh)
    {
        // Keeps the remainder instead of starting from zero: after 1.1 seconds, 0.1 counts towards
        // the next refresh. After one long frame of 3.5 seconds, 2.5 remain, and the next ticks
        // refresh once each until less than a second is left.
        _secondsSinceRefresh -= SecondsPerRefresh;
        if (_slots)
        {
            _slots->RefreshPrices();
        }
    }
}

Task<> ChestUnlockSlotsController::OpenUIForChoice(ChestId chest, std::string configType, std::string source,
                                                   CancellationToken ct)
{
    if (_slots)
    {
        const Owned<ChestOffer> offer = _offers.Create({chest, std::move(configType)}, std::move(source), *_slots);
        // The offer belongs to this coroutine, so it has to be awaited here to stay alive until
        // the player has chosen.
        co_await offer->Run(ct);
    }
}

Task<> ChestUnlockSlotsController::TrySchedulingChest(IChestUnlockSlotHandle& handle, CancellationToken ct)
{
    if (ChestUnlockSlotHandle* const slot = FindFilled(handle))
    {
        // Sent before the timer starts, because `StartTimer` works out the price again and the
        // event should carry the one shown until now.
        _analytics.SendChestSlotStartTimer(slot->PremiumCurrencyCost()->value_or(ChestUnlockSlotsConfig::NoPrice));
        _slots->StartTimer(*slot);
    }
    return {};
}

Task<bool> ChestUnlockSlotsController::TryReducingHandleDurationWithRewardedAd(IChestUnlockSlotHandle& handle,
                                                                               std::string placement,
                                                                               CancellationToken ct)
{
    ChestUnlockSlotHandle* const slot = FindFilledOrWarn(handle);
    if (!slot)
    {
        co_return false;
    }
    // Copied because the slot can be emptied or filled again while the advertisement is shown.
    const ChestId chest = *slot->Id();
    const bool isFree = _slots->IsFree(*slot->Data());
    // A timer that was not started counts as one without time left. In the last second an advertisement is no use.
    if (isFree || _slots->TimeLeft(*slot->Data()).value_or(TimeSpan{}).TotalSeconds() <= 1)
    {
        LogInfo("Handle was openable {} for id {}", isFree, chest.ToString());
        co_return false;
    }
    // The id and the flag are read only after the advertisement has ended. An empty slot has no id
    // and so differs from `chest` too. In each of these cases the timer is left alone.
    if (!co_await _ads.ShowPreloadedRewardedAd(std::move(placement), ct) || slot->Id() != chest || slot->IsBeingOpened)
    {
        co_return false;
    }
    const TimeSpan reduction = _slots->ShortenTimer(*slot);
    // Measured after the reduction: with the default config, 2000 seconds less 1800 leave 200,
    // which is reported as free.
    _analytics.SendChestTimerReducedByAd(reduction, _slots->TimeLeft(*slot->Data()), _slots->IsFree(*slot->Data()));
    co_return true;
}

Task<bool> ChestUnlockSlotsController::TryOpeningChest(IChestUnlockSlotHandle& handle, CancellationToken ct)
{
    ChestUnlockSlotHandle* const slot = FindFilledOrWarn(handle);
    // Sets the flag and tests its old value in one step, so a second request during the opening is
    // refused. It returns before `end` exists and therefore cannot clear the flag of the first.
    if (!slot || std::exchange(slot->IsBeingOpened, true))
    {
        co_return false;
    }
    // This also runs if the screen with the content is cancelled. If the handle still showed the chest, it could be
    // opened again.
    const Utils::Scope end{[this, slot]
                           {
                               slot->IsBeingOpened = false;
                               // If the chest was not opened and is still saved, the handle keeps
                               // it and the player can try again.
                               _slots->EmptyIfFreed(*slot);
                           }};
    co_return co_await OpenSlot(*slot, ct);
}

Task<bool> ChestUnlockSlotsController::OpenSlot(ChestUnlockSlotHandle& slot, CancellationToken ct)
{
    // A copy, because the saved slot may be freed during the opening while the report below still
    // needs the chest's type and end time.
    const ChestUnlockDataSaveState chest = *slot.Data();
    const ChestId id = *slot.Id();
    const bool isFree = _slots->IsFree(chest);
    const std::optional<TimeSpan> timeLeftBefore = _slots->TimeLeft(chest);
    // Reports name the price that the slot showed, even if the chest has become free since then.
    const int price = isFree ? slot.PremiumCurrencyCost()->value_or(0) : _slots->Config().PriceOf(chest.Config);

    // Handed to the opener as a callback, so the slot is freed when the opener calls it, not when
    // this method goes on.
    const auto freeSlot = [this, id] { _saveState.ModifyState(FreeSlotSaveStateCommand{id}); };
    // No price means that the chest is free. A paid chest is charged by the config, not by what
    // the slot shows.
    if (!co_await _opener.Open({id, isFree ? std::nullopt : std::optional{price}, freeSlot}, ct))
    {
        co_return false;
    }
    // For a paid chest the time left is measured now, after the opening, and for a free one it is
    // the value from before.
    _analytics.SendChestSlotOpen(OpenTypeOf(chest, isFree), isFree ? timeLeftBefore : _slots->TimeLeft(chest), price);
    co_return true;
}

void ChestUnlockSlotsController::MarkSlotAsSeen(IChestUnlockSlotHandle& handle)
{
    // An empty or unknown handle is ignored without a warning.
    if (ChestUnlockSlotHandle* const slot = FindFilled(handle))
    {
        _slots->MarkAsSeen(*slot);
    }
}

void ChestUnlockSlotsController::RegisterListener(IChestUnlockSlotsCallbacks& callbacks)
{
    _opener.RegisterListener(callbacks);
}

void ChestUnlockSlotsController::UnregisterListener(IChestUnlockSlotsCallbacks& callbacks)
{
    _opener.UnregisterListener(callbacks);
}

std::vector<Notification> ChestUnlockSlotsController::CollectNotifications()
{
    std::vector<Notification> notifications;
    // Not `_handles`, which still show a chest while its content is presented.
    for (const ChestUnlockSlotSaveState& slot : *_saveState.GetCurrentState().ChestUnlocks->ChestUnlockSlots)
    {
        // A chest without an end time has no moment to announce, and tutorial chests are left out.
        // As this reads the record and not `_slots`, it does not depend on the config.
        if (slot.Data && slot.Data->EndTimeUtc && slot.Data->Config != ChestConfigTypes::Tutorial)
        {
            notifications.push_back(
                {NotificationType::ChestTimerReady, "Treasure chest ready!",
                 "Your reward is waiting for you! Open this treasure chest and play to find even more.",
                 slot.Data->EndTimeUtc->ToUtc(), "chest_unlock_slots"});
        }
    }
    return notifications;
}

ChestUnlockSlotHandle* ChestUnlockSlotsController::FindFilled(const IChestUnlockSlotHandle& handle)
{
    // Null has three causes: the setup has not created the slots, the handle is empty, or it is
    // not one of ours.
    return _slots && handle.Id() ? _slots->Find(handle) : nullptr;
}

ChestUnlockSlotHandle* ChestUnlockSlotsController::FindFilledOrWarn(const IChestUnlockSlotHandle& handle)
{
    ChestUnlockSlotHandle* const slot = FindFilled(handle);
    // Tells the causes apart for the log. A filled handle that arrives before the setup is logged
    // as not found.
    if (!handle.Id())
    {
        LogWarning("Handle does not contain chest id or type");
    }
    else if (!slot)
    {
        LogWarning("Handle was not found: {}", handle.Id()->ToString());
    }
    return slot;
}
}
