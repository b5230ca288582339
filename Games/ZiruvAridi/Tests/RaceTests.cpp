/*
 * Checks the rules of a race on its racers and its track: changes of speed, contacts, ranks, the
 * steering of rivals, the placing of things, and flights. Many tests use a straight track of a
 * chosen length, so that distances and times can be worked out by hand, and let the clock run
 * until a state is reached. Racers are often moved or sped up by direct calls, which makes a
 * situation exact without steering him there. The rival's navigator and the flight are also tested
 * on their own, with inputs that the test sets.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"
#include "Games/ZiruvAridi/Tests/SlideTest.h"

#include <gmock/gmock.h>

#include <cmath>
#include <map>
#include <utility>

namespace Corvalenta::ZiruvAridi
{
namespace
{
// The layer of everything that a flying racer can crash into.
constexpr int CrashLayer = 20;

// The text of a group with one thing, which lies on the center line at this share of the track.
std::string Place(std::string_view thing, double share)
{
    // Braces that belong to the JSON text are doubled, because the formatter takes single ones for
    // its placeholders.
    return fmt::format(
        R"({{ "SlideObject": {{ "SlidePositionPercent": {} }}, "children": [ {{ "base": "ZiruvAridi/{}" }} ] }})",
        share, thing);
}

// Counts what happens to the player's racer while this object exists.
class Moments
{
public:
    // Asking for a moment that has not happened adds it with the count 0, which is why this
    // operator cannot be const.
    int operator[](SliderMoment moment) { return _counts[moment]; }

private:
    std::map<SliderMoment, int> _counts;
    // Declared after the map, so that it starts when the map exists and ends before the map is
    // gone. The callback holds `this`, so the object must stay where it was built.
    Subscription _counting = Rider::Me().Happened().Subscribe([this](SliderMoment moment) { ++_counts[moment]; });
};

// Measures game time, not real time, and notices the end only between steps of the game. Callers
// therefore allow a difference of 0.05 seconds.
double SecondsUntilSpeedIsDefault(SlideTest& game)
{
    const double start = game.GetEngine().GetClock().Now();
    game.Await([] { return Rider::Me().IsSpeedDefault(); }, "the speed change ends");
    return game.GetEngine().GetClock().Now() - start;
}

std::vector<double> StarShares()
{
    // The shares keep the order of the groups below the track, and callers compare whole lists, so
    // another order counts as a difference. Each group must hold exactly one star, be it active or
    // not.
    std::vector<double> shares;
    for (const Node* const group : FindInScenes<SlideTrack>(Search::Active)->SlideObjects().Children())
    {
        if (group->Name() == "Stars")
        {
            shares.push_back(group->Get<SlideObject>()->SlidePositionPercent);
            EXPECT_EQ(group->GetAllBelow<ZiruvAridiCollectableStar>(Search::All).size(), 1u);
        }
    }
    return shares;
}

void AwaitGlider(SlideTest& game)
{
    game.Await([&] { return game.IsShown(Rider::GliderTimer); }, "the glider's timer is shown");
}

void AwaitEndOfFlight(SlideTest& game)
{
    game.Await([] { return !Rider::Me().CurrentFlight(); }, "the flight ends", 15);
}
}

TEST(ZiruvAridiRace, APadIsRefusedWhileAnotherLastsButAPaidBoostNever)
{
    const auto pad = [] { Rider::Me().SpeedUp(1, 1); };
    const auto bump = [] { Rider::Me().BumpForward(); };
    const auto paid = [] { Rider::Level().BoostUsed(BoostType::SpeedBoost); };
    // Alone, the effect of a bump lasts for 0.33 seconds, that of a pad for 3.3, and a paid boost for 6.6.
    const struct
    {
        const char* Name;
        void (*First)();
        double SecondsBetween;
        void (*Second)();
        // Counted from the second effect on. A refused pad leaves the rest of the first one, 3.3 -
        // 1 = 2.3. After 2.5 seconds only 0.8 are left, so the new pad counts and its full 3.3
        // begin. A paid boost starts its own 6.6 and does not add what was left.
        double SecondsLeft;
    } cases[] = {
        {"a pad replaces a bump", bump, 0.1, pad, 3.3},
        {"a pad on a fresh pad", pad, 1, pad, 2.3},
        {"a pad in the last second of a pad", pad, 2.5, pad, 3.3},
        {"a bump on a pad", pad, 3, bump, 0.3},
        {"a paid boost on a fresh pad", pad, 0.1, paid, 6.6},
        {"a paid boost on a paid boost", paid, 1, paid, 6.6},
    };
    // One game serves all cases, because each of them waits for the usual speed before the next
    // begins. The track has to be long enough for all of them together.
    SlideTest game{{.Assets = Straight(3000)}};
    game.StartAlone();
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        c.First();
        game.Advance(c.SecondsBetween);
        c.Second();
        EXPECT_NEAR(SecondsUntilSpeedIsDefault(game), c.SecondsLeft, 0.05);
    }
}

TEST(ZiruvAridiRace, TheCenterLineIsFastestAndABoostCountsTwice)
{
    SlideTest game{{.Assets = Straight(3000)}};
    game.StartAlone();
    game.Advance(8);
    EXPECT_NEAR(Rider::Me().Speed().Get(), SlideTest::CenterLineSpeed, 0.2);
    Rider::Level().BoostUsed(BoostType::SpeedBoost);
    // Just short of the boost's 6.6 seconds, so that he has had the longest time to gain speed.
    game.Advance(6.5);
    EXPECT_NEAR(Rider::Me().Speed().Get(), SlideTest::CenterLineSpeed * 1.45 * 1.45, 0.3);

    game.Slide(0.125f, 0.2);
    // The boost has only 0.1 seconds left when he starts to move aside. The wait lets it end and
    // the speed settle at the new place.
    game.Advance(7);
    EXPECT_NEAR(Rider::Me().Character().LocalPosition().x, 1, 0.05);
    // Away from the line he makes 24 units per second. Half of the bonus is 27.5 - 24 = 3.5, so
    // the whole of it is 7, which gives about 31 on the line.
    EXPECT_NEAR(Rider::Me().Speed().Get(), 27.5, 0.3) << "one unit beside the line, half of its bonus is left";
}

TEST(ZiruvAridiRace, AtFullSpeedNothingIsSkipped)
{
    // The way from star to star is no whole number of frames, so he meets each at another moment within a frame.
    std::string things = Place("SpeedPad", 0.3) + "," + Place("Duck", 0.93) + "," + Place("SpeedPad", 0.52);
    // The stars are 0.0103 * 1200 = 12.36 units apart. At 65 units per second and 15 frames per
    // second he covers about 4.3 units in a frame, which is no even part of that way.
    for (int i = 0; i < 12; ++i)
    {
        things += "," + Place("Star", 0.6 + i * 0.0103);
    }
    for (const int framesPerSecond : {15, 30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        SlideTest game{{.Assets = Straight(1200, things), .Engine = {.Clock = {.FrameTime = 1.0 / framesPerSecond}}}};
        // Remove the game's own stars, which lie at random places.
        for (Node* const group : FindInScenes<SlideTrack>(Search::Active)->SlideObjects().Children())
        {
            // The twelve stars placed above stay, since their groups do not have this name.
            group->SetActive(group->Name() != "Stars");
        }
        game.StartAlone();
        Moments moments;
        int approaches = 0;
        const Subscription approach =
            Rider::Level().Events().PlayerSliderApproachFinalJump.Subscribe([&] { ++approaches; });
        // As fast as with a pad all the time, but with so few seconds left that the next pad still counts.
        game.OnFrame = [] { Rider::Me().SpeedUp(0.3f, 1); };
        game.Await([] { return Rider::Me().CurrentRaceProgress() > 0.9; }, "he nears the duck", 40);
        EXPECT_GT(Rider::Me().Speed().Get(), 64);
        game.Await([] { return Rider::Me().CurrentRaceProgress() == 1; }, "he is at the end");

        // Two pads, two moments: the speed-up that the hook gives in each frame must not appear
        // here. A thing that he passed over between two frames would lower a count, and one that
        // was met twice would raise it.
        EXPECT_EQ(moments[SliderMoment::SpeedUp], 2);
        EXPECT_EQ(moments[SliderMoment::Star], 12);
        EXPECT_EQ(moments[SliderMoment::Obstacle], 1);
        EXPECT_EQ(approaches, 1);
        EXPECT_FALSE(FindInScenes<SlideObstacle>(Search::All)->IsActive());
    }
}

TEST(ZiruvAridiRace, TheRacerFollowsAnEvenSwipeInEveryFrame)
{
    SlideTest game{{.Assets = Straight(1500)}};
    game.StartAlone();
    game.Press();
    // Gets the swipe and his movement going before frames are compared, because he may stand still
    // at its very beginning.
    game.Slide(0.05f, 0.1);
    float last = Rider::Me().Character().ShownPosition().x;
    game.OnFrame = [&]
    {
        const float x = Rider::Me().Character().ShownPosition().x;
        // A slide of 0.125 moves him one unit, so the 0.2 below moves him 1.6. Over 0.4 seconds at
        // 60 frames per second that is about 0.067 units per frame, twice this limit.
        EXPECT_GT(std::abs(x - std::exchange(last, x)), 0.03f) << "he has stood still for a frame";
    };
    game.Slide(0.2f, 0.4);
    // The hook refers to `last`, which is gone before `game` is, so it must not stay in place.
    game.OnFrame = nullptr;
}

TEST(ZiruvAridiRace, APadCountsEachRacersContactsOnItsOwn)
{
    SlideTest game;
    SlideSpeedBoost& pad = *FindInScenes<SlideSpeedBoost>(Search::Active);
    // The result tells whether this racer has touched the pad before. The player's contact must
    // not make the rival's first one count as a repetition.
    EXPECT_FALSE(pad.TriggerWith(Rider::Me()));
    EXPECT_FALSE(pad.TriggerWith(SlideTest::Rival(0)));
    EXPECT_TRUE(pad.TriggerWith(Rider::Me()));
}

TEST(ZiruvAridiRace, WhoIsAheadIsBumpedAndWhoIsBesideThePlayerIsKnockedOut)
{
    // On this track, racers are side by side if less than 0.4 units lie between them.
    const struct
    {
        float RivalAhead; // units
        bool IsPlayerBumped;
        bool IsRivalBumped;
        int Kills;
    } cases[] = {
        {0.45f, false, true, 0}, {0.35f, false, false, 1}, {-0.35f, false, false, 1}, {-0.45f, true, false, 0}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.RivalAhead);
        SlideTest game{{.Assets = Straight(1000)}};
        game.StartRace();
        Slider& rival = SlideTest::Rival(3);
        SlideTest::Put(Rider::Me(), 100);
        // At 100.45 the rival is 0.45 units ahead, more than 0.4, so he gets the bump. At 100.35
        // he counts as beside the player and is knocked out. With the sign reversed it is the
        // player who is ahead and is bumped.
        SlideTest::Put(rival, 100 + c.RivalAhead);
        Rider::Me().CollideWith(rival);
        Rider::Me().CollideWith(rival); // a second contact changes nothing
        EXPECT_EQ(!Rider::Me().IsSpeedDefault(), c.IsPlayerBumped);
        EXPECT_EQ(!rival.IsSpeedDefault(), c.IsRivalBumped);
        EXPECT_EQ(Rider::Me().KillCount().Get(), c.Kills);
        game.Advance(0.1);
        // Only a knock-out takes the rival off the slide; after a bump he goes on sliding.
        EXPECT_EQ(rival.IsSliding(), c.Kills == 0);
    }
}

TEST(ZiruvAridiRace, FinishersRankFirstAndStragglersArePulledUp)
{
    SlideTest game{{.Assets = Straight(1000)}};
    game.StartRace();
    EXPECT_EQ(Rider::Me().CurrentRank().Get(), 8) << "he starts behind all rivals";
    Slider& winner = SlideTest::Rival(0);
    Slider& second = SlideTest::Rival(5);
    winner.TeleportToRaceProgress(1);
    // Both finishers will have the progress 1, so only the time between their arrivals can tell
    // them apart.
    game.Advance(0.05);
    second.TeleportToRaceProgress(1);
    SlideTest::Put(Rider::Me(), 500);
    SlideTest::Put(SlideTest::Rival(1), 480);
    game.Advance(0.3);
    // The two finishers keep the places in which they arrived. The player at 500 is ahead of the
    // rival put at 480, and so comes third.
    EXPECT_EQ(winner.CurrentRank().Get(), 1);
    EXPECT_EQ(second.CurrentRank().Get(), 2);
    EXPECT_EQ(Rider::Me().CurrentRank().Get(), 3);

    const auto leadOverStraggler = []
    { return Rider::DistanceOf(Rider::Me()) - Rider::DistanceOf(SlideTest::Rival(2)); };
    game.Advance(1.5);
    Rider::Me().JumpPad();
    AwaitGlider(game);
    // Shows that the straggler really is far behind during the flight. Otherwise the short
    // distance after the landing would prove nothing.
    EXPECT_GT(leadOverStraggler(), 300);
    AwaitEndOfFlight(game);
    EXPECT_THAT(leadOverStraggler(), testing::AllOf(testing::Gt(38), testing::Lt(112)))
        << "when the player lands, stragglers are put 40 to 110 units behind him";
}

TEST(ZiruvAridiRace, ARivalStartsWithABonusAndKeepsHisRubberBandOnceAhead)
{
    constexpr double usualSpeed = 23; // units per second, 1 less than the player's beside the center line
    Application::ScreenTest game;
    Random random{1};
    Property<float> lane;
    Property<int> own{3};
    Property<int> player{8};
    const auto rival = MakeOwned<NPCSliderNavigator>(lane, own, player, random);
    EXPECT_EQ(rival->TargetSlidingSpeed(), 0);
    game.Advance(5);
    // The whole bonus for rank 3 is 25 units per second. After five seconds a quarter of it is
    // left, which makes 23 + 6.25 = 29.25, and after 10.1 seconds nothing.
    EXPECT_NEAR(rival->TargetSlidingSpeed(), usualSpeed + 25 * 0.25, 0.2)
        << "a quarter of the bonus for rank 3 is left";
    game.Advance(5.1);
    EXPECT_NEAR(rival->TargetSlidingSpeed(), usualSpeed, 0.001);

    random.QueueUnits({0.5f});
    // The player first leads by two places, 3 - 1, and then falls back behind the rival. The extra
    // speed from the first change must outlast the second: 2.219 * 3 = 6.66, so about 29.66 in
    // all.
    player.Set(1);
    player.Set(5);
    game.Advance(5.1);
    EXPECT_NEAR(rival->TargetSlidingSpeed(), usualSpeed + 2.219 * 3, 0.01)
        << "2 to the power of 1.15 for the ranks between them, times the middle of 1 to 5";

    // The quickest dodge, then the slowest way to the far left.
    random.QueueUnits({0, 0, 0.999f});
    // The random numbers have to be queued before this change, since the dodge that it sets off
    // uses them. He first goes to the recommended lane, and later leaves it for a place of his
    // own.
    lane.Set(2.2f);
    game.Advance(0.11);
    EXPECT_NEAR(rival->GetTargetSlideXOffset(), 2.2, 0.15);
    game.Advance(3);
    EXPECT_NEAR(rival->GetTargetSlideXOffset(), -3, 0.01);
}

TEST(ZiruvAridiRace, TheMistOpensDuringTheCountdown)
{
    SlideTest game;
    // The distances are those that the first world's template gives.
    const Surroundings& air = FindInScenes<Environment>(Search::Active)->GetSurroundings();
    // `air` is a reference to the values in use and not a copy, so the checks below see the fog
    // move.
    EXPECT_EQ(air.FogEnd, 55);
    game.Tap(Rider::StartButton);
    game.Await([&] { return air.FogStart > 10; }, "the near fog moves");
    EXPECT_NEAR(air.FogEnd, 100, 30) << "the far fog has moved first";
    game.Advance(1.1);
    EXPECT_EQ(air.FogStart, 150);
    EXPECT_EQ(air.FogEnd, 900);
}

TEST(ZiruvAridiGroups, StarsLieTheSameForTheSameAttemptOnly)
{
    // Builds a whole game and drops it again, so that two lists have nothing in common but the
    // attempt and the seed given here.
    const auto sharesAt = [](int attempts, std::uint64_t seed)
    {
        SlideTest game{{.Engine = {.Seed = seed}}, fmt::format(R"("CurrentLevelAttemptCount": {})", attempts)};
        return StarShares();
    };
    const std::vector<double> first = sharesAt(0, 1);
    EXPECT_THAT(first, testing::AllOf(testing::SizeIs(10), testing::Each(testing::Ge(0.05))))
        << "one for each 100 units of track, rounded up, and none near the start";
    // Another seed with the same attempt changes nothing, while another attempt with the same seed
    // does. The places of the stars must therefore not come from the engine's seeded random
    // numbers.
    EXPECT_EQ(sharesAt(0, 2), first);
    EXPECT_NE(sharesAt(1, 1), first);
}

TEST(ZiruvAridiGroups, AStarDistanceOfZeroPlacesNone)
{
    SlideTest game{
        {.Assets = R"({ "key": "ZiruvAridi/RewardsConfig", "ZiruvAridiRewardsConfig": { "distancePerStar": 0 } })"}};
    // A distance of 0 gives no number of stars to divide the track into, and has to end in an
    // empty list.
    EXPECT_THAT(StarShares(), testing::IsEmpty());
}

TEST(ZiruvAridiGroups, AGroupSnapsToItsTrackAndSaysSoWithoutOne)
{
    SlideTest game;
    SlideTrack& track = *FindInScenes<SlideTrack>(Search::Active);
    const Vector3 middle = Rider::Track().Evaluate(0.5f).Position;
    SlideObject& loose = Node::Create("Loose").Add<SlideObject>();
    // Half way along the track and one unit off its surface, measured along the track's own upward
    // direction, which need not be the world's.
    loose.GetNode().SetPosition(middle + Rider::Track().Evaluate(0.5f).Rotation * Axis::Up);
    loose.SetToPercent();
    EXPECT_EQ(game.CountLogged("No slide found, move object under track!"), 1);
    EXPECT_EQ(loose.GetFreeSlot(), nullptr);

    loose.GetNode().SetParent(&track.SlideObjects());
    loose.MyTrack = track;
    // Called on another group, it also has to snap the loose one, which now hangs below the same
    // track. That one gets its share from where it lies, 0.5, and is drawn from one unit away onto
    // the surface.
    FindNode("Pads")->Get<SlideObject>()->SetAllToPercent();
    EXPECT_NEAR(loose.SlidePositionPercent, 0.5, 0.001);
    EXPECT_LT(glm::distance(loose.GetNode().Position(), middle), 0.1f);
}

TEST(ZiruvAridiGroups, RivalsAreToldTheFreeLaneBeforeObstacles)
{
    SlideTest game{
        {.Assets = Straight(
             1000, R"({ "base": "ZiruvAridi/Groups/Ducks", "SlideObject": { "SlidePositionPercent": 0.3 } })")}};
    game.StartRace();
    std::vector<float> lanes;
    const Slider& rival = SlideTest::Rival(6);
    const Subscription told =
        rival.RecommendedXPositionFromSlideObjectsAhead().OnChange([&](float x) { lanes.push_back(x); });
    // Found by its slot and not by a fixed number, so the test holds wherever the group leaves its
    // gap.
    const SlideObjectSlot& free = *FindNode("Ducks")->Get<SlideObject>()->GetFreeSlot();
    game.Await([&] { return !lanes.empty(); }, "he is told", 20);
    // The ducks lie at 300 of 1000 units, so he is told at about 286. The tolerance covers the way
    // he makes until the wait notices it.
    EXPECT_NEAR(Rider::DistanceOf(rival), 0.3 * Rider::Track().Length() - 14, 1.5) << "14 units before the ducks";
    EXPECT_THAT(lanes, testing::ElementsAre(free.GetNode().LocalPosition().x));
}

TEST(ZiruvAridiFlight, TheGliderIsLostAfterItsTimeAndTheFallGrows)
{
    constexpr float forwardSpeed = 30, fallSpeed = 5, gliderSeconds = 0, step = 0.02f;
    const Curve unchanged{{{0, 1}}};
    const Curve evenFall{{{0, fallSpeed}}};
    Flight flight{unchanged, evenFall, forwardSpeed};
    // Even with no seconds for the glider, the first step is still flown with it. The loss takes
    // effect in the next one.
    const Flight::Way first = flight.Step(step, gliderSeconds);
    EXPECT_TRUE(flight.IsGliderActive());
    EXPECT_FLOAT_EQ(first.Forward, forwardSpeed * step);
    EXPECT_FLOAT_EQ(first.Down, fallSpeed * step);

    // That is (5 + 3 + 0.22) * 0.02 = 0.1644 units: the step's own time already counts for the
    // growing part.
    EXPECT_FLOAT_EQ(flight.Step(step, gliderSeconds).Down, (fallSpeed + 3 + 11 * step) * step)
        << "free fall begins with 3 units per second, and adds 11 in each second";
    EXPECT_FALSE(flight.IsGliderActive());
    // Together with the 0.02 seconds of the step before, 1.75 seconds have passed since the glider
    // was lost. That is half of 3.5, so half of the forward speed is left. Two seconds more go
    // past the end, where the speed must be 0 and not negative.
    EXPECT_NEAR(flight.Step(1.73f, gliderSeconds).Forward, forwardSpeed / 2 * 1.73, 0.001) << "it fades within 3.5 s";
    EXPECT_EQ(flight.Step(2, gliderSeconds).Forward, 0);
}

TEST(ZiruvAridiFlight, ATakeOffEndsABoostAndThePictureMovesEvenly)
{
    SlideTest game{{.Assets = Straight(1500)}};
    game.StartAlone();
    Rider::Level().BoostUsed(BoostType::SpeedBoost);
    // The boost would still have 1.6 of its 6.6 seconds to run, so it is the take-off that ends
    // it.
    game.Advance(5);
    Rider::Me().JumpPad();
    AwaitGlider(game);
    EXPECT_TRUE(Rider::Me().IsSpeedDefault());

    // The boosted speed of 45 units per second grows by half in the air.
    constexpr float flyingSpeed = 67;
    // The speed is that of the picture. One frame in six holds no fixed step, and must not look slower.
    game.Advance(1.1);
    // He keeps the speed that he took off with, although the boost itself has ended: 31 * 1.45 is
    // about 45, and half as much again is 67.
    for (int frame = 0; frame < 30; ++frame)
    {
        game.Advance(1 / 60.0);
        ASSERT_NEAR(Rider::Me().Speed().Get(), flyingSpeed, 2);
    }
    AwaitEndOfFlight(game);
    EXPECT_TRUE(Rider::Me().IsSliding());
    EXPECT_NEAR(SecondsUntilSpeedIsDefault(game), 0.99, 0.05) << "a landing gives a small boost";
}

TEST(ZiruvAridiFlight, EveryFlightEnds)
{
    constexpr float seaLevel = -8.9f;
    const struct
    {
        const char* Name;
        void (*Prepare)();
        float Height; // at which he ends
        SliderMoment End;
    } cases[] = {
        {"in the sea", [] {}, seaLevel, SliderMoment::FallIntoSea},
        {"without a sea", [] { Destroy(*FindNode("Sea")); }, seaLevel, SliderMoment::FallIntoSea},
        {"on land",
         []
         {
             // On the crash layer, and no longer a mere trigger, the sea acts as solid ground.
             FindNode("Sea")->SetLayer(CrashLayer);
             FindNode("Sea")->Get<Collider>()->SetTrigger(false);
         },
         -7.6f, SliderMoment::HitSurface}, // he lies a unit above the solid sea
    };
    // Without the sea he must end at the same height as with it, so the end of a fall cannot
    // depend on touching something.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        SlideTest game{{.Assets = Straight(600)}};
        // Remove the scenery, which he could crash into.
        for (Node* const thing : FindNode("Race")->GetBelow<Environment>(Search::All)->GetNode().Children())
        {
            thing->SetActive(false);
        }
        c.Prepare();
        game.StartAlone();
        Moments moments;
        game.Advance(2);
        game.SwingOverLip(Rider::Left);
        // Carries him on to the left, away from the track, so that he does not land on it again.
        game.Slide(-0.5f, 0.3);
        game.AwaitShown(Rider::TryAgain, 15);
        EXPECT_EQ(moments[c.End], 1);
        EXPECT_NEAR(Rider::Me().CharacterWorldPosition().y, c.Height, 0.75);
    }
}

TEST(ZiruvAridiFlight, TheTimerClosesWhenAFlightEndsInTheGoalOrInACrash)
{
    // With 60 seconds the glider cannot run out during the test. If the timer closes, it is the
    // end of the flight that has closed it.
    const std::string longGlider =
        R"({ "key": "ZiruvAridi/RewardsConfig", "ZiruvAridiRewardsConfig": { "gliderStartDuration": 60 } })";
    for (const bool reachesGoal : {true, false})
    {
        SCOPED_TRACE(reachesGoal);
        SlideTest game{{.Assets = longGlider}};
        game.StartAlone();
        game.Advance(3);
        // So near to the end that the flight carries him into the goal, unless he is made to fail
        // before.
        SlideTest::Put(Rider::Me(), Rider::Track().Length() - 45);
        game.Advance(0.1);
        game.SwingOverLip(Rider::Right);
        AwaitGlider(game);
        if (!reachesGoal)
        {
            Rider::Me().Fail();
        }
        AwaitEndOfFlight(game);
        game.Advance(0.3);
        EXPECT_EQ(Rider::Me().CurrentRaceProgress() == 1, reachesGoal);
        EXPECT_FALSE(game.IsShown(Rider::GliderTimer));
    }
}

TEST(ZiruvAridiFlight, TheFinalJumpDipsIntoThePoolWhichTintsHimMeanwhile)
{
    SlideTest game{{.Assets = Straight(200)}};
    game.StartAlone();
    const Renderer& tube = *Rider::Me().GetNode().FindBelow("Tube")->Get<Renderer>();
    game.Await([] { return Rider::Me().CharacterWorldPosition().y < -5; }, "he dives", 20);
    // Checked while he is below the surface, because the tint has to be gone again when the
    // results appear.
    EXPECT_NE(tube.GetTint(), Color::White);
    game.AwaitShown("ResultsUI/_titleText");
    EXPECT_EQ(tube.GetTint(), Color::White);

    // He dives in anywhere in the pool's landing area, and comes up 4 units farther on.
    const Vector3 rest = Rider::Me().CharacterWorldPosition();
    // The wide ranges for x and z stand for the landing area, while the height is exact. A rest at
    // z = 26 means that he went in at about 22.
    EXPECT_NEAR(rest.x, 0, 8);
    EXPECT_NEAR(rest.y, 0, 0.001);
    EXPECT_NEAR(rest.z, 26, 5);
}
}
