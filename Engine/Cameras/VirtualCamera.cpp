#include "Engine/Cameras/VirtualCamera.h"

#include "Engine/Cameras/CameraSystem.h"
#include "Engine/Fields/Fields.h"

#include <cmath>
#include <limits>

namespace Corvalenta
{
COMPONENT(VirtualCamera, Component, _priority, _followOffset, _turnsWithTarget, _damping, _lookAt, _lens, _blendSeconds,
          Optional(_follow))

void VirtualCamera::OnEnabled()
{
    CameraSystem::Current().Add(*this);
    Snap();
}

void VirtualCamera::OnDisabled()
{
    CameraSystem::Current().Remove(*this);
}

void VirtualCamera::Snap()
{
    Follow(std::numeric_limits<float>::infinity());
}

void VirtualCamera::Follow(float seconds)
{
    Node& node = GetNode();
    if (_follow)
    {
        const Pose target = _follow->ShownPose();
        const Vector3 offset = _turnsWithTarget ? target.Rotation * _followOffset : _followOffset;
        // After `_damping` seconds a hundredth of the way is left, whatever the frame rate.
        const float share = _damping > 0 ? 1 - std::pow(0.01f, seconds / _damping) : 1;
        node.SetPosition(glm::mix(node.Position(), target.Position + offset, share));
    }
    Vector3 sum{0};
    float count = 0;
    for (const Ref<Node>& target : _lookAt)
    {
        if (target)
        {
            sum += target->ShownPosition();
            ++count;
        }
    }
    if (count > 0)
    {
        node.SetRotation(LookRotation(sum / count - ShownPose().Position));
    }
}

Pose VirtualCamera::ShownPose() const
{
    // A camera that follows a target has been placed by where that is drawn, so its own pose is already the one to
    // show.
    return _follow ? GetNode().WorldPose() : GetNode().ShownPose();
}
}
