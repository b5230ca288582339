#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <string_view>

namespace Corvalenta
{
struct AudioClip;
class FieldVisitor;
}

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class ConversionCounter;
class CustomerCounter;
class CustomerTable;
class PileOfThings;

// Marks an item that the tutorial can point at. The same node must have the item and a waypoint.
class TutorialWaypointBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& UnlockId() const;
};

// The places in the scene that the tutorial leads to, and the stations that it watches.
class TutorialEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Null for an item that has no waypoint.
    Shared::WaypointGuideTarget* GetTutorialFor(std::string_view id) const;

    Ref<Shared::WaypointGuideTarget> WorkforceForCounter;
    Ref<Shared::WaypointGuideTarget> WorkforceForDriveThruCounter;
    Ref<Shared::WaypointGuideTarget> CounterUpgrade;
    Ref<Shared::WaypointGuideTarget> TrashCanTarget;
    Ref<Shared::WaypointGuideTarget> StartingMoney;
    Ref<PileOfThings> StartingMoneyPile;
    Ref<Shared::WaypointGuideTarget> FirstBurgerMachineTarget;
    Ref<Shared::WaypointGuideTarget> CashierCash;
    Ref<CustomerCounter> CashierCounter;
    Ref<CustomerCounter> DriveThruCounter;
    Ref<Shared::WaypointGuideTarget> FirstTableCash;
    Ref<CustomerTable> FirstTable;
    Ref<Shared::WaypointGuideTarget> PackingCounterTarget;
    Ref<ConversionCounter> PackingCounter;
    Asset<AudioClip> StepCompletionSound;
};
}
