#pragma once

#include "Engine/Math/Bounds.h"

#include <vector>

namespace Corvalenta
{
// A surface for drawing, collisions and navigation alike. Of every triangle (a, b, c) the vector (b - a) x (c - a)
// points to the outside, from which alone it is seen. `Box` to `RingSector` stand upright around the origin.
struct MeshData
{
    std::vector<Vector3> Points;
    std::vector<Vector3> Normals; // one per point
    std::vector<int> Triangles;   // three points each

    static MeshData Box(Vector3 size = Vector3{1});
    static MeshData Sphere(float radius = 0.5f, int segments = 24);
    static MeshData Icosahedron(float radius = 0.5f); // of 20 triangles, with the normals of a sphere
    static MeshData Capsule(float radius = 0.5f, float height = 2, int segments = 24); // height with both caps
    static MeshData Cylinder(float radius = 0.5f, float height = 1, int segments = 24);
    static MeshData Cone(float radius = 0.5f, float height = 1, int segments = 24);
    static MeshData Prism(Vector3 size = Vector3{1}); // a roof, its ridge along z
    static MeshData Plane(Vector2 size = Vector2{1}); // looks up; along x and z

    // A piece of a thick-walled pipe between two headings, `toYaw` being the greater one.
    static MeshData RingSector(float innerRadius, float outerRadius, float height, float fromYaw, float toYaw,
                               int segments = 12);

    // Normals are made from the triangles: soft where triangles share a point.
    static MeshData FromTriangles(std::vector<Vector3> points, std::vector<int> triangles);

    // Adds a copy of the other mesh, placed by the matrix.
    void Add(const MeshData& other, const Matrix4& place);

    Bounds GetBounds() const { return Bounds::Of(Points); }

    // `unit` gives random numbers in [0, 1). Every triangle is as likely as any other, whatever its size.
    template <class Random>
    Vector3 RandomPoint(Random&& unit) const
    {
        const float triangle = unit();
        const float u = unit();
        return PointOnTriangle(triangle, u, unit());
    }

private:
    Vector3 PointOnTriangle(float triangleShare, float u, float v) const;
};
}
