#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(WaypointGuideCompassUIRoot, UIRoot, _targetPrefab, _targetContainer, _areas.TargetMinLocation,
          _areas.TargetMaxLocation, _areas.FadeMinLocation, _areas.FadeMaxLocation, Optional(_areas.KeepOutLocation))

void WaypointGuideCompassUIRoot::Init()
{
    const WaypointTargets* const targets = Handle().ActiveTargets.get();
    if (!targets)
    {
        LogWarning("No active targets setup for WaypointGuideCompassUIRoot");
        return;
    }
    for (const auto& target : *targets)
    {
        AddMarker(target);
    }
    targets->Added.Subscribe(this, [this](int, const auto& target) { AddMarker(target); });
    targets->Removed.Subscribe(this, [this](int, const auto& target) { RemoveMarker(target); });
}

void WaypointGuideCompassUIRoot::AddMarker(const Ref<IWaypointGuideTarget>& target)
{
    if (target && !_targetInstances.contains(target))
    {
        WaypointGuideCompassUITarget& marker = _targetPrefab.Instantiate(*_targetContainer);
        marker.Setup(*target, _areas, Handle().Cameras, Handle().Crowd);
        _targetInstances[target] = marker.GetNode();
    }
}

void WaypointGuideCompassUIRoot::RemoveMarker(const Ref<IWaypointGuideTarget>& target)
{
    if (const auto marker = _targetInstances.extract(target); marker && marker.mapped())
    {
        Destroy(*marker.mapped());
    }
}
}
