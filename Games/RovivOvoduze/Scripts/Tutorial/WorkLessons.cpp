/*
 * Teaches the work in the restaurant by choosing, again and again, the first lesson in a list
 * whose condition holds. `ShowStartingMoney`, `ShowFirstSales` and `ShowPacking` build such lists
 * and pass them to `Teach`, which shows the text and the waypoint, waits until another lesson
 * takes over, and reports. `PointAtWork` needs no texts and follows `NextWork` instead. All of
 * them read the live state of piles, tables and the player's hands, and need the places that
 * `TutorialGuide::Setup` has found.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/WorkLessons.h"

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RovivOvoduze
{
using enum CarryableItemType;

namespace
{
// How many burgers the player should carry in one trip. With fewer in hand, the lessons usually
// keep pointing at the burger machine.
constexpr int BurgersAtOnce = 2;
constexpr int BurgersInBox = 4;

// Waits until the condition is true, and still true a moment later: things that fly to a pile are in its `Amount`
// only when they have landed.
Task<> WaitUntilSettled(TutorialGuide::Condition condition, CancellationToken ct)
{
    // The condition is checked at the start and at the end of the half second. If it has lapsed by
    // then, the wait starts again from the beginning.
    do
    {
        co_await WaitUntil(condition);
        co_await Delay(0.5);
    } while (!condition());
}
}

WorkLessons::WorkLessons(TutorialGuide& guide, RestaurantRecord& record, PlayerController& player,
                         TableController& tables, RovivOvoduzeAnalyticsController& analytics, SalesController& sales,
                         UnlocksController& unlocks, WorkerController& workers)
    : _guide(guide),
      _record(record),
      _player(player),
      _tables(tables),
      _analytics(analytics),
      _sales(sales),
      _unlocks(unlocks),
      _workers(workers)
{
}

Task<> WorkLessons::ShowStartingMoney(CancellationToken ct)
{
    const PileOfThings& money = *Places().StartingMoneyPile;
    // The only lesson is due at all times, so it stays until the pile is empty. If the pile is
    // empty from the start, nothing is shown or reported. The task can be returned without
    // awaiting it here, because the lambdas refer to the pile and to this object, not to locals.
    return Teach(
        {{"Pick up the money!", Places().StartingMoney, [] { return true; },
          [this] { _analytics.SendMoneyCollectedTutorial(); }}},
        [&money] { return money.Amount() == 0; }, std::move(ct));
}

Task<> WorkLessons::ShowFirstSales(CancellationToken ct)
{
    const TutorialEngine& places = Places();
    const CustomerCounter& counter = *places.CashierCounter;
    const CustomerTable& table = *places.FirstTable;
    const CarriedLoad& hands = _player.Load();

    // True when no table at all is free, not just the first one.
    const auto isTableTaken = [this] { return !_tables.HasTablesAvailable().Get(); };
    // A single burger is enough while the table has trash. Otherwise the player would be sent to
    // throw that burger away, although the counter still has room for it.
    const auto canBringEnough = [&]
    { return CanBringBurgers() && (hands.Count() >= BurgersAtOnce || table.HasTrash()); };
    const auto canSell = [&] { return counter.Goods().Amount() > 0; };
    // Evaluated when a lesson is reported, not when the list is built, so the number fits the
    // round at that moment.
    const auto round = [this] { return IsFirstRound() ? 1 : 2; };

    // The order is the priority, roughly from the end of the work back to its start. A player with
    // two burgers and a dirty table goes to the counter while it has room, and to the trash can
    // once it is full. The last lesson is due at all times, so one can always be found. New
    // lessons belong above it, because anything below would never be shown.
    std::vector<Lesson> lessons{
        {"Hire cashier", places.CounterUpgrade,
         [this] { return !IsFirstRound() && _unlocks.CanPay(DudodEvodavConsts::CashierCounterId); },
         [&] { _analytics.SendShowHireCashier(); }},
        {"Collect tips!", places.FirstTableCash,
         [&] { return table.MoneyPile().Amount() > 0 && !table.HasBurgersLeft() && !table.HasTrash(); },
         [&] { _analytics.SendCollectTipsShown(); }},
        {"Bring burger to counter!", places.GetTutorialFor(DudodEvodavConsts::CashierCounterId), canBringEnough,
         [&, round] { _analytics.SendBurgerBroughtToCounterTutorial(round()); }},
        // Any burgers in the player's hands must go too if there is no room for them on the counter: only empty hands
        // can clear a table.
        {"Bring trash to trash can", places.TrashCanTarget,
         [&] { return hands.Type() == Trash || (hands.Count() > 0 && table.HasTrash()); },
         [&] { _analytics.SendCleanupTutorialShown(); }},
        {"Clean table!", places.GetTutorialFor(DudodEvodavConsts::FirstTableId), [&] { return table.HasTrash(); },
         [&] { _analytics.SendPickUpTrashTutorialShown(); }},
        {.Text = "Collect cash",
         .Place = places.CashierCash,
         .IsDue = [&] { return counter.MoneyPile().Amount() > 0 && (isTableTaken() || counter.Goods().Amount() == 0); },
         .Report = [&, round] { _analytics.SendCashierMoneyPickedUpTutorialShown(round()); },
         .IsUnfinished = [&] { return counter.MoneyPile().Amount() > 0; }},
        {.Text = "Wait for customers to finish eating",
         .Place = {},
         .IsDue = isTableTaken,
         .OnBegin = [&, ct] { ShowFirstMeal(ct); }},
        {"Sell burger", places.WorkforceForCounter, [&] { return canSell() && table.SeatedCustomers() == 0; }},
        {"Sell another burger", places.WorkforceForCounter, canSell,
         [&, round] { _analytics.SendBurgerSellingTutorialShown(round()); }},
        {"Pick up two burgers", places.FirstBurgerMachineTarget, [] { return true; },
         [&, round] { _analytics.SendBurgerPickupTutorial(round()); }}};
    // Must be awaited here, not returned: the lambdas refer to locals of this coroutine, which
    // have to live until the last lesson is over.
    co_await Teach(std::move(lessons), [this] { return _record.Level().HasCashier(); }, ct);
}

Task<> WorkLessons::ShowPacking(CancellationToken ct)
{
    // `ShowFirstSales` reports the same pickup event with 1 or 2, so 3 tells this pass apart.
    constexpr int packingPass = 3;
    const TutorialEngine& places = Places();
    const ConversionCounter& packing = *places.PackingCounter;
    const CustomerCounter& window = *places.DriveThruCounter;
    const CarriedLoad& hands = _player.Load();

    // Burgers that are still flying to the table count as delivered. With three there or on their
    // way, one is missing, so one in hand is enough for the lesson that brings them; with none
    // there, two are needed.
    const auto missing = [&packing] { return BurgersInBox - packing.Input().AmountWithIncoming(); };
    const auto hasBox = [&packing] { return packing.Output().Amount() > 0; };

    // Runs backwards from the sale to the burger machine, so the step nearest to the sale wins. If
    // a box is ready while the player holds burgers, they go to the counter if it has room, and
    // otherwise to the trash can.
    std::vector<Lesson> lessons{
        // A worker may bring the box to the window before the player does.
        {"Sell box!", places.WorkforceForDriveThruCounter,
         [&]
         {
             // Covers the box in a worker's hands, on its way to the window, lying there and being
             // handed over, so that the lesson does not fall back to an earlier step between these
             // stages.
             return window.Goods().AmountWithIncoming() > 0 || _sales.IsHandingOverBoxes() ||
                    _workers.IsAnyCarrying(BurgerBox);
         },
         [&] { _analytics.SendBurgerBoxSellingTutorialShown(); }},
        {"Bring it to the counter!", places.GetTutorialFor(DudodEvodavConsts::DriveThruCounterId),
         [&] { return hands.Type() == BurgerBox; }, [&] { _analytics.SendBurgerBoxBroughtToCounterTutorial(); }},
        // The player can take the box only with empty hands.
        {"Bring burger to counter!", places.GetTutorialFor(DudodEvodavConsts::CashierCounterId),
         [this, hasBox] { return hasBox() && CanBringBurgers(); }},
        {"Bring trash to trash can", places.TrashCanTarget,
         [&, hasBox] { return hands.Type() == Trash || (hands.Count() > 0 && hasBox()); }},
        {"Pick up a burger package!", places.GetTutorialFor(DudodEvodavConsts::PackingTableId), hasBox,
         [&] { _analytics.SendBurgerBoxPickupTutorial(); }},
        {"Wait for Burger Package to be finished!", places.PackingCounterTarget, [missing] { return missing() <= 0; }},
        {"Bring 4 burgers to packaging table!", places.PackingCounterTarget,
         [&, missing] { return hands.Type() == Burger && hands.Count() >= std::min(BurgersAtOnce, missing()); },
         [&] { _analytics.SendBurgerBroughtToPackingCounterTutorial(); }},
        {"Pick up burgers", places.FirstBurgerMachineTarget, [] { return true; },
         [&] { _analytics.SendBurgerPickupTutorial(packingPass); }}};
    co_await Teach(std::move(lessons), [this] { return _record.Level().HasSoldBurgerBox; }, ct);
}

Task<> WorkLessons::PointAtWork(CancellationToken ct)
{
    // Has no exit of its own; it ends when the wait below is cancelled.
    while (true)
    {
        Shared::WaypointGuideTarget& work = NextWork();
        // Lives for one pass of the loop, so the old waypoint is gone before the next one appears.
        const auto waypoint = _guide.PointAt(work);
        // Compares addresses, so two targets are the same work only if they are the same object. A
        // change shorter than the settling time does not move the waypoint.
        co_await WaitUntilSettled([&] { return &NextWork() != &work; }, ct);
    }
}

Shared::WaypointGuideTarget& WorkLessons::NextWork() const
{
    constexpr int cashWorthTheWay = 10;
    const TutorialEngine& places = Places();
    const CarriedLoad& hands = _player.Load();
    const PileOfThings& burgers = places.CashierCounter->Goods();
    const auto piles = FindAllInScenes<MoneyProvider>(Search::Active);
    // The scenes must hold at least one active `MoneyProvider`, because the maximum of an empty
    // range is undefined.
    const MoneyProvider& cash = *std::ranges::max(piles, {}, &MoneyProvider::Amount);
    const auto dirty = std::ranges::find_if(_tables.Tables(), &CustomerTable::HasTrash);
    // Also guards the use of `dirty` further down, which may be the end of the list when no table
    // has trash.
    const bool areSeatsMissing = dirty != _tables.Tables().end() && !_tables.HasTablesAvailable().Get();

    if (CanBringBurgers())
    {
        return *places.GetTutorialFor(DudodEvodavConsts::CashierCounterId);
    }
    // Only empty hands can clear a table.
    if (hands.Type() == Trash || (hands.Count() > 0 && areSeatsMissing))
    {
        return *places.TrashCanTarget;
    }
    // A small sum is worth the way only when the counter is full. With 3 in the richest pile and
    // room for burgers, the player is sent elsewhere; with a full counter, or with 10 in the pile,
    // to the cash.
    if (cash.Amount() >= cashWorthTheWay || (cash.Amount() > 0 && burgers.Room() == 0))
    {
        return *cash.Get<Shared::WaypointGuideTarget>();
    }
    if (areSeatsMissing)
    {
        return *(*dirty)->GetNode().GetAbove<Shared::WaypointGuideTarget>(Search::Active);
    }
    return *places.FirstBurgerMachineTarget;
}

TutorialEngine& WorkLessons::Places() const
{
    // Call this only between `TutorialGuide::Setup` and the end of the scene, because the pointer
    // is not checked.
    return *_guide.Places();
}

bool WorkLessons::CanBringBurgers() const
{
    const TutorialEngine& places = Places();
    return _player.Load().Type() == Burger && places.CashierCounter->Goods().Room() > 0 &&
           !_guide.IsPlayerOn(*places.GetTutorialFor(DudodEvodavConsts::CashierCounterId));
}

bool WorkLessons::IsFirstRound() const
{
    return !_record.Level().IsUnlocked(DudodEvodavConsts::FirstCleaningFlagId);
}

void WorkLessons::ShowFirstMeal(CancellationToken ct)
{
    if (IsFirstRound())
    {
        // Shortens the first meal, because a new player has nothing to do but watch. If more than a fifth of the time
        // for a burger has passed, that time starts again instead.
        Places().FirstTable->TickTime(CustomerTable::TableTickInterval * 0.8);
        // Not awaited, so the lesson keeps watching the restaurant while the camera moves.
        _guide.ZoomTo(Places().FirstTable->GetNode(), {.Before = 0.05, .Stay = 2.2, .After = 0.2}, std::move(ct))
            .Forget();
    }
}

Task<> WorkLessons::Teach(std::vector<Lesson> lessons, TutorialGuide::Condition isOver, CancellationToken ct)
{
    // Searches anew at each call, because the conditions change while a lesson is shown. The
    // iterators stay valid only as long as no lesson is added to or removed from the list.
    const auto due = [&lessons]
    { return std::ranges::find_if(lessons, [](const auto& each) { return each.IsDue(); }); };
    while (!isOver())
    {
        const auto lesson = due();
        // `isOver` ends even an unfinished lesson. "Collect cash" shows why the rest is needed: it
        // begins when no table is free, and would vanish when a table becomes free, although cash
        // still lies there. `IsUnfinished` holds it until the pile is empty.
        const auto isPast = [&]
        { return isOver() || (due() != lesson && !(lesson->IsUnfinished && lesson->IsUnfinished())); };
        _guide.Say(lesson->Text);
        // Comes after `Say`, which would reset the side of the text. A lesson without a place gets
        // an empty scope.
        const auto waypoint = lesson->Place ? _guide.PointAt(*lesson->Place) : Utils::Scope{};
        // Taking the function out of the lesson makes it run once, however often the lesson
        // returns.
        if (const auto begin = std::exchange(lesson->OnBegin, nullptr))
        {
            begin();
        }
        co_await WaitUntilSettled(isPast, ct);
        // Mere waiting is no achievement, so it gets no sound.
        if (lesson->Place)
        {
            _guide.TutorialStepCompleted();
        }
        // Runs each time the lesson ends, so a lesson that returns is reported again.
        if (lesson->Report)
        {
            lesson->Report();
        }
    }
    _guide.HideText();
}
}
