#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Physics/ColliderShape.h"

namespace Corvalenta
{
// Lets the `MeshRenderer` of its node show a piece of a ring, or a whole one, described as for a `RingSectorCollider`.
// All that are alike share one mesh, and are drawn at once.
class RingSectorMesh final : public Component
{
public:
    using Companions = WithCompanions<MeshRenderer>;

    void Fields(FieldVisitor& visit) override;

    const RingSectorShape& GetShape() const { return _shape; }
    void SetShape(const RingSectorShape& shape);

    void OnCreated() override { SetShape(_shape); }

private:
    RingSectorShape _shape;
    int _segments = 0; // straight pieces that make the bend; 0: as many as look round
};
}
