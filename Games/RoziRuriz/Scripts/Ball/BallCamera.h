#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// Moves the node's virtual camera further away while the fighter pushes a big ball, so that the player can see past it.
class BallCamera final : public Component
{
public:
    using Companions = WithCompanions<VirtualCamera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    Ref<RoziRurizCharacter> _fighter;
    Vector2 _ballSizes{4, 16}; // sizes of the ball at which the camera starts to move back, and at which it is farthest
    float _farthest = 1.5f;    // largest distance, as a multiple of the usual one

    Vector3 _usualOffset{0};
};
}
