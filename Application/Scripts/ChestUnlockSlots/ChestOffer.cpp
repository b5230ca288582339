/*
 * Takes one gained chest to its end: opened for its price, put into an empty slot, or discarded.
 * `Run` shows the choice and passes this object to it as the receiver of its callbacks, which do
 * the actual work, so the object must live until `Run` has returned. If no slot is empty,
 * `ChestSentHome` shows a second window, whose callbacks buy or discard the chest. Both ways to
 * buy go through `Purchase`.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestOffer.h"

#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/Chest/IChestController.h"
#include "Application/Scripts/ChestRewards/ChestRewardsAnalyticsController.h"
#include "Application/Scripts/ChestUnlockSlots/ChestOpener.h"
#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsAnalyticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>

namespace Corvalenta::Application
{
// The price is looked up by the type in `_chest`, so `_chest` must stay declared before `_price`.
// The layer is chosen once, here, so that both windows use the same one even if the standstill
// begins or ends in between.
ChestOffer::ChestOffer(RewardChest chest, std::string source, ChestSlots& slots, ChestOpener& opener,
                       IChestController& chests, ISaveStateController& saveState, IUIController& ui,
                       ChestUnlockSlotsAnalyticsController& analytics,
                       ChestRewardsAnalyticsController& rewardsAnalytics)
    : _chest(std::move(chest)),
      _source(std::move(source)),
      _price(slots.Config().PriceOf(_chest.ConfigType)),
      _layer(Standstill::IsOn() ? UILayer::Shell : UILayer::Game),
      _slots(slots),
      _opener(opener),
      _chests(chests),
      _saveState(saveState),
      _ui(ui),
      _analytics(analytics),
      _rewardsAnalytics(rewardsAnalytics)
{
}

Task<> ChestOffer::Run(CancellationToken ct)
{
    const bool showPurchaseOption =
        _saveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasBuiltEnoughGridSectionAtHomeToAccessTheHouse;
    _analytics.SendChestGainedOpen(_source, _price);
    ChestUnlockSlotsUIHandle::ICallbacks& callbacks = *this;
    // This is only what the screen is told when it opens. `ChestSentHome` looks for an empty slot
    // again when it needs one.
    const bool hasRoomAtHome = _slots.FirstEmpty() != nullptr;
    const auto choice =
        std::make_shared<ChestUnlockSlotsUIHandle>(_price, showPurchaseOption, hasRoomAtHome, callbacks);
    choice->SetLayer(_layer);
    co_await _ui.AwaitUI(choice, ct);
}

void ChestOffer::OnClaimButtonPress()
{
    _rewardsAnalytics.SendClaimButtonPress(_saveState.GetCurrentState().StatsSaveState->ChestsClaimedCount);
}

Task<bool> ChestOffer::ClaimInstantChest(CancellationToken ct)
{
    _analytics.SendChestGainedClose(_source, _price, /*isOpenInstant=*/true);
    return Purchase(std::move(ct));
}

Task<bool> ChestOffer::Purchase(CancellationToken ct)
{
    try
    {
        co_return co_await _opener.Open({_chest.Id, _price}, ct);
    }
    catch (const std::exception&)
    {
        // The pending list tells whether the reward was reached: the chest is removed from it by
        // the last action before the claim. A chest that is still listed was not given out, so the
        // exception has to go on to the caller.
        const auto& pending = *_saveState.GetCurrentState().RewardChests;
        if (std::ranges::find(pending, _chest.Id.ToString(), &ChestSaveState::Guid) != pending.end())
        {
            throw;
        }
        // The chest is no longer pending, so the player has got its content, and only the screen that shows it has
        // failed. If the chest were offered again, the player would get a second reward.
        LogException(std::current_exception(), "showing what a chest held");
    }
    co_return true;
}

Task<ChestSendHomeResult> ChestOffer::ChestSentHome(CancellationToken ct)
{
    _analytics.SendChestGainedClose(_source, _price, /*isOpenInstant=*/false);
    if (ChestUnlockSlotHandle* const slot = _slots.FirstEmpty())
    {
        _analytics.SendChestSlotAssign(_source, _price);
        // The slot takes the chest before the pending list loses it. If the slot failed with an
        // exception, the chest would still be pending rather than in neither place.
        _slots.Occupy(*slot, _chest.Id, _chest.ConfigType);
        _chests.RemoveChest(_chest.Id, SerializationTime::Instant);
        co_return ChestSendHomeResult::WasSlotted;
    }
    _analytics.SendChestSlotsFullOpen(_source, _price);
    ChestSlotsFullConfirmationUIHandle::IWindowHandler& handler = *this;
    const auto confirmation = std::make_shared<ChestSlotsFullConfirmationUIHandle>(_price, handler);
    confirmation->SetLayer(_layer);
    co_await _ui.ShowUI(confirmation, ct);
    // `OnPurchase` sets the flag while the window is open, so it can be read only after the wait.
    // Without a successful purchase the result is `Discarded`.
    co_return _isPurchased ? ChestSendHomeResult::Purchased : ChestSendHomeResult::Discarded;
}

// `firstWindow` tells the window about full slots from the confirmation of the discard, since each
// has its own closing event. A purchase that fails sends neither event.
Task<bool> ChestOffer::OnPurchase(bool firstWindow, CancellationToken ct)
{
    _isPurchased = co_await Purchase(ct);
    if (_isPurchased && firstWindow)
    {
        _analytics.SendChestSlotsFullClose(_source, _price, /*isOpenInstant=*/true);
    }
    else if (_isPurchased)
    {
        _analytics.SendChestSlotsDiscardConfirmationClose(_source, _price, /*isDiscard=*/false);
    }
    co_return _isPurchased;
}

void ChestOffer::OnDiscard()
{
    _analytics.SendChestSlotsDiscardConfirmationClose(_source, _price, /*isDiscard=*/true);
    _chests.RemoveChest(_chest.Id, SerializationTime::Instant);
}

// The step from the first window to the second counts as closing the one without a purchase and
// opening the other, so the events are sent in this order.
void ChestOffer::OnConfirmationWindowOpen()
{
    _analytics.SendChestSlotsFullClose(_source, _price, /*isOpenInstant=*/false);
    _analytics.SendChestSlotsDiscardConfirmationOpen(_source, _price);
}
}
