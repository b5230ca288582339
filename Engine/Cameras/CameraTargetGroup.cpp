#include "Engine/Cameras/CameraTargetGroup.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta
{
COMPONENT(CameraTargetGroup, Component, _camera, _targets, _margin)

void CameraTargetGroup::OnLateUpdate()
{
    std::erase_if(_targets, [](const Ref<Node>& target) { return !target; });
    if (_targets.empty())
    {
        return;
    }
    Vector3 lowest{std::numeric_limits<float>::max()};
    Vector3 highest = -lowest;
    for (const Ref<Node>& target : _targets)
    {
        lowest = glm::min(lowest, target->ShownPosition());
        highest = glm::max(highest, target->ShownPosition());
    }
    GetNode().SetPosition((lowest + highest) / 2.0f);

    // `FieldOfView` is the angle between the lower and the upper edge. On an upright screen, the one between the sides
    // is smaller.
    const Vector2 screen{Screen::Current().Size.Get()};
    const float narrowing = std::min(screen.x / screen.y, 1.0f);
    const float halfAngle = std::atan(std::tan(glm::radians(_camera->Lens().FieldOfView) / 2) * narrowing);
    // A sphere just fits into the picture at the distance radius / sin(halfAngle).
    const float radius = glm::distance(lowest, highest) / 2 + _margin;
    _camera->SetFollowOffset(Normalized(_camera->FollowOffset()) * radius / std::sin(halfAngle));
}
}
