#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"

#include <functional>
#include <string>
#include <vector>

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class PlayerController;
class RestaurantRecord;
class RovivOvoduzeAnalyticsController;
class SalesController;
class TableController;
class TutorialEngine;
class UnlocksController;
class WorkerController;

// The part of the tutorial that teaches the daily work. It needs a scene with a `TutorialEngine`. Each lesson is chosen
// by the restaurant's current state, not by what was taught before: the game may have been closed at any point, workers
// help, and the player may do something else first.
class WorkLessons final : public Service
{
public:
    WorkLessons(TutorialGuide& guide, RestaurantRecord& record, PlayerController& player, TableController& tables,
                RovivOvoduzeAnalyticsController& analytics, SalesController& sales, UnlocksController& unlocks,
                WorkerController& workers);

    Task<> ShowStartingMoney(CancellationToken ct);
    // Teaches the way from the grill to the clean table, again and again until the cashier has been hired.
    Task<> ShowFirstSales(CancellationToken ct);
    // Teaches the way from the grill to the car at the drive-thru.
    Task<> ShowPacking(CancellationToken ct);
    // Points at one thing after the other that brings in money, until it is cancelled.
    Task<> PointAtWork(CancellationToken ct);

private:
    struct Lesson
    {
        std::string Text;
        Ref<Shared::WaypointGuideTarget> Place; // empty if the player has nothing to do but wait
        TutorialGuide::Condition IsDue;
        std::function<void()> Report{};
        std::function<void()> OnBegin{}; // called the first time that the lesson is shown
        // Once begun, the lesson stays while this is true, whatever else is due.
        TutorialGuide::Condition IsUnfinished{};
    };

    TutorialEngine& Places() const;
    // False for a player who stands at the counter: it takes burgers only from one who comes to it, so whoever has
    // waited there for room must leave it first.
    bool CanBringBurgers() const;
    // True until the player has taken trash to the trash can for the first time.
    bool IsFirstRound() const;
    void ShowFirstMeal(CancellationToken ct);
    Shared::WaypointGuideTarget& NextWork() const;
    // Shows the first lesson that is due, until `isOver`. At any time at least one lesson must be due.
    Task<> Teach(std::vector<Lesson> lessons, TutorialGuide::Condition isOver, CancellationToken ct);

    TutorialGuide& _guide;
    RestaurantRecord& _record;
    PlayerController& _player;
    TableController& _tables;
    RovivOvoduzeAnalyticsController& _analytics;
    SalesController& _sales;
    UnlocksController& _unlocks;
    WorkerController& _workers;
};
}
