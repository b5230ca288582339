/*
 * Builds meshes of simple shapes, and places, joins and samples them. Round shapes come from
 * outlines that `AddTurned` sweeps about the upright axis, flat faces mostly from `AddQuad`. These
 * helpers append to a mesh and count their indices from the points it already holds, so one mesh
 * can take several pieces. The order of the corners decides which side is the outside. Normals
 * belong to points, so a hard edge needs separate points for each face that meets there.
 */
#include "Engine/Math/MeshData.h"

#include "Engine/Math/Numbers.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

namespace Corvalenta
{
namespace
{
// A point of an outline: x is the distance from the upright axis, y the height.
struct OutlinePoint
{
    Vector2 Position;
    Vector2 Normal;
};

// The sweep of an outline between two headings in degrees. `Segments` is a divisor and has to be
// above 0.
struct Turn
{
    float FromYaw = 0;
    float ToYaw = 360;
    int Segments = 24;

    // Serves positions and normals alike, because it turns without moving. `step` runs from 0 to
    // `Segments`.
    Vector3 Apply(int step, Vector2 point) const
    {
        // With 24 segments, step 24 of a full turn is 24 % 24 = 0, the starting heading itself. In
        // a quarter turn it is 24 % 25 = 24, the end heading.
        const float yaw =
            FromYaw + (ToYaw - FromYaw) * static_cast<float>(step % Period()) / static_cast<float>(Segments);
        return DirectionOfYaw(yaw) * point.x + Axis::Up * point.y;
    }

private:
    // A full turn ends in exactly the points where it began.
    int Period() const { return ToYaw - FromYaw == 360 ? Segments : Segments + 1; }
};

// Leaves out triangles that have shrunk to a line, as at the poles of a sphere.
void AddTriangle(MeshData& mesh, int a, int b, int c)
{
    const auto& points = mesh.Points;
    // Compares positions, not indices: at a pole each step has its own point in the same place.
    if (points[a] != points[b] && points[b] != points[c] && points[c] != points[a])
    {
        mesh.Triangles.insert(mesh.Triangles.end(), {a, b, c});
    }
}

// Turns an outline about the upright axis. The outline runs with the solid on its left, seen with the axis to the left:
// upwards on an outer wall.
void AddTurned(MeshData& mesh, const std::vector<OutlinePoint>& outline, Turn turn)
{
    const int first = static_cast<int>(mesh.Points.size());
    const int row = static_cast<int>(outline.size());
    // One row more than there are segments. In a full turn the first and last rows coincide, but
    // remain separate points.
    for (int step = 0; step <= turn.Segments; ++step)
    {
        for (const OutlinePoint& point : outline)
        {
            mesh.Points.push_back(turn.Apply(step, point.Position));
            mesh.Normals.push_back(turn.Apply(step, point.Normal));
        }
    }
    for (int step = 0; step < turn.Segments; ++step)
    {
        for (int i = 0; i + 1 < row; ++i)
        {
            // The same outline point on two neighboring steps. With rows of 2, `first` 0, step 1
            // and i 0, they are 2 and 4, and the triangles are (2, 4, 5) and (2, 5, 3).
            const int here = first + step * row + i;
            const int there = here + row;
            AddTriangle(mesh, here, there, there + 1);
            AddTriangle(mesh, here, there + 1, here + 1);
        }
    }
}

// Adds a wall made by turning a straight piece of outline, with hard edges at both ends.
void AddWall(MeshData& mesh, Vector2 from, Vector2 to, Turn turn)
{
    const Vector2 way = Normalized(to - from);
    // The direction turned a quarter to the right: upwards, (0, 1), gives (1, 0), away from the
    // axis. Both ends share it, so the wall is shaded flat along the outline and smooth around the
    // axis.
    const Vector2 normal{way.y, -way.x};
    AddTurned(mesh, {{from, normal}, {to, normal}}, turn);
}

// The corners are given in the order in which triangles run.
void AddQuad(MeshData& mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
{
    const int first = static_cast<int>(mesh.Points.size());
    mesh.Points.insert(mesh.Points.end(), {a, b, c, d});
    // The normal comes from the first three corners, so all four should lie in one plane.
    mesh.Normals.insert(mesh.Normals.end(), 4, Normalized(glm::cross(b - a, c - a)));
    mesh.Triangles.insert(mesh.Triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}
}

MeshData MeshData::Prism(Vector3 size)
{
    MeshData mesh;
    const auto [x, y, z] = std::tuple(size.x * 0.5f, size.y * 0.5f, size.z * 0.5f);
    // The cross section at the middle of the length; adding or subtracting `ahead` moves it to
    // either end.
    const Vector3 left(-x, -y, 0);
    const Vector3 right(x, -y, 0);
    const Vector3 top(0, y, 0);
    const Vector3 ahead(0, 0, z);
    AddQuad(mesh, left - ahead, right - ahead, right + ahead, left + ahead);
    AddQuad(mesh, left - ahead, left + ahead, top + ahead, top - ahead);
    AddQuad(mesh, right - ahead, top - ahead, top + ahead, right + ahead);
    for (const float side : {-1.0f, 1.0f})
    {
        const int first = static_cast<int>(mesh.Points.size());
        mesh.Points.insert(mesh.Points.end(), {left + ahead * side, right + ahead * side, top + ahead * side});
        mesh.Normals.insert(mesh.Normals.end(), 3, Axis::Forward * side);
        // Left, right, top faces along positive z, so the end at the back needs the opposite order
        // to face outwards.
        AddTriangle(mesh, first, first + (side > 0 ? 1 : 2), first + (side > 0 ? 2 : 1));
    }
    return mesh;
}

MeshData MeshData::Box(Vector3 size)
{
    MeshData mesh;
    const Vector3 half = size * 0.5f;
    // Each corner is added three times, once per face, which makes 24 points and keeps the edges
    // hard.
    for (int axis = 0; axis < 3; ++axis)
    {
        for (const float side : {-1.0f, 1.0f})
        {
            Vector3 out{0};
            Vector3 u{0};
            Vector3 v{0};
            out[axis] = side * half[axis];
            // `u` changes its sign with the side while `v` does not, so that u x v points along
            // `out` on both sides: y x z = x, and -y x z = -x.
            u[(axis + 1) % 3] = side * half[(axis + 1) % 3];
            v[(axis + 2) % 3] = half[(axis + 2) % 3];
            AddQuad(mesh, out - u - v, out + u - v, out + u + v, out - u + v);
        }
    }
    return mesh;
}

MeshData MeshData::Sphere(float radius, int segments)
{
    // A height of two radii leaves no straight wall between the caps.
    return Capsule(radius, radius * 2, segments);
}

MeshData MeshData::Icosahedron(float radius)
{
    // The corners of an icosahedron are those of three rectangles that cross, each across one axis. Neighboring
    // corners are 2 apart.
    MeshData mesh;
    for (int axis = 0; axis < 3; ++axis)
    {
        for (const float side : {-1.0f, 1.0f})
        {
            for (const float end : {-std::numbers::phi_v<float>, std::numbers::phi_v<float>})
            {
                Vector3& corner = mesh.Points.emplace_back(0);
                corner[(axis + 1) % 3] = side;
                corner[(axis + 2) % 3] = end;
            }
        }
    }
    const auto& points = mesh.Points;
    // Corners that are not neighbors are at least 3.2 apart, so 2.1 tells them apart with room for
    // rounding.
    const auto areNeighbors = [&points](int a, int b) { return glm::distance(points[a], points[b]) < 2.1f; };
    const int count = static_cast<int>(points.size());
    for (int a = 0; a < count; ++a)
    {
        for (int b = a + 1; b < count; ++b)
        {
            // With a < b < c each triple comes up once, and those of three mutual neighbors are
            // exactly the 20 faces.
            for (int c = b + 1; c < count; ++c)
            {
                if (areNeighbors(a, b) && areNeighbors(b, c) && areNeighbors(c, a))
                {
                    // The sign tells whether (a, b, c) faces away from the origin, which lies
                    // inside. If not, swapping two corners turns the triangle round.
                    const bool looksOut = glm::dot(points[a], glm::cross(points[b], points[c])) > 0;
                    AddTriangle(mesh, a, looksOut ? b : c, looksOut ? c : b);
                }
            }
        }
    }
    // Scaling has to wait until now, because the neighbor test counts on the distance of 2.
    for (Vector3& point : mesh.Points)
    {
        mesh.Normals.push_back(Normalized(point));
        point = mesh.Normals.back() * radius;
    }
    return mesh;
}

MeshData MeshData::Capsule(float radius, float height, int segments)
{
    // Makes steps of latitude about as large as those around: 24 segments give 6 steps of 15
    // degrees.
    const int steps = std::max((segments + 2) / 4, 1); // from pole to equator
    // Half the length of the straight wall. A height below two radii gives a sphere of the full
    // radius.
    const float middle = std::max(height * 0.5f - radius, 0.0f);
    std::vector<OutlinePoint> outline;
    const auto addHalf = [&](int from, float lift)
    {
        for (int i = from; i <= from + steps; ++i)
        {
            const float latitude = 90 * static_cast<float>(i) / static_cast<float>(steps);
            // The poles lie exactly on the axis, where their triangles close.
            const float x = i == -steps || i == steps ? 0 : std::cos(glm::radians(latitude));
            const Vector2 normal{x, std::sin(glm::radians(latitude))};
            // The lift moves only the position; the normal stays that of the sphere.
            outline.push_back({normal * radius + Vector2{0, lift}, normal});
        }
    };
    // The lower half comes first, since the outline has to run upwards for the triangles to face
    // outwards.
    addHalf(-steps, -middle);
    if (middle == 0)
    {
        outline.pop_back(); // both halves share the equator
    }
    // If there is a straight part, the two equator points at different heights form its wall.
    addHalf(0, middle);

    MeshData mesh;
    AddTurned(mesh, outline, {.Segments = segments});
    return mesh;
}

MeshData MeshData::Cylinder(float radius, float height, int segments)
{
    MeshData mesh;
    const float half = height * 0.5f;
    const Turn turn{.Segments = segments};
    // Bottom outwards, wall upwards, lid inwards: the order that keeps the solid on the left. On
    // the axis one of each pair of triangles shrinks to a line and is dropped.
    AddWall(mesh, {0, -half}, {radius, -half}, turn);
    AddWall(mesh, {radius, -half}, {radius, half}, turn);
    AddWall(mesh, {radius, half}, {0, half}, turn);
    return mesh;
}

MeshData MeshData::Cone(float radius, float height, int segments)
{
    MeshData mesh;
    const float half = height * 0.5f;
    const Turn turn{.Segments = segments};
    AddWall(mesh, {0, -half}, {radius, -half}, turn);
    // Every step has its own point at the tip, so each can carry the normal of its heading.
    AddWall(mesh, {radius, -half}, {0, half}, turn);
    return mesh;
}

MeshData MeshData::Plane(Vector2 size)
{
    MeshData mesh;
    const Vector3 x{size.x * 0.5f, 0, 0};
    const Vector3 z{0, 0, size.y * 0.5f};
    // This order makes the cross product z x x, which points up.
    AddQuad(mesh, -x - z, -x + z, x + z, x - z);
    return mesh;
}

MeshData MeshData::RingSector(float innerRadius, float outerRadius, float height, float fromYaw, float toYaw,
                              int segments)
{
    MeshData mesh;
    const float half = height * 0.5f;
    const Turn turn{fromYaw, toYaw, segments};
    // Runs round the cross section with the solid on its left: up the outer wall, inwards, down
    // the inner wall and back outwards.
    const Vector2 corners[] = {{outerRadius, -half}, {outerRadius, half}, {innerRadius, half}, {innerRadius, -half}};
    for (int i = 0; i < 4; ++i)
    {
        AddWall(mesh, corners[i], corners[(i + 1) % 4], turn);
    }
    // Only a partial turn has open ends. The two lids take the corners in opposite orders because
    // they face opposite ways.
    if (toYaw - fromYaw < 360)
    {
        const auto at = [&](int step, int corner) { return turn.Apply(step, corners[corner]); };
        AddQuad(mesh, at(0, 0), at(0, 1), at(0, 2), at(0, 3));
        AddQuad(mesh, at(segments, 3), at(segments, 2), at(segments, 1), at(segments, 0));
    }
    return mesh;
}

// Each index has to be that of a point in `points`. One or two indices left over at the end add
// nothing to the normals.
MeshData MeshData::FromTriangles(std::vector<Vector3> points, std::vector<int> triangles)
{
    MeshData mesh{std::move(points), {}, std::move(triangles)};
    mesh.Normals.assign(mesh.Points.size(), Vector3{0});
    for (std::size_t i = 0; i + 2 < mesh.Triangles.size(); i += 3)
    {
        const int* corner = &mesh.Triangles[i];
        const Vector3 a = mesh.Points[corner[0]];
        // As long as twice the triangle's area, so that large triangles count more.
        const Vector3 normal = glm::cross(mesh.Points[corner[1]] - a, mesh.Points[corner[2]] - a);
        for (int k = 0; k < 3; ++k)
        {
            mesh.Normals[corner[k]] += normal;
        }
    }
    // Only after all triangles are added, since the lengths of the sums carry the weights.
    std::ranges::transform(mesh.Normals, mesh.Normals.begin(), [](Vector3 normal) { return Normalized(normal); });
    return mesh;
}

void MeshData::Add(const MeshData& other, const Matrix4& place)
{
    // Taken before points are appended, because the other mesh's indices count from its own first
    // point.
    const int first = static_cast<int>(Points.size());
    const glm::mat3 turn{place};
    // Keeps normals at right angles to the surface under uneven scaling: stretched by 2 along x, a
    // normal along (1, 1, 0) becomes one along (0.5, 1, 0). This needs a matrix that does not
    // flatten the mesh.
    const glm::mat3 normalTurn = glm::inverseTranspose(turn);
    for (std::size_t i = 0; i < other.Points.size(); ++i)
    {
        Points.emplace_back(place * Vector4{other.Points[i], 1});
        Normals.push_back(Normalized(normalTurn * other.Normals[i]));
    }
    // A mirrored triangle runs the other way round.
    const bool isMirrored = glm::determinant(turn) < 0;
    for (std::size_t i = 0; i + 2 < other.Triangles.size(); i += 3)
    {
        const int* corner = &other.Triangles[i];
        Triangles.insert(Triangles.end(),
                         {first + corner[0], first + corner[isMirrored ? 2 : 1], first + corner[isMirrored ? 1 : 2]});
    }
}

Vector3 MeshData::PointOnTriangle(float triangleShare, float u, float v) const
{
    const int count = static_cast<int>(Triangles.size() / 3);
    // Without triangles there is no corner to start from, and the result is the origin.
    if (count == 0)
    {
        return Vector3{0};
    }
    // With 12 triangles, a share of 0.5 picks triangle 6, whose corners start at index 18. The
    // limit keeps a share of 1 on the last triangle.
    const int* corner = &Triangles[3 * std::min(FloorToInt(triangleShare * static_cast<float>(count)), count - 1)];
    if (u + v > 1) // in the other half of the parallelogram, which is folded onto the triangle
    {
        // For example (0.8, 0.6) becomes (0.2, 0.4). Folding keeps the points evenly spread, which
        // cutting off at the edge would not.
        u = 1 - u;
        v = 1 - v;
    }
    const Vector3 a = Points[corner[0]];
    return a + (Points[corner[1]] - a) * u + (Points[corner[2]] - a) * v;
}
}
