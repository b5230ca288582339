#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Drawing/Primitive.h"
#include "Engine/Math/MeshData.h"

#include <array>
#include <map>
#include <memory>
#include <unordered_map>
#include <utility>

namespace Corvalenta
{
struct DrawnMesh;

// The length that the matrix gives to each axis of length 1.
inline Vector3 ScaleOf(const Matrix4& matrix)
{
    return {glm::length(Vector3(matrix[0])), glm::length(Vector3(matrix[1])), glm::length(Vector3(matrix[2]))};
}

// The width in units of the softened edges of a box of that size. Thin boxes get thinner edges.
float SoftEdgeOf(Vector3 size);

struct GlMesh
{
    GlObject VertexArray;
    GlObject Vertices;
    GlObject Indices;
    int IndexCount = 0;
    Vector3 Center{0};
    float Radius = 0; // of the sphere around `Center` that contains all points
};

// Holds the driver's copies of all meshes that were drawn.
class MeshStore
{
public:
    // Attribute locations of the vertex data in the shaders. The locations from `FirstInstanceAttribute` on hold the
    // data of each instance.
    enum Attribute
    {
        Point,
        Normal,
        Inset, // direction in which a box's softened edge takes the point inwards
        FirstInstanceAttribute,
    };

    static constexpr std::size_t LevelCount = 6; // levels of detail of a primitive

    MeshStore();

    // The mesh with all its details.
    const GlMesh& Find(const DrawnMesh& mesh);

    // The mesh with only as many segments as can be seen where one unit is `pixelsPerUnit` long.
    const GlMesh& FindFor(const DrawnMesh& mesh, float pixelsPerUnit);

    // Like `FindFor`, but for drawing the mesh's shadow, in which softened edges cannot be seen.
    const GlMesh& ForShadow(const DrawnMesh& mesh, float pixelsPerUnit);

    // The mesh with large triangles cut into small ones, so that it can follow the bend of the world.
    const GlMesh& FindDivided(const DrawnMesh& mesh);

    // Drops the copies of meshes that nobody holds any more.
    void Tidy();

private:
    struct Entry
    {
        std::weak_ptr<const MeshData> Source;
        GlMesh Mesh;
    };

    enum class Use : std::uint8_t
    {
        Picture,
        Shadow,
    };

    using PrimitiveMeshes = std::array<std::array<GlMesh, LevelCount>, static_cast<std::size_t>(Primitive::Count)>;
    using Entries = std::unordered_map<const MeshData*, Entry>;

    template <class Prepare>
    const GlMesh& Find(Entries& entries, const std::shared_ptr<const MeshData>& mesh, Prepare&& prepare);

    const GlMesh& Find(Primitive shape, std::size_t level, Use use = Use::Picture);

    GlMesh _softBox;
    PrimitiveMeshes _primitives;
    PrimitiveMeshes _casters;
    std::map<std::pair<Primitive, std::array<int, 3>>, GlMesh> _dividedPrimitives; // by the pieces along each axis
    Entries _meshes;
    Entries _dividedMeshes;
};
}
