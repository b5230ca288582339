/*
 * Checks that a pool hands out its copies again within its limit, and that a chain plays its
 * tweens in turn even if a target disappears.
 */
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Pools/PrefabPool.h"
#include "Legacy/Scripts/Pools/TweenChain.h"

namespace Corvalenta::Legacy
{
namespace
{
TEST(PrefabPool, GivesItsCopiesAgainButNeverMoreThanItsSize)
{
    GameTest game{"Empty"};
    constexpr int startSize = 2;
    constexpr int maxSize = 3;
    const Template<Node> shot(Node::Create("Shot"));
    PrefabPool& pool = PrefabPool::GetPool(shot, startSize, maxSize);
    EXPECT_EQ(&PrefabPool::GetPool(shot, startSize, maxSize), &pool);
    EXPECT_EQ(pool.GetNode().ChildCount(), startSize);

    // Asks for five but gets three: the two made at the start and one more up to the limit. After
    // that a single request gives null.
    const std::vector<Node*> shots = pool.Get(5);
    ASSERT_EQ(std::ssize(shots), maxSize);
    EXPECT_EQ(pool.Get(), nullptr);

    // The copy is moved out of the pool's node before it is released, and must be found again all
    // the same.
    shots[1]->SetParent(nullptr);
    pool.Release(*shots[1]);
    EXPECT_EQ(pool.Get(), shots[1]);
    // A copy that is destroyed while in use must free its place, or the pool would shrink with
    // each loss.
    Destroy(*shots[0]);
    EXPECT_NE(pool.Get(), nullptr) << "a new copy replaces the destroyed one";

    // The pool goes with its node, so asking with the same template must make a new one and not
    // return the old.
    Destroy(pool.GetNode());
    EXPECT_NE(&PrefabPool::GetPool(shot, 0, 1), &pool);
}

TEST(TweenChain, PlaysOneTweenAfterTheOther)
{
    GameTest game{"Empty"};
    Node& block = Node::Create("Block");
    TweenChain chain;
    chain.AddAndPlay(MoveXTo(block, 1, 0.5));
    chain.AddAndPlay(LocalMoveYTo(block, 1, 0.5));
    // Each tween lasts 0.5 s. At 0.45 s the second has not begun, and at 0.85 s the first has
    // ended while the second is under way.
    game.Advance(0.45);
    EXPECT_EQ(block.LocalPosition().y, 0);
    game.Advance(0.4);
    EXPECT_EQ(block.LocalPosition().x, 1);
    EXPECT_GT(block.LocalPosition().y, 0);

    // Stops the chain in the middle of the second tween. The block stays where it is and does not
    // jump to the end.
    chain.Destroy();
    EXPECT_FALSE(chain.IsRunning());
    const Vector3 there = block.LocalPosition();
    game.Advance(0.5);
    EXPECT_EQ(block.LocalPosition(), there);
}

TEST(TweenChain, GoesOnWhenTheTargetOfATweenHasVanished)
{
    GameTest game{"Empty"};
    Node& block = Node::Create("Block");
    Node& dust = Node::Create("Dust");
    TweenChain chain;
    chain.AddAndPlay(MoveXTo(dust, 1, 0.5));
    chain.AddAndPlay(MoveXTo(block, 1, 0.2));
    Destroy(dust);
    // The tween of the destroyed node would have lasted 0.5 s. The block arrives within 0.3 s only
    // if the chain skips that tween and does not wait out its time.
    game.Advance(0.3);
    EXPECT_EQ(block.LocalPosition().x, 1);
}
}
}
