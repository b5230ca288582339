#pragma once

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Physics/ColliderShape.h"

namespace Corvalenta
{
// Gives the `MeshRenderer` of its node the shape of a ring or of a part of one, described as for a
// `RingSectorCollider`. Equal shapes share one mesh, which makes many of them quick to draw.
class RingSectorMesh final : public Component
{
public:
    using Companions = WithCompanions<MeshRenderer>;

    void Fields(FieldVisitor& visit) override;

    void SetShape(const RingSectorShape& shape);

    void OnCreated() override { SetShape(_shape); }

private:
    RingSectorShape _shape;
    int _segments = 0; // number of straight pieces along the bend; 0 chooses enough to look round
};
}
