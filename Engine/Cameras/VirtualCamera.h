#pragma once

#include "Engine/Drawing/CameraLens.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
// A view of the scene, which a `CameraDirector` shows while no other one is more important: the highest priority wins,
// and among equals the camera that was activated last. A camera that follows a target moves its own node.
class VirtualCamera final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    int Priority() const { return _priority; }
    void SetPriority(int priority) { _priority = priority; }
    // Whether a director shows this camera, or is blending to it.
    bool IsLive() const { return _isLive; }

    // The node to follow. With null the camera's node stays where it is put.
    void SetFollow(Node* target) { _follow = target; }
    // From the target to the camera, along the world's axes unless the template says `turnsWithTarget`.
    Vector3 FollowOffset() const { return _followOffset; }
    void SetFollowOffset(Vector3 offset) { _followOffset = offset; }
    // Seconds in which the camera covers 99 % of the way to a target that stands still.
    void SetDamping(float seconds) { _damping = seconds; }
    // The camera looks at this target alone.
    void SetLookAt(Node* target) { _lookAt = {target}; }
    // Moves the camera to its place at once, without damping: for a target that was put somewhere else.
    void Snap();

    const CameraLens& Lens() const { return _lens; }
    void SetLens(const CameraLens& lens) { _lens = lens; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraSystem;
    friend class CameraDirector;

    void Follow(float seconds);
    Pose ShownPose() const;

    int _priority = 0;
    Ref<Node> _follow;
    Vector3 _followOffset{0, 10, -10};
    bool _turnsWithTarget = false; // the offset is in the target's space, not the world's
    float _damping = 0;
    std::vector<Ref<Node>> _lookAt; // the camera looks at their middle; without any its node keeps its rotation
    CameraLens _lens;
    std::optional<float> _blendSeconds; // into this camera; unset: the director's

    bool _isLive = false;
};
}
