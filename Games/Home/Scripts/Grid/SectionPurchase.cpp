/*
 * Sells sections of the plot: it follows which section's pad is triggered, takes coins bit by bit,
 * and shows the land once it is paid for. `Setup` must run first, since the other steps use the
 * engine that it fetches. Each triggered section starts `SpendForGridSectionUnlock`, which waits
 * for its turn and calls `Pay`; that in turn lets `Deposit` reserve coins and then books them in
 * one go. A paid section goes on to `ShowGridSectionUnlock`, which the cheat uses as well.
 * `_isPurchasing` is held from the first coin until the last listener is done.
 */
#include "Games/Home/Scripts/Grid/SectionPurchase.h"

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/Home/Scripts/Grid/GridSectionDepositPoint.h"
#include "Utils/Scope.h"
#include "Utils/Values/ShortGuid.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
using Look = GridSectionDepositPoint::Look;

// Limits the particles, not the coins: a deposit of 250 coins shows 10 particles, one of 4 shows
// 4.
constexpr int MostParticlesPerDeposit = 10;

// Each call makes new ids for the items. What is saved and what is shown must therefore come from
// the same command, or the items on the plot would not match the saved ones.
UnlockGridSectionCommand UnlockCommandFor(const GridSectionConfig& section)
{
    UnlockGridSectionCommand unlock{section.Id()};
    for (const GridSectionPresetItemConfig& item : section.PresetItems())
    {
        unlock.PresetItems.push_back({Utils::ShortGuid::New(), item.Id(), item.Position(), item.Rotation()});
    }
    return unlock;
}

// Sets the least time between the appearance of the land and the offer of its neighbors, even for
// a section without preset items.
Task<> LetLandRise(CancellationToken ct)
{
    co_await Delay(0.5);
}
}

void SectionPurchase::Setup()
{
    _engine = _grid.GetGridEngine();
    _engine->CurrentTriggeredSection().Subscribe(
        this,
        [this](const GridSectionConfig* section)
        {
            // Null means that no pad is triggered. A running purchase needs no message about that,
            // because `MayDeposit` compares the section itself.
            if (section)
            {
                SpendForGridSectionUnlock(*section,
                                          CancellationSource{DestructionToken(), _engine->DestructionToken()}.Token())
                    .Forget();
            }
        });
}

Task<> SectionPurchase::CHEAT_UnlockAllSections(CancellationToken ct)
{
    while (!_sections.LockedGridSections().empty())
    {
        // The reference is to the configuration, not to the entry in the list, so it outlives the
        // change of the list. The loop ends because showing a section is expected to take it off
        // the locked ones.
        const GridSectionConfig& section = *_sections.LockedGridSections().front();
        const std::vector<AddGridItemCommand> presetItems = UnlockCommandFor(section).PresetItems;
        for (const AddGridItemCommand& item : presetItems)
        {
            _saveState.ModifyState(item);
        }
        co_await ShowGridSectionUnlock(section, presetItems, ct);
    }
}

Task<> SectionPurchase::SpendForGridSectionUnlock(const GridSectionConfig& section, CancellationToken ct)
{
    // The wallet can reserve money for only one purchase. With two at once, the first one to finish would pay for both.
    co_await WaitUntil([this] { return !_isPurchasing; });
    // Things may have changed during the wait. A player who steps off the pad and on again during
    // a purchase starts a second task for the same section; by now the first one may have unlocked
    // it, or the player may have gone.
    if (_engine->CurrentTriggeredSection().Get() != &section || _sections.IsUnlocked(section))
    {
        co_return;
    }
    // Set before the next `co_await`, so that a purchase triggered from here on waits. The scope
    // clears it on every way out.
    _isPurchasing = true;
    const Utils::Scope purchase{[this] { _isPurchasing = false; }};

    const UnlockGridSectionCommand unlock = UnlockCommandFor(section);
    // If nothing is left to pay, the wallet would not run the command.
    const bool isUnlocked =
        _sections.RemainingCost(section) <= 0 ? _saveState.ModifyState(unlock) : co_await Pay(section, unlock, ct);
    if (isUnlocked)
    {
        _analytics.SendGridSectionUnlocked(section.Id(), static_cast<int>(_sections.AllUnlockedSectionIds().size()));
        co_await Delay(0.3); // until the last coins have reached the pad
        co_await ShowGridSectionUnlock(section, unlock.PresetItems, ct);
    }
    // Also reached when the payment fell short; only the early return above skips it.
    _sections.UpdateLowestGridUnlock();
}

// Books whatever `Deposit` has reserved, even if it does not cover the price. With 100 coins to
// pay and a player who leaves after 60, the 60 are booked without the unlock, and the result is
// false.
Task<bool> SectionPurchase::Pay(const GridSectionConfig& section, UnlockGridSectionCommand unlock, CancellationToken ct)
{
    const int remainingCost = _sections.RemainingCost(section);
    // Must exist before the first coin is reserved, so that the coins are given back if the task
    // ends during the deposit.
    Utils::Scope reservation{[this] { _wallet.DiscardPreparedSpending(); }};
    const int spent = co_await Deposit(section, remainingCost, ct);
    const bool isSufficient = spent >= remainingCost;
    // A player who walked off with coins left sees the normal pad. The other look is for an empty
    // wallet.
    _engine->AnimateSectionTo(section,
                              !isSufficient && _wallet.CurrentAmount().Get() <= 0 ? Look::Insufficient : Look::Default);

    // The unlock travels in the same list as its payment and after it, so the two are booked
    // together.
    std::vector<Application::SaveStateCommand> commands{SpendForGridSectionCommand{section.Id(), spent}};
    if (isSufficient)
    {
        commands.emplace_back(std::move(unlock));
    }
    const bool isPaid = _wallet.CompleteSpending(std::move(commands));
    // The reservation is over before the wait below, which lasts as long as the player stays on
    // the pad.
    reservation.End();

    if (!isSufficient)
    {
        // Whoever runs out of coins keeps seeing the pad's look until he steps off. Until then
        // this purchase also keeps its turn.
        co_await First(_engine->CurrentTriggeredSection(),
                       [&section](const GridSectionConfig* triggered) { return triggered != &section; });
        _engine->AnimateSectionTo(section, Look::Default);
    }
    co_return (isSufficient && isPaid);
}

// Reserves coins in rounds until the price is reached or `MayDeposit` says no. With 25 to pay and
// 10 per round, the rounds take 10, 10 and 5.
Task<int> SectionPurchase::Deposit(const GridSectionConfig& section, int remainingCost, CancellationToken ct)
{
    const ReadOnlyProperty<int>& coins = _wallet.CurrentAmount();
    if (coins.Get() > 0)
    {
        _engine->AnimateSectionTo(section, Look::ReadyToSpend);
    }
    int spent = 0;
    Beat beat; // on a slow machine, several deposits are made in one frame
    // The header does not count, because frames in which the character walks must not advance the
    // iteration. It rises once per round, where the interval is read.
    for (int iteration = 0; spent < remainingCost && MayDeposit(section);)
    {
        if (_character.IsCharacterMoving())
        {
            co_await NextFrame();
            beat = Beat{}; // the next deposit is counted from the moment in which he stands still
            continue;
        }
        // The smallest of three limits: the engine's amount for this round, what is still to pay,
        // and what the wallet holds now.
        const int amount =
            std::min({_engine->GetSpendAmountAfterIteration(iteration), remainingCost - spent, coins.Get()});
        co_await beat.Next(_engine->GetSpendIntervalAfterIteration(iteration++).TotalSeconds());
        if (amount > 0)
        {
            if (spent == 0)
            {
                _engine->AnimateSectionTo(section, Look::Spending);
            }
            spent += amount;
            _haptics.LightFeedback();
            _engine->AnimateSectionSpend(section, std::min(amount, MostParticlesPerDeposit), remainingCost - spent);
            _wallet.PrepareSpending(amount);
        }
    }
    co_return spent;
}

// A false result ends the deposit instead of pausing it: after closing a window, for example, the
// player must leave the pad and step on it again.
bool SectionPurchase::MayDeposit(const GridSectionConfig& section) const
{
    return !_placement.IsInBuilderMode() && !_placement.CurrentlyDraggedItem().Get() &&
           _uiBlocker.CurrentBlockType() == Application::UIBlockType::None && _wallet.CurrentAmount().Get() > 0 &&
           _engine->CurrentTriggeredSection().Get() == &section;
}

Task<> SectionPurchase::ShowGridSectionUnlock(const GridSectionConfig& section,
                                              std::vector<AddGridItemCommand> presetItems, CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    // A copy, because listeners may come and go during the waits below. One that unregisters
    // meanwhile still gets its second call, so it must live until then.
    const std::vector<ISectionUnlockListener*> listeners = _sectionUnlockListeners;
    for (ISectionUnlockListener* listener : listeners)
    {
        listener->StartOfSectionUnlock(section);
    }
    _sections.ShowAsUnlocked(section);
    // Waits for the slower of the two, so the neighbors are offered when the land has risen and
    // its items stand.
    co_await WhenAll(LetLandRise(ct), _grid.AddPresetItems(std::move(presetItems), ct));
    _sections.OfferNeighborsOf(section);
    for (ISectionUnlockListener* listener : listeners)
    {
        // One listener after another, in the order of their registration, so a slow one holds up
        // the rest and keeps the input blocked.
        co_await listener->PostSectionUnlock(section, ct);
    }
}
}
