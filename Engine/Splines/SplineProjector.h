#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Splines/Spline.h"

namespace Corvalenta
{
// Finds the place on a spline that is nearest to a node (the source), and keeps another node (the target) at that
// place.
class SplineProjector final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetSpline(Spline* spline);
    // Sets the node that is put onto the spline. It may be the component's own node, or null.
    void SetTarget(Node* target);

    // The place on the spline that is nearest to the source, or the one that `SetShare` has set since the source moved.
    // A change of the spline itself counts only when the source moves again.
    const SplineSample& Sample();
    float Share() { return Sample().Share; }

    // Puts the target at a place on the spline. It stays there until the source moves.
    void SetShare(float share);

    void OnLateUpdate() override { Sample(); }

private:
    Vector3 SourcePosition() const { return (_source ? *_source : GetNode()).Position(); }
    void PlaceTarget();

    Ref<Spline> _spline;
    Ref<Node> _source; // null for the component's own node
    Ref<Node> _target;

    SplineSample _sample;
    std::optional<Vector3> _projected; // the source's position for which `_sample` was calculated
};
}
