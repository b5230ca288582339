/*
 * Plays fights between rafts in a running game and checks who fires, who is hit and where an enemy
 * heads. A test describes a level to LagoonTest, teleports rafts into or out of reach, lets game
 * time pass and then reads the outcome. At the start the enemies lie 25 units or more from the
 * player, so the tests move a raft before they expect a fight. CatchBalls counts the shots of a
 * stretch of time, while CourseOfEnemy reads the heading of the first enemy from the shared
 * LevelState.
 */
#include "Application/Testing/GameService.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Projectile.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Tests/LagoonTest.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <gmock/gmock.h>

namespace Corvalenta::RiviRuzozu
{
using testing::ElementsAre;

namespace
{
constexpr const char* OneCannon = R"("Size": 2, "CharacterIndexes": [0], "CannonIndexes": [1])";
constexpr const char* TwoCannons = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1, 2])";
// Replaces the whole of `EnemyFigures`, so the speed of 0 has to be repeated to keep the enemies
// in place.
constexpr const char* FiresEachSecond = R"("raftSpeed": 0, "cannonChargeTime": 1)";

// The balls that appear in so many seconds. They are taken out of the air, so that their targets stay.
int CatchBalls(LagoonTest& game, double seconds)
{
    int count = 0;
    // The callback refers to the local `count`, so it has to be taken off again before the
    // function returns.
    game.OnFrame = [&]
    {
        for (Projectile* const ball : FindAllInScenes<Projectile>(Search::Active))
        {
            ++count;
            Destroy(ball->GetNode());
        }
    };
    game.Advance(seconds);
    game.OnFrame = nullptr;
    return count;
}

// Nothing while the enemy rests.
std::optional<Vector2> CourseOfEnemy()
{
    return Application::GameService<LevelState>().Enemies[0].Navigator->Direction().Get();
}
}

TEST(RiviRuzozuBattle, TwoCannonsWithOnePieceInReachBothKeepFiring)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {BarePiece}}};
    EXPECT_EQ(CatchBalls(game, 3), 0);
    game.Put(*game.Enemies()[0], game.InReach);
    // Four charges end within 5.4 seconds, at 1.25, 2.5, 3.75 and 5, and the fifth would end at
    // 6.25. Two cannons thus fire 8 balls.
    EXPECT_EQ(CatchBalls(game, 5.4), 8) << "each fires every 1.25 seconds";
}

TEST(RiviRuzozuBattle, ACannonJoinsTheTargetOfAnotherThatIsBeyondItsOwnReach)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {BarePiece}}};
    game.Put(*game.Enemies()[0], {0, 37}); // 6 units from one cannon and 8 from the other
    EXPECT_EQ(CatchBalls(game, 1.5), 2);
    EXPECT_EQ(game.Raft()->CurrentPrimaryTargetsOfAllCannons().size(), 1);
}

TEST(RiviRuzozuBattle, ANewCannonFiresEvenIfTheOldOneIsLostWhileItIsBuilt)
{
    LagoonTest game{{.Player = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1])", .Enemies = {BarePiece}}};
    game.Put(*game.Enemies()[0], game.InReach);
    game.Advance(0.5);
    // The metal comes before the hit, so the new cannon is still being built when the old one on
    // piece 1 is destroyed. A ball counted afterwards is the new cannon's.
    game.Give(ResourceType::Metal, 9);
    game.Hit(*game.Raft(), 1);
    EXPECT_GT(CatchBalls(game, 5), 0);
}

TEST(RiviRuzozuBattle, AChargeGoesOnTowardsTheNextTargetButEndsWithoutOne)
{
    LagoonTest game{{.Player = OneCannon, .Enemies = {R"("Size": 2)"}}};
    game.Put(*game.Enemies()[0], game.AtStart + Vector2{4, 0});
    game.Advance(1); // of the 1.25 seconds that a charge takes
    game.Hit(*game.Enemies()[0], 1);
    // The hit came after 1 second, so the running charge ends 0.25 seconds later. Had it started
    // again with the next target, the ball would need 1.25 seconds and miss this window of 0.4.
    EXPECT_EQ(CatchBalls(game, 0.4), 1);

    game.Advance(0.8);
    game.Hit(*game.Enemies()[0], 0);
    EXPECT_EQ(CatchBalls(game, 2), 0);
}

TEST(RiviRuzozuBattle, CannonsAndRaftsRestUnderAMetaScreen)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {BarePiece}}};
    Application::GameService<Shared::IUniversalMetaController>().OpenShop("test");
    game.Advance(1);

    RaftBehaviour& enemy = *game.Enemies()[0];
    game.Put(enemy, game.InReach);
    RaftEngine::SetRaftDirection(enemy, Vector2{0, 1});
    enemy.SetRaftSpeed(0.5f);
    EXPECT_EQ(CatchBalls(game, 4), 0);
    // At 0.5 units per second the raft would have moved 2 units in these 4 seconds.
    EXPECT_NEAR(enemy.Position().y, game.InReach.y, 0.1);
}

TEST(RiviRuzozuBattle, EnemiesAimOnlyAtThePlayerButHitWhoeverIsInTheWay)
{
    LagoonTest game{{.Enemies = {LoneCannon, BarePiece}, .EnemyFigures = FiresEachSecond}};
    RaftBehaviour& gunner = *game.Enemies()[0];
    const Ref<RaftBehaviour> bystander = game.Enemies()[1];
    // The other enemy is now 3 units from the gunner and the player more than 30, so a ball could
    // only be meant for the other enemy.
    game.Put(*bystander, gunner.Position() + Vector2{3, 0});
    EXPECT_EQ(CatchBalls(game, 3), 0);

    game.Put(gunner, game.InReach);
    game.Await([] { return FindInScenes<Projectile>(Search::Active) != nullptr; }, "it fires");
    // The bystander takes the place of the player, for whom the ball is meant.
    game.Put(*game.Raft(), game.AtStart - Vector2{10, 0});
    game.Put(*bystander, game.AtStart + Vector2{0.5f, 0});
    game.Advance(1);
    EXPECT_FALSE(bystander);
    EXPECT_EQ(game.Raft()->CurrentSize(), 4) << "the player has lost nothing";
}

TEST(RiviRuzozuBattle, ABallThatFindsItsTargetGoneSplashesAfterItsFlight)
{
    LagoonTest game{{.Enemies = {LoneCannon}, .EnemyFigures = FiresEachSecond}};
    game.Put(*game.Enemies()[0], game.AtStart + Vector2{5.5f, 0});
    game.Await([] { return FindInScenes<Projectile>(Search::Active) != nullptr; }, "it fires");
    const Ref<Projectile> ball = FindInScenes<Projectile>(Search::Active);
    game.Put(*game.Raft(), game.AtStart - Vector2{10, 0});
    game.Sink(game.Enemies()[0]);

    // The ball flies 4.9 units from the muzzle, at 6 units per second.
    game.Advance(0.7);
    // At that speed 4.9 units take about 0.82 seconds, so the ball is still there after 0.7 and
    // gone after 0.9.
    EXPECT_TRUE(ball);
    game.Advance(0.2);
    EXPECT_FALSE(ball);
}

TEST(RiviRuzozuBattle, ACannonHitsThePieceRightBesideIt)
{
    LagoonTest game{{.Player = OneCannon, .Enemies = {BarePiece}}};
    const Ref<RaftBehaviour> enemy = game.Enemies()[0];
    game.Put(*enemy, game.AtStart - Vector2{0, 2.05f}); // right beside the cannon's piece
    game.Advance(1.5);
    EXPECT_FALSE(enemy);
}

TEST(RiviRuzozuBattle, ACannonDiesOnce)
{
    LagoonTest game{{.Player = TwoCannons}};
    const Ref<Cannon> cannon = game.Raft()->Pieces()[1]->CurrentCannon();
    game.Hit(*game.Raft(), 1);
    // The hit only starts the cannon's death. It still exists while it sinks, so this second call
    // meets a dying cannon and is answered with a log entry.
    cannon->Die(Axis::Right);
    game.Advance(0.9); // it sinks
    EXPECT_FALSE(cannon);
    EXPECT_EQ(game.CountLogged("Attempt to kill a cannon that is already dying."), 1);
}

TEST(RiviRuzozuBattle, ThreeRaftsFightToTheEndWithoutAnError)
{
    constexpr const char* brig = R"("Size": 9, "CannonIndexes": [1, 2, 3], "CharacterIndexes": [0, 4])";
    LagoonTest game{
        {.Player = brig, .Enemies = {brig, brig}, .EnemyFigures = R"("raftSpeed": 2, "cannonChargeTime": 1)"}};
    game.Put(*game.Enemies()[0], game.AtStart - Vector2{5, 0});
    game.Put(*game.Enemies()[1], game.InReach + Vector2{0, 1});
    game.AwaitShown(Skipper::TryAgain, 60);
    game.Advance(3);
}

TEST(RiviRuzozuEnemies, WaitChaseOrFleeByDistanceCrewAndCannons)
{
    // The enemy lies `Distance` to the right of the player, so the sign of his x direction tells a
    // chase from a flight. The rows pin the range between 7.9, where he still reacts, and 8, where
    // he rests.
    const struct
    {
        const char* Name;
        const char* Enemy;
        const char* Player;
        float Distance;
        int Heading; // -1 towards the player, 1 away from him, 0 if the enemy rests
    } cases[] = {
        {"out of range", LoneRower, LoneRower, 8, 0},
        {"no crew", BarePiece, LoneRower, 7.5, 0},
        {"one cannon less", LoneRower, OneCannon, 7.9, -1},
        {"two cannons less", LoneRower, TwoCannons, 7.5, 1},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        LagoonTest game{{.Player = c.Player, .Enemies = {c.Enemy}}};
        game.Put(*game.Enemies()[0], game.AtStart + Vector2{c.Distance, 0});
        // A resting enemy gets no course, so running into the limit of 1.2 seconds is a valid
        // outcome here. The missing course then counts as heading 0.
        game.AdvanceUntil([] { return CourseOfEnemy().has_value(); }, 1.2);
        EXPECT_EQ(glm::sign(CourseOfEnemy().value_or(Vector2{0}).x), c.Heading);
    }
}

TEST(RiviRuzozuEnemies, AFlightBendsMoreAndMoreSideways)
{
    constexpr float lean = 0.5f; // how much of the flight goes aside
    LagoonTest game{{.Player = TwoCannons, .Enemies = {LoneRower}}};
    game.Put(*game.Enemies()[0], game.AtStart + Vector2{7.5f, 0});
    std::vector<float> shares; // how much of the flight goes straight away from the player, in seventieths
    for (int step = 0; step < 8; ++step)
    {
        // Drawn from -1 to 1, the first lean is 0.5. Later draws are in the middle of their range, so it stays.
        const std::optional<Vector2> before = CourseOfEnemy();
        // A unit of 0.75 becomes 2 * 0.75 - 1 = 0.5. It has to be queued before time moves on to
        // the next course.
        game.GetEngine().GetRandom().QueueUnits({step == 0 ? 0.75f : 0.5f});
        game.AdvanceUntil([&] { return CourseOfEnemy() != before; }, 1.05);
        // Only the ratio of x to y is used, so the length of the course does not matter. A course
        // of (1, -0.5) gives 1 / 0.5 * 0.5 * 70 = 70, the whole of the flight.
        shares.push_back(std::round(-CourseOfEnemy()->x / CourseOfEnemy()->y * lean * 70));
    }
    // Each step takes away a seventh, which is 10 here. The seventh value would be 10, but the
    // share stops at 14, a fifth.
    EXPECT_THAT(shares, ElementsAre(70, 60, 50, 40, 30, 20, 14, 14));
}

TEST(RiviRuzozuEnemies, StopAlongsideAndKeepTheirCourseWhenThePlayerHasSunk)
{
    LagoonTest game{{.Player = LoneRower, .Enemies = {LoneRower}, .EnemyFigures = R"("raftSpeed": 2)"}};
    RaftBehaviour& enemy = *game.Enemies()[0];
    game.Put(enemy, game.AtStart + Vector2{3, 0});
    game.Await([&] { return enemy.IsTouchingPlayer().Get(); }, "he runs into the player");
    game.Advance(0.05);
    EXPECT_FALSE(CourseOfEnemy());

    game.Put(*game.Raft(), game.AtStart - Vector2{5, 0});
    game.Await([] { return CourseOfEnemy().has_value(); }, "he chases again", 2.1);
    const std::optional<Vector2> course = CourseOfEnemy();
    game.Sink(game.Raft());
    game.Advance(3);
    EXPECT_EQ(CourseOfEnemy(), course);
}

TEST(RiviRuzozuEnemies, OneThatIsStuckTriesAnotherWayAndOneAdriftTakesNoHarmFromTouching)
{
    LagoonTest game{{.Player = LoneRower, .Enemies = {LoneRower}}};
    RaftBehaviour& enemy = *game.Enemies()[0];
    // Both rafts are at the same y, so the chase itself has no y part, and one that shows up below
    // is the attempt to get free.
    game.Put(enemy, game.AtStart + Vector2{6, 0});
    game.Await([] { return CourseOfEnemy().has_value(); }, "he chases");
    // He gets nowhere, because his speed is 0.
    game.Await([] { return std::abs(CourseOfEnemy()->y) > 0.01f; }, "he breaks out", 0.6);

    // A new piece makes the raft count its crew again.
    enemy.Pieces()[0]->RemoveCharacter();
    enemy.AddRaftPiece({0, 1}, 0);
    RaftEngine::SetRaftDirection(*game.Raft(), Vector2{1, 0});
    game.Await([&] { return enemy.IsTouchingPlayer().Get(); }, "the player runs into him");
    game.Advance(2);
    EXPECT_FALSE(CourseOfEnemy());
}
}
