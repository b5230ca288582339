/*
 * Declares the service that carries out what the pile triggers ask for through `IPileHandler`.
 * Each public call settles who carries and passes on to a private coroutine with a copy of the
 * run's token. `Setup` therefore has to come before the first move.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"

namespace Corvalenta::Application
{
class IMissionSystemController;
}

namespace Corvalenta::RovivOvoduze
{
class ICarrier;
class PlayerController;
class RestaurantRecord;
class RestaurantSounds;
class RovivOvoduzeAnalyticsController;
class UnlocksController;

// Moves goods and money between piles and hands, step by step, and records the counts with each step.
class PileTraffic final : public Service, public IPileHandler
{
public:
    PileTraffic(RestaurantRecord& record, PlayerController& player, UnlocksController& unlocks,
                RestaurantSounds& sounds, Application::IMissionSystemController& missions,
                RovivOvoduzeAnalyticsController& analytics);

    // All moves end with `run`.
    void Setup(CancellationToken run) { _run = std::move(run); }

    Task<> Collect(ItemProvider& provider, ICarrier* worker) override;
    Task<> Deposit(ItemSink& sink, ICarrier* worker) override;
    Task<> CollectMoney(MoneyProvider& provider) override;

private:
    // The carrier is already resolved here, so these treat player and worker alike and ask
    // `IsPlayer` only for what concerns the player alone.
    Task<> TakeItems(ItemProvider& provider, ICarrier& carrier, CancellationToken ct);
    Task<> PutItems(ItemSink& sink, ICarrier& carrier, CancellationToken ct);
    Task<> TakeMoney(MoneyProvider& provider, CancellationToken ct);

    // The service owns none of these. They must outlive it and the moves still running.
    RestaurantRecord& _record;
    PlayerController& _player;
    UnlocksController& _unlocks;
    RestaurantSounds& _sounds;
    Application::IMissionSystemController& _missions;
    RovivOvoduzeAnalyticsController& _analytics;
    // Replacing it affects only moves that start afterwards.
    CancellationToken _run;
};
}
