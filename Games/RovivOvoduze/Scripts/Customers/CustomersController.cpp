/*
 * Spawns guests on foot and cars at their own pace, rolls their orders, and leads walk-ins from
 * the line to a table. The scene engines are fetched in `SetupAfterSceneLoad`, which must run
 * before the game loop and the queries, since these use the engines unchecked. After that, time
 * comes in through `RunGameloop`, and the engines report arrivals through events, whose handlers
 * mark the guest or car as waiting and show its order in a bubble. A served guest goes on to a
 * table, and a served car drives off.
 */
#include "Games/RovivOvoduze/Scripts/Customers/CustomersController.h"

#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Games/RovivOvoduze/Scripts/Customers/CustomerEngine.h"
#include "Games/RovivOvoduze/Scripts/Customers/DriveThruEngine.h"
#include "Games/RovivOvoduze/Scripts/Customers/RequestEngine.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
namespace
{
constexpr int MaximumCustomers = 10; // in the line
constexpr double CustomerSpawnSeconds = 2;
constexpr double MoveInLineSeconds = 1.25;
constexpr double CarSpawnSeconds = 10;
constexpr int ServingsOfSingleBurgers = 6; // until more are sold, each new guest wants one burger
constexpr int StarChanceOutOf100 = 50;
constexpr int VipChanceOutOf100 = 2;

// True when the countdown has run out; it then starts again. A countdown that was never started has run out.
bool CountDown(TimeSpan& left, TimeSpan delta, double periodSeconds)
{
    left -= delta;
    const bool isDue = left <= TimeSpan{};
    if (isDue)
    {
        // Restarts from the full period and drops any overshoot, so one long tick makes one guest
        // due, not several.
        left = TimeSpan::FromSeconds(periodSeconds);
    }
    return isDue;
}
}

Customer RollWalkIn(const RovivOvoduzeLevel& level, Random& random)
{
    // The limit is included: the single-burger orders go on while the count is 0 to 6 and end when
    // it reaches 7.
    if (level.BurgersSold <= ServingsOfSingleBurgers)
    {
        return {};
    }
    // The later table is tested first, because a restaurant that owns both must get 2 stars, not
    // 1.
    const int stars = level.IsUnlocked(DudodEvodavConsts::EleventhTableId) ? 2
                      : level.IsUnlocked(DudodEvodavConsts::SecondTableId) ? 1
                                                                           : 0;
    const bool givesStars = random.Int(0, 100) < StarChanceOutOf100;
    const bool isVip = random.Int(0, 100) < VipChanceOutOf100;
    // A VIP orders 10 to 15 burgers and others 1 to 5, so 6 to 9 never come up. Before the second
    // table is unlocked, `stars` is 0 and a lucky star roll changes nothing.
    return {isVip ? random.IntInclusive(10, DudodEvodavConsts::LargestOrder) : random.IntInclusive(1, 5),
            givesStars ? stars : 0};
}

CustomersController::CustomersController(Shared::ISceneEnginesController& sceneEngines, RestaurantRecord& record,
                                         TableController& tables, TimeScaleController& timeScale, Random& random)
    : _sceneEngines(sceneEngines), _record(record), _tables(tables), _timeScale(timeScale), _random(random)
{
}

void CustomersController::SetupAfterSceneLoad(CancellationToken run)
{
    _customers = _sceneEngines.RequireEngineAtSceneRoot<CustomerEngine>();
    _driveThru = _sceneEngines.RequireEngineAtSceneRoot<DriveThruEngine>();
    _requests = _sceneEngines.RequireEngineAtSceneRoot<RequestEngine>();
    _tables.HasTablesAvailable().Subscribe(run, [this](bool isAvailable)
                                           { _requests->CustomerBubble().SetTableAvailable(isAvailable); });
    _tables.HasDirtyTables().Subscribe(run,
                                       [this](bool isDirty) { _requests->CustomerBubble().SetTableDirty(isDirty); });
    // `AtCounter` is what makes `NextCustomerAtCarLane` return the car. Until it arrives, the lane
    // reports nobody to serve.
    _driveThru->CarReachedFrontOfLine.Subscribe(run,
                                                [this](const Ref<CarBehaviour>& car)
                                                {
                                                    car->State = CarState::AtCounter;
                                                    UpdateRequest(*car);
                                                });
    FollowWalkIns(run);
}

void CustomersController::FollowWalkIns(const CancellationToken& run)
{
    _customers->RegisterTimeScale(_timeScale.TimeScale());
    _customers->CustomerReachedFrontOfLine.Subscribe(run,
                                                     [this](const Ref<CustomerBehaviour>& customer)
                                                     {
                                                         customer->State = CustomerState::AtCounter;
                                                         UpdateRequest(*customer);
                                                     });
    _customers->CustomerReachedTable.Subscribe(run,
                                               [this](const Ref<CustomerBehaviour>& customer)
                                               {
                                                   // Runs before the event is raised, so if the table
                                                   // has no seat left, its guests have been told to eat
                                                   // by the time listeners hear of the arrival.
                                                   LetEatIfFull(*customer->Table);
                                                   CustomerReachedTable.Raise(customer);
                                               });
}

void CustomersController::RunGameloop(TimeSpan delta)
{
    const RovivOvoduzeLevel& level = _record.Level();
    if (level.HasUnlockedCustomers)
    {
        // The countdown comes first in the condition, so it runs and restarts even while the
        // restaurant has its 10 guests. When one leaves, the next guest comes at the next due
        // time, not at once.
        if (CountDown(_customerCooldownTime, delta, CustomerSpawnSeconds) &&
            _customers->CustomersCount() < MaximumCustomers)
        {
            _customers->SpawnCustomer(RollWalkIn(level, _random), !level.HasSoldBurger());
        }
        // Has its own timer, so the line keeps moving up when no guest is spawned.
        if (_checkForLineTimer.Tick(delta, TimeSpan::FromSeconds(MoveInLineSeconds)))
        {
            _customers->MoveNextCustomerToWaitAtCounter();
        }
    }
    // Before cars are unlocked, the countdown is not touched. As it was never started, the first
    // car is due on the first tick after the unlock.
    if (level.HasUnlockedCarCustomers && CountDown(_carCustomerSpawnCooldown, delta, CarSpawnSeconds) &&
        !_driveThru->IsQueueFull())
    {
        // Orders are for a single box until one has been sold, then for 1 to 5.
        _driveThru->SpawnCar({level.HasSoldBurgerBox ? _random.IntInclusive(1, 5) : 1});
    }
}

CustomerBehaviour* CustomersController::NextCustomerAtCounter() const
{
    return _customers->CustomerAtFrontOfLine();
}

CarBehaviour* CustomersController::NextCustomerAtCarLane() const
{
    return _driveThru->CustomerAtFrontOfLine();
}

std::vector<CustomerBehaviour*> CustomersController::CustomersAtTable(const CustomerTable& table) const
{
    return _customers->GetCustomersAtTable(table);
}

// `customer` is held by reference across the waits, so it must outlive the task. `burgers` is
// taken by value and stays with the coroutine.
Task<> CustomersController::GiveBurgersToCustomer(CustomerBehaviour& customer, PileItems burgers, CancellationToken ct)
{
    for (const Ref<Node>& burger : burgers)
    {
        // The order, the bubble and the state change before the wait, so other code that runs
        // while a burger is on its way already sees the new count. With two burgers for an order
        // of two, the bubble shows 1, then is set to 0 and hidden in the same step. `Hide` must
        // follow `UpdateRequest`, which turns the bubble on again.
        customer.Order.Fill(1);
        UpdateRequest(customer);
        if (customer.Order.IsOrderFilled())
        {
            _requests->CustomerBubble().Hide();
            customer.State = CustomerState::MovingToTable;
        }
        co_await customer.TakeBurger(burger, ct);
    }
}

void CustomersController::ForwardFirstToTheTable()
{
    const auto tables = _tables.AvailableTables();
    // Pairs compare by guests first, negated so that more guests sort lower, then by table number.
    // Table 4 with one guest gives (-1, 4), table 7 with three gives (-3, 7) and table 5 with
    // three gives (-3, 5), so table 5 is chosen.
    const auto best = std::ranges::min_element(tables, {}, [](const CustomerTable* table)
                                               { return std::pair(-table->SeatedCustomers(), table->TableNumber()); });
    // With no table available, the guest simply stays at the front of the line.
    if (best != tables.end())
    {
        _customers->MoveFirstCustomerToTable(**best);
    }
}

void CustomersController::EmptyTableOfCustomers(CustomerTable& table)
{
    _customers->EmptyTable(table);
    table.EmptyTableOfCustomers();
}

void CustomersController::SpawnCustomerAtTable(CustomerTable& table, int seatIndex, int burgerCount)
{
    _customers->SpawnCustomerAtTable({burgerCount}, table, seatIndex);
    // Guests are restored one at a time, so this check is repeated for each, and eating starts
    // only with the call that fills the last seat.
    LetEatIfFull(table);
}

void CustomersController::UpdateRequest(const CustomerBehaviour& customer)
{
    _requests->CustomerBubble().Show(customer.Order);
}

void CustomersController::UpdateRequest(const CarBehaviour& car)
{
    _requests->DriveThruBubble().Show(car.Order);
}

// `car` must be the one at the window, because `ServeCustomer` sends off whichever car holds the
// front place. The bubble stays hidden until the next car arrives there and shows its own order.
void CustomersController::CarOrderFilled(CarBehaviour& car)
{
    car.State = CarState::Exiting;
    _requests->DriveThruBubble().Hide();
    _driveThru->ServeCustomer();
}

void CustomersController::LetEatIfFull(const CustomerTable& table)
{
    // Guests at a partly filled table wait for company. The last one to sit down starts the meal
    // for the whole table.
    if (!table.HasAvailableSeats())
    {
        for (CustomerBehaviour* customer : CustomersAtTable(table))
        {
            customer->StartEating();
        }
    }
}
}
