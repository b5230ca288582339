#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class VirtualCamera;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::RaraDuvavad
{
// The truck that brings the player. Its animations switch its camera on and off; when that is off, the camera that
// follows the player takes over.
class LevelTransitionEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void StartLevelTransition();
    void ExitLevelTransition();
    void ActivateCamera(Shared::ICameraController& cameras);

private:
    Ref<Animator> _animator;
    Ref<VirtualCamera> _camera;
};
}
