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

// Puts the saved restaurant into the scene, and lets it run.
class EconomyAndGameplayMegaController final : public Service
{
public:
    EconomyAndGameplayMegaController(CustomersController& customers, RestaurantRecord& record, PlayerController& player,
                                     UnlocksController& unlocks, PadPayments& payments, PileTraffic& traffic,
                                     SalesController& sales, MealsController& meals,
                                     Shared::ISceneEnginesController& sceneEngines, PowerupsController& powerups,
                                     BoostsController& boosts, TimeScaleController& timeScale,
                                     RestaurantSounds& sounds);

    // What it begins ends with `run`. The scene must have an `EconomyEngine`.
    Task<> SetupAfterSceneLoad(CancellationToken run);
    void SetupPlayerInLevel(CancellationToken run);
    // Ten ticks in a second at every frame rate, until it is cancelled.
    Task<> Gameloop(CancellationToken ct);

private:
    void Tick(TimeSpan delta, const CancellationToken& ct);
    void ProduceBurgers(TimeSpan delta);
    // A damaged record may have a counter to which nobody can come, or lack a flag that nothing would set again.
    void MendUnlocks();
    // Once; later only as much as a damaged record lacks for the first items.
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
