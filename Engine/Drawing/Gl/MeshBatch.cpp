#include "Engine/Drawing/Gl/MeshBatch.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Gl/CameraView.h"
#include "Engine/Drawing/Gl/MeshStore.h"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <tuple>

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
// The software driver prepares triangles on one core and then paints them on all cores, but only those that were handed
// over. In portions of this size, one is painted while the next is prepared.
constexpr std::size_t TrianglesInAPortion = 20'000;

// Outlines lie this many of their widths behind their solids. Otherwise scraps of a small solid's outline, such as an
// eye's, would show wherever the solid below it is curved.
constexpr float OutlineWidthsBehind = 5;

bool IsBox(const DrawnMesh& mesh)
{
    return !mesh.Mesh && mesh.Shape == Primitive::Box;
}

bool IsCurved(const DrawnMesh& mesh)
{
    return !mesh.Mesh &&
           (mesh.Shape == Primitive::Sphere || mesh.Shape == Primitive::Capsule || mesh.Shape == Primitive::Cone);
}

bool IsPrimitiveWithEdges(const DrawnMesh& mesh)
{
    return !mesh.Mesh && mesh.Shape != Primitive::Sphere && mesh.Shape != Primitive::Capsule;
}

bool IsMirrored(const DrawnMesh& mesh)
{
    return glm::determinant(glm::mat3(mesh.Matrix)) < 0;
}

Vector4 EdgeOf(const DrawnMesh& mesh)
{
    if (!IsBox(mesh))
    {
        return Vector4(0);
    }
    const Vector3 size = ScaleOf(mesh.Matrix);
    return {SoftEdgeOf(size) / glm::max(size, Vector3(1e-6f)), 0};
}
}

MeshBatch::MeshBatch() : _buffer(GlKind::Buffer) {}

void MeshBatch::Clear()
{
    _entries.clear();
    _instances.clear();
}

MeshBatch::Instance MeshBatch::InstanceOf(const DrawnMesh& mesh)
{
    const Matrix4 rows = glm::transpose(mesh.Matrix);
    return {{rows[0], rows[1], rows[2]}, mesh.Tint, EdgeOf(mesh), mesh.IsUnlit ? 1.0f : 0.0f};
}

void MeshBatch::Add(const GlMesh& shape, const DrawnMesh& mesh)
{
    Add(shape, mesh, InstanceOf(mesh));
}

// Only curved solids are sorted by depth. Among solids with flat faces and of one shape, the order in which they were
// added decides what is seen where two faces lie in one plane.
void MeshBatch::Add(const GlMesh& shape, const DrawnMesh& mesh, float depth)
{
    Add(shape, mesh);
    if (IsCurved(mesh))
    {
        _entries.back().Depth = depth;
    }
}

void MeshBatch::Add(const GlMesh& shape, const DrawnMesh& mesh, const Instance& instance)
{
    _entries.push_back({&shape, IsMirrored(mesh), static_cast<int>(_instances.size())});
    _instances.push_back(instance);
}

void MeshBatch::AddOutline(const GlMesh& shape, const DrawnMesh& mesh, const CameraView& view)
{
    DrawnMesh hull = mesh;
    hull.Tint = mesh.OutlineTint;
    hull.IsUnlit = true;
    // Moving the points of a solid with edges along their normals would tear its sides apart.
    const bool isStretched = IsPrimitiveWithEdges(mesh);
    if (isStretched)
    {
        for (int axis = 0; axis < 3; ++axis)
        {
            hull.Matrix[axis] *= 1 + 2 * mesh.Outline / std::max(glm::length(Vector3(mesh.Matrix[axis])), 1e-6f);
        }
    }
    hull.Matrix = view.PushedBack(hull.Matrix, mesh.Outline * OutlineWidthsBehind);
    Instance instance = InstanceOf(hull);
    instance.Edge.w = isStretched ? 0 : mesh.Outline;
    Add(shape, mesh, instance);
}

void MeshBatch::SortByShape()
{
    std::ranges::stable_sort(_entries, {},
                             [](const Entry& entry) { return std::tuple(!entry.Depth, entry.Kind(), entry.Depth); });
}

void MeshBatch::Draw()
{
    if (_entries.empty())
    {
        return;
    }
    _ordered.clear();
    for (const Entry& entry : _entries)
    {
        _ordered.push_back(_instances[entry.Index]);
    }
    const auto bytes = static_cast<GLsizeiptr>(_ordered.size() * sizeof(Instance));
    glBindBuffer(GL_ARRAY_BUFFER, _buffer.Name());
    glBufferData(GL_ARRAY_BUFFER, bytes, _ordered.data(), GL_STREAM_DRAW);

    // The first three are the rows of the mesh's matrix.
    static constexpr struct
    {
        int FloatCount;
        std::size_t Offset;
    } fields[] = {{4, 0},
                  {4, 16},
                  {4, 32},
                  {4, offsetof(Instance, Tint)},
                  {4, offsetof(Instance, Edge)},
                  {1, offsetof(Instance, Glow)}};
    std::size_t triangles = 0; // of this portion
    for (std::size_t first = 0; first < _entries.size();)
    {
        const GlMesh& shape = *_entries[first].Shape;
        std::size_t end = first;
        while (end < _entries.size() && _entries[end].Kind() == _entries[first].Kind() &&
               triangles < TrianglesInAPortion)
        {
            triangles += static_cast<std::size_t>(shape.IndexCount / 3);
            ++end;
        }
        glFrontFace(_entries[first].IsMirrored ? GL_CCW : GL_CW);
        glBindVertexArray(shape.VertexArray.Name());
        for (int i = 0; i < static_cast<int>(std::size(fields)); ++i)
        {
            const int attribute = MeshStore::FirstInstanceAttribute + i;
            const std::size_t offset = first * sizeof(Instance) + fields[i].Offset;
            glEnableVertexAttribArray(attribute);
            glVertexAttribPointer(attribute, fields[i].FloatCount, GL_FLOAT, GL_FALSE, sizeof(Instance),
                                  reinterpret_cast<const void*>(offset));
            glVertexAttribDivisor(attribute, 1);
        }
        glDrawElementsInstanced(GL_TRIANGLES, shape.IndexCount, GL_UNSIGNED_INT, nullptr,
                                static_cast<GLsizei>(end - first));
        first = end;
        if (triangles >= TrianglesInAPortion)
        {
            glFlush();
            triangles = 0;
        }
    }
}
}
