/*
 * Checks the generated solids by their geometry instead of by lists of points: the volume, the sum
 * of the areas, the normals and the bounds are computed from the triangles and compared with
 * formulas. A second test draws random points from a box and checks that they lie on its faces.
 */
#include "Engine/Math/MeshData.h"

#include <gtest/gtest.h>

#include <numbers>

namespace Corvalenta
{
// A closed surface encloses the right volume only if every triangle is there and runs the right way round.
TEST(MeshData, EncloseTheirSolidsWithAllTrianglesLookingOut)
{
    constexpr float Pi = std::numbers::pi_v<float>;
    const struct
    {
        const char* Name;
        MeshData Mesh;
        // The ring has an area of Pi * (2 * 2 - 1 * 1) = 3 Pi, of which the sector takes a
        // quarter, times a height of 0.5. The capsule is a sphere and a cylinder of height 5 - 2 =
        // 3.
        float Volume;
        Vector3 Size;
    } cases[] = {
        {"box", MeshData::Box({1, 2, 3}), 6, {1, 2, 3}},
        {"sphere", MeshData::Sphere(1, 64), 4 * Pi / 3, {2, 2, 2}},
        {"icosahedron", MeshData::Icosahedron(1), 2.536f, Vector3(1.701f)}, // textbook values
        {"capsule", MeshData::Capsule(1, 5, 64), 4 * Pi / 3 + 3 * Pi, {2, 5, 2}},
        {"cylinder", MeshData::Cylinder(1, 2, 64), 2 * Pi, {2, 2, 2}},
        {"prism", MeshData::Prism({2, 3, 4}), 12, {2, 3, 4}},
        {"cone", MeshData::Cone(1, 3, 64), Pi, {2, 3, 2}},
        {"ring sector", MeshData::RingSector(1, 2, 0.5f, 0, 90, 32), 0.5f * 0.25f * 3 * Pi, {2, 0.5f, 2}},
        {"full ring", MeshData::RingSector(1, 2, 0.5f, 30, 390, 64), 0.5f * 3 * Pi, {4, 0.5f, 4}},
    };
    for (const auto& [name, mesh, expectedVolume, size] : cases)
    {
        SCOPED_TRACE(name);
        float volume = 0;
        Vector3 openArea{0};
        for (std::size_t i = 0; i < mesh.Triangles.size(); i += 3)
        {
            const int* corner = &mesh.Triangles[i];
            const Vector3 a = mesh.Points[corner[0]];
            // Its length is twice the triangle's area, and the order of the corners decides to
            // which side it points.
            const Vector3 out = glm::cross(mesh.Points[corner[1]] - a, mesh.Points[corner[2]] - a);
            // The signed volume of the tetrahedron between the origin and the triangle. Parts
            // outside the solid cancel out, so the origin need not lie inside, as with the rings.
            volume += glm::dot(a, out) / 6;
            openArea += out;
            EXPECT_GT(glm::dot(out, mesh.Normals[corner[0]]), 0);
        }
        // Flat sides cut a little off round shapes: a circle of 64 sides lacks about 0.16 percent
        // of its area.
        EXPECT_NEAR(volume / expectedVolume, 1, 0.01);
        EXPECT_NEAR(glm::length(openArea), 0, 1e-4) << "where a surface is closed, its areas cancel out";
        EXPECT_NEAR(glm::distance(mesh.GetBounds().Size(), size), 0, 0.01);
    }
}

TEST(MeshData, RandomPointsLieOnTheSurface)
{
    const MeshData box = MeshData::Box();
    float next = 0;
    // Steps of the golden ratio spread evenly over 0 to 1.
    const auto random = [&next] { return next = std::fmod(next + 0.61803f, 1.0f); };
    for (int i = 0; i < 1000; ++i)
    {
        // The default box reaches from -0.5 to 0.5, so on each face the largest coordinate is 0.5
        // regardless of sign.
        const Vector3 point = glm::abs(box.RandomPoint(random));
        EXPECT_FLOAT_EQ(std::max({point.x, point.y, point.z}), 0.5f);
    }
    // Without triangles there is no surface to choose from, and the origin is returned.
    EXPECT_EQ(MeshData{}.RandomPoint(random), Vector3{0});
}
}
