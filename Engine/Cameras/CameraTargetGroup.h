#pragma once

#include "Engine/Scene/Component.h"

#include <utility>
#include <vector>

namespace Corvalenta
{
class VirtualCamera;

// Keeps several nodes in the picture, on a screen of any shape. The component's own node stays in their middle, for the
// camera to follow and look at. The camera keeps the direction of its offset and is moved as far away as needed.
class CameraTargetGroup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    // Targets that are null or have vanished do not count.
    void SetTargets(std::vector<Ref<Node>> targets) { _targets = std::move(targets); }

private:
    Ref<VirtualCamera> _camera;
    std::vector<Ref<Node>> _targets;
    float _margin = 0.5f; // units around the targets
};
}
