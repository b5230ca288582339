/*
 * Brings the saved restaurant back to life in the scene and then drives it with a fixed tick.
 * Setup wires the services to the scene's `EconomyEngine`, repairs the record, applies the
 * unlocks, fills the piles and lastly tops up the starting money, each step relying on the ones
 * before. `SetupPlayerInLevel` and `Gameloop` need that engine, so they may run only after setup.
 * Each tick hands the same scaled time to grills, sales, meals, power-ups and customers, in that
 * order.
 */
#include "Games/RovivOvoduze/Scripts/Economy/EconomyAndGameplayMegaController.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/Boosters/PowerupsController.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyEngine.h"
#include "Games/RovivOvoduze/Scripts/Economy/SalesController.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileTraffic.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/MealsController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <array>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
constexpr double TickSeconds = 0.1;
constexpr float HearingDistance = 5; // between the player and a grill

// What the starting money buys. The restaurant earns nothing before all of them are built.
constexpr std::array FirstItems{DudodEvodavConsts::EntranceId, DudodEvodavConsts::FirstTableId,
                                DudodEvodavConsts::FirstGrillId, DudodEvodavConsts::CashierCounterId};
}

EconomyAndGameplayMegaController::EconomyAndGameplayMegaController(
    CustomersController& customers, RestaurantRecord& record, PlayerController& player, UnlocksController& unlocks,
    PadPayments& payments, PileTraffic& traffic, SalesController& sales, MealsController& meals,
    Shared::ISceneEnginesController& sceneEngines, PowerupsController& powerups, BoostsController& boosts,
    TimeScaleController& timeScale, RestaurantSounds& sounds)
    : _customers(customers),
      _record(record),
      _player(player),
      _unlocks(unlocks),
      _payments(payments),
      _traffic(traffic),
      _sales(sales),
      _meals(meals),
      _sceneEngines(sceneEngines),
      _powerups(powerups),
      _boosts(boosts),
      _timeScale(timeScale),
      _sounds(sounds)
{
}

Task<> EconomyAndGameplayMegaController::SetupAfterSceneLoad(CancellationToken run)
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<EconomyEngine>();
    co_await _unlocks.Setup(run);
    co_await _sounds.Load(run);
    _record.UpdateGameCurrencyFromSaveState();
    _traffic.Setup(run);
    _payments.Setup(run);
    _engine->Setup(_traffic);
    _powerups.Setup(*_engine, run);
    _boosts.Setup(run);

    // Comes before the unlocked content is updated, so that repaired unlocks appear in the scene
    // in this same run.
    MendUnlocks();
    // Subscribed before the first update below, so that the engine does not miss an `Updated`
    // raised by it.
    _unlocks.Updated.Subscribe(_engine.Get(), &EconomyEngine::UpdateWays);
    // Must come before `SetupPiles`: it gives the piles their capacities, to which the saved counts are clamped.
    _unlocks.UpdateUnlockedContent();
    _engine->SetupPiles(*_record.Level().PileCounts);
    // Must follow `SetupPiles`: it counts the money already lying in the pile, and `SetupPiles`
    // would overwrite what it adds.
    GiveStartingMoney();
}

void EconomyAndGameplayMegaController::SetupPlayerInLevel(CancellationToken run)
{
    // A restaurant whose cashier counter is built starts the player inside; otherwise he starts at
    // the point for a new game.
    const bool isOpen = _record.Level().IsUnlocked(DudodEvodavConsts::CashierCounterId);
    _player.SetupPlayer(_engine->StartSpawnPoint(isOpen), std::move(run));
}

Task<> EconomyAndGameplayMegaController::Gameloop(CancellationToken ct)
{
    // The loop has no end condition of its own. The first tick comes at once, before any wait.
    for (Beat beat;; co_await beat.Next(TickSeconds))
    {
        // The time scale is read anew for each tick. At a scale of 2, a tick still comes every 0.1
        // seconds but counts as 0.2, and at 0 it passes no time.
        Tick(TimeSpan::FromSeconds(TickSeconds) * _timeScale.TimeScale().Get(), ct);
    }
}

void EconomyAndGameplayMegaController::Tick(TimeSpan delta, const CancellationToken& ct)
{
    ProduceBurgers(delta);
    _sales.Tick(*_engine, delta, ct);
    _meals.FeedTables(delta);
    _powerups.Tick(delta);
    // Comes last, so guests and cars that are spawned or moved up here are first seen by the sales
    // in the next tick.
    _customers.RunGameloop(delta);
}

void EconomyAndGameplayMegaController::ProduceBurgers(TimeSpan delta)
{
    for (ItemProvider* grill : _engine->Grills())
    {
        // An inactive grill is skipped before its timer is touched, so it gathers no time while it
        // is locked.
        if (!grill->IsActive() || !grill->TickTime(delta))
        {
            continue;
        }
        // The timer has already run, so a burger that is due while the pile is full is lost, not
        // made up for later.
        if (grill->Pile().Room() > 0)
        {
            grill->Pile().Add(1);
            if (glm::distance(grill->GetNode().Position(), _player.PlayerPosition()) < HearingDistance)
            {
                _sounds.Play(&SoundsConfig::SizzleSound);
            }
        }
        // Also done when the pile was full, so the record gets the present count each time the
        // grill is due.
        _record.Apply(grill->Pile().SaveCommand());
    }
}

void EconomyAndGameplayMegaController::MendUnlocks()
{
    const RovivOvoduzeLevel& level = _record.Level();
    if (level.IsUnlocked(DudodEvodavConsts::CashierCounterId))
    {
        if (!level.IsUnlocked(DudodEvodavConsts::EntranceId))
        {
            _record.Apply(UnlockItemSaveStateCommand{DudodEvodavConsts::EntranceId});
        }
        if (level.HasCashier() && !level.IsUnlocked(DudodEvodavConsts::CashierUnlockId))
        {
            _record.Apply(UnlockItemSaveStateCommand{DudodEvodavConsts::CashierUnlockId});
        }
        // `RunGameloop` lets no guests come without this flag. It is worked out from the counter
        // at every setup, which is why it needs no save of its own; the flag for cars below works
        // alike.
        _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasUnlockedCustomers}, SerializationTime::Never);
    }
    if (level.IsUnlocked(DudodEvodavConsts::DriveThruCounterId))
    {
        _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasUnlockedCarCustomers}, SerializationTime::Never);
    }
}

void EconomyAndGameplayMegaController::GiveStartingMoney()
{
    PileOfThings& pile = _engine->InitialMoneyPile();
    const bool isFirstRun = !_record.Level().HasBeenGivenInitialMoney;
    // Later runs add only the gap between the open costs and the money at hand. With 60 still to
    // pay, 25 owned and 10 in the pile, 25 is added. The saturated sum keeps a huge balance from
    // overflowing into a negative number, which would look like a shortage.
    const int amount = isFirstRun
                           ? DudodEvodavConsts::StartingMoneyAmount
                           : CostOfFirstItems() - Utils::AddSaturated(_record.Level().GameCurrency, pile.Amount());
    if (amount > 0)
    {
        pile.Add(amount);
        // The pile is recorded before the mark, so a save prompted by the mark already holds the
        // money. The other way round, a first run could be saved as paid without it.
        _record.Apply(pile.SaveCommand(), SerializationTime::Never);
        _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasBeenGivenInitialMoney});
    }
}

int EconomyAndGameplayMegaController::CostOfFirstItems() const
{
    int cost = 0;
    for (const char* id : FirstItems)
    {
        // If the costs are not there, the sum stays 0 and a later run adds nothing.
        if (_unlocks.Costs() && !_record.Level().IsUnlocked(id))
        {
            // Cut off at 0 for each item, so that money overspent on one does not hide what
            // another still needs. With 100 less 30 spent and 50 less 60 spent, the result is 70,
            // not 60.
            cost += std::max(0, _unlocks.Costs()->NextCostFor(id, 0).value_or(0) - _record.Level().SpentOn(id));
        }
    }
    return cost;
}
}
