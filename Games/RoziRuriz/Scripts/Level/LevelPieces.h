#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RoziRuriz
{
// A floe. Its node is in the middle of the upper side.
class RoziRurizLevelPiece final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Collider& GetCollider() const { return *_collider; }
    void FlashWarningHilight() { FlashWarning().Forget(); }
    // The running blink is completed first.
    void StopFlashing() { _flashing = false; }
    bool IsFlashing() const { return _flashing; }
    // Lets the floe look cracked and dark from now on. Without its blinking it would look safe again.
    void ShowSinking() { _sinkingLook->SetActive(true); }

private:
    Task<> FlashWarning();

    Ref<Collider> _collider;
    Ref<MeshRenderer> _warningMeshRenderer;
    Color _warningColor{1, 0, 0, 1};
    Ref<Node> _sinkingLook;

    bool _flashing = false;
};

// A strip of lava that can only be crossed on top of a ball. The pose at each end faces the other end.
class LavaWalkway final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Pose APoint() const { return _aPoint->WorldPose(); }
    Pose BPoint() const { return _bPoint->WorldPose(); }

private:
    Ref<Node> _aPoint;
    Ref<Node> _bPoint;
};
}
