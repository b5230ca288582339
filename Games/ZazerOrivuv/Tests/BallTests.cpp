/*
 * Checks what presses do to the ball, the rings, the camera and the character in the running game.
 * DrillTest's constructor returns only when the level waits for its first touch, so a test can
 * press at once. The tests press by hand, hold until a condition is met, or let the scripted
 * player dig. Tests with several cases start a new game for each, so that no case inherits broken
 * rings from another.
 */
#include "Games/ZazerOrivuv/Tests/DrillTest.h"

namespace Corvalenta::ZazerOrivuv
{
TEST(ZazerOrivuvBall, EachRingCountsOnceAtAnyFrameRateAlsoInABoost)
{
    // The boost begins after 13 rings, and lasts for 26.
    const std::string rings = std::string(16, 'o') + std::string(12, 'x');
    // Rings 17 to 28 are hard, but the boost covers rings 14 to 39, so a single hold gets through
    // to the victory screen. A ring counted twice or skipped at a long frame would change the
    // total of 28.
    for (const int rate : {15, 30, 60})
    {
        SCOPED_TRACE(rate);
        DrillTest game{{.Assets = FirstLevel(rings), .Engine = {.Clock = {.FrameTime = 1.0 / rate}}}};
        game.HoldUntil([&] { return game.IsShown(Driller::NextLevel); });
        EXPECT_EQ(game.Broken(), std::ssize(rings));
    }
}

TEST(ZazerOrivuvBall, TheShortestTapBreaksASoftRingAndStopsAtOnceOverAHardOne)
{
    for (const auto& [rings, broken] : {std::pair{"oooooo", 1}, {"xooooo", 0}})
    {
        SCOPED_TRACE(rings);
        DrillTest game{{.Assets = FirstLevel(rings)}};
        // At the top of a bounce the finger is gone long before the ball arrives.
        game.Await([] { return FindNode("_ball")->Position().y > 1.8f; }, "the ball is high up");
        game.Press();
        game.Advance(0.03);
        game.Lift();
        game.Advance(1);
        EXPECT_EQ(game.Broken(), broken);
        EXPECT_FLOAT_EQ(FindNode("Character")->Position().y, -broken) << "rings are one unit apart";
    }
}

TEST(ZazerOrivuvBall, AHardSegmentKillsOnlyWhoHoldsBeyondTheGrace)
{
    constexpr double grace = 0.5;
    // The margin of 0.1 seconds on either side is three frames of 1/30, so the rounding to whole
    // frames can't change the outcome.
    for (const auto& [seconds, dies] : {std::pair{grace - 0.1, false}, {grace + 0.1, true}})
    {
        SCOPED_TRACE(seconds);
        DrillTest game{{.Assets = FirstLevel("ooxo"), .Engine = {.Clock = {.FrameTime = 1.0 / 30}}}};
        game.Press();
        game.Await([] { return Driller::Ball().IsStuck(); }, "the ball is stuck");
        game.Advance(seconds);
        game.Lift();
        game.Advance(1);
        EXPECT_EQ(game.IsShown(Driller::Revive), dies);
        EXPECT_EQ(game.Broken(), 2);
        EXPECT_FALSE(game.Tower().Rings()[2]->Dead());
    }
}

TEST(ZazerOrivuvBall, TheCameraStaysWhereTheBallHasLandedAlsoAtLowFrameRates)
{
    // Each wait delays the press by one more frame of 0.1 seconds, so the ball is caught at
    // different points of its bounce.
    for (const double wait : {0.0, 0.1, 0.2, 0.3, 0.4})
    {
        SCOPED_TRACE(wait);
        DrillTest game{{.Assets = FirstLevel("ooxo"), .Engine = {.Clock = {.FrameTime = 0.1}}}};
        game.Advance(wait);
        game.HoldUntil([] { return Driller::Ball().IsStuck(); });
        game.Advance(0.5);
        EXPECT_FLOAT_EQ(FindNode("CameraCarrier")->Position().y, -2) << "at the hard ring";
    }
}

TEST(ZazerOrivuvBall, APictureThatStandsStillDoesNotTakeTheGrace)
{
    DrillTest game{{.Assets = FirstLevel("ooxo")}};
    game.Press();
    game.Await([] { return Driller::Ball().IsStuck(); }, "the ball is stuck");
    constexpr double longFrame = 0.33;
    game.GetEngine().GetClock().SetFrameTime(longFrame);
    // The advance is exactly as long as the frame, so the whole 0.33 seconds pass in one picture,
    // and the finger is lifted right after it.
    game.Advance(longFrame);
    game.GetEngine().GetClock().SetFrameTime(0); // the usual one
    game.Lift();
    game.Advance(1);
    EXPECT_FALSE(game.IsShown(Driller::Revive));
}

TEST(ZazerOrivuvBall, WhoLooksWinsWithBoostsAndABlindRhythmHasNone)
{
    int levelsWithBoosts = 0;
    for (const int level : {2, 4, 6, 7, 9, 21})
    {
        SCOPED_TRACE(level);
        DrillTest person{{}, level};
        person.Carelessness = 0.1f;
        person.Dig();
        EXPECT_TRUE(person.IsShown(Driller::NextLevel));
        // Adds one for a level with a boost, however many boosts it had.
        levelsWithBoosts += person.CountLogged("sd_boost_activated") > 0;

        // These rhythms never look at the tower. They may win or lose; only a boost fails the
        // test.
        for (const auto& [down, up] : {std::pair{0.05, 0.1}, {0.05, 0.4}, {0.28, 0.2}, {0.33, 0.08}})
        {
            SCOPED_TRACE(down);
            DrillTest game{{}, level};
            game.Reaction = 0;
            while (!game.IsShown(Driller::NextLevel) && !game.IsShown(Driller::Revive))
            {
                game.Press();
                game.Advance(down);
                game.Lift();
                game.Advance(up);
            }
            EXPECT_EQ(game.CountLogged("sd_boost_activated"), 0);
        }
    }
    EXPECT_GE(levelsWithBoosts, 4) << "in most of the six levels";
}

TEST(ZazerOrivuvBall, AnExtraLifeBreaksTheRingThatKilledAndKeepsTheCharacter)
{
    DrillTest game{{.SavedState = R"("BoostTokens": { "TokenCount": 1 })", .Assets = FirstLevel("oxoooooooo")}};
    // Taken before the crash, because the boost changes the color for a while.
    const Color liquorice = game.Tower().HardColor();
    game.HoldUntil([&] { return game.IsShown(Driller::Revive); });
    game.Tap(Driller::Revive);
    game.Await([] { return Driller::Level().IsBoostActive().Get(); }, "the boost begins");
    game.Advance(0.3);
    EXPECT_GT(game.Tower().HardColor().R, 0.8f) << "hard segments flash in a light color";

    // The second ring is the hard one, so a count of three means that it is broken too. The hold
    // may break more than three, which is why the expected height below comes from the count.
    game.HoldUntil([&] { return game.Broken() >= 3; });
    game.Advance(3);
    const Node& character = *FindNode("Character");
    const Vector3 besideBall(0.9f, -game.Broken(), -1.4f); // x and z as in the scene
    EXPECT_TRUE(character.IsActive());
    EXPECT_NEAR(glm::distance(character.Position(), besideBall), 0, 0.01);
    EXPECT_EQ(game.Tower().HardColor(), liquorice);
}
}
