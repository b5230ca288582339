/*
 * Passes the stream given to `Setup` on to the marker in the world and to the property that
 * controllers and screen markers observe.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(WaypointGuideTarget, Component, _marker)

void WaypointGuideTarget::Setup(const Stream<bool>& isActive)
{
    isActive.Subscribe(this,
                       [this](bool isOn)
                       {
                           _marker->SetActive(isOn);
                           _isWaypointActive.Set(isOn);
                       });
}
}
