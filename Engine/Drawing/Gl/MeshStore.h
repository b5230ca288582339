#pragma once

#include "Engine/Drawing/Gl/GlObject.h"
#include "Engine/Math/MeshData.h"

#include <memory>
#include <unordered_map>

namespace Corvalenta
{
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

    MeshStore();

    // Empty: the unit box with softened edges.
    const GlMesh& Find(const std::shared_ptr<const MeshData>& mesh);

    // The unit box with hard edges, for where nobody sees them.
    const GlMesh& HardBox() { return Find(_plainBox); }

    // The same with its triangles cut small, so that large surfaces can bend.
    const GlMesh& FindDivided(const std::shared_ptr<const MeshData>& mesh);

    // Drops the copies of meshes that nobody holds any more.
    void Tidy();

private:
    struct Entry
    {
        std::weak_ptr<const MeshData> Source;
        GlMesh Mesh;
    };

    using Entries = std::unordered_map<const MeshData*, Entry>;

    template <class Prepare>
    const GlMesh& Find(Entries& entries, const std::shared_ptr<const MeshData>& mesh, Prepare&& prepare);

    GlMesh _box;
    std::shared_ptr<const MeshData> _plainBox;
    Entries _meshes;
    Entries _dividedMeshes;
};
}
