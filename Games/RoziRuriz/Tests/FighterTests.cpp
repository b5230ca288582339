/*
 * Tests balls, fighters and ice in real matches on tiny levels, each built from rows of signs. A
 * test usually calms the rivals, sets up a situation by placing, steering or laying balls,
 * advances the clock, and then reads positions and states. Expected places follow from the floes,
 * which are 4 units wide around the origin, and expected times from the drop interval plus the two
 * seconds of blinking. Tests of the rivals' own behaviour leave them active and repeat the match
 * with several seeds where chance plays a part.
 */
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
// The rival begins at the origin and the player in the corner at (-8, -8).
const std::string OpenField = OnlyLevel(R"("OOOOO", "OOOOO", "OOROO", "OOOOO", "SOOOO")");
// Five floes of 4 units make 20, and half of that is 10.
constexpr float EdgeOfOpenField = 10; // from its middle

// From the edge of the ice to the middle of a fighter whom the bank there stops.
constexpr float BankMargin = 0.7f;
}

TEST(RoziRurizBall, OfTwoThatMeetTheSmallerBreaksAndOfEqualOnesBoth)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    constexpr float LyingSize = 2;
    // The equal pair goes first. Both of its balls break, so none is left in the way of the second
    // pair.
    for (const float rollingSize : {LyingSize, LyingSize + 1})
    {
        const Ref<RoziRurizerBall> rolling = game.LayBall({4, 0, -6}, rollingSize);
        const Ref<RoziRurizerBall> lying = game.LayBall({4, 0, -2}, LyingSize);
        rolling->Launch();
        game.Advance(0.6);
        EXPECT_FALSE(lying);
        // With 2 against 2 the rolling ball is gone as well. With 3 against 2 it remains.
        EXPECT_EQ(static_cast<bool>(rolling), rollingSize > LyingSize);
    }
}

TEST(RoziRurizBall, DoesNotRollIfItIsTooSmall)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    // The two sizes enclose the limit of about 1.1 from both sides.
    EXPECT_FALSE(game.LayBall({-4, 0, 4}, 1.09f).Launch());
    EXPECT_TRUE(game.LayBall({-6, 0, 4}, 1.11f).Launch());
}

TEST(RoziRurizFighter, ABiggerBallThrowsFarther)
{
    const struct
    {
        float Size;
        float Distance; // roughly, as tuned by `ballImpactFlyForce` in Scene.json
    } cases[] = {{1.1f, 1.5f}, {3, 6}};
    constexpr Vector3 Start{-8, 0, -8};
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    for (const auto& c : cases)
    {
        // Back to the start each time, so that the first throw does not add to the second.
        game.Own().Place(Pose{Start});
        game.Own().Fly(Start - Axis::Right, c.Size); // as by a ball from the left
        game.Advance(2);
        // A fifth of tolerance allows 1.2 to 1.8 for the small ball and 4.8 to 7.2 for the big
        // one.
        EXPECT_NEAR(game.Own().GetNode().Position().x - Start.x, c.Distance, c.Distance / 5);
    }
}

TEST(RoziRurizFighter, OneFallIsOneDecisionAndTheRivalLandsOnTheIce)
{
    ArenaTest game{{.Assets = OpenField}};
    game.Advance(0.2);
    RoziRurizCharacter& rival = *game.Rivals().front();
    rival.Place(Pose{{EdgeOfOpenField + 3, -3.5f, 0}}); // in the water
    // The first draw lets him come back. Any further one would not.
    game.GetEngine().GetRandom().QueueUnits({0.1f, 0.9f, 0.9f, 0.9f});
    game.Advance(0.8);
    ASSERT_EQ(game.Rivals().size(), 1u);
    // The middle of the outermost floe is 2 units from the edge. A fifth of that is 0.4, so he
    // lands at about 9.6.
    EXPECT_NEAR(rival.GetNode().Position().x, EdgeOfOpenField - 0.4, 0.1)
        << "a fifth of the way from the edge to the middle of the floe";
    EXPECT_NEAR(rival.GetNode().Position().y, 0, 0.05);
}

TEST(RoziRurizFighter, ARivalWhoWasHitBeforeHisFirstStepCanStillBeStopped)
{
    ArenaTest game{{.Assets = OpenField}};
    RoziRurizCharacter& rival = *game.Rivals().front();
    constexpr float NoForce = 0;
    rival.Fly({0, 0, -1}, NoForce);
    game.Advance(1);
    // The ball proves that he walks again after the first hit. Without it, standing still at the
    // end would prove nothing.
    ASSERT_TRUE(rival.MyBall());
    const Vector3 place = rival.GetNode().Position();
    rival.Fly(place, NoForce);
    game.Advance(0.5);
    EXPECT_LT(glm::distance(rival.GetNode().Position(), place), 0.3);
}

TEST(RoziRurizBall, GrowsAsLongAsItsFighterPushesAlsoAgainstABank)
{
    // The ice ends at 6 and the bank stops him at 5.3, so from 5.2 he can hardly move while he
    // pushes.
    const std::pair<const char*, Vector3> starts[] = {{"far from the bank", {-5, 0, 0}}, {"at the bank", {5.2f, 0, 0}}};
    for (const auto& [name, place] : starts)
    {
        SCOPED_TRACE(name);
        ArenaTest game{{.Assets = OnlyLevel(R"("ROO", "OOO", "OSO")", NothingSinks, WithBanks)}};
        game.CalmRivals();
        game.Own().Place(Pose{place});
        game.Steer(1, 0);
        game.Advance(1);
        ASSERT_TRUE(game.Own().MyBall());
        // After one second the size should be about 1.6, so 1.4 leaves some room for the start.
        EXPECT_GT(game.Own().MyBall()->Size(), 1.4f) << "it begins with 1, and grows by 0.6 per second";
    }
}

TEST(RoziRurizFighter, ARivalWalksToARandomFloeWhereverThePlayerIsAndWhileItsOwnBlinks)
{
    int walksToPlayer = 0;
    int walksAway = 0;
    for (unsigned seed = 0; seed < 12; ++seed)
    {
        // The rival begins in the middle, and the player stands at the left end.
        ArenaTest game{{.Assets = OnlyLevel(R"("SOOOrOOOO")", SinksSoon), .Engine = {.Seed = seed}}};
        game.Advance(1.2);
        const float way = game.Rivals().front()->GetNode().Position().x;
        // The player stands at x = -16, so a negative way leads towards him. Less than half a unit
        // counts for neither side.
        walksToPlayer += way < -0.5f ? 1 : 0;
        walksAway += way > 0.5f ? 1 : 0;
    }
    EXPECT_GE(walksToPlayer, 3);
    EXPECT_GE(walksAway, 3);
}

TEST(RoziRurizFighter, ARivalDoesNotRunBackAndForthOnASlowMachine)
{
    constexpr double LongFrame = 0.1;
    int reversals = 0;
    for (unsigned seed = 0; seed < 8; ++seed)
    {
        // The banks keep him on the ice.
        ArenaTest game{
            {.Assets = OnlyLevel(R"("OOOOO", "OOROO", "SOOOO")", NothingSinks, WithBanks), .Engine = {.Seed = seed}}};
        // The frames are as long as each step below, so that the headings of neighbouring frames
        // are compared.
        game.GetEngine().GetClock().SetFrameTime(LongFrame);
        const Ref<RoziRurizCharacter> rival = game.Rivals().front();
        Vector3 heading = rival->GetNode().Forward();
        for (int frame = 0; frame < 200; ++frame)
        {
            game.Advance(LongFrame);
            const Vector3 before = std::exchange(heading, rival->GetNode().Forward());
            // A product below -0.9 means a turn of more than about 154 degrees from one frame to
            // the next. Ordinary turns do not count.
            reversals += glm::dot(before, heading) < -0.9f ? 1 : 0;
        }
    }
    EXPECT_LT(reversals, 20) << "in 1600 frames";
}

TEST(RoziRurizFighter, ARivalRunsOnWithoutABallForASecondAfterALaunch)
{
    ArenaTest game{{.Assets = OpenField}};
    const RoziRurizCharacter& rival = *game.Rivals().front();
    game.Await([&] { return rival.MyBall() != nullptr; }, "he pushes a ball", 2);
    game.Await([&] { return rival.MyBall() == nullptr; }, "he launches it", 10);
    const Vector3 place = rival.GetNode().Position();
    // The checks at 0.9 and 1.1 seconds enclose the second without a ball.
    game.Advance(0.9);
    EXPECT_FALSE(rival.MyBall());
    EXPECT_GT(glm::distance(rival.GetNode().Position(), place), 2);
    game.Advance(0.2);
    EXPECT_TRUE(rival.MyBall());
}

TEST(RoziRurizLevel, ABankHoldsWhoWalksAgainstItButNotWhoIsHitByABigBall)
{
    constexpr float Edge = 6; // from the middle
    ArenaTest game{{.Assets = OnlyLevel(R"("OOO", "RSO", "OOO")", NothingSinks, WithBanks)}};
    game.CalmRivals();
    // He is not put back between the ways, so each one starts at the bank where the last one
    // ended. The slanting way makes him slide along it.
    for (const Vector2& way : {Vector2(1, 0), Vector2(0.8f, 0.6f), Vector2(-0.1f, -1)})
    {
        game.Steer(way.x, way.y);
        game.Advance(4);
        const Vector3 place = game.Own().GetNode().Position();
        // The larger coordinate belongs to the bank that he has reached, which stops him at 6 -
        // 0.7 = 5.3.
        EXPECT_NEAR(std::max(std::abs(place.x), std::abs(place.z)), Edge - BankMargin, 0.1);
        EXPECT_NEAR(place.y, 0, 0.05);
    }

    game.Stand(0.1);
    game.Own().Place(Pose{{3, 0, 0}});
    game.Own().Fly({2, 0, 0}, 3); // as by a ball of size 3 that comes from the left
    game.Await([&] { return game.Own().IsOut(); }, "he is over the bank", 3);
}

TEST(RoziRurizLevel, NoRivalWalksToWhereABankWouldStopHim)
{
    constexpr float Edge = 2;               // from the middle, to the front and to the back
    constexpr float ArrivalDistance = 0.2f; // so near to his goal, a rival looks for another one
    ArenaTest game{{.Assets = OnlyLevel(R"("ROS")", NothingSinks, WithBanks)}};
    for (int i = 0; i < 50; ++i)
    {
        // The bank stops a rival at 1.3, and from there he still reaches goals up to 1.5. With a
        // goal beyond that he would push against the bank for good.
        EXPECT_LT(std::abs(game.Arena().CurrentLevel()->GetRandomGroundPointInRange(Vector3(0)).z),
                  Edge - BankMargin + ArrivalDistance);
    }
}

TEST(RoziRurizLevel, TheIceBesideASinkingFloeGetsABankToo)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROS", "OOo")", SinksSoon, WithBanks)}};
    game.CalmRivals();
    // The floe blinks at 0.1 and sinks from 2.1 seconds on, so by now it has gone down.
    game.Advance(3);
    game.Steer(0, -1);
    game.Advance(3);
    // The two rows meet at z = 0, so the new bank stops him at 0.7.
    EXPECT_NEAR(game.Own().GetNode().Position().z, BankMargin, 0.1f) << "the ice now ends at 0";
    EXPECT_FALSE(game.Own().IsOut());
}

TEST(RoziRurizLevel, AWalkwaySinksWithTheFloeItLeadsToAndItsOtherEndIsClosed)
{
    ArenaTest game{{.Assets = OnlyLevel(R"(".o.", ".|.", "RSO")", 1, WithBanks)}};
    game.CalmRivals();
    game.Advance(0.5);
    EXPECT_TRUE(game.Arena().CurrentLevel()->HasLava());

    game.Advance(3); // the floe has begun to sink
    game.Steer(0, 1);
    // Ends early if he does get onto the walkway, which the next line would report. Otherwise he
    // pushes against the closed end for the whole time.
    game.AdvanceUntil([&] { return game.Own().OnRoad(); }, 3);
    EXPECT_FALSE(game.Own().OnRoad() || game.Own().IsOut());

    game.Advance(4);
    EXPECT_FALSE(game.Arena().CurrentLevel()->HasLava());
}

TEST(RoziRurizFighter, HisRingWarnsOfAnUnsafeFloeBesideHim)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROSo")", SinksSoon)}};
    game.CalmRivals();
    const WorldShape& ring = *game.Own().GetNode().FindBelow("Marker")->Get<WorldShape>();
    const Color usual = ring.GetColor();
    game.Advance(1);
    // The floe blinks already, but it begins at x = 4 and he stands at 2, too far away for a
    // warning.
    EXPECT_EQ(ring.GetColor(), usual);
    game.Own().Place(Pose{{3.5f, 0, 0}}); // half a unit from the floe that blinks
    game.Advance(0.1);
    EXPECT_NE(ring.GetColor(), usual);
}

TEST(RoziRurizFighter, AHitIsHeardEvenIfItMakesHimLetGoOfHisBall)
{
    ArenaTest game{{.Assets = OpenField}};
    game.CalmRivals();
    game.Steer(1, 0);
    game.Advance(1);
    // The ball needs the rival as its owner, since it would be the player's own by default.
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
    // A ball begins with 1 and grows by 0.6 per second, so now it has about 1.06. That is too
    // small to roll, and it stays in front of him when he lets go.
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
    const RoziRurizLevelPiece& outerFloe = *level.GetNode().GetAllBelow<RoziRurizLevelPiece>(Search::All).back();
    // Both floes on the right will sink, but only the outer one is left out from the start, so the
    // nearest ground to x = 8 is the floe at 4.
    EXPECT_EQ(level.GetNearestCollider({8, 0, 0})->GetNode().Position().x, 4)
        << "the outer floe no longer counts as ground";
    // The floe should blink at 3 and sink at 5 seconds. The three checks come at 2.7, 4.7 and 5.7.
    game.Advance(2.7);
    EXPECT_FALSE(outerFloe.IsFlashing());
    game.Advance(2);
    EXPECT_TRUE(outerFloe.IsFlashing());
    EXPECT_EQ(outerFloe.GetNode().Position().y, 0);
    game.Advance(1);
    EXPECT_LT(outerFloe.GetNode().Position().y, -0.5);
}
}
