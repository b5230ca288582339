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

// How long the matrix makes each axis.
inline Vector3 ScaleOf(const Matrix4& matrix)
{
    return {glm::length(Vector3(matrix[0])), glm::length(Vector3(matrix[1])), glm::length(Vector3(matrix[2]))};
}

// How wide the softened edges of a box of that size are, in units; thin boxes get thinner ones.
float SoftEdgeOf(Vector3 size);

struct GlMesh
{
    GlObject VertexArray;
    GlObject Vertices;
    GlObject Indices;
    int IndexCount = 0;
    Vector3 Center{0};
    float Radius = 0; // of the sphere around the centre that holds all points
};

// The driver's copies of the meshes that were drawn.
class MeshStore
{
public:
    // Places of the vertex data; what comes after them belongs to the instances.
    enum Attribute
    {
        Point,
        Normal,
        Inset, // direction in which a box's softened edge takes the point inwards
        FirstInstanceAttribute,
    };

    static constexpr std::size_t LevelCount = 6; // of detail

    MeshStore();

    // With all its details.
    const GlMesh& Find(const DrawnMesh& mesh);

    // With no more corners than can be seen where a unit is that many pixels long.
    const GlMesh& FindFor(const DrawnMesh& mesh, float pixelsPerUnit);

    // The same for its shadow, in which no softened edge is seen.
    const GlMesh& ForShadow(const DrawnMesh& mesh, float pixelsPerUnit);

    // With its triangles cut small, so that large surfaces can bend.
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
