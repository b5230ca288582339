/*
 * Rides the real tracks to prove that they can be finished and that their shortcuts pay off. One
 * helper plays all twelve in a single game, so that the saved record has to lead from each track
 * to the next, and runs at two frame rates. The shortcut test instead opens a new game for each
 * track from the second world on.
 */
#include "Games/ZiruvAridi/Tests/SlideTest.h"

#include <algorithm>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr int Worlds = 3;
constexpr int TracksPerWorld = 4;

// From the first track through all twelve, and on to the first again.
void RideAllTracksWithoutATouch(int framesPerSecond)
{
    SlideTest game{{.Engine = {.Clock = {.FrameTime = 1.0 / framesPerSecond}}}};
    for (int race = 0; race < Worlds * TracksPerWorld; ++race)
    {
        SCOPED_TRACE(race);
        game.StartRace();
        // Race 5, for example, is world 1, track 1. A failed ASSERT leaves only this helper, which
        // has to return void for that.
        ASSERT_EQ(game.SavedRecord().CurrentWorld, race / TracksPerWorld);
        ASSERT_EQ(game.SavedRecord().CurrentLevel, race % TracksPerWorld);
        const SplineSample end = Rider::Track().Evaluate(1);
        EXPECT_LT(glm::distance(end.Position, {0, 8, 0}), 0.01f) << "all tracks end at the pool";
        EXPECT_NEAR(Yaw(end.Rotation * Axis::Forward), 0, 0.1f);

        std::vector<SliderMoment> moments;
        // Declared after the list it writes to, so it is destroyed first at the end of each race.
        const Subscription noting =
            Rider::Me().Happened().Subscribe([&](SliderMoment moment) { moments.push_back(moment); });
        ASSERT_TRUE(game.AdvanceUntil([] { return Rider::Me().CurrentRaceProgress() == 1; }, 55));
        // The second track's jump pad lies beside the center line.
        const bool hasFlown = FindNode("JumpPad") && race != 1;
        EXPECT_EQ(std::ranges::count(moments, SliderMoment::Land), hasFlown ? 1 : 0);
        game.ContinueFromResults();
    }
    EXPECT_EQ(game.SavedRecord().CurrentWorld, 0);
    EXPECT_EQ(game.SavedRecord().CurrentLevel, 0);
    EXPECT_EQ(game.SavedRecord().TotalWonLevelsCount, Worlds * TracksPerWorld);
}
}

TEST(ZiruvAridiTracksAt30, WhoNeverSteersReachesEveryPool)
{
    RideAllTracksWithoutATouch(30);
}

TEST(ZiruvAridiTracksAt60, WhoNeverSteersReachesEveryPool)
{
    RideAllTracksWithoutATouch(60);
}

TEST(ZiruvAridiShortcuts, FromTheSecondWorldOnEveryTrackHasOneThatGains)
{
    for (int race = TracksPerWorld; race < Worlds * TracksPerWorld; ++race)
    {
        SCOPED_TRACE(race);
        SlideTest game{{}, SlideTest::At(race / TracksPerWorld, race % TracksPerWorld)};
        const std::optional<Rider::Shortcut> shortcut = Rider::FindShortcut();
        ASSERT_TRUE(shortcut);
        game.StartRace();
        // Stops 30 units before the shortcut, to leave some way for the swing.
        game.Ride([&] { return Rider::DistanceOf(Rider::Me()) > shortcut->Distance - 30; });

        const Clock& clock = game.GetEngine().GetClock();
        const double start = clock.Now();
        const float from = Rider::DistanceOf(Rider::Me());
        game.SwingOverLip(shortcut->Side);
        game.GlideToLowerStretch(from + 170);
        EXPECT_TRUE(Rider::Me().IsSliding());
        // What sliding along the center line would have covered in the same time. If the glide of
        // 170 units took 3 s, that would be 93 units, and the gain 77.
        const double wayBySliding = SlideTest::CenterLineSpeed * (clock.Now() - start);
        EXPECT_GT(Rider::DistanceOf(Rider::Me()) - from - wayBySliding, 50);
    }
}
}
