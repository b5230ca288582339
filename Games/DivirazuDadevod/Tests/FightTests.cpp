/*
 * Checks shots, bites, the bomb, crystals and climbing in a staged yard. The tests set monsters or
 * the character down at exact places, often with his shooting switched off so that no shot
 * disturbs the count, and advance the clock until a state is reached or a limit has passed. Loops
 * call BeginAnew between rounds, so that one round's damage does not reach the next. Objects that
 * are expected to vanish are held by a Ref, which can be asked whether they still exist.
 */
#include "Engine/Math/Numbers.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DivirazuDadevod/Tests/SiegeTest.h"

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr float ContainerHeight = 1.8f;
}

TEST(DivirazuDadevodFight, AShotMonsterFlashesFallsAndLeavesACrystalWorthOnePoint)
{
    SiegeTest game;
    const Ref<SurvivorEnemy> walker = PlaceMonster("Walker", {0, 0, 7});
    const Renderer& skin = *walker->GetNode().FindBelow("Model")->Get<Renderer>();
    const Color green = skin.GetTint();
    // With 1 health left the monster is wounded but alive, so the flash checked next is that of a
    // hit and not of its death.
    ASSERT_TRUE(game.AdvanceUntil([&] { return walker->Health() == 1; }, 3));
    EXPECT_TRUE(game.AdvanceUntil([&] { return skin.GetTint().B > green.B + 0.4f; }, 0.1));
    game.Advance(0.25);
    // Exactly the first tint must come back, with nothing of the flash left in it.
    EXPECT_EQ(skin.GetTint(), green);

    ASSERT_TRUE(game.AdvanceUntil([&] { return walker->IsDead(); }, 1));
    const Vector3 place = walker->GetNode().Position();
    EXPECT_TRUE(game.Run().Enemies().empty());
    game.Advance(1.5);
    EXPECT_EQ(game.CountLogged("Current layer: 26"), 1) << "that of the dead";
    EXPECT_NEAR(skin.GetTint().G, skin.GetTint().R, 0.05) << "it has turned grey";
    EXPECT_GT(walker->GetNode().Position().z, place.z + 0.1f) << "the shot has thrown it back";

    // His reach ends between the two distances.
    const Vector3 crystal = FindNode("Crystal")->Position();
    EXPECT_LT(glm::distance(crystal, place), 1.1f);
    game.WalkTo(crystal, 2.3f);
    game.Stand(0.5);
    EXPECT_EQ(game.Label("_playerXPText"), "0/3");
    game.WalkTo(crystal, 1.7f);
    game.Stand(3);
    EXPECT_EQ(game.Label("_playerXPText"), "1/3");
    EXPECT_FALSE(walker);
}

TEST(DivirazuDadevodFight, TheCrystalOfAMonsterBehindTheFenceLandsWhereHeCanFetchIt)
{
    SiegeTest game;
    game.KillMonsterAt({27, 0, 0});
    game.Advance(1);
    // Only x is changed, so he stands level with the crystal, and walking east must bring him to
    // it if it lies on his side of the fence.
    PlaceHero(WithX(FindNode("Crystal")->Position(), 15));
    game.Steer(1, 0);
    EXPECT_TRUE(game.AdvanceUntil([&] { return game.Label("_playerXPText") == "1/3"; }, 3));
}

TEST(DivirazuDadevodFight, AMonsterThatAppearsInAContainerIsNotPressedUnderTheGround)
{
    SiegeTest game;
    game.ToggleShooting();
    SurvivorEnemy& runner = PlaceMonster("Runner", {10.5f, 0, 12});
    ScaleTo(runner, 1, 1).From(0); // like all monsters that the game spawns
    EXPECT_FALSE(game.AdvanceUntil([&] { return runner.GetNode().Position().y < -0.2f; }, 2));
}

TEST(DivirazuDadevodFight, ExtraShotsFanOutRightAndLeftAndThoseThatMissLastASecond)
{
    SiegeTest game;
    GiveUpgrade("Shotgun", 2);
    PlaceMonster("Brute", {0, 0, 9});
    ASSERT_TRUE(game.AdvanceUntil([] { return SiegeTest::Count<SurvivorProjectile>() > 0; }, 3));
    std::vector<int> angles;
    for (const auto* shot : FindAllInScenes<SurvivorProjectile>(Search::Active))
    {
        angles.push_back(RoundToInt(Yaw(shot->GetNode().Forward())));
    }
    // The first shot flies straight, and the others go right and left in turn, each pair 10
    // degrees wider. The second entry of Shotgun gives four shots, hence 0, 10, -10 and 20.
    EXPECT_EQ(angles, (std::vector{0, 10, -10, 20}));
    game.ToggleShooting();
    game.Advance(0.7);
    EXPECT_EQ(game.Count<SurvivorProjectile>(), 3) << "one has hit";
    // At 0.7 seconds the three that missed still fly; at 0.7 + 0.4 = 1.1 their second is over.
    game.Advance(0.4);
    EXPECT_EQ(game.Count<SurvivorProjectile>(), 0);
}

TEST(DivirazuDadevodFight, EachMonsterBitesAboutOnceASecondSoThatWhoStandsStillDies)
{
    SiegeTest game;
    game.ToggleShooting();
    // Two frame lengths would expose a rate of biting that depends on the number of frames instead
    // of on time.
    for (const double frameTime : {1.0 / 30, 1.0 / 60})
    {
        game.GetEngine().GetClock().SetFrameTime(frameTime);
        for (const auto& [kind, damage] : {std::pair{"Walker", 3.0f}, {"Runner", 2.0f}, {"Brute", 10.0f}})
        {
            const int hitsBefore = game.CountLogged("Player hit");
            PlaceMonster(kind, {0, 0, -1.5f});
            game.Advance(6);
            // Health lost, divided by the damage of one bite: six bites of a brute take 60 and
            // leave him 40.
            const float bites = (100 - game.Hero().Health()) / damage;
            EXPECT_NEAR(bites, 6, 2) << kind << " at " << frameTime;
            EXPECT_EQ(game.CountLogged("Player hit") - hitsBefore, RoundToInt(bites));
            game.BeginAnew();
        }
    }
    PlaceMonster("Brute", {0, 0, -1.5f});
    // Ten bites of 10 use up his 100 health, so at about one a second he should fall near the
    // middle of this limit.
    EXPECT_TRUE(game.AdvanceUntil([] { return Survivor::Run().IsGameOver(); }, 20));
}

TEST(DivirazuDadevodFight, ABombHurtsMonstersByTheirDistanceAndNeverHealsThemNorHurtsHim)
{
    SiegeTest game;
    game.ToggleShooting();
    const Ref<SurvivorBomb> bomb = FindInScenes<SurvivorBomb>(Search::Active);
    const Vector3 place = bomb->GetNode().Position();
    PlaceHero(place);
    // Standing on the bomb has set it off. It must outlast these 1.4 seconds and be gone within
    // 0.25 more, so the monsters placed in between have hardly time to move.
    game.Advance(1.4);
    ASSERT_TRUE(bomb);

    // A brute has 6 health. The bomb takes 10 where it lies, and nothing at a distance of 5.
    const SurvivorEnemy& near = PlaceMonster("Brute", place + Vector3{1.5f, 0, 0});
    const SurvivorEnemy& far = PlaceMonster("Brute", place + Vector3{0, 0, -4});
    const SurvivorEnemy& atTheEdge = PlaceMonster("Brute", place + Vector3{-5.35f, 0, 0});
    ASSERT_TRUE(game.AdvanceUntil([&] { return !bomb; }, 0.25));
    // Damage falls by 2 for each unit of distance: 7 at 1.5 units kills a brute, and 2 at 4 units
    // leaves it 4. At 5.35 units the same line would give -0.7, which must not be added to its
    // health.
    EXPECT_TRUE(near.IsDead());
    EXPECT_NEAR(far.Health(), 3.7f, 0.3f) << "4, less what its first steps towards the bomb cost";
    EXPECT_EQ(atTheEdge.Health(), 6);
    EXPECT_EQ(game.Hero().Health(), 100);
}

TEST(DivirazuDadevodClimbing, MonstersFollowHimOntoEverythingThatHeCanStandOn)
{
    SiegeTest game;
    game.ToggleShooting();
    const auto king = Assets::Current().Load<SurvivorEnemy>("DivirazuDadevod/King");
    game.Await([&] { return king.IsDone(); }, "the king is loaded");
    // Late in an attempt, the runners are so fast that they press themselves into the walls.
    constexpr std::pair<const char*, float> monsters[] = {{"Walker", 1}, {"Runner", 2}, {"Brute", 1}, {"King", 1}};
    int climbables = 0;
    // He can leap from a container onto the truck, where each kind of monster must reach him.
    std::vector<const Node*> things(std::size(monsters), &game.Truck());
    std::ranges::copy(FindNode("Yard")->Children(), std::back_inserter(things));
    for (const Node* thing : things)
    {
        if (thing->Tag() != "Climbable")
        {
            continue;
        }
        // The counter rises only for things that pass the check of the tag, so the kinds take
        // strict turns. The truck fills the first four places in the list and thus meets each kind
        // once, and the yard begins with the walker again.
        const auto& [kind, speed] = monsters[climbables++ % std::ssize(monsters)];
        PlaceHero(WithY(thing->Position(), thing->Get<Collider>()->WorldBounds().Max().y));
        PlaceMonster(kind, thing->Position() + DirectionOfYaw(200) * 4.0f, speed);
        EXPECT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().Health() < 100; }, 12)) << kind << climbables;
        game.BeginAnew();
    }
    EXPECT_GE(climbables, 16) << "four times the truck, and at least 12 things in the yard";
}

TEST(DivirazuDadevodClimbing, HeLeapsOffALedgeOnlyOnceHeHasClimbedAndNeverOverTheFence)
{
    SiegeTest game;
    // Here he is set down on the roof without having climbed, so walking east must not start a
    // leap.
    PlaceHero({-4, ContainerHeight + 0.1f, 8});
    game.Steer(1, 0);
    game.Advance(1.5);
    EXPECT_EQ(game.CountLogged("Jump"), 0);

    game.WalkAtContainer();
    ASSERT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().IsJumping(); }));
    EXPECT_NEAR(game.Hero().Get<Body>()->Velocity().x, 4 + 5, 0.1) << "a leap is faster than walking by 5";
    game.Advance(0.9);
    EXPECT_GT(game.Place().y, ContainerHeight - 0.1f);
    game.Advance(10);
    EXPECT_GE(game.CountLogged("Landed on Ground"), 1);
    EXPECT_NEAR(game.Place().x, 21.7f, 0.2f) << "he stands at the fence";
}

TEST(DivirazuDadevodClimbing, HeSinksInNoLeapHoweverLongTheFramesAre)
{
    SiegeTest game;
    game.WalkAtContainer();
    ASSERT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().IsJumping(); }));
    const float height = game.Place().y;
    // Set only now, so that the climb has run with the usual frames. The 0.8 seconds are then just
    // eight steps, and a drop within any of them would show in his height.
    game.GetEngine().GetClock().SetFrameTime(0.1);
    game.Advance(0.8);
    ASSERT_TRUE(game.Hero().IsJumping());
    EXPECT_NEAR(game.Place().y, height, 0.2f);
}

TEST(DivirazuDadevodClimbing, WhoLetsGoOnHisWayUpStaysOnTheEdge)
{
    SiegeTest game;
    // From each of these places the climb begins at another distance from the wall.
    for (const float start : {-10.0f, -10.02f, -10.04f, -10.06f})
    {
        game.WalkAtContainer(start);
        ASSERT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().IsClimbing(); }));
        game.Stand(2);
        // He has let go in the middle of the climb, which must finish by itself. Climbing once
        // more within five seconds would mean that he had slipped off the edge.
        EXPECT_FALSE(game.AdvanceUntil([] { return Survivor::Hero().IsClimbing(); }, 5)) << start;
        EXPECT_GT(game.Place().y, ContainerHeight - 0.1f);
    }
}

TEST(DivirazuDadevodClimbing, AClimbOrAJumpEndsWithTheAttempt)
{
    SiegeTest game;
    for (const auto isBusy : {&SurvivorPlayerController::IsClimbing, &SurvivorPlayerController::IsJumping})
    {
        game.WalkAtContainer();
        ASSERT_TRUE(game.AdvanceUntil([&] { return (game.Hero().*isBusy)(); }));
        game.KillHero();
        game.Stand(1.1);
        // Once the next attempt has begun he must stay in the middle. Anything left of the old
        // climb or jump would carry him away from it.
        EXPECT_FALSE(game.AdvanceUntil([] { return glm::length(Survivor::Place()) > 0.05f; }, 2));
        EXPECT_TRUE(game.Hero().IsFree());
        // A climb or jump that was cut short must also leave the gun shown and both animation
        // layers at rest.
        EXPECT_TRUE(FindNode("_gunParent")->IsActive());
        const Animator& animator = *game.Hero().GetNode().GetBelow<Animator>(Search::Active);
        EXPECT_EQ(animator.State(0), "Hold");
        EXPECT_EQ(animator.State(1), "Stand");
    }
}
}
