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
        const Vector3 offset = _turnsWithTarget ? _follow->Rotation() * _followOffset : _followOffset;
        const float share = _damping > 0 ? 1 - std::pow(0.01f, seconds / _damping) : 1;
        node.SetPosition(glm::mix(node.Position(), _follow->Position() + offset, share));
    }
    Vector3 sum{0};
    float count = 0;
    for (const Ref<Node>& target : _lookAt)
    {
        if (target)
        {
            sum += target->Position();
            ++count;
        }
    }
    if (count > 0)
    {
        node.SetRotation(LookRotation(sum / count - node.Position()));
    }
}
}
