/*
 * Checks that a camera's conversions between world and screen undo each other and that pixels are
 * counted from the lower left, with the depth as third value.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Engine.h"
#include "Engine/Math/Quaternion.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(Camera, APointIsOnTheRayOfItsPixel)
{
    Engine engine;
    Camera& camera = Node::Create("Camera").Add<Camera>();
    camera.GetNode().SetWorldPose({{3, 20, -15}, FromEuler(50, 20, 5)});
    // An off-centre part of the screen and a tilted pose, so that an offset or rotation missing in
    // just one direction shows up.
    camera.SetViewport({{0.25f, 0.5f}, {0.5f, 0.25f}});

    for (const bool isOrthographic : {false, true})
    {
        camera.SetLens({.IsOrthographic = isOrthographic, .FieldOfView = 40, .HalfHeight = 12});
        for (const Vector3& point : {Vector3(0, 0, 0), Vector3(-6, 2, 8), Vector3(9, 1, -3)})
        {
            const Vector3 pixel = camera.WorldToScreen(point);
            const Ray ray = camera.ScreenToRay(pixel);
            // Projects the point onto the ray; the nearest spot on the ray must then be the point
            // itself.
            const float distance = glm::dot(point - ray.Origin, ray.Direction);
            EXPECT_LT(glm::distance(ray.At(distance), point), 0.01f);
            EXPECT_LT(glm::distance(camera.ScreenToWorld(pixel), point), 0.01f);
        }
    }
}

TEST(Camera, PixelsCountFromTheLowerLeftOfTheScreen)
{
    Engine engine({.ScreenSize = {1000, 2000}});
    Camera& camera = Node::Create("Camera").Add<Camera>();
    // The screen is half as wide as high, so the view reaches 5 units sideways at that distance,
    // and x = 5 lands on pixel 1000.
    camera.SetLens({.FieldOfView = 90}); // sees 10 units upwards at a distance of 10

    EXPECT_EQ(camera.WorldToScreen({0, 0, 10}), Vector3(500, 1000, 10)) << "the middle";
    EXPECT_NEAR(camera.WorldToScreen({5, 0, 10}).x, 1000, 0.01f) << "the right edge";
    EXPECT_NEAR(camera.WorldToScreen({0, 10, 10}).y, 2000, 0.01f) << "the upper edge";
    EXPECT_LT(camera.WorldToScreen({0, 0, -1}).z, 0) << "behind the camera";
}
}
}
