#pragma once

#include "Engine/Scene/Component.h"

#include <utility>
#include <vector>

namespace Corvalenta
{
class VirtualCamera;

// Keeps several nodes in the picture, on a screen of any shape. Its own node stays in their middle, for the camera to
// follow and look at; the camera keeps the direction of its offset, and is as far away as it takes.
class CameraTargetGroup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

    // Those that are null or have vanished do not count.
    void SetTargets(std::vector<Ref<Node>> targets) { _targets = std::move(targets); }

private:
    Ref<VirtualCamera> _camera;
    std::vector<Ref<Node>> _targets;
    float _margin = 0.5f; // units around the targets
};
}
