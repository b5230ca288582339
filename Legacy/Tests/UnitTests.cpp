/*
 * Checks how units fight, follow, walk and show their health on a small walkable floor. The
 * fixture builds the floor and the player before each test, and Add brings in further prefabs at a
 * given place. Loading is asynchronous, so Add lets the game run briefly before it returns the
 * node.
 */
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Image.h"
#include "Legacy/Scripts/Units/HealthBar.h"

namespace Corvalenta::Legacy
{
namespace
{
// Writes the node through a reference to the caller's variable, so it has to finish while that
// variable exists. Add keeps it alive by advancing the game before it returns.
Task<> Put(std::string key, Vector3 position, Ref<Node>& node, CancellationToken token)
{
    node = co_await InstantiateAsync<Node>(key);
    node->SetPosition(position);
}

class UnitTest : public testing::Test
{
protected:
    UnitTest()
    {
        Node& ground = Node::Create("Ground");
        Node& floor = Node::Create("Floor", &ground);
        // The box is 1 high and centred at -0.5, so its upper side lies at height 0, where the
        // units are put.
        floor.SetPosition({0, -0.5f, 0});
        floor.Add<BoxCollider>().SetShape({.Size = {40, 1, 40}});
        ground.Add<NavigationSurface>();
        Player = Add("Legacy/Player", {0, 0, 0});
    }

    Ref<Node> Add(std::string key, Vector3 position)
    {
        Ref<Node> node;
        Put(std::move(key), position, node, {}).Forget();
        Game.Advance(0.05);
        return node;
    }

    // Declared before Player, so the engine exists before the reference is set and is destroyed
    // after it.
    GameTest Game{"Empty"};
    Ref<Node> Player;
};

TEST_F(UnitTest, ACompanionFightsAnEnemyNearThePlayerUntilOneIsGone)
{
    const auto companion = Add("Legacy/Companions/Dog", {1, 0, 0});
    const auto enemy = Add("Legacy/Enemy", {5, 0, 0});
    // A Ref turns false once its node is destroyed, so the fight is over when either one is gone,
    // whoever wins.
    EXPECT_TRUE(Game.AdvanceUntil([&] { return !companion || !enemy; }, 20));
}

TEST_F(UnitTest, ThePlayerGoesWhereTheStickPoints)
{
    Add("Legacy/Joysticks", {0, 0, 0});
    Node& camera = Node::Create("Camera");
    // Turned by 90 degrees, so the camera's directions differ from the world's.
    camera.SetRotation(FromEuler(45, 90, 0));
    camera.Add<Camera>();
    Game.WalkTo(Vector3(-3, 0, 4));
    Game.Stand(0.2);
    const Vector3 stop = Player->Position();
    EXPECT_LT(glm::distance(stop, Vector3(-3, 0, 4)), 1.5f);
    Game.Advance(0.5);
    EXPECT_LT(glm::distance(Player->Position(), stop), 0.01f);
}

TEST_F(UnitTest, AHealthBarShowsForASecondWhatWasLost)
{
    Add("Legacy/HealthBar", {0, 0, 0});
    auto& bar = *FindInScenes<HealthBar>(Search::All);
    const auto share = [&bar](const char* name) { return bar.GetNode().FindBelow(name)->Get<Image>()->GetFill(); };
    // Leaves both bars at 0.5 before the loss that is tested.
    bar.UpdateBar(5, 10);
    Game.Advance(1.1);

    bar.UpdateBar(3, 10);
    EXPECT_EQ(share("_slider"), 0.3f);
    // The main bar drops at once, while the other slides from 0.5 to 0.3 within a second; halfway
    // it is at 0.4.
    Game.Advance(0.5);
    EXPECT_NEAR(share("_damageSlider"), 0.4f, 0.01f);
    Game.Advance(0.6);
    EXPECT_EQ(share("_damageSlider"), 0.3f);

    // A maximum of 0 has to give an empty bar and not the result of 0 / 0.
    bar.UpdateBar(0, 0);
    EXPECT_EQ(share("_slider"), 0);
}

TEST_F(UnitTest, ACompanionStaysNearThePlayer)
{
    const auto companion = Add("Legacy/Companions/Cat", {1, 0, 0});
    Game.Advance(10);
    // About 19 units from the middle, yet still on the floor, which reaches 20 units each way.
    Player->SetPosition({15, 0, 12});
    const auto distance = [&] { return glm::distance(companion->Position(), Player->Position()); };
    EXPECT_TRUE(Game.AdvanceUntil([&] { return distance() < 5; }, 15));
}
}
}
