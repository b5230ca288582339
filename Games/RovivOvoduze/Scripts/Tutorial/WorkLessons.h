#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"

#include <string>

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class PlayerController;
class RestaurantRecord;
class RovivOvoduzeAnalyticsController;
class TableController;
class TutorialEngine;

// The steps of the tutorial that teach the daily work. They need a scene with a `TutorialEngine`.
class WorkLessons final : public Service
{
public:
    WorkLessons(TutorialGuide& guide, RestaurantRecord& record, PlayerController& player, TableController& tables,
                RovivOvoduzeAnalyticsController& analytics);

    Task<> ShowStartingMoney(CancellationToken ct);
    // From the grill to the cash. `pass` is only reported.
    Task<> ShowGameBasics(int pass, CancellationToken ct);
    Task<> ShowCleaning(CancellationToken ct);
    Task<> ShowHireCashier(CancellationToken ct);
    // From the grill to the car.
    Task<> ShowPacking(CancellationToken ct);

private:
    TutorialEngine& Places() const;
    TutorialGuide::Condition HasEmptyHands() const;
    TutorialGuide::Condition Carries(CarryableItemType type, int fewest) const;
    Task<bool> Teach(std::string text, Ref<Shared::WaypointGuideTarget> target, TutorialGuide::Condition isDone,
                     CancellationToken ct);
    Task<> ShowPickUpBurger(std::string text, int count, CancellationToken ct);
    Task<> ShowSellBurger(int pass, CancellationToken ct);

    TutorialGuide& _guide;
    RestaurantRecord& _record;
    PlayerController& _player;
    TableController& _tables;
    RovivOvoduzeAnalyticsController& _analytics;
};
}
