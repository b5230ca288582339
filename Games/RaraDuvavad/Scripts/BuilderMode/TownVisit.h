#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"

namespace Corvalenta::RaraDuvavad
{
// The state that the controller, the scene and the screen share during one visit to the town.
struct TownVisit
{
    bool CanAffordBuilding() const { return WoodAmount.Get() >= BuildingCost.Get(); }

    const BuilderModeConfig& Config;
    // Sorted by the time at which they were built or last moved.
    ReactiveList<BuilderModeBuildingData> Buildings{};
    Property<int> WoodAmount{0};
    // The price of the next building.
    ReadOnlyProperty<int> BuildingCost = ToProperty(
        Map(Buildings.Count(), [&config = Config](int count) { return config.GetBuildingCostForIndex(count); }));
    Property<bool> IsInEditMode{false};
    Property<bool> ShowBuildUI{true}; // false while the guide greets the player, and if the visit begins with editing
    Property<bool> ShowEditUI{true};  // false while the guide explains how to drag houses
};
}
