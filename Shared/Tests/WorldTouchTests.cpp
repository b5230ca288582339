/*
 * Aims at the middle of the screen, where two crates stand behind each other, and checks which one
 * is found and when none is.
 */
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Engine.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Window/Screen.h"

#include <gtest/gtest.h>

namespace Corvalenta::Shared
{
namespace
{
class Crate final : public Component
{
};
}

TEST(WorldTouch, FindsTheOwnerOfTheFirstColliderUnlessAScreenIsMeant)
{
    Engine engine;
    const Vector2 middle = Vector2(Screen::Current().Size.Get()) / 2.0f;
    // Has to come before the camera is created.
    EXPECT_FALSE(RayUnder(middle)) << "there is no camera";

    Node::Create("Eye").Add<Camera>();
    Node& far = Node::Create("Far");
    far.SetPosition({0, 0, 9});
    far.Add<Crate>();
    far.Add<BoxCollider>();
    Node& near = Node::Create("Near");
    near.SetPosition({0, 0, 5});
    Crate& crate = near.Add<Crate>();
    // The collider sits on a child, so the crate must be found by going up from it.
    Node::Create("Lid", &near).Add<BoxCollider>();
    EXPECT_EQ(FindUnder<Crate>(middle), &crate);
    EXPECT_EQ(FindUnder<Crate>(Finger{.Position = middle}), &crate);
    EXPECT_EQ(FindUnder<Crate>(Finger{.Position = middle, .IsOverUI = true}), nullptr);
    EXPECT_EQ(FindUnder<Crate>(Vector2(0)), nullptr);
    // The plane lies between the crates; the nearer one at 5 does not stop the ray.
    EXPECT_NEAR(PointUnder(middle, {{0, 0, 7}, -Axis::Forward}).z, 7, 1e-3f);
}
}
