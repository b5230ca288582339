/*
 * Fills the compass screen with a marker for each target that is active when the screen opens, and
 * then follows the additions and removals of the shared list. Meanwhile an endless task moves two
 * corner nodes below what the meta screen shows, and the markers read these corners when they
 * place themselves. The handle must have received its list before `Init` runs, otherwise the
 * screen stays without markers.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UIElementIdentifier.h"

#include <algorithm>

namespace Corvalenta::Shared
{
namespace
{
// The `UIElementIdentifier`s of what the meta screen shows at its left and right edge.
constexpr const char* LeftDisplayId = "SideDisplay";
constexpr const char* RightButtonId = "SideButton";
constexpr float MarkerRoom = 100; // from the middle of a marker to its tip, plus a small gap
constexpr double SecondsBetweenLooks = 0.5;
}

COMPONENT(WaypointGuideCompassUIRoot, UIRoot, _targetPrefab, _targetContainer, _areas.TargetMinLocation,
          _areas.TargetMaxLocation, _areas.FadeMinLocation, _areas.FadeMaxLocation,
          Optional(_areas.KeepOutLeftLocation), Optional(_areas.KeepOutRightLocation))

void WaypointGuideCompassUIRoot::Init()
{
    KeepClearOfMetaScreen().Forget();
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

// Offers, missions and stars appear and disappear on the meta screen. Markers may use the room while it is free.
Task<> WaypointGuideCompassUIRoot::KeepClearOfMetaScreen()
{
    while (true)
    {
        KeepBelow(LeftDisplayId, _areas.KeepOutLeftLocation);
        KeepBelow(RightButtonId, _areas.KeepOutRightLocation);
        co_await Delay(SecondsBetweenLooks, TimeBase::Unscaled);
    }
}

void WaypointGuideCompassUIRoot::KeepBelow(std::string_view elementId, const Ref<Node>& corner)
{
    if (!corner)
    {
        return;
    }
    // Starts from the upper edge of the container, which counts while no element is active. With
    // that edge at 1920 and active elements that end at 1700 and 1650, the result is 1650.
    float lowest = _targetContainer->Get<UIElement>()->ScreenRect().Max().y;
    for (const UIElementIdentifier* const element : UIElementIdentifier::FindAll(elementId))
    {
        if (element->GetNode().IsActive())
        {
            lowest = std::min(lowest, element->Get<UIElement>()->ScreenRect().Min.y);
        }
    }
    auto& place = *corner->Get<UIElement>();
    place.SetScreenPosition({place.ScreenCenter().x, lowest});
    // Must follow `SetScreenPosition`, which would overwrite this shift.
    place.SetAnchoredPosition(place.AnchoredPosition() - Vector2{0, MarkerRoom});
}

void WaypointGuideCompassUIRoot::AddMarker(const Ref<IWaypointGuideTarget>& target)
{
    // A target that is already destroyed gets no marker, and one that is reported twice keeps its
    // first.
    if (target && !_targetInstances.contains(target))
    {
        WaypointGuideCompassUITarget& marker = _targetPrefab.Instantiate(*_targetContainer);
        marker.Setup(*target, _areas, Handle().Cameras, Handle().Crowd);
        _targetInstances[target] = marker.GetNode();
    }
}

void WaypointGuideCompassUIRoot::RemoveMarker(const Ref<IWaypointGuideTarget>& target)
{
    // The entry is taken out even if its marker no longer exists, so the same target can get a new
    // marker later.
    if (const auto marker = _targetInstances.extract(target); marker && marker.mapped())
    {
        Destroy(*marker.mapped());
    }
}
}
