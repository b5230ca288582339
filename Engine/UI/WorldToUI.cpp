/*
 * Carries points of the world through a camera to places in the UI. An enabled anchor is
 * registered with the UI system; Update then moves the element and notes whether its point lies in
 * front of the camera, and that note decides whether the element is seen and touched.
 */
#include "Engine/UI/WorldToUI.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta
{
Vector2 WorldToElement(const Camera& camera, Vector3 point, const UIElement& area)
{
    return Vector2(camera.WorldToViewport(point)) * area.Size();
}

FIELDS(WorldAnchor, Optional(_target), _offset, _endsWithTarget)
REGISTER(WorldAnchor)

void WorldAnchor::Follow(Node& target, Vector3 offset)
{
    _target = target;
    _offset = offset;
    Update();
}

void WorldAnchor::Update()
{
    const Camera* camera = Camera::Main();
    // Without a camera or a target, the element keeps its last place and visibility.
    if (!camera || !_target)
    {
        return;
    }
    Vector3 point = _target->ShownPosition() + _offset;
    point.y += Drawing::Current().ShownBend().AmountAt(point);
    const Vector3 pixel = camera->ShownToScreen(point);
    _isInSight = pixel.z > 0;
    Get<UIElement>()->SetScreenPosition(pixel);
}

void WorldAnchor::OnLateUpdate()
{
    if (_endsWithTarget && !_target)
    {
        Destroy(GetNode());
    }
}

void WorldAnchor::OnEnabled()
{
    UISystem::Current().Add(*this);
    Update();
}

void WorldAnchor::OnDisabled()
{
    UISystem::Current().Remove(*this);
}

void WorldAnchor::OnVanished()
{
    UISystem::Current().Remove(*this);
}
}
