#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Splines/SplineMesh.h"

namespace Corvalenta::ZiruvAridi
{
class QuarterPipe;

// Draws the spline of its node as a water chute with pillars and arches. Has no colliders.
class Chute final : public Component
{
public:
    using Companions = WithCompanions<Spline>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Sweep(SplineMesh& mesh, std::vector<Vector2> section) const;
    // Points of the cross-section for size 1: `Surface` from left to right, `Hull` from right to left.
    std::vector<Vector2> Surface(float halfWidth, int segments, float lift) const;
    std::vector<Vector2> Hull() const;
    // Evenly spaced places along the chute, none of them at its ends.
    std::vector<SplineSample> PlacesEvery(float distance) const;
    void AddArches() const;
    void AddPillars() const;

    Asset<QuarterPipe> _quarterPipe;
    Ref<SplineMesh> _trough;
    Ref<SplineMesh> _water;
    Ref<SplineMesh> _hull;
    float _waterWidth = 0.3f; // as a share of the chute's width
    float _rimRadius = 0.08f; // for size 1
    Template<Node> _pillar;   // the template must reach down from its origin
    float _pillarSpacing = 50;
    Template<Node> _arch;
    float _archSpacing = 100;
};
}
