#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Splines/Spline.h"

namespace Corvalenta
{
// Tells which place of a spline is next to an object, and keeps another object, its target, at that place.
class SplineProjector final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Spline* GetSpline() const { return _spline.Get(); }
    void SetSpline(Spline* spline);
    // Who is put onto the spline; may be the component's own node, or nobody.
    void SetTarget(Node* target);

    // Of the source as it stands now.
    const SplineSample& Sample();
    float Share() { return Sample().Share; }

    // Puts the target there, whatever the source does until it moves again.
    void SetShare(float share);

    void OnLateUpdate() override { Sample(); }

private:
    Vector3 SourcePosition() const { return (_source ? *_source : GetNode()).Position(); }
    void PlaceTarget();

    Ref<Spline> _spline;
    Ref<Node> _source; // whose place is looked for; the component's own node if there is none
    Ref<Node> _target;

    SplineSample _sample;
    std::optional<Vector3> _projected; // the source's position to which the sample belongs
};
}
