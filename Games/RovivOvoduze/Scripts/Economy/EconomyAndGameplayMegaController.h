#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RovivOvoduze
{
class BoostsController;
class CustomersController;
class EconomyEngine;
class MealsController;
class PadPayments;
class PileTraffic;
class PlayerController;
class PowerupsController;
class RestaurantRecord;
class RestaurantSounds;
class SalesController;
class TimeScaleController;
class UnlocksController;

// Restores the saved restaurant in the scene, and runs its tick.
class EconomyAndGameplayMegaController final : public Service
{
public:
    EconomyAndGameplayMegaController(CustomersController& customers, RestaurantRecord& record, PlayerController& player,
                                     UnlocksController& unlocks, PadPayments& payments, PileTraffic& traffic,
                                     SalesController& sales, MealsController& meals,
                                     Shared::ISceneEnginesController& sceneEngines, PowerupsController& powerups,
                                     BoostsController& boosts, TimeScaleController& timeScale,
                                     RestaurantSounds& sounds);

    // All that begins here ends with `run`. Throws if the scene has no `EconomyEngine`.
    Task<> SetupAfterSceneLoad(CancellationToken run);
    void SetupPlayerInLevel(CancellationToken run);
    // Ticks ten times a second, whatever the frame rate, until `ct` is cancelled.
    Task<> Gameloop(CancellationToken ct);

private:
    void Tick(TimeSpan delta, const CancellationToken& ct);
    void ProduceBurgers(TimeSpan delta);
    // Adds what a damaged record lacks although the counters are built: the entrance, the flag for a hired cashier, and
    // the flags that let guests and cars come.
    void MendUnlocks();
    // Lays out the starting money in the first run. In later runs, adds only what a damaged record lacks for the first
    // items.
    void GiveStartingMoney();
    int CostOfFirstItems() const;

    CustomersController& _customers;
    RestaurantRecord& _record;
    PlayerController& _player;
    UnlocksController& _unlocks;
    PadPayments& _payments;
    PileTraffic& _traffic;
    SalesController& _sales;
    MealsController& _meals;
    Shared::ISceneEnginesController& _sceneEngines;
    PowerupsController& _powerups;
    BoostsController& _boosts;
    TimeScaleController& _timeScale;
    RestaurantSounds& _sounds;
    Ref<EconomyEngine> _engine;
};
}
