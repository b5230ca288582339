#include "Games/RovivOvoduze/Scripts/Tutorial/WorkLessons.h"

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::RovivOvoduze
{
WorkLessons::WorkLessons(TutorialGuide& guide, RestaurantRecord& record, PlayerController& player,
                         TableController& tables, RovivOvoduzeAnalyticsController& analytics)
    : _guide(guide), _record(record), _player(player), _tables(tables), _analytics(analytics)
{
}

Task<> WorkLessons::ShowStartingMoney(CancellationToken ct)
{
    // He may have paid some of it in before he has picked up the rest.
    const auto isDone = [this]
    {
        return _record.Level().GameCurrency >= DudodEvodavConsts::StartingMoneyAmount ||
               _record.Level().IsUnlocked(DudodEvodavConsts::EntranceId);
    };
    if (co_await Teach("Pick up the money!", Places().StartingMoney, isDone, ct))
    {
        _analytics.SendMoneyCollectedTutorial();
    }
}

Task<> WorkLessons::ShowGameBasics(int pass, CancellationToken ct)
{
    co_await ShowPickUpBurger("Pick up two burgers", pass, ct);
    if (co_await Teach("Bring burger to counter!", Places().GetTutorialFor(DudodEvodavConsts::CashierCounterId),
                       HasEmptyHands(), ct))
    {
        _analytics.SendBurgerBroughtToCounterTutorial(pass);
    }
    co_await ShowSellBurger(pass, ct);
    if (co_await Teach(
            "Collect cash", Places().CashierCash, [this] { return Places().CashierMoneyPile->Amount() == 0; }, ct))
    {
        _analytics.SendCashierMoneyPickedUpTutorialShown(pass);
    }
}

Task<> WorkLessons::ShowCleaning(CancellationToken ct)
{
    CustomerTable& table = *Places().FirstTable;
    _guide.Say("Wait for customers to finish eating");
    if (Shared::WaypointGuideTarget* const waypoint = Places().GetTutorialFor(DudodEvodavConsts::FirstTableId))
    {
        // The first meal is hurried along.
        table.TickTime(CustomerTable::TableTickInterval * 0.8);
        co_await _guide.ZoomTo(waypoint->GetNode(), {0.05, 2.2, 0.2}, ct);
        co_await WaitUntil([this] { return _tables.TablesWithBurgers() == 0; });
        co_await _guide.Lead("Clean table!", waypoint, Carries(CarryableItemType::Trash, 1), ct);
        _analytics.SendPickUpTrashTutorialShown();
    }
    _guide.TutorialStepCompleted();
    if (co_await Teach(
            "Collect tips!", Places().FirstTableCash, [&table] { return table.MoneyPile().Amount() == 0; }, ct))
    {
        _analytics.SendCollectTipsShown();
    }
    if (co_await Teach("Bring trash to trash can", Places().TrashCanTarget, HasEmptyHands(), ct))
    {
        _analytics.SendCleanupTutorialShown();
    }
}

Task<> WorkLessons::ShowHireCashier(CancellationToken ct)
{
    if (co_await Teach(
            "Hire cashier", Places().CounterUpgrade,
            [this] { return _record.Level().IsHigherThanLevel(DudodEvodavConsts::CashierCounterId, 1); }, ct))
    {
        _analytics.SendShowHireCashier();
    }
}

Task<> WorkLessons::ShowPacking(CancellationToken ct)
{
    constexpr int burgersInBox = 4;
    const ConversionCounter& packing = *Places().PackingCounter;
    co_await ShowPickUpBurger("Pick up burgers", 3, ct);
    if (co_await Teach(
            "Bring 4 burgers to packaging table!", Places().PackingCounterTarget,
            [&packing] { return packing.StoredItems() + packing.Input().Amount() >= burgersInBox; }, ct))
    {
        _analytics.SendBurgerBroughtToPackingCounterTutorial();
    }
    _guide.Say("Wait for Burger Package to be finished!");
    co_await First(packing.Output().ReactiveCount(), [](int boxes) { return boxes > 0; });
    if (co_await Teach("Pick up a burger package!", Places().GetTutorialFor(DudodEvodavConsts::PackingTableId),
                       Carries(CarryableItemType::BurgerBox, 1), ct))
    {
        _analytics.SendBurgerBoxPickupTutorial();
    }
    if (co_await Teach("Bring it to the counter!", Places().GetTutorialFor(DudodEvodavConsts::DriveThruCounterId),
                       HasEmptyHands(), ct))
    {
        _analytics.SendBurgerBoxBroughtToCounterTutorial();
    }
    if (co_await Teach(
            "Sell box!", Places().WorkforceForDriveThruCounter, [this] { return _record.Level().HasSoldBurgerBox; },
            ct))
    {
        _analytics.SendBurgerBoxSellingTutorialShown();
    }
}

TutorialEngine& WorkLessons::Places() const
{
    return *_guide.Places();
}

TutorialGuide::Condition WorkLessons::HasEmptyHands() const
{
    return [this] { return _player.Load().Count() == 0; };
}

TutorialGuide::Condition WorkLessons::Carries(CarryableItemType type, int fewest) const
{
    return [this, type, fewest] { return _player.Load().Type() == type && _player.Load().Count() >= fewest; };
}

Task<bool> WorkLessons::Teach(std::string text, Ref<Shared::WaypointGuideTarget> target,
                              TutorialGuide::Condition isDone, CancellationToken ct)
{
    const bool isTaught = co_await _guide.Lead(std::move(text), std::move(target), std::move(isDone), ct);
    if (isTaught)
    {
        _guide.TutorialStepCompleted();
    }
    co_return isTaught;
}

Task<> WorkLessons::ShowPickUpBurger(std::string text, int count, CancellationToken ct)
{
    if (co_await Teach(std::move(text), Places().FirstBurgerMachineTarget, Carries(CarryableItemType::Burger, 2), ct))
    {
        _analytics.SendBurgerPickupTutorial(count);
    }
}

Task<> WorkLessons::ShowSellBurger(int pass, CancellationToken ct)
{
    const int soldBefore = _record.Level().BurgersSold;
    co_await _guide.Lead(
        "Sell burger", Places().WorkforceForCounter,
        [this, soldBefore] { return _record.Level().BurgersSold != soldBefore; }, ct);
    _guide.Say("Sell another burger");
    co_await First(_tables.HasTablesAvailable(), std::logical_not<>{});
    _guide.TutorialStepCompleted();
    _analytics.SendBurgerSellingTutorialShown(pass);
    _guide.HideText();
}
}
