#pragma once

#include "Engine/Drawing/Primitives.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Math/IMeshSource.h"

#include <vector>

namespace Corvalenta
{
// One solid of a model. Its position, size and rotation are in the space of the model's node.
struct ModelPart
{
    Primitive Shape = Primitive::Box;
    Vector3 Center{0};
    Vector3 Size{1};
    Vector3 Rotation{0}; // degrees
    Color Tint = Color::White;
    bool IsUnlit = false;

    void Fields(FieldVisitor& visit);

    Matrix4 Placement() const;
};

// Shows several solids as one thing, so that a tree or a cart needs one node.
class ModelRenderer final : public Renderer, public IMeshSource
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::vector<ModelPart>& Parts() const { return _parts; }
    void SetParts(std::vector<ModelPart> parts) { _parts = std::move(parts); }

    std::shared_ptr<const MeshData> ShownMesh() const override;
    Bounds LocalBounds() const override;
    bool IsSolid() const override { return true; }
    void Draw(DrawList& frame) const override;

private:
    std::vector<ModelPart> _parts;
};
}
