/*
 * Shows a node where the bend of the world puts it, by raising its original place by the bend's
 * amount there. That place comes from the start or from the anchor, not from the node's current
 * position, so repeated matching does not add up.
 */
#include "Legacy/Scripts/World/MatchCurvedPosition.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/World/MatchPosition.h"

namespace Corvalenta::Legacy
{
COMPONENT(MatchCurvedPosition, Component, Optional(_anchor), _matchOnTapDown, _constantUpdate)

Vector3 MatchCurvedPosition::GetCurvedPosition(Vector3 position)
{
    return position + Axis::Up * Drawing::Current().ShownBend().AmountAt(position);
}

Vector2 MatchCurvedPosition::GetCurvedUIPosition(Vector3 position)
{
    const Camera* camera = Camera::Main();
    // Without a main camera, the result is the corner (0, 0).
    return camera ? Vector2(camera->WorldToScreen(GetCurvedPosition(position))) : Vector2(0);
}

void MatchCurvedPosition::OnStart()
{
    _position = GetNode().Position();
    if (_anchor)
    {
        // With the node at x = 3 and the anchor at 5, the offset is 2. When the anchor moves to 9,
        // the original place becomes 7.
        _offset = _anchor->Position() - _position;
    }
    if (const Home::GridManager* grid = Home::GridManager::Instance(); grid && _matchOnTapDown)
    {
        grid->TapDown.Subscribe(this,
                                [this]
                                {
                                    if (IsActive())
                                    {
                                        MatchPosition();
                                    }
                                });
    }
    if (_constantUpdate)
    {
        constexpr double secondsBetweenUpdates = 1;
        Repeat(*this, secondsBetweenUpdates, -1, [this] { MatchPosition(); });
    }
}

void MatchCurvedPosition::OnLateUpdate()
{
    if (!_matchOnTapDown)
    {
        MatchPosition();
    }
}

void MatchCurvedPosition::MatchPosition()
{
    GetNode().SetPosition(GetCurvedPosition(_anchor ? _anchor->Position() - _offset : _position));
}

void MatchCurvedPosition::RestoreOrignalPosition()
{
    // Goes back to the place from the start, even if the anchor has moved since.
    GetNode().SetPosition(_position);
}
}
