#pragma once

#include "Engine/Drawing/Primitives.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Math/IMeshSource.h"

#include <memory>
#include <utility>

namespace Corvalenta
{
// How a surface looks, to be swapped as a whole.
struct Material
{
    Color Tint = Color::White;
    bool IsUnlit = false;
    float Outline = 0; // width in units
    Color OutlineTint = Color::White;

    void Fields(FieldVisitor& visit);

    bool operator==(const Material&) const = default;
};

// Shows a primitive or any other mesh.
class MeshRenderer final : public Renderer, public IMeshSource
{
public:
    void Fields(FieldVisitor& visit) override;

    Bounds LocalBounds() const override;
    bool IsSolid() const override { return true; }
    void Draw(DrawList& frame) const override;

    Material GetMaterial() const { return {_color, _isUnlit, _outline, _outlineColor}; }
    void SetMaterial(const Material& material);

    Color GetColor() const { return _color; }
    void SetColor(Color color) { _color = color; }

    // In units; 0 is off.
    float Outline() const { return _outline; }
    void SetOutline(float width) { _outline = width; }

    void SetPrimitive(Primitive shape);
    void SetMesh(std::shared_ptr<const MeshData> mesh);
    std::shared_ptr<const MeshData> GetMesh() const;
    std::shared_ptr<const MeshData> ShownMesh() const override;

private:
    Matrix4 Placement() const;

    Primitive _shape = Primitive::Box;
    Vector3 _center{0};
    Vector3 _size{1}; // beside the node's scale, which its children share
    Color _color = Color::White;
    bool _isUnlit = false;
    bool _castsShadow = true;
    float _outline = 0;
    Color _outlineColor = Color::White;

    std::shared_ptr<const MeshData> _mesh; // in place of the primitive
    Bounds _meshBounds;
};
}
