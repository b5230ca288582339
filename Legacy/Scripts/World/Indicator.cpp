/*
 * Places a UI element in each late update, through its `WorldAnchor` or by copying x and y.
 */
#include "Legacy/Scripts/World/Indicator.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
COMPONENT(Indicator, Component, Optional(_position), _useWorldPos)

void Indicator::OnLateUpdate()
{
    auto* anchor = Get<WorldAnchor>();
    // Off in UI mode, where the position is written directly below.
    anchor->SetEnabled(_useWorldPos);
    if (!_position)
    {
        return;
    }
    if (_useWorldPos)
    {
        anchor->Follow(*_position);
    }
    else
    {
        const Vector3 place = _position->Position();
        GetNode().SetPosition({place.x, place.y, GetNode().Position().z});
    }
}
}
