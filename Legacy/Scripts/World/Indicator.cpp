#include "Legacy/Scripts/World/Indicator.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
void Indicator::Fields(FieldVisitor& visit)
{
    visit("_position", _position, FieldMark::Optional);
    visit("_useWorldPos", _useWorldPos);
}
REGISTER(Indicator)

void Indicator::OnLateUpdate()
{
    auto* anchor = Get<WorldAnchor>();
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
