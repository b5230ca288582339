#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RoziRuriz
{
// A floe. Its node lies in the middle of its top.
class RoziRurizLevelPiece final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Collider& GetCollider() const { return *_collider; }
    void FlashWarningHilight() { FlashWarning().Forget(); }
    // The blink that has begun is finished.
    void StopFlashing() { _flashing = false; }
    bool IsFlashing() const { return _flashing; }

private:
    Task<> FlashWarning();

    Ref<Collider> _collider;
    Ref<MeshRenderer> _warningMeshRenderer;
    Color _warningColor{1, 0, 0, 1};

    bool _flashing = false;
};

// A strip that can be crossed only on top of a ball. Each end point faces across it.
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
