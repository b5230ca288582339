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

// The part of the tutorial that teaches the daily work. It needs a scene with a `TutorialEngine`.
// What it says follows from how the restaurant is at that moment, not from what was said before: the program may have
// been ended anywhere, workers lend a hand, and the player may do something else first.
class WorkLessons final : public Service
{
public:
    WorkLessons(TutorialGuide& guide, RestaurantRecord& record, PlayerController& player, TableController& tables,
                RovivOvoduzeAnalyticsController& analytics, SalesController& sales, UnlocksController& unlocks,
                WorkerController& workers);

    Task<> ShowStartingMoney(CancellationToken ct);
    // From the grill to the clean table, again and again until the cashier has been hired.
    Task<> ShowFirstSales(CancellationToken ct);
    // From the grill to the car.
    Task<> ShowPacking(CancellationToken ct);

private:
    struct Lesson
    {
        std::string Text;
        Ref<Shared::WaypointGuideTarget> Place; // none where he has to wait
        TutorialGuide::Condition IsDue;
        std::function<void()> Report{};
        std::function<void()> OnBegin{}; // the first time
    };

    TutorialEngine& Places() const;
    // Nobody has emptied a table yet.
    bool IsFirstRound() const;
    void ShowFirstMeal(CancellationToken ct);
    // Always the first lesson that is due, of which there must be one.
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
