/*
 * Asks a bare PhysicsWorld for rays, overlaps and box casts, without nodes or an engine. Each test
 * fills a world of its own and queries it without taking a step, so the answers must reflect the
 * latest adds, moves and removals. Expected values follow from default shapes one unit wide, such
 * as a sphere of radius 0.5.
 */
#include "Engine/Math/MeshData.h"
#include "Engine/Tests/Physics/PhysicsPlay.h"

#include <algorithm>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Queries pass over triggers unless the filter asks for them.
constexpr QueryFilter WithTriggers{.IncludesTriggers = true};

// Gives the direction length 1, so that distances along the ray are lengths in the world.
Ray From(Vector3 origin, Vector3 direction)
{
    return {origin, Normalized(direction)};
}

void ExpectNear(Vector3 actual, Vector3 expected, float tolerance)
{
    EXPECT_LT(glm::distance(actual, expected), tolerance) << fmt::format(
        "({}, {}, {}) in place of ({}, {}, {})", actual.x, actual.y, actual.z, expected.x, expected.y, expected.z);
}
}

// The cases are written in the shape's own space. The world then holds the collider far from the
// origin and turned about three axes, and ray, point and normal are carried along by the same
// pose.
TEST(PhysicsQueries, ARayHitsEveryKindOfColliderExactly)
{
    const auto cube = std::make_shared<MeshData>(MeshData::Box());
    const RingSectorShape ring{.InnerRadius = 1, .OuterRadius = 2, .FromYaw = -90, .ToYaw = 90};
    // Its length is 1, since 0.75 and 0.25 add up to 1, which is the sphere's radius at scale 2.
    // That is why the point also serves as the normal.
    const Vector3 side{std::sqrt(0.75f), 0, -0.5f}; // a point of the sphere, and the normal there
    // No point means that the ray must miss, which includes rays that start inside a shape. The
    // capsule at double height reaches to 2 but keeps round caps of radius 0.5, so its straight
    // wall ends at 1.5 and is still met at 1.4. Mirroring turns a mesh's triangles around, yet it
    // must be hit from outside with the normal up.
    const struct
    {
        const char* Name;
        ColliderShape Shape;
        Vector3 Scale;
        Ray Line;
        std::optional<Vector3> Point;
        Vector3 Normal{0};
    } cases[] = {
        {"sphere, aside", SphereShape{}, {2, 2, 2}, From({side.x, 0, -9}, Axis::Forward), side, side},
        {"sphere, past its rim", SphereShape{}, {2, 2, 2}, From({1.001f, 0, -9}, Axis::Forward), {}},
        {"sphere, from inside", SphereShape{}, {2, 2, 2}, From({0.9f, 0, 0}, Axis::Forward), {}},
        {"sphere, behind", SphereShape{}, {2, 2, 2}, From({0, 0, 2}, Axis::Forward), {}},
        {"box, off its center",
         BoxShape{.Center = {0, 1, 0}},
         {2, 1, 1},
         From({0.99f, 9, 0}, -Axis::Up),
         Vector3{0.99f, 1.5f, 0},
         Axis::Up},
        {"box, past its edge", BoxShape{}, {2, 1, 1}, From({1.001f, 9, 0}, -Axis::Up), {}},
        {"capsule, wall",
         CapsuleShape{},
         {1, 2, 1},
         From({9, 1.4f, 0}, -Axis::Right),
         Vector3{0.5f, 1.4f, 0},
         Axis::Right},
        {"capsule, cap", CapsuleShape{}, {1, 2, 1}, From({0, 9, 0}, -Axis::Up), Vector3{0, 2, 0}, Axis::Up},
        {"hull, flattened",
         HullShape{cube},
         {1, 0.5f, 1},
         From({0.499f, 9, 0.499f}, -Axis::Up),
         Vector3{0.499f, 0.25f, 0.499f},
         Axis::Up},
        {"mesh, mirrored",
         MeshShape{cube},
         {-1, 0.5f, 1},
         From({0.3f, 9, 0.1f}, -Axis::Up),
         Vector3{0.3f, 0.25f, 0.1f},
         Axis::Up},
        {"mesh, from inside", MeshShape{cube}, {1, 1, 1}, From({0, 0, 0}, Axis::Up), {}},
        {"ring, roof", ring, {1, 1, 1}, From({0, 9, 1.5f}, -Axis::Up), Vector3{0, 0.5f, 1.5f}, Axis::Up},
        {"ring, hole", ring, {1, 1, 1}, From({0, 9, 0.9f}, -Axis::Up), {}},
        {"ring, from one of its pieces into the next", ring, {1, 1, 1}, From({0, 0, 1.5f}, Axis::Right), {}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        PhysicsWorld world;
        const Pose pose{{100, 20, -30}, FromEuler(10, 20, 30)};
        const ColliderId id = world.AddCollider({.Shape = c.Shape, .Scale = c.Scale}, pose);
        // The origin is moved and turned, the direction only turned.
        const Ray ray{(pose * Pose{c.Line.Origin}).Position, pose.Rotation * c.Line.Direction};
        const auto hit = world.Raycast(ray);
        ASSERT_EQ(hit.has_value(), c.Point.has_value());
        if (hit)
        {
            EXPECT_EQ(hit->Id, id);
            ExpectNear(hit->Point, (pose * Pose{*c.Point}).Position, 1e-4f);
            ExpectNear(hit->Normal, pose.Rotation * c.Normal, 1e-3f);
            // A range just short of the hit finds nothing, so the distance is the true one to the
            // surface.
            EXPECT_FALSE(world.Raycast(ray, hit->Distance - 0.001f));
        }
    }
}

TEST(PhysicsQueries, NoRayPassesBetweenThePartsOfAClosedRing)
{
    PhysicsWorld world;
    constexpr float sector = 45;
    // Multiples of 45 are exact as floats, so the loop makes eight sectors and neighbors share the
    // very same border.
    for (float yaw = 0; yaw < 360; yaw += sector)
    {
        world.AddCollider({.Shape = RingSectorShape{.OuterRadius = 2, .FromYaw = yaw, .ToYaw = yaw + sector}},
                          Pose{{0, -50, 0}});
    }
    // Each sector consists of three pieces.
    for (int joint = 0; joint < 24; ++joint)
    {
        for (int step = -50; step <= 50; ++step)
        {
            // Eight sectors of three pieces have a joint every 15 degrees. Around each, 101 rays
            // go down within 0.005 degrees to either side, to find a gap as thin as rounding might
            // leave.
            const float yaw = 15 * static_cast<float>(joint) + 0.0001f * static_cast<float>(step);
            EXPECT_TRUE(world.Raycast(From(DirectionOfYaw(yaw) * 1.6f, -Axis::Up))) << yaw;
        }
    }
}

TEST(PhysicsQueries, SeeWhatWasWrittenAMomentAgo)
{
    PhysicsWorld world;
    const Ray down = From({0, 9, 0}, -Axis::Up);
    const BodyId body = world.AddBody({.IsKinematic = true}, Pose{{5, 0, 0}});
    const ColliderId solid = world.AddCollider({.Shape = BoxShape{}, .Body = body}, {});
    const ColliderId trigger =
        world.AddCollider({.Shape = BoxShape{}, .IsTrigger = true, .Body = body}, Pose{{0, 2, 0}});
    EXPECT_FALSE(world.Raycast(down));
    // Moving the body takes both colliders along. The solid ends at 0.5 and the trigger above it
    // at 2.5, so the trigger comes first only when triggers are asked for.
    world.Move(body, Pose{{0, 0, 0}});
    EXPECT_EQ(world.Raycast(down)->Id, solid);
    EXPECT_EQ(world.Raycast(down, PhysicsWorld::Endless, WithTriggers)->Id, trigger);
    // The pose of a collider with a body is relative to that body. Now the solid is above the
    // trigger.
    world.Move(solid, Pose{{0, 5, 0}});
    EXPECT_EQ(world.Raycast(down, PhysicsWorld::Endless, WithTriggers)->Id, solid);
    world.Remove(body);
    // The solid's top is at 5.5 and the ray starts at 9, which leaves 3.5.
    EXPECT_NEAR(world.Raycast(down)->Distance, 3.5f, 1e-4f) << "a collider stays where its body left it";
    world.Remove(solid);
    // The trigger is still there, but this query passes over it.
    EXPECT_FALSE(world.Raycast(down));
}

TEST(PhysicsQueries, FindByDistanceWithinMaskAndRange)
{
    PhysicsWorld world;
    // Added from far to near, so results sorted by distance cannot merely repeat the order of
    // adding.
    std::vector<ColliderId> row; // at the distances 10, 8, 6, 4 and 2; the one at 4 is a trigger
    for (int i = 0; i < 5; ++i)
    {
        const Vector3 place{0, 0, 10 - 2 * i};
        row.push_back(world.AddCollider({.Shape = SphereShape{}, .IsTrigger = i == 3, .Layer = i}, Pose{place}));
    }
    const auto ids = [](const std::vector<QueryHit>& hits)
    {
        std::vector<ColliderId> found;
        std::ranges::transform(hits, std::back_inserter(found), &QueryHit::Id);
        return found;
    };
    using Ids = std::vector<ColliderId>;
    const Ray ray = From({0, 0, 0}, Axis::Forward);
    EXPECT_EQ(ids(world.RaycastAll(ray)), (Ids{row[4], row[2], row[1], row[0]}));
    // The range counts to the surface: the sphere at 6 begins at 5.5 and is in, the one at 8
    // begins at 7.5 and is out.
    EXPECT_EQ(ids(world.RaycastAll(ray, 6, WithTriggers)), (Ids{row[4], row[3], row[2]}));
    EXPECT_EQ(ids(world.RaycastAll(ray, 20, {.Layers = 0b10011})), (Ids{row[4], row[1], row[0]}));
    // The sphere at 10 comes as near as 2.5 to the center, so 2.6 reaches it and 2.4 does not.
    // Those at 6 and 8 are equally far, and the one added first is expected first.
    EXPECT_EQ(ids(world.OverlapSphere({0, 0, 7}, 2.6f)), (Ids{row[1], row[2], row[0]}));
    EXPECT_EQ(ids(world.OverlapSphere({0, 0, 7}, 2.4f)), (Ids{row[1], row[2]}));
    // Sizes are full widths. Turned by 45 degrees, the box reaches 0.707 along the row and meets
    // spheres that begin 0.5 away; unturned and 0.9 deep, it reaches only 0.45.
    EXPECT_EQ(ids(world.OverlapBox(Pose{{0, 0, 7}, FromEuler(0, 45, 0)}, {1, 1, 1})), (Ids{row[1], row[2]}));
    EXPECT_EQ(ids(world.OverlapBox(Pose{{0, 0, 7}}, {1, 1, 0.9f})), (Ids{}));
    // The box's front gets to 7.1, short of the sphere that begins at 7.5.
    EXPECT_EQ(ids(world.BoxCastAll({}, {0.2f, 0.2f, 0.2f}, Axis::Forward, 7)), (Ids{row[4], row[2]}));
}

TEST(PhysicsQueries, ABoxIsCastOntoAStepButNotOntoWhatItStartsIn)
{
    PhysicsWorld world;
    const ColliderId step = world.AddCollider({.Shape = BoxShape{.Size = {1, 0.3f, 1}}}, Pose{{0, 0.15f, 0.7f}});
    // This box spans the heights 0.6 to 1.6 and encloses the start of the cast, so it must not be
    // reported.
    world.AddCollider({.Shape = BoxShape{}}, Pose{{0, 1.1f, 0}});
    const auto hit = world.BoxCast(Pose{{0, 1, 0.3f}}, {0.6f, 0.2f, 0.2f}, -Axis::Up, 1);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->Id, step);
    EXPECT_NEAR(hit->Point.y, 0.3f, 1e-3f);
    // The underside starts at 0.9 and the step's top is at 0.3.
    EXPECT_NEAR(hit->Distance, 0.6f, 1e-2f);
    ExpectNear(hit->Normal, Axis::Up, 1e-3f);
}
}
