/*
 * Turns a stop on a pad into a payment and, once the price is covered, into a purchase. `Setup`
 * listens to the pads, `DepositMoney` guards a pad against a second payment at the same time, and
 * `Pay` moves the money in steps. `HandleUnlockOrUpgrade` then runs the opening of the item
 * alongside the gift of stars. The set of busy pads and the count of purchases are the state that
 * these tasks share, and both are cleaned up by scopes when a task ends early.
 */
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/UI/RovivOvoduzeOverlayController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <optional>
#include <string>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
constexpr float StepsForFullPrice = 4.8f; // five or a few more, because each step is rounded down
// Five steps take 5 * 0.065 = 0.325 seconds.
constexpr double SecondsPerStep = 0.065;
constexpr double SecondsBeforeUnlockAnimation = 0.25;
}

PadPayments::PadPayments(RestaurantRecord& record, UnlocksController& unlocks, UnlockStarsController& stars,
                         PlayerController& player, TableController& tables, RovivOvoduzeOverlayController& overlay,
                         IInterstitialAdsController& interstitials, RestaurantSounds& sounds,
                         RovivOvoduzeAnalyticsController& analytics)
    : _record(record),
      _unlocks(unlocks),
      _stars(stars),
      _player(player),
      _tables(tables),
      _overlay(overlay),
      _interstitials(interstitials),
      _sounds(sounds),
      _analytics(analytics)
{
}

void PadPayments::Setup(CancellationToken run)
{
    // The pads are collected once, so one that is created later is not heard.
    for (UnlockBehaviour* pad : FindAllInScenes<UnlockBehaviour>(Search::All))
    {
        pad->PlayerStopped.Subscribe(run, [this, pad, run] { DepositMoney(*pad, run).Forget(); });
    }
}

Task<> PadPayments::DepositMoney(UnlockBehaviour& pad, CancellationToken ct)
{
    // `insert` reports false if the pad is already being paid. The player can leave and stop again
    // meanwhile, and a second loop would then pay into the same pad.
    if (!_busyPads.insert(&pad).second)
    {
        co_return;
    }
    Utils::Scope busy{[this, &pad] { _busyPads.erase(&pad); }};
    co_await Pay(pad, ct);
    // A pad with nothing left to buy has a total cost of 0 and so nothing left to spend. Without
    // the first test it would count as a purchase. If the money ran out early, the part already
    // paid stays in the pad.
    if (pad.TotalCost() > 0 && pad.LeftToSpend() <= 0)
    {
        co_await HandleUnlockOrUpgrade(pad, ct);
        // The pad is released before the wait for the advertisement, so that a new stop can
        // already pay for the next level.
        busy.End();
        co_await _interstitials.TryShowAdIfRulesAllow(ct);
    }
    busy.End();
    // An advertisement is tried after every payment, and so a second time after one that has bought something.
    co_await _interstitials.TryShowAdIfRulesAllow(ct);
}

Task<> PadPayments::Pay(UnlockBehaviour& pad, CancellationToken ct)
{
    // A step is limited by the wanted amount, by what the pad still needs and by the wallet, so
    // neither the price nor the balance is overrun.
    const auto payable = [&](int amount)
    { return std::min({amount, pad.LeftToSpend(), _record.Level().GameCurrency}); };
    // With 99 to pay, 99 / 4.8 = 20.6 becomes 20, and the steps are 20, 20, 20, 20 and 19. With 3
    // to pay, the division gives 0, which would end the loop at once, so a step is at least 1.
    int step = std::max(1, FloorToInt(static_cast<float>(pad.LeftToSpend()) / StepsForFullPrice));
    while ((step = payable(step)) > 0)
    {
        _player.AnimateMoneyFromPlayer(step, pad.Position(), SecondsPerStep);
        co_await Delay(SecondsPerStep);
        // The player may have paid for something else while the bills flew.
        step = payable(step);
        // The pad counts the money only after the record has accepted the command, so the two stay
        // in line. If nothing is payable any more, `step` is 0 and ends the loop.
        if (step > 0 &&
            _record.Apply(SpendCurrencyOnUnlockSaveStateCommand{pad.UnlockId(), step}, SerializationTime::Never))
        {
            pad.Spend(step);
        }
        _record.UpdateGameCurrencyFromSaveState();
    }
}

Task<> PadPayments::HandleUnlockOrUpgrade(UnlockBehaviour& pad, CancellationToken ct)
{
    // A count and not a flag, because two pads can be handled at once and the first to finish must
    // not clear the state of the other.
    ++_purchasesBeingHandled;
    const Utils::Scope handling{[this] { --_purchasesBeingHandled; }};
    // Stars and kind of purchase are read before `Open` starts, because `Open` changes the level
    // and the unlocked state on which both depend.
    const std::optional<int> stars = _unlocks.Costs()->StarsFor(pad.UnlockId(), pad.UpgradeLevel());
    const bool isUpgrade = _record.Level().IsUnlocked(pad.UnlockId());
    // `Open` saves the item in the frame in which `Give` saves the stars for it, so that no exit can separate the two.
    Task<> opening = Open(pad, isUpgrade, ct);
    // The names of the two sources are exchanged. Existing reports are read that way, so they stay.
    Task<> giving = stars ? _stars.Give(*stars, isUpgrade ? "sb_item_unlock" : "sb_item_upgrade", ct) : Task<>{};
    co_await WhenAll(std::move(opening), std::move(giving));
}

Task<> PadPayments::Open(UnlockBehaviour& pad, bool isUpgrade, CancellationToken ct)
{
    if (isUpgrade)
    {
        Upgrade(pad);
    }
    else
    {
        co_await Unlock(pad, ct);
    }
    _unlocks.UpdateUnlockedContent();
}

void PadPayments::Upgrade(UnlockBehaviour& pad)
{
    const std::string& id = pad.UnlockId();
    _record.Apply(UpgradeItemSaveStateCommand{id});
    // Sent after the command, so the report has the new level. The lookup relies on the item being
    // unlocked, which `HandleUnlockOrUpgrade` has checked.
    _analytics.SendItemUpgraded(id, _record.Level().FindUnlock(id)->UpgradeLevel);
    // The cashier has no payment of its own here: an upgrade of the counter unlocks him as a
    // separate item.
    if (id == DudodEvodavConsts::CashierCounterId)
    {
        _unlocks.Unlock(DudodEvodavConsts::CashierUnlockId);
    }
    pad.AnimateUpgrade();
    _sounds.Play(&SoundsConfig::UpgradeSound);
}

Task<> PadPayments::Unlock(UnlockBehaviour& pad, CancellationToken ct)
{
    const std::string& id = pad.UnlockId();
    // Must stay ahead of the wait below. Otherwise the item would be saved later than its stars.
    _unlocks.Unlock(id);
    if (id == DudodEvodavConsts::CashierCounterId)
    {
        // The pointer to member tells the command which flag of the level to mark.
        _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasUnlockedCustomers});
    }
    else if (id == DudodEvodavConsts::DriveThruCounterId)
    {
        _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasUnlockedCarCustomers});
    }
    else if (id == DudodEvodavConsts::EntranceId)
    {
        // The entrance has an animation of its own, which starts at once and not after the delay.
        pad.AnimateEntranceUnlock();
    }
    else if (id == DudodEvodavConsts::UpgradeOfficeId)
    {
        _overlay.OpenMapIcon();
    }
    co_await Delay(SecondsBeforeUnlockAnimation);
    pad.AnimateUnlock();
    _sounds.Play(id == DudodEvodavConsts::EntranceId ? &SoundsConfig::ConfettiSound : &SoundsConfig::BuildSound);
    _tables.UpdateTablesClean();
}
}
