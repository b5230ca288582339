/*
 * Projects the node's position through the main camera, and gives (0, 0) if there is none.
 */
#include "Shared/Scripts/Matches/WorldIconSource.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
REGISTER(WorldIconSource)

Vector2 WorldIconSource::ScreenPosition() const
{
    const Camera* camera = Camera::Main();
    return camera ? Vector2(camera->WorldToScreen(GetNode().Position())) : Vector2(0);
}
}
