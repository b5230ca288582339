#include "Engine/Drawing/Gl/MeshStore.h"

#include "Engine/Drawing/DrawList.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <span>
#include <vector>

#include <epoxy/gl.h>

namespace Corvalenta
{
namespace
{
// A level of detail of round shapes. Without a graphics processor every triangle costs time, however small it is.
struct Level
{
    int Segments;
    float Widest; // the largest width in pixels, not used for the first level; up to this, the outline is wrong by only
                  // about half a pixel
    // enlarges the shape, so that its outline is too wide and too narrow in turn, and solids don't shrink with the
    // distance
    float Growth;
};
constexpr Level Levels[MeshStore::LevelCount] = {{24, 0, 1},     {16, 100, 1.005f}, {12, 56, 1.015f},
                                                 {8, 26, 1.04f}, {6, 14, 1.06f},    {4, 6, 1.2f}};

// When a box gets softened edges. On thin or distant boxes the slivers along the edges cost more than the faces, and
// cannot be seen.
constexpr float WidestEdge = 0.06f;       // units
constexpr float LargestEdgeShare = 0.16f; // of the box's shortest side
constexpr float SmallestSoftBox = 15;     // pixels along its longest side
constexpr float NarrowestEdge = 0.8f;     // pixels

// How finely a surface is cut so that it can follow the bend of the world.
constexpr int MostPieces = 48;       // along an edge
constexpr float LongestPiece = 1.5f; // units, while `MostPieces` suffice: less than 0.01 off the true bend

std::size_t LevelFor(Primitive shape, Vector3 pixels)
{
    const bool isRoundUpwards = shape == Primitive::Sphere || shape == Primitive::Capsule;
    const bool isRound = isRoundUpwards || shape == Primitive::Cylinder || shape == Primitive::Cone;
    const float width = std::max({pixels.x, isRoundUpwards ? pixels.y : 0, pixels.z});
    std::size_t level = isRound ? MeshStore::LevelCount - 1 : 0;
    while (level > 0 && width > Levels[level].Widest)
    {
        --level;
    }
    return level;
}

// The same mesh without duplicate points, which `MakeMesh` puts along seams and at poles.
MeshData Welded(const MeshData& mesh)
{
    MeshData welded;
    for (const int corner : mesh.Triangles)
    {
        std::size_t index = 0;
        while (index < welded.Points.size() &&
               (welded.Points[index] != mesh.Points[corner] || welded.Normals[index] != mesh.Normals[corner]))
        {
            ++index;
        }
        if (index == welded.Points.size())
        {
            welded.Points.push_back(mesh.Points[corner]);
            welded.Normals.push_back(mesh.Normals[corner]);
        }
        welded.Triangles.push_back(static_cast<int>(index));
    }
    return welded;
}

MeshData MakeLevel(Primitive shape, const Level& level)
{
    // A sphere of four segments would be a diamond, which is noticeable where it is the pupil of an eye.
    const bool isSmallBall = shape == Primitive::Sphere && level.Segments == 4;
    MeshData mesh = isSmallBall ? MeshData::Icosahedron() : MakeMesh(shape, level.Segments);
    for (Vector3& point : mesh.Points)
    {
        point *= Vector3(level.Growth, isSmallBall ? level.Growth : 1, level.Growth);
    }
    return Welded(mesh);
}

struct Vertex
{
    Vector3 Point;
    Vector3 Normal;
    Vector3 Inset{0};
};

GlMesh Upload(std::span<const Vertex> vertices, std::span<const int> indices)
{
    GlMesh mesh{GlObject(GlKind::VertexArray), GlObject(GlKind::Buffer), GlObject(GlKind::Buffer)};
    mesh.IndexCount = static_cast<int>(indices.size());
    glBindVertexArray(mesh.VertexArray.Name());
    glBindBuffer(GL_ARRAY_BUFFER, mesh.Vertices.Name());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.Indices.Name());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STATIC_DRAW);
    for (const int attribute : {MeshStore::Point, MeshStore::Normal, MeshStore::Inset})
    {
        glEnableVertexAttribArray(attribute);
        glVertexAttribPointer(attribute, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                              reinterpret_cast<const void*>(attribute * sizeof(Vector3)));
    }

    Vector3 min = vertices.empty() ? Vector3(0) : vertices.front().Point;
    Vector3 max = min;
    for (const Vertex& vertex : vertices)
    {
        min = glm::min(min, vertex.Point);
        max = glm::max(max, vertex.Point);
    }
    mesh.Center = (min + max) * 0.5f;
    for (const Vertex& vertex : vertices)
    {
        mesh.Radius = std::max(mesh.Radius, glm::distance(mesh.Center, vertex.Point));
    }
    return mesh;
}

GlMesh Upload(const MeshData& data)
{
    std::vector<Vertex> vertices;
    vertices.reserve(data.Points.size());
    for (std::size_t i = 0; i < data.Points.size(); ++i)
    {
        vertices.push_back({data.Points[i], data.Normals[i]});
    }
    return Upload(vertices, data.Triangles);
}

// Cuts every triangle into a grid of smaller ones.
MeshData Divide(const MeshData& mesh)
{
    MeshData divided;
    for (std::size_t i = 0; i < mesh.Triangles.size(); i += 3)
    {
        const int* corner = &mesh.Triangles[i];
        // The number of pieces along an edge. Ground needs more of them, because things standing on it would seem to
        // float over long straight pieces.
        const int pieces = mesh.Normals[corner[0]].y > 0.5f ? MostPieces : 8;
        const auto mix = [corner, pieces](const std::vector<Vector3>& values, int row, int column)
        {
            const float b = static_cast<float>(column) / static_cast<float>(pieces);
            const float c = static_cast<float>(row) / static_cast<float>(pieces);
            return values[corner[0]] * (1 - b - c) + values[corner[1]] * b + values[corner[2]] * c;
        };
        int previousRow = 0; // the index of its first point
        for (int row = 0; row <= pieces; ++row)
        {
            const int here = static_cast<int>(divided.Points.size());
            for (int column = 0; column <= pieces - row; ++column)
            {
                divided.Points.push_back(mix(mesh.Points, row, column));
                divided.Normals.push_back(mix(mesh.Normals, row, column));
                if (row > 0)
                {
                    const int below = previousRow + column;
                    divided.Triangles.insert(divided.Triangles.end(), {below, below + 1, here + column});
                    if (column > 0)
                    {
                        divided.Triangles.insert(divided.Triangles.end(), {below, here + column, here + column - 1});
                    }
                }
            }
            previousRow = here;
        }
    }
    return divided;
}

// The number of pieces along each axis of a box or plane. There are only a few different numbers, so that a box that
// grows needs only a few meshes.
std::array<int, 3> PiecesFor(Vector3 size)
{
    std::array<int, 3> pieces{1, 1, 1};
    for (int axis = 0; axis < 3; ++axis)
    {
        while (pieces[axis] < MostPieces && size[axis] > LongestPiece * static_cast<float>(pieces[axis]))
        {
            pieces[axis] = std::min(2 * pieces[axis], MostPieces);
        }
    }
    return pieces;
}

// Cuts each face of a box or plane of size 1 into a grid. A face is four consecutive points of the mesh.
MeshData DivideFaces(const MeshData& mesh, std::array<int, 3> pieces)
{
    const auto piecesAlong = [&](Vector3 edge)
    { return static_cast<int>(std::lround(glm::dot(glm::abs(edge), Vector3(pieces[0], pieces[1], pieces[2])))); };
    MeshData divided;
    for (std::size_t face = 0; face < mesh.Points.size(); face += 4)
    {
        const Vector3 corner = mesh.Points[face];
        const Vector3 across = mesh.Points[face + 1] - corner;
        const Vector3 along = mesh.Points[face + 3] - corner;
        const int columns = piecesAlong(across);
        const int rows = piecesAlong(along);
        for (int row = 0; row <= rows; ++row)
        {
            for (int column = 0; column <= columns; ++column)
            {
                const int here = static_cast<int>(divided.Points.size());
                const Vector2 share = Vector2(column, row) / Vector2(columns, rows);
                divided.Points.push_back(corner + across * share.x + along * share.y);
                divided.Normals.push_back(mesh.Normals[face]);
                if (row < rows && column < columns)
                {
                    const int above = here + columns + 1;
                    divided.Triangles.insert(divided.Triangles.end(),
                                             {here, here + 1, above + 1, here, above + 1, above});
                }
            }
        }
    }
    return divided;
}

// A box whose edges can be softened by any width. Each corner has one point for each of its three faces. The shader
// moves that point into its face by the width of the edge, which makes room for a strip along every edge and a triangle
// at every corner. The normals stay those of the faces, so that light changes smoothly over the strips, however the box
// is stretched.
class SoftBox
{
public:
    SoftBox()
    {
        for (int corner = 0; corner < 8; ++corner)
        {
            for (int axis = 0; axis < 3; ++axis)
            {
                const Vector3 side = SideOf(corner);
                Vector3 normal(0);
                normal[axis] = side[axis];
                Vertices.push_back({side * 0.5f, normal, side - normal});
            }
        }
        for (int axis = 0; axis < 3; ++axis)
        {
            const int u = 1 << (axis + 1) % 3;
            const int v = 1 << (axis + 2) % 3;
            // the two faces at right angles to this axis
            for (const int side : {0, 1 << axis})
            {
                AddQuad(PointOf(side, axis), PointOf(side | u, axis), PointOf(side | u | v, axis),
                        PointOf(side | v, axis));
            }
            // the strips along the four edges that are parallel to this axis
            for (const int corner : {0, u, v, u | v})
            {
                const int other = corner | 1 << axis;
                const int first = (axis + 1) % 3;
                const int second = (axis + 2) % 3;
                AddQuad(PointOf(corner, first), PointOf(other, first), PointOf(other, second), PointOf(corner, second));
            }
        }
        for (int corner = 0; corner < 8; ++corner)
        {
            AddTriangle(PointOf(corner, 0), PointOf(corner, 1), PointOf(corner, 2));
        }
    }

    std::vector<Vertex> Vertices;
    std::vector<int> Indices;

private:
    // A corner's number has one bit for each axis, which is set on the positive side.
    static Vector3 SideOf(int corner) { return {corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1}; }

    static int PointOf(int corner, int axis) { return corner * 3 + axis; }

    void AddQuad(int a, int b, int c, int d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    // Adds the three points in the order that makes the triangle face outwards.
    void AddTriangle(int a, int b, int c)
    {
        // With edges of some width: without any, the strips and corners would have no area.
        const auto place = [this](int index) { return Vertices[index].Point - Vertices[index].Inset * 0.1f; };
        const Vector3 normal = glm::cross(place(b) - place(a), place(c) - place(a));
        const bool looksOut = glm::dot(normal, place(a) + place(b) + place(c)) > 0;
        Indices.insert(Indices.end(), {a, looksOut ? b : c, looksOut ? c : b});
    }
};
}

float SoftEdgeOf(Vector3 size)
{
    return std::min(WidestEdge, std::min({size.x, size.y, size.z}) * LargestEdgeShare);
}

MeshStore::MeshStore()
{
    const SoftBox box;
    _softBox = Upload(box.Vertices, box.Indices);
}

template <class Prepare>
const GlMesh& MeshStore::Find(Entries& entries, const std::shared_ptr<const MeshData>& mesh, Prepare&& prepare)
{
    Entry& entry = entries[mesh.get()];
    // A new mesh may have the same address as one that was deleted.
    if (entry.Source.expired())
    {
        entry = {mesh, Upload(prepare(*mesh))};
    }
    return entry.Mesh;
}

const GlMesh& MeshStore::Find(Primitive shape, std::size_t level, Use use)
{
    GlMesh& mesh = (use == Use::Shadow ? _casters : _primitives)[static_cast<std::size_t>(shape)][level];
    if (mesh.IndexCount == 0)
    {
        // A mesh for shadows is not enlarged like the visible one. Otherwise the solid would lie in its own shadow.
        mesh = Upload(use == Use::Shadow ? Welded(MakeMesh(shape, Levels[level].Segments))
                                         : MakeLevel(shape, Levels[level]));
    }
    return mesh;
}

const GlMesh& MeshStore::Find(const DrawnMesh& mesh)
{
    if (mesh.Mesh)
    {
        return Find(_meshes, mesh.Mesh, std::identity{});
    }
    return mesh.Shape == Primitive::Box ? _softBox : Find(mesh.Shape, 0);
}

const GlMesh& MeshStore::FindFor(const DrawnMesh& mesh, float pixelsPerUnit)
{
    if (mesh.Mesh)
    {
        return Find(mesh);
    }
    const Vector3 size = ScaleOf(mesh.Matrix);
    const Vector3 pixels = size * pixelsPerUnit;
    const bool isSoftBox = mesh.Shape == Primitive::Box &&
                           std::max({pixels.x, pixels.y, pixels.z}) >= SmallestSoftBox &&
                           SoftEdgeOf(size) * pixelsPerUnit >= NarrowestEdge;
    return isSoftBox ? _softBox : Find(mesh.Shape, LevelFor(mesh.Shape, pixels));
}

const GlMesh& MeshStore::ForShadow(const DrawnMesh& mesh, float pixelsPerUnit)
{
    return mesh.Mesh ? Find(mesh)
                     : Find(mesh.Shape, LevelFor(mesh.Shape, ScaleOf(mesh.Matrix) * pixelsPerUnit), Use::Shadow);
}

const GlMesh& MeshStore::FindDivided(const DrawnMesh& mesh)
{
    // Meshes with more triangles than this have small triangles already.
    constexpr std::size_t simple = 64;
    if (mesh.Mesh)
    {
        return mesh.Mesh->Triangles.size() <= 3 * simple ? Find(_dividedMeshes, mesh.Mesh, Divide) : Find(mesh);
    }
    const bool hasFaces = mesh.Shape == Primitive::Box || mesh.Shape == Primitive::Plane;
    const auto pieces = PiecesFor(hasFaces ? ScaleOf(mesh.Matrix) : Vector3(0));
    GlMesh& divided = _dividedPrimitives[{mesh.Shape, pieces}];
    if (divided.IndexCount == 0)
    {
        const MeshData plain = MakeMesh(mesh.Shape);
        const bool isSimple = plain.Triangles.size() <= 3 * simple;
        divided = Upload(hasFaces ? DivideFaces(plain, pieces) : isSimple ? Divide(plain) : plain);
    }
    return divided;
}

void MeshStore::Tidy()
{
    const auto isGone = [](const auto& entry) { return entry.second.Source.expired(); };
    std::erase_if(_meshes, isGone);
    std::erase_if(_dividedMeshes, isGone);
}
}
