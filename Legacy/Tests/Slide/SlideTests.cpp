/*
 * Checks the rules of the slide race by driving the "Slide" scene through simulated time and
 * touches. StartRace presses the start button and waits until swipes steer, and PutPlayerAt moves
 * the player along the track to save riding time. Places on the track are given as shares of its
 * length. PlaceAfterCutting plays a whole race and returns the text shown at the finish, so that
 * tests can compare ways of playing, seeds and frame times. The managers and the player are
 * singletons of the running game, so they are fetched only after the game has been built.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/Surroundings.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Spot.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Slide/GameManager.h"
#include "Legacy/Scripts/Slide/Racers.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <gmock/gmock.h>

#include <ranges>
#include <set>
#include <utility>

namespace Corvalenta::Legacy::Slide
{
namespace
{
// Starts the race, and waits until the player can steer.
void StartRace(PrototypeTest& game)
{
    GameManager::Instance()->StartButton();
    // The player sets off 2.7 seconds after the button, which leaves 0.8 seconds of riding before
    // the test goes on.
    game.Advance(3.5);
}

// Moves only the follower's share; the race must already run if he is to ride on from there.
void PutPlayerAt(float shareOfChute)
{
    FindNode("Follower")->Get<SplineFollower>()->SetShare(shareOfChute);
}

// The arrows of the first sign point to the left, those of the second to the right, and so on.
constexpr float FirstSide = -1;
// PlaceAfterCutting takes this many signs from the front of "Jumps"; a larger number would simply
// take all there are.
constexpr int AllBends = 3; // that have a sign
}

TEST(SlidePlay, ThePlayThroughComesToItsEnd)
{
    GameTest game{"Slide"};
    PlayThrough::Find("Slide")->Play(game);
}

TEST(SlideRules, RacersJumpATenthOfASecondApartAndSetOffBeforeThePlayer)
{
    PrototypeTest game{"Slide"};
    // Delays are compared as whole tenths, since the floats need not be exact. A set drops
    // duplicates, so two racers with the same delay would leave a gap in 1 to 8.
    std::set<int> tenths;
    for (const SlideNPC* racer : FindAllInScenes<SlideNPC>(Search::Active))
    {
        tenths.insert(RoundToInt(racer->JumpDelay() * 10));
    }
    EXPECT_EQ(tenths, (std::set{1, 2, 3, 4, 5, 6, 7, 8}));
    // A reference, not a copy, so the check after the start reads the fog as it is then.
    const Surroundings& air = game.The<Environment>().GetSurroundings();
    EXPECT_FLOAT_EQ(air.FogEnd, 52.7f) << "the fog is thick before the start";

    // The racers set off after 2.5 seconds, and the player after 2.7.
    GameManager::Instance()->StartButton();
    // This lies between the two starts, at 2.5 and 2.7 seconds, so the others ride and the player
    // does not yet. The step of 0.15 below leads to 2.75 and past his start.
    game.Advance(2.6);
    EXPECT_GT(air.FogEnd, 2900) << "the fog recedes to 3000 units within two seconds";
    EXPECT_TRUE(game.The<SlideNPC>().Follower().IsFollowing());
    EXPECT_FALSE(SlidePlayerController::Instance()->IsRacing());
    game.Advance(0.15);
    EXPECT_TRUE(SlidePlayerController::Instance()->IsRacing());
}

TEST(SlideRules, RacersPassEachOtherSideBySide)
{
    constexpr float leastDistance = 0.6f; // a little less than between two lanes
    PrototypeTest game{"Slide"};
    StartRace(game);
    const std::vector<CharacterVisuals*> riders = FindAllInScenes<CharacterVisuals>(Search::Active);
    ASSERT_EQ(riders.size(), 9u) << "the player and eight others";
    // Ten seconds of riding, looked at every tenth. With j below i, each of the 36 pairs of nine
    // riders is measured once per look.
    for (int tenth = 0; tenth < 100; ++tenth)
    {
        game.Advance(0.1);
        for (std::size_t i = 0; i < riders.size(); ++i)
        {
            for (std::size_t j = 0; j < i; ++j)
            {
                ASSERT_GT(glm::distance(riders[i]->GetNode().Position(), riders[j]->GetNode().Position()),
                          leastDistance);
            }
        }
    }
}

TEST(SlideRules, ThePlayerRollsByHowFarAsideHeRides)
{
    constexpr float degreesPerUnit = 8;
    PrototypeTest game{"Slide"};
    StartRace(game);
    game.Press(Spot::MiddleOfScreen());
    game.Slide(0.15f, 0.3);
    // The local x is the distance from the middle of the chute, whatever way the track turns
    // there. Riding 1.5 units aside has to give a roll of 12 degrees.
    const float aside = game.Hero().LocalPosition().x;
    // Makes sure that he has moved at all; at 0 the check of the roll would hold without any
    // rolling.
    EXPECT_GT(aside, 1);
    EXPECT_NEAR(ToEuler(game.Hero().Rotation()).z, degreesPerUnit * aside, 0.2f);
}

TEST(SlideRules, ASwipeAtASignsArrowsCutsTheBendBehindThem)
{
    PrototypeTest game{"Slide"};
    const SlidePlayerController& racer = *SlidePlayerController::Instance();
    // This sound stands for contact with the chute: it has to stop in flight and start again on
    // landing.
    const AudioSource& water = *FindNode("_slideParticles")->Get<AudioSource>();
    StartRace(game);
    float side = FirstSide;
    for (const Node* sign : FindNode("Jumps")->Children())
    {
        const float jump = sign->Get<SplineFollower>()->Share();
        // The swipe is tried right at the sign and a little beyond it, each with three widths, so
        // that a cut does not depend on one exact gesture.
        for (const float beyondSign : {0.0f, 0.01f})
        {
            for (const float width : {0.36f, 0.42f, 0.55f})
            {
                SCOPED_TRACE(testing::Message() << jump << " + " << beyondSign << ", " << width << " wide");
                // He is put 0.02 before the place of the swipe, so that he arrives there riding,
                // not straight from being moved.
                PutPlayerAt(jump + beyondSign - 0.02f);
                game.Advance(0.7); // until he reaches `jump + beyondSign`
                game.Press(Spot::MiddleOfScreen());
                game.Slide(side * width, 0.2);
                EXPECT_TRUE(racer.IsFlying());
                EXPECT_FALSE(water.IsPlaying());
                game.Lift();
                game.Await([&] { return racer.IsRacing() && !racer.IsFlying(); }, "he has landed", 5);
                EXPECT_TRUE(water.IsPlaying());
                // The sign's own share is the measure for both starting places, so a swipe made
                // 0.01 later has to reach the same stretch behind the bend.
                EXPECT_GT(racer.Follower().Share(), jump + 0.06f) << "he has to land behind the bend";
                game.Advance(1);
            }
        }
        // The signs alternate, so the swipe for the next one goes the other way. This relies on
        // the children of "Jumps" being in the order of the track.
        side = -side;
    }
}

TEST(SlideRules, WhoMissesTheChuteIsShownTheWayBackAsHeFalls)
{
    PrototypeTest game{"Slide"};
    StartRace(game);
    game.Press(Spot::MiddleOfScreen());
    game.Slide(0.45f, 0.4); // long before the first bend
    game.Lift();
    ASSERT_TRUE(SlidePlayerController::Instance()->IsFlying());

    // The hint has to stay away for the first 4 seconds of the fall and be there after 6, so its
    // exact moment is left open.
    game.Advance(4);
    EXPECT_FALSE(game.IsShown("Canvas/Again"));
    game.Advance(2);
    EXPECT_TRUE(game.IsShown("Canvas/Again"));
    game.Tap("Prototype/_resetButton");
    game.AwaitShown("StartScreen/_startButton");
}

// The player's place at the end if he cuts the first `cuts` bends, and only slides otherwise.
std::string PlaceAfterCutting(int cuts, std::uint64_t seed, double frameTime = 0)
{
    // The seed fixes the random numbers of the run, and the frame time is handed to the game's
    // clock. The engine is new for each call, so no race influences the next.
    GameTest game{"Slide", {.Clock = {.FrameTime = frameTime}, .Seed = seed}};
    game.Advance(0.5);
    const SlidePlayerController& racer = *SlidePlayerController::Instance();
    GameManager::Instance()->StartButton();
    float side = FirstSide;
    // With 0 cuts the loop does not run at all, and he only slides to the finish.
    for (const Node* sign : FindNode("Jumps")->Children() | std::views::take(cuts))
    {
        const float jump = sign->Get<SplineFollower>()->Share();
        // Waiting for a share of the track instead of a time makes the swipe begin at the same
        // place whatever the frame time is, to within one frame.
        game.Await([&] { return racer.Follower().Share() > jump; }, "he is at the sign", 20);
        game.Press(Spot::MiddleOfScreen());
        game.Slide(side * 0.42f, 0.2);
        game.Lift();
        // The two waits belong together: without the first, the second could end at once, before
        // he has left the chute.
        game.Await([&] { return racer.IsFlying(); }, "he flies", 1);
        game.Await([&] { return !racer.IsFlying(); }, "he has landed", 5);
        side = -side;
    }
    game.Await([&] { return game.IsShown("Finish/Place"); }, "he sees his place", 40);
    return game.TextOf("Finish/Place");
}

TEST(SlideRules, WhoCutsAllBendsWinsAndWhoOnlySlidesIsAmongTheLast)
{
    // Several seeds, so that the result does not rest on one lucky draw.
    for (const std::uint64_t seed : {1, 2, 3})
    {
        SCOPED_TRACE(seed);
        EXPECT_EQ(PlaceAfterCutting(AllBends, seed), "You won!");
        EXPECT_THAT(PlaceAfterCutting(0, seed), testing::AnyOf("Place 8 of 9", "Place 9 of 9"));
    }
}

TEST(SlideRules, TheSameSwipesWinOnASlowMachine)
{
    // The test above wins with this seed at the default frame time, so only the slower frames, 20
    // in a second, can make a difference here.
    constexpr std::uint64_t seed = 1;
    EXPECT_EQ(PlaceAfterCutting(AllBends, seed, /*frameTime=*/0.05), "You won!");
}

TEST(SlideRules, ThePlayerIsToldHisPlaceAtTheEnd)
{
    for (const auto& [ahead, place] : {std::pair{0, "You won!"}, std::pair{2, "Place 3 of 9"}})
    {
        PrototypeTest game{"Slide"};
        StartRace(game);
        const std::vector<SlideNPC*> racers = FindAllInScenes<SlideNPC>(Search::Active);
        for (int i = 0; i < ahead; ++i)
        {
            // Ahead of the player, but still on the chute.
            racers.at(i)->GetNode().FindBelow("_follower")->Get<SplineFollower>()->SetShare(0.99f);
        }
        // He starts behind the racers put at 0.99 and ahead of those left near the start. With two
        // ahead his place is 3, with none he wins.
        PutPlayerAt(0.98f);
        game.Await([&] { return game.IsShown("Finish/Place"); }, "he sees his place");
        EXPECT_EQ(game.TextOf("Finish/Place"), place);

        game.Advance(4);
        EXPECT_FALSE(game.IsShown("Canvas/Again"));
        // The winner gets no advice; whoever had somebody ahead of him does.
        EXPECT_EQ(game.IsShown("Finish/Advice"), ahead > 0);
    }
}

TEST(SlideRules, EverybodyEndsInThePoolAndTheCharacterIsGivenBackAsItWas)
{
    PrototypeTest game{"Slide"};
    CharacterVisuals& character = Manager::Instance()->GetCharacterVisuals();
    // Looks the renderer up at each call, so the same check serves above the water, below it and
    // in the next game.
    const auto tint = [&] { return character.GetNode().FindBelow("Head")->Get<Renderer>()->GetTint(); };
    int ends = 0;
    const Subscription counting = GameManager::Instance()->EndRace.Subscribe([&] { ++ends; });
    // Has to come before the start button, so that the race begins with the setting in force.
    game.Configure(*GameManager::Instance(), R"({"_testEnd": true})");
    GameManager::Instance()->StartButton();
    game.Await([&] { return ends > 0; }, "he is at the end");
    game.Advance(1.5);
    EXPECT_EQ(tint(), Color::White) << "he is still above the water";
    game.Advance(4);
    // Checked only after several more seconds, so that a second report of the end would be
    // noticed.
    EXPECT_EQ(ends, 1);
    EXPECT_NE(tint(), Color::White) << "he has dived";
    for (const CharacterVisuals* swimmer : FindAllInScenes<CharacterVisuals>(Search::Active))
    {
        EXPECT_TRUE(swimmer->ParticleSwim().IsActive());
        EXPECT_NEAR(swimmer->GetNode().Position().y, 0, 1e-3f);
    }

    // Changing the game is what makes the slide give the character back. The reference to the
    // character is used afterwards, so it has to survive the change.
    Manager::Instance()->SetLastGame("SandBox");
    Manager::Instance()->LoadLastGame();
    game.Advance(0.5);
    EXPECT_EQ(tint(), Color::White);
    EXPECT_FALSE(character.ParticleSwim().IsActive());
    EXPECT_EQ(character.GetAnimator().State(), "Idle");
}
}
