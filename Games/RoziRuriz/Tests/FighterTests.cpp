#include "Engine/Audio/Audio.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Games/RoziRuriz/Tests/ArenaTest.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::RoziRuriz
{
namespace
{
const std::string OpenField = OnlyLevel(R"("OOOOO", "OOOOO", "OOROO", "OOOOO", "SOOOO")");
}

TEST(RoziRurizBall, OfTwoThatMeetTheSmallerBreaksAndOfEqualOnesBoth)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    for (const float size : {2.0f, 3.0f})
    {
        const Ref<RoziRurizerBall> rolling = game.LayBall({size * 2, 0, -6}, size);
        const Ref<RoziRurizerBall> lying = game.LayBall({size * 2, 0, -2}, 2);
        rolling->Launch();
        game.Advance(0.6);
        EXPECT_FALSE(lying);
        EXPECT_EQ(static_cast<bool>(rolling), size > 2);
    }
    EXPECT_FALSE(game.LayBall({-4, 0, 4}, 1.09f).Launch());
    EXPECT_TRUE(game.LayBall({-6, 0, 4}, 1.11f).Launch());
}

TEST(RoziRurizFighter, ABiggerBallThrowsFarther)
{
    const struct
    {
        float Size;
        float Distance;
    } cases[] = {{1.1f, 1.5f}, {3, 6}};
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    for (const auto& c : cases)
    {
        game.Own().Place({{-8, 0, -8}, FromEuler(0, 0, 0)});
        game.Own().Fly({-9, 0, -8}, c.Size);
        game.Advance(2);
        EXPECT_NEAR(game.Own().GetNode().Position().x + 8, c.Distance, c.Distance / 5);
    }
}

TEST(RoziRurizFighter, OneFallIsOneDecisionAndTheRivalLandsOnTheIce)
{
    ArenaTest game{{.Assets = OpenField}};
    game.Advance(0.2);
    RoziRurizCharacter& rival = *game.Rivals().front();
    rival.Place({{13, -3.5f, 0}, FromEuler(0, 0, 0)});
    game.GetEngine().GetRandom().QueueUnits({0.1f, 0.9f, 0.9f, 0.9f});
    game.Advance(0.8);
    ASSERT_EQ(game.Rivals().size(), 1u);
    EXPECT_NEAR(rival.GetNode().Position().x, 9.6, 0.1);
    EXPECT_NEAR(rival.GetNode().Position().y, 0, 0.05);
}

TEST(RoziRurizFighter, ARivalWhoWasHitBeforeHisFirstStepCanStillBeStopped)
{
    ArenaTest game{{.Assets = OpenField}};
    RoziRurizCharacter& rival = *game.Rivals().front();
    rival.Fly({0, 0, -1}, 0);
    game.Advance(1);
    ASSERT_TRUE(rival.MyBall());
    const Vector3 place = rival.GetNode().Position();
    rival.Fly(place, 0);
    game.Advance(0.5);
    EXPECT_LT(glm::distance(rival.GetNode().Position(), place), 0.3);
}

TEST(RoziRurizBall, GrowsAsLongAsItsFighterPushesAlsoAgainstABank)
{
    for (const Vector3& place : {Vector3(-5, 0, 0), Vector3(5.2f, 0, 0)})
    {
        ArenaTest game{{.Assets = OnlyLevel(R"("ROO", "OOO", "OSO")", 100, R"("HasBanks": true,)")}};
        game.CalmRivals();
        game.Own().Place({place, FromEuler(0, 0, 0)});
        game.Steer(1, 0);
        game.Advance(1);
        ASSERT_TRUE(game.Own().MyBall());
        EXPECT_GT(game.Own().MyBall()->Size(), 1.4f) << place.x;
    }
}

TEST(RoziRurizFighter, ARivalWalksToARandomFloeWhereverThePlayerIsAndWhileItsOwnBlinks)
{
    int walksToPlayer = 0;
    int walksAway = 0;
    for (unsigned seed = 0; seed < 12; ++seed)
    {
        ArenaTest game{{.Engine = {.Seed = seed}, .Assets = OnlyLevel(R"("SOOOrOOOO")", 0.1f)}};
        game.Advance(1.2);
        const float way = game.Rivals().front()->GetNode().Position().x;
        walksToPlayer += way < -0.5f ? 1 : 0;
        walksAway += way > 0.5f ? 1 : 0;
    }
    EXPECT_GE(walksToPlayer, 3);
    EXPECT_GE(walksAway, 3);
}

TEST(RoziRurizFighter, ARivalDoesNotRunBackAndForthOnASlowMachine)
{
    int turns = 0;
    for (unsigned seed = 0; seed < 8; ++seed)
    {
        // The banks keep him on the ice.
        ArenaTest game{{.Engine = {.Seed = seed},
                        .Assets = OnlyLevel(R"("OOOOO", "OOROO", "SOOOO")", 100, R"("HasBanks": true,)")}};
        game.GetEngine().GetClock().SetFrameTime(0.1);
        const Ref<RoziRurizCharacter> rival = game.Rivals().front();
        Vector3 heading = rival->GetNode().Forward();
        for (int frame = 0; frame < 200; ++frame)
        {
            game.Advance(0.1);
            const Vector3 before = std::exchange(heading, rival->GetNode().Forward());
            turns += glm::dot(before, heading) < -0.9f ? 1 : 0;
        }
    }
    EXPECT_LT(turns, 20);
}

TEST(RoziRurizFighter, ARivalRunsOnWithoutABallForASecondAfterALaunch)
{
    ArenaTest game{{.Assets = OpenField}};
    const RoziRurizCharacter& rival = *game.Rivals().front();
    game.Await([&] { return rival.MyBall() != nullptr; }, "he pushes a ball", 2);
    game.Await([&] { return rival.MyBall() == nullptr; }, "he launches it", 10);
    const Vector3 place = rival.GetNode().Position();
    game.Advance(0.9);
    EXPECT_FALSE(rival.MyBall());
    EXPECT_GT(glm::distance(rival.GetNode().Position(), place), 2);
    game.Advance(0.2);
    EXPECT_TRUE(rival.MyBall());
}

TEST(RoziRurizLevel, ABankHoldsWhoWalksAgainstItButNotWhoIsHitByABigBall)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("OOO", "RSO", "OOO")", 100, R"("HasBanks": true,)")}};
    game.CalmRivals();
    for (const Vector2 way : {Vector2(1, 0), Vector2(0.8f, 0.6f), Vector2(-0.1f, -1)})
    {
        game.Steer(way.x, way.y);
        game.Advance(4);
        const Vector3 place = game.Own().GetNode().Position();
        EXPECT_NEAR(std::max(std::abs(place.x), std::abs(place.z)), 5.3, 0.1);
        EXPECT_NEAR(place.y, 0, 0.05);
    }
    game.Stand(0.1);
    game.Own().Place({{3, 0, 0}, FromEuler(0, 0, 0)});
    game.Own().Fly({2, 0, 0}, 3);
    game.Await([&] { return game.Own().IsOut(); }, "he is over the bank", 3);
}

TEST(RoziRurizLevel, NoRivalWalksToWhereABankWouldStopHim)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROS")", 100, R"("HasBanks": true,)")}};
    for (int i = 0; i < 50; ++i)
    {
        EXPECT_LT(std::abs(game.Arena().CurrentLevel()->GetRandomGroundPointInRange(Vector3(0)).z), 1.5f);
    }
}

TEST(RoziRurizLevel, TheIceBesideASinkingFloeGetsABankToo)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROS", "OOo")", 0.1f, R"("HasBanks": true,)")}};
    game.CalmRivals();
    game.Advance(3);
    game.Steer(0, -1);
    game.Advance(3);
    EXPECT_NEAR(game.Own().GetNode().Position().z, 0.7f, 0.1f);
    EXPECT_FALSE(game.Own().IsOut());
}

TEST(RoziRurizLevel, AWalkwaySinksWithTheFloeItLeadsToAndItsOtherEndIsClosed)
{
    ArenaTest game{{.Assets = OnlyLevel(R"(".o.", ".|.", "RSO")", 1, R"("HasBanks": true,)")}};
    game.CalmRivals();
    game.Advance(0.5);
    EXPECT_TRUE(game.Arena().CurrentLevel()->HasLava());
    game.Advance(3);
    game.Steer(0, 1);
    game.AdvanceUntil([&] { return game.Own().OnRoad(); }, 3);
    EXPECT_FALSE(game.Own().OnRoad() || game.Own().IsOut());
    game.Advance(4);
    EXPECT_FALSE(game.Arena().CurrentLevel()->HasLava());
}

TEST(RoziRurizFighter, HisRingWarnsOfAnUnsafeFloeBesideHim)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROSo")", 0.1f)}};
    game.CalmRivals();
    const WorldShape& ring = *game.Own().GetNode().FindBelow("Marker")->Get<WorldShape>();
    const Color usual = ring.GetColor();
    game.Advance(1);
    EXPECT_EQ(ring.GetColor(), usual);
    game.Own().Place({{3.5f, 0, 0}, FromEuler(0, 0, 0)});
    game.Advance(0.1);
    EXPECT_NE(ring.GetColor(), usual);
}

TEST(RoziRurizFighter, AHitIsHeardEvenIfItMakesHimLetGoOfHisBall)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    game.Steer(1, 0);
    game.Advance(1);
    game.LayBall(game.Own().GetNode().Position(), 2, game.Rivals().front());
    game.Advance(0.1);
    EXPECT_FALSE(game.Own().MyBall());
    EXPECT_EQ(std::ranges::count(game.GetEngine().Get<Audio>().Plays(), "Sounds/Hit", &AudioPlay::Clip), 1);
}

TEST(RoziRurizFighter, IsNotLiftedByTheSmallBallThatHeHasLetGo)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    game.Steer(1, 0);
    game.Advance(0.1);
    game.Stand(0.05);
    game.Steer(1, 0);
    for (int i = 0; i < 10; ++i)
    {
        game.Advance(0.05);
        EXPECT_NEAR(game.Own().GetNode().Position().y, 0, 0.05);
    }
}

TEST(RoziRurizLevel, AFloeIsAvoidedAtOnceBlinksAfterTheIntervalAndThenSinks)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("SORoo")", 3)}};
    game.CalmRivals();
    const RoziRurizLevel& level = *game.Arena().CurrentLevel();
    const RoziRurizLevelPiece& rim = *level.GetNode().GetAllBelow<RoziRurizLevelPiece>(Search::All).back();
    EXPECT_EQ(level.GetNearestCollider({8, 0, 0})->GetNode().Position().x, 4);
    game.Advance(2.7);
    EXPECT_FALSE(rim.IsFlashing());
    game.Advance(2);
    EXPECT_TRUE(rim.IsFlashing());
    EXPECT_EQ(rim.GetNode().Position().y, 0);
    game.Advance(1);
    EXPECT_LT(rim.GetNode().Position().y, -0.5);
}
}
