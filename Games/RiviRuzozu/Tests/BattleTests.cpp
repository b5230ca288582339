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
constexpr const char* OneCannon = R"("Size": 1, "CannonIndexes": [0])";
constexpr const char* TwoCannons = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1, 2])";
constexpr const char* Rowers = R"("Size": 1, "CharacterIndexes": [0])";

// The balls that appear in so many seconds. They are taken out of the air, so that their targets stay.
int CatchBalls(LagoonTest& game, double seconds)
{
    int count = 0;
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

std::optional<Vector2> CourseOfEnemy()
{
    return Application::GameService<LevelState>().Enemies[0].Navigator->Direction().Get();
}
}

TEST(RiviRuzozuBattle, TwoCannonsWithOnePieceInReachBothKeepFiring)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {R"("Size": 1)"}}};
    EXPECT_EQ(CatchBalls(game, 3), 0);
    game.Put(*game.Enemies()[0], {5, 30});
    // 1.25 s for each shot.
    EXPECT_EQ(CatchBalls(game, 5.4), 8);
}

TEST(RiviRuzozuBattle, ACannonJoinsTheTargetOfAnotherThatIsBeyondItsOwnReach)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {R"("Size": 1)"}}};
    game.Put(*game.Enemies()[0], {0, 37});
    EXPECT_EQ(CatchBalls(game, 1.5), 2);
    EXPECT_EQ(game.Raft()->CurrentPrimaryTargetsOfAllCannons().size(), 1);
}

TEST(RiviRuzozuBattle, ANewCannonFiresEvenIfTheOldOneIsLostWhileItIsBuilt)
{
    LagoonTest game{
        {.Player = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1])", .Enemies = {R"("Size": 1)"}}};
    game.Put(*game.Enemies()[0], {5, 30});
    game.Advance(0.5);
    game.Give(ResourceType::Metal, 9);
    game.Hit(*game.Raft(), 1);
    EXPECT_GT(CatchBalls(game, 5), 0);
}

TEST(RiviRuzozuBattle, AChargeGoesOnTowardsTheNextTargetButEndsWithoutOne)
{
    LagoonTest game{
        {.Player = R"("Size": 2, "CharacterIndexes": [0], "CannonIndexes": [1])", .Enemies = {R"("Size": 2)"}}};
    game.Put(*game.Enemies()[0], {4, 30});
    game.Advance(1);
    game.Hit(*game.Enemies()[0], 1);
    EXPECT_EQ(CatchBalls(game, 0.4), 1);

    game.Advance(0.8);
    game.Hit(*game.Enemies()[0], 0);
    EXPECT_EQ(CatchBalls(game, 2), 0);
}

TEST(RiviRuzozuBattle, CannonsAndRaftsRestUnderAMetaScreen)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {R"("Size": 1)"}}};
    game.OnWaiting = nullptr;
    Application::GameService<Shared::IUniversalMetaController>().OpenShop("test");
    game.Advance(1);
    game.Put(*game.Enemies()[0], {5, 30});
    RaftEngine::SetRaftDirection(*game.Enemies()[0], Vector2{0, 1});
    game.Enemies()[0]->SetRaftSpeed(0.5f);
    EXPECT_EQ(CatchBalls(game, 4), 0);
    EXPECT_NEAR(game.Enemies()[0]->Position().y, 30, 0.1);
}

TEST(RiviRuzozuBattle, EnemiesAimOnlyAtThePlayerButHitWhoeverIsInTheWay)
{
    LagoonTest game{
        {.Enemies = {OneCannon, R"("Size": 1)"}, .EnemyFigures = R"("raftSpeed": 0, "cannonChargeTime": 1)"}};
    RaftBehaviour& gunner = *game.Enemies()[0];
    const Ref<RaftBehaviour> bystander = game.Enemies()[1];
    game.Put(*bystander, gunner.Position() + Vector2{3, 0});
    EXPECT_EQ(CatchBalls(game, 3), 0);

    game.Put(gunner, {5, 30});
    game.Await([] { return FindInScenes<Projectile>(Search::Active) != nullptr; }, "it fires");
    game.Put(*game.Raft(), {-10, 30});
    game.Put(*bystander, {0.5, 30});
    game.Advance(1);
    EXPECT_FALSE(bystander);
    EXPECT_EQ(game.Raft()->CurrentSize(), 4);
}

TEST(RiviRuzozuBattle, ABallThatFindsItsTargetGoneSplashesAfterItsFlight)
{
    LagoonTest game{{.Enemies = {OneCannon}, .EnemyFigures = R"("raftSpeed": 0, "cannonChargeTime": 1)"}};
    game.Put(*game.Enemies()[0], {5.5, 30});
    game.Await([] { return FindInScenes<Projectile>(Search::Active) != nullptr; }, "it fires");
    const Ref<Projectile> ball = FindInScenes<Projectile>(Search::Active);
    game.Put(*game.Raft(), {-10, 30});
    game.Sink(game.Enemies()[0]);

    // From the muzzle it is 4.9 units, at 6 in a second.
    game.Advance(0.7);
    EXPECT_TRUE(ball);
    game.Advance(0.2);
    EXPECT_FALSE(ball);
}

TEST(RiviRuzozuBattle, ACannonHitsThePieceRightBesideIt)
{
    LagoonTest game{
        {.Player = R"("Size": 2, "CharacterIndexes": [0], "CannonIndexes": [1])", .Enemies = {R"("Size": 1)"}}};
    const Ref<RaftBehaviour> enemy = game.Enemies()[0];
    game.Put(*enemy, {0, 27.95f});
    game.Advance(1.5);
    EXPECT_FALSE(enemy);
}

TEST(RiviRuzozuBattle, ACannonDiesOnce)
{
    LagoonTest game{{.Player = TwoCannons}};
    const Ref<Cannon> cannon = game.Raft()->Pieces()[1]->CurrentCannon();
    game.Hit(*game.Raft(), 1);
    cannon->Die(Axis::Right);
    game.Advance(0.9);
    EXPECT_FALSE(cannon);
    EXPECT_EQ(game.CountLogged("Attempt to kill a cannon that is already dying."), 1);
}

TEST(RiviRuzozuBattle, ThreeRaftsFightToTheEndWithoutAnError)
{
    constexpr const char* brig = R"("Size": 9, "CannonIndexes": [1, 2, 3], "CharacterIndexes": [0, 4])";
    LagoonTest game{
        {.Player = brig, .Enemies = {brig, brig}, .EnemyFigures = R"("raftSpeed": 2, "cannonChargeTime": 1)"}};
    game.Put(*game.Enemies()[0], {-5, 30});
    game.Put(*game.Enemies()[1], {5, 31});
    game.AwaitShown(Skipper::TryAgain, 60);
    game.Advance(3);
}

TEST(RiviRuzozuEnemies, WaitChaseOrFleeByDistanceCrewAndCannons)
{
    const struct
    {
        const char* Name;
        const char* Enemy;
        const char* Player;
        float Distance;
        int Heading; // along x, where he lies from the player; 0: none
    } cases[] = {
        {"out of range", Rowers, Rowers, 8, 0},
        {"no crew", R"("Size": 1)", Rowers, 7.5, 0},
        {"one cannon less", Rowers, R"("Size": 2, "CharacterIndexes": [0], "CannonIndexes": [1])", 7.9, -1},
        {"two cannons less", Rowers, TwoCannons, 7.5, 1},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        LagoonTest game{{.Player = c.Player, .Enemies = {c.Enemy}}};
        game.Put(*game.Enemies()[0], {c.Distance, 30});
        game.AdvanceUntil([] { return CourseOfEnemy().has_value(); }, 1.2);
        EXPECT_EQ(glm::sign(CourseOfEnemy().value_or(Vector2{0}).x), c.Heading);
    }
}

TEST(RiviRuzozuEnemies, AFlightBendsMoreAndMoreSideways)
{
    LagoonTest game{{.Player = TwoCannons, .Enemies = {Rowers}}};
    game.Put(*game.Enemies()[0], {7.5, 30});
    std::vector<float> shares; // of the way from the player, to the way aside
    for (int step = 0; step < 8; ++step)
    {
        // The lean begins at 0.5, and stays.
        const std::optional<Vector2> before = CourseOfEnemy();
        game.GetEngine().GetRandom().QueueUnits({step == 0 ? 0.75f : 0.5f});
        game.AdvanceUntil([&] { return CourseOfEnemy() != before; }, 1.05);
        shares.push_back(std::round(-CourseOfEnemy()->x / CourseOfEnemy()->y * 0.5f * 70));
    }
    EXPECT_THAT(shares, ElementsAre(70, 60, 50, 40, 30, 20, 14, 14));
}

TEST(RiviRuzozuEnemies, StopAlongsideAndKeepTheirCourseWhenThePlayerHasSunk)
{
    LagoonTest game{{.Player = Rowers, .Enemies = {Rowers}, .EnemyFigures = R"("raftSpeed": 2)"}};
    RaftBehaviour& enemy = *game.Enemies()[0];
    game.Put(enemy, {3, 30});
    game.Await([&] { return enemy.IsTouchingPlayer().Get(); }, "he runs into the player");
    game.Advance(0.05);
    EXPECT_FALSE(CourseOfEnemy());

    game.Put(*game.Raft(), {-5, 30});
    game.Await([] { return CourseOfEnemy().has_value(); }, "he chases again", 2.1);
    const std::optional<Vector2> course = CourseOfEnemy();
    game.Sink(game.Raft());
    game.Advance(3);
    EXPECT_EQ(CourseOfEnemy(), course);
}

TEST(RiviRuzozuEnemies, OneThatIsStuckTriesAnotherWayAndOneAdriftTakesNoHarmFromTouching)
{
    LagoonTest game{{.Player = Rowers, .Enemies = {Rowers}}};
    RaftBehaviour& enemy = *game.Enemies()[0];
    game.Put(enemy, {6, 30});
    game.Await([] { return CourseOfEnemy().has_value(); }, "he chases");
    game.Await([] { return std::abs(CourseOfEnemy()->y) > 0.01f; }, "he breaks out", 0.6);

    enemy.Pieces()[0]->RemoveCharacter();
    enemy.AddRaftPiece({0, 1}, 0);
    RaftEngine::SetRaftDirection(*game.Raft(), Vector2{1, 0});
    game.Await([&] { return enemy.IsTouchingPlayer().Get(); }, "the player runs into him");
    game.Advance(2);
    EXPECT_FALSE(CourseOfEnemy());
}
}
