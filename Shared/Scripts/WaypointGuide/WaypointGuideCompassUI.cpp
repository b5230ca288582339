#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UIElementIdentifier.h"

#include <algorithm>
#include <optional>

namespace Corvalenta::Shared
{
namespace
{
constexpr const char* SideButtonId = "SideButton";
constexpr float MarkerRoom = 100; // from the middle of a marker to its tip, and some air
constexpr double SecondsBetweenLooks = 0.5;
}

COMPONENT(WaypointGuideCompassUIRoot, UIRoot, _targetPrefab, _targetContainer, _areas.TargetMinLocation,
          _areas.TargetMaxLocation, _areas.FadeMinLocation, _areas.FadeMaxLocation, Optional(_areas.KeepOutLocation))

void WaypointGuideCompassUIRoot::Init()
{
    if (_areas.KeepOutLocation)
    {
        KeepClearOfSideButtons().Forget();
    }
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

// Offers come and go below the games button, and markers take the room that they leave.
Task<> WaypointGuideCompassUIRoot::KeepClearOfSideButtons()
{
    auto& corner = *_areas.KeepOutLocation->Get<UIElement>();
    while (true)
    {
        std::optional<float> lowest;
        for (const UIElementIdentifier* const button : UIElementIdentifier::FindAll(SideButtonId))
        {
            if (button->GetNode().IsActive())
            {
                const float bottom = button->Get<UIElement>()->ScreenRect().Min.y;
                lowest = std::min(bottom, lowest.value_or(bottom));
            }
        }
        if (lowest)
        {
            corner.SetScreenPosition({corner.ScreenCenter().x, *lowest});
            corner.SetAnchoredPosition(corner.AnchoredPosition() - Vector2{0, MarkerRoom});
        }
        co_await Delay(SecondsBetweenLooks, TimeBase::Unscaled);
    }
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
