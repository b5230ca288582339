/*
 * Draws small scenes and checks the outcome, either by reading pixels of a captured picture or by
 * looking at the collected list of meshes and ribbons. The fixture's screen is 100 by 100 pixels,
 * and its cameras show ten units of height, so one unit is ten pixels and positions in the checks
 * can be worked out by hand. Pixel checks use thresholds where lighting or smoothing may shift a
 * value. A capture needs a camera in the scene, while the tests that only collect the list do
 * without one.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Drawing/RingSectorMesh.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Particles/Trail.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Splines/SplineMesh.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

namespace Corvalenta
{
namespace
{
class DrawingAids : public testing::Test
{
protected:
    template <class T>
    T& Add()
    {
        return Node::Create("Thing").Add<T>();
    }

    void LookFromAbove()
    {
        auto& camera = Add<Camera>();
        camera.GetNode().SetWorldPose({{0, 10, 0}, FromEuler(90, 0, 0)});
        camera.SetLens({.IsOrthographic = true, .HalfHeight = 5}); // ten pixels a unit, the origin at {50, 50}
        camera.SetBackground(Color::Black);
    }

    // Red, green and blue of a pixel, counted from the lower left.
    static const std::uint8_t* ColorAt(const Picture& picture, int x, int y)
    {
        return &picture.Pixels[4 * (picture.Size.x * y + x)];
    }

    DrawList Collect() { return Game.Get<Drawing>().Collect(); }

    Engine Game{{.ScreenSize = {100, 100}}};
};
}

TEST_F(DrawingAids, AMirroredSolidLooksLikeItsTwinWithOutlineAndShadow)
{
    LookFromAbove();
    Add<ModelRenderer>().SetParts({{.Center = {0, -2, 0}, .Size = {20, 1, 20}}});
    auto& model = Add<ModelRenderer>();
    // Both parts are symmetric about x = 0, so mirroring must leave the picture as it was. A
    // negative scale reverses the winding of the triangles, which would show as missing faces, a
    // wrong outline or a wrong shadow.
    model.SetParts({{.Size = {4, 1, 1}, .Tint = {1, 0, 0}}, {.Shape = Primitive::Sphere, .Size = Vector3(2)}});
    model.SetOutline(0.3f, {0, 0, 1});
    const Picture plain = Game.Get<Drawing>().Capture();
    model.GetNode().SetLocalScale({-1, 1, 1});
    const Picture mirrored = Game.Get<Drawing>().Capture();

    int differing = 0;
    for (std::size_t i = 0; i < plain.Pixels.size(); ++i)
    {
        // The bytes are widened to int before the subtraction, so a negative difference does not
        // wrap around.
        differing += std::abs(plain.Pixels[i] - mirrored.Pixels[i]) > 20;
    }
    EXPECT_LT(differing, 20) << "of 40,000 values";
}

TEST_F(DrawingAids, AnOutlineGoesAroundTheWholeAndNotAroundWhatLiesOnIt)
{
    auto& camera = Add<Camera>();
    camera.GetNode().SetWorldPose({{0, 2, -10}, FromEuler(12, 0, 0)});
    camera.SetLens({.IsOrthographic = true, .HalfHeight = 5});
    camera.SetBackground(Color::Black);
    auto& face = Add<ModelRenderer>();
    // The small sphere sits on the front of the large one and the cylinder on its top. All are
    // red, so blue between them could only come from an outline around a single part.
    face.SetParts({{.Shape = Primitive::Sphere, .Center = {0, -1.5f, 0}, .Size = Vector3(5), .Tint = {1, 0, 0}},
                   {.Shape = Primitive::Sphere, .Center = {0, -1, -2.4f}, .Size = {1, 1, 0.5f}, .Tint = {1, 0, 0}},
                   {.Shape = Primitive::Cylinder, .Center = {0, 1.5f, 0}, .Size = {3, 1, 3}, .Tint = {1, 0, 0}}});
    face.SetOutline(0.3f, {0, 0, 1});
    const Picture picture = Game.Get<Drawing>().Capture();

    std::string downTheMiddle; // 'b' for the outline, 'r' for the face
    for (int y = 99; y > 30; --y)
    {
        const std::uint8_t* const color = ColorAt(picture, 50, y);
        downTheMiddle += color[2] > 100 ? 'b' : color[0] > 100 ? 'r' : '.';
    }
    // From the top down: background, at least three pixels of outline (0.3 units), then red to the
    // end of the column. Blue appearing again further down breaks the match.
    EXPECT_THAT(downTheMiddle, testing::MatchesRegex("[.]+bbb+r+"));
}

TEST_F(DrawingAids, ASlantedEdgeIsSmoothAlsoWhereDrawingIsFastOrACrowdIsInSight)
{
    LookFromAbove();
    auto& crowd = Add<ModelRenderer>();
    auto& beam = Add<ModelRenderer>();
    // Unlit, so that values between black and full brightness come from smoothed edges and not
    // from shading. The beam is longer than the view, which keeps its ends out of the picture.
    beam.SetParts({{.Size = {20, 1, 4}, .IsUnlit = true}});
    beam.GetNode().SetRotation(FromEuler(0, 8, 0));
    const struct
    {
        const char* Name;
        DrawingQuality Quality;
        std::size_t Hidden; // inside the beam
    } cases[] = {{"fine", DrawingQuality::Fine, 0},
                 {"fast", DrawingQuality::Fast, 0},
                 {"fine, with a crowd", DrawingQuality::Fine, 2500}};
    for (const auto& [name, quality, hidden] : cases)
    {
        SCOPED_TRACE(name);
        // The small boxes lie wholly inside the beam. They raise the number of parts without
        // changing what is seen.
        crowd.SetParts(std::vector<ModelPart>(hidden, {.Size = Vector3(0.2f)}));
        Game.Get<Drawing>().SetQuality(quality);
        Game.Get<Drawing>().Capture(); // a crowd in one picture decides how the next one is smoothed
        const Picture picture = Game.Get<Drawing>().Capture();
        int between = 0;
        for (std::size_t i = 0; i < picture.Pixels.size(); i += 4)
        {
            // Looks at the red byte of each pixel only.
            between += picture.Pixels[i] > 40 && picture.Pixels[i] < 215;
        }
        EXPECT_GT(between, 100) << "of two edges that are 100 pixels long";
    }
}

TEST_F(DrawingAids, ALongBoxFollowsTheBendWhicheverOfItsSidesIsTheLongOne)
{
    auto& camera = Add<Camera>();
    camera.GetNode().SetPosition({0, 0, -10});
    camera.SetLens({.IsOrthographic = true, .HalfHeight = 5});
    camera.SetBackground(Color::Black);
    Game.Get<Drawing>().Bend = {.CurvedZ = -100}; // 1.6 down at 4 aside
    // Each size is turned so that the long side lies along x. The ends are at pixels 10 and 90,
    // four units aside, where the bend lowers the beam's centre from 50 to 34. It then covers
    // about 29 to 39 there, and 45 to 55 in the middle, so row 42 is free in both places. A box
    // bent only at its corners would hang low in the middle as well.
    auto& beam = Add<ModelRenderer>();
    for (const auto& [size, angles] :
         {std::pair(Vector3(10, 1, 1), Vector3(0)), std::pair(Vector3(1, 10, 1), Vector3(0, 0, 90)),
          std::pair(Vector3(1, 1, 10), Vector3(0, 90, 0))})
    {
        beam.SetParts({{.Size = size}});
        beam.GetNode().SetRotation(FromEuler(angles));
        const Picture picture = Game.Get<Drawing>().Capture();
        const auto isCovered = [&](int x, int y) { return ColorAt(picture, x, y)[0] > 20; };
        EXPECT_TRUE(isCovered(50, 52) && isCovered(10, 33) && isCovered(90, 33)) << "the middle, and both ends lower";
        EXPECT_FALSE(isCovered(50, 42) || isCovered(90, 42));
    }
}

TEST_F(DrawingAids, AShapeLiesOnTheFloorAndIsFilledFromTheLeft)
{
    LookFromAbove();
    Add<ModelRenderer>().SetParts({{.Shape = Primitive::Plane, .Size = Vector3(20), .Tint = Color::Black}});
    auto& bar = Add<WorldShape>();
    bar.SetSize({8, 2});
    bar.SetColor({1, 0, 0});
    bar.SetBackground({0, 0, 1});
    // The bar is 80 pixels long and starts at x = 10, so a quarter of it ends at 30. It covers
    // rows 40 to 60, which puts the third probe, at 62, on the black floor.
    bar.SetFill(0.25f);

    const Picture picture = Game.Get<Drawing>().Capture();
    const auto redAndBlue = [&](int x, int y)
    { return std::pair<int, int>(ColorAt(picture, x, y)[0], ColorAt(picture, x, y)[2]); };
    EXPECT_EQ(redAndBlue(28, 57), std::pair(255, 0)) << "left of the fill's end, which is at x = 30";
    EXPECT_EQ(redAndBlue(32, 43), std::pair(0, 255)) << "right of it";
    EXPECT_EQ(redAndBlue(28, 62), std::pair(0, 0)) << "above the bar";
}

TEST_F(DrawingAids, AReplacingMaterialHidesAllColorsUntilItIsTakenOff)
{
    auto& model = Add<ModelRenderer>();
    model.SetParts({{.Tint = {1, 1, 0}}});
    Renderer& renderer = model;
    renderer.SetTint({1, 0, 0, 0.5f});
    renderer.SetOutline(0.1f);
    renderer.ReplaceMaterial(Material{.Tint = {0, 0, 1}});
    // The blue comes from the material, the 0.5 from the renderer's own tint.
    EXPECT_EQ(Collect().Meshes.at(0).Tint, (Color{0, 0, 1, 0.5f})) << "the opacity stays";
    EXPECT_EQ(Collect().Meshes.at(0).Outline, 0.1f);
    renderer.ReplaceMaterial(std::nullopt);
    // The red tint set before the replacement has been kept and shows again.
    EXPECT_EQ(Collect().Meshes.at(0).Tint, (Color{1, 0, 0, 0.5f}));
}

TEST_F(DrawingAids, RingSectorsThatAreAlikeShareTheirMesh)
{
    Add<RingSectorMesh>();
    Add<RingSectorMesh>().SetShape({.ToYaw = 45});
    Add<RingSectorMesh>().SetShape({.ToYaw = 45});
    const DrawList frame = Collect();
    // Meshes are compared by address: another shape needs another mesh, equal shapes get the same
    // one.
    EXPECT_NE(frame.Meshes.at(0).Mesh, frame.Meshes.at(1).Mesh);
    EXPECT_EQ(frame.Meshes.at(1).Mesh, frame.Meshes.at(2).Mesh);
    EXPECT_NEAR(frame.Meshes.at(1).Mesh->GetBounds().Max().x, 0.707f, 0.001f) << "45 degrees from the forward axis";
}

TEST_F(DrawingAids, ASweptMeshHasStripesFollowsItsSplineAndCanBeStoodOn)
{
    auto& road = Add<SplineMesh>();
    road.SetColors({Color::White, Color::Black});
    // Without points on its spline the road has nothing to draw.
    EXPECT_TRUE(Collect().Meshes.empty());
    road.Get<Spline>()->SetPoints({{.Position = {0, 1, 0}, .Size = 2}, {.Position = {0, 1, 12}, .Size = 6}});
    const DrawList frame = Collect();
    ASSERT_EQ(frame.Meshes.size(), 3u) << "stripes of 4 units";
    EXPECT_EQ(frame.Meshes[1].Tint, Color::Black);
    EXPECT_EQ(frame.Meshes[2].Tint, Color::White);

    road.GetNode().Add<MeshCollider>();
    const auto isHitFromAbove = [](float x, float z)
    { return Physics::Current().Raycast({{x, 5, z}, -Axis::Up}).has_value(); };
    // The width grows from 2 to 6 over 12 units. At z = 11 it is about 5.7, so 2.5 aside is still
    // on the road; at z = 1 it is about 2.3 and the ray passes by.
    EXPECT_TRUE(isHitFromAbove(2.5f, 11)) << "near the wide end";
    EXPECT_FALSE(isHitFromAbove(2.5f, 1)) << "near the narrow one";
}

TEST_F(DrawingAids, ATrailThatStopsGrowingFadesAndIsNotJoinedToTheNext)
{
    auto& trail = Add<Trail>();
    const auto moveOn = [&](int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            trail.GetNode().SetPosition(trail.GetNode().Position() + Axis::Right);
            Game.RunFrame();
        }
        std::vector<std::size_t> lengths;
        for (const DrawnRibbon& ribbon : Collect().Ribbons)
        {
            lengths.push_back(ribbon.Points.size());
        }
        // Ribbons that have lost all their points do not count.
        std::erase(lengths, 0);
        return lengths;
    };

    moveOn(5);
    trail.SetGrowing(false);
    // Five frames of growth left five points, and the five frames of movement after the stop add
    // none.
    EXPECT_EQ(moveOn(5), std::vector<std::size_t>{5});
    trail.SetGrowing(true);
    // Growing again starts a second ribbon. Joined to the first it would be a single one, with a
    // line across the gap.
    EXPECT_EQ(moveOn(3), (std::vector<std::size_t>{5, 3}));
    trail.SetGrowing(false);
    // 32 frames are about 0.53 s, enough for the points of both ribbons to expire.
    EXPECT_TRUE(moveOn(32).empty()) << "more than half a second later";
}
}
