/*
 * Gives the drawing a bend centred on the node's x and z in each late update, or a default one
 * while the curve is switched off.
 */
#include "Legacy/Scripts/World/CurveOffset.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
COMPONENT(CurveOffset, Component, _curveValues, _curveOffset)

void CurveOffset::OnStart()
{
    // Replaces whatever `SetBendParams` has set before the start.
    _bend = _curveValues;
    _curveEnabled = true;
}

void CurveOffset::OnLateUpdate()
{
    const Vector3 position = GetNode().Position();
    Drawing::Current().Bend =
        _curveEnabled ? WorldBend{_bend.x, _bend.y, {position.x, 0, position.z + _curveOffset}} : WorldBend{};
}

void CurveOffset::OnDisabled()
{
    // Otherwise the next game's world would be bent too.
    Drawing::Current().Bend = {};
}
}
