#pragma once

#include "Engine/Drawing/Primitives.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Math/IMeshSource.h"

#include <memory>
#include <utility>

namespace Corvalenta
{
// Shows a primitive, or any other mesh.
class MeshRenderer final : public Renderer, public IMeshSource
{
public:
    void Fields(FieldVisitor& visit) override;

    Bounds LocalBounds() const override;
    bool IsSolid() const override { return true; }
    void Draw(DrawList& frame) const override;

    Material GetMaterial() const { return {_color, _isUnlit, Outline(), OutlineColor()}; }
    void SetMaterial(const Material& material);

    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }

    void SetPrimitive(Primitive shape);
    // Shows that mesh instead of the primitive. Null shows the primitive again.
    void SetMesh(std::shared_ptr<const MeshData> mesh);
    // The mesh or primitive itself, without the renderer's center and size.
    std::shared_ptr<const MeshData> GetMesh() const;
    std::shared_ptr<const MeshData> ShownMesh() const override;

private:
    Matrix4 Placement() const;

    Primitive _shape = Primitive::Box;
    Vector3 _center{0};
    Vector3 _size{1}; // multiplied with the node's scale; unlike that, it leaves the node's children alone
    Color _color = Color::White;
    bool _isUnlit = false;

    std::shared_ptr<const MeshData> _mesh; // shown instead of `_shape` if set
    Bounds _meshBounds;
};
}
