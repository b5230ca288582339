#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// Draws the node's camera back while a fighter pushes a big ball, so that he sees past it.
class BallCamera final : public Component
{
public:
    using Companions = WithCompanions<VirtualCamera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    Ref<RoziRurizCharacter> _fighter;
    Vector2 _ballSizes{4, 16}; // between which it draws back
    float _farthest = 1.5f;    // times its usual distance

    Vector3 _usualOffset{0};
};
}
