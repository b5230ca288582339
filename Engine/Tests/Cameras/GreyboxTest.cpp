/*
 * Writes a scene as JSON, loads it and lets it run, to check that navigation, a spline and cameras
 * work together from the text alone. The guest walks round a table while a camera follows it and a
 * cart runs along a rail, and the end states are compared after four seconds of frames.
 */
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Loading.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <fstream>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// The table is 6 wide and 3 deep and stands across the straight way from z -5 to z 5.
constexpr const char* Room = R"({ "key": "Greybox", "scene": [
    { "name": "Ground", "NavigationSurface": { "settings": { "radius": 0.4 } }, "children": [
        { "name": "Floor", "position": [0, -0.5, 0], "BoxCollider": { "size": [20, 1, 20] } },
        { "name": "Table", "position": [0, 0.5, 0], "NavigationObstacle": {},
          "BoxCollider": { "size": [6, 1, 3] } } ] },
    { "name": "Guest", "position": [0, 0, -5], "NavigationAgent": { "speed": 4 } },
    { "name": "Rail", "Spline": { "points": [ {}, { "position": [0, 0, 40], "size": 2 } ] },
      "children": [ { "name": "Cart", "SplineFollower": { "spline": "Rail", "speed": 10 } } ] },
    { "name": "Camera", "CameraDirector": {} },
    { "name": "GuestView", "VirtualCamera": { "follow": "Guest", "followOffset": [0, 8, -6], "lookAt": ["Guest"] } },
    { "name": "RoomView", "position": [0, 30, 0], "VirtualCamera": { "priority": -1, "blendSeconds": 0 } }
] })";
}

TEST(Greybox, ASceneWithAgentsRailsAndCamerasWorksAsWritten)
{
    const TemporaryFolder folder;
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // folder is added.
    std::ofstream(folder.Path() / "Scene.json") << Room;
    Engine game;
    game.Get<Assets>().AddFolder({folder.Path(), {"Engine"}});
    Task<Scene> loading = LoadScene("Greybox").Run({});
    game.RunFrame();
    game.RunFrame();
    auto* const found = FindInScenes<NavigationAgent>(Search::Active);
    // Ends the test if nothing was found, as the pointer is dereferenced next.
    ASSERT_TRUE(loading.IsDone() && found);

    NavigationAgent& guest = *found;
    guest.SetDestination({0, 0, 5});
    EXPECT_GT(guest.RemainingDistance(), 11) << "round the table";
    // At speed 4 the guest could go 16 units in this time, and the cart at speed 10 covers the 40
    // of its rail.
    for (int i = 0; i < 240; ++i)
    {
        game.RunFrame();
    }
    EXPECT_LT(glm::distance(guest.GetNode().Position(), Vector3(0, 0, 5)), 1e-3f);
    // The guest's (0, 0, 5) plus the offset (0, 8, -6).
    EXPECT_LT(glm::distance(Camera::Main()->GetNode().Position(), Vector3(0, 8, -1)), 1e-3f);
    EXPECT_EQ(FindInScenes<SplineFollower>(Search::Active)->Share(), 1);
}
}
