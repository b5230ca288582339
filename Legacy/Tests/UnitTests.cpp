#include "Engine/Content/Loading.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/GameTest.h"

namespace Corvalenta::Legacy
{
namespace
{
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

    GameTest Game{"Empty"};
    Ref<Node> Player;
};

TEST_F(UnitTest, ACompanionFightsAnEnemyNearThePlayerUntilOneIsGone)
{
    const auto companion = Add("Legacy/Companions/Dog", {1, 0, 0});
    const auto enemy = Add("Legacy/Enemy", {5, 0, 0});
    EXPECT_TRUE(Game.AdvanceUntil([&] { return !companion || !enemy; }, 20));
}

TEST_F(UnitTest, ACompanionStaysNearThePlayer)
{
    const auto companion = Add("Legacy/Companions/Cat", {1, 0, 0});
    Game.Advance(10);
    Player->SetPosition({15, 0, 12});
    const auto distance = [&] { return glm::distance(companion->Position(), Player->Position()); };
    EXPECT_TRUE(Game.AdvanceUntil([&] { return distance() < 5; }, 15));
}
}
}
