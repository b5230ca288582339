#pragma once

#include "Engine/Cameras/VirtualCamera.h"

#include <optional>

namespace Corvalenta
{
// Lets the player move a virtual camera over the ground: one finger drags the ground, two fingers or the wheel bring it
// nearer. The camera follows this component's node, which stays at its height and within its limits. Disabled, while
// another camera is live, or while a screen hides the play, it ignores the player.
class CameraDrag final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetCamera(VirtualCamera* camera) { _camera = camera; }

    // Whether a drag is under way. It begins when the finger has passed `Input::DragThreshold`, so that taps leave the
    // camera alone.
    bool IsDragging() const { return _isDragging; }

    // The distance between the camera and the node.
    float Distance() const;
    void SetDistance(float distance);
    void SetPosition(Vector3 position);

    void OnCreated() override;
    void OnDisabled() override { Release(); }
    void OnUpdate() override;

private:
    bool IsInCharge() const;
    void Release();
    void Zoom(float factor);

    Ref<VirtualCamera> _camera;
    Vector2 _min{-100}; // limits of the node's x and z
    Vector2 _max{100};
    float _minDistance = 5;
    float _maxDistance = 50;

    bool _isDragging = false;
    std::optional<Vector2> _grip; // in pixels: up to where the ground has followed the finger
};
}
