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
TEST(SlidePlay, ThePlayThroughComesToItsEnd)
{
    GameTest game{"Slide"};
    PlayThrough::Find("Slide")->Play(game);
}

TEST(SlideRules, RacersJumpATenthOfASecondApartAndSetOffBeforeThePlayer)
{
    PrototypeTest game{"Slide"};
    std::set<int> tenths;
    for (const SlideNPC* racer : FindAllInScenes<SlideNPC>(Search::Active))
    {
        tenths.insert(RoundToInt(racer->JumpDelay() * 10));
    }
    EXPECT_EQ(tenths, (std::set{1, 2, 3, 4, 5, 6, 7, 8}));
    const Surroundings& air = game.The<Environment>().GetSurroundings();
    EXPECT_FLOAT_EQ(air.FogEnd, 52.7f);

    GameManager::Instance()->StartButton();
    game.Advance(2.6);
    EXPECT_GT(air.FogEnd, 2900);
    EXPECT_TRUE(game.The<SlideNPC>().Follower().IsFollowing());
    EXPECT_FALSE(SlidePlayerController::Instance()->IsRacing());
    game.Advance(0.15);
    EXPECT_TRUE(SlidePlayerController::Instance()->IsRacing());
}

TEST(SlideRules, RacersPassEachOtherSideBySide)
{
    PrototypeTest game{"Slide"};
    GameManager::Instance()->StartButton();
    game.Advance(3.5);
    const std::vector<CharacterVisuals*> riders = FindAllInScenes<CharacterVisuals>(Search::Active);
    ASSERT_EQ(riders.size(), 9u);
    for (int tenth = 0; tenth < 100; ++tenth)
    {
        game.Advance(0.1);
        for (std::size_t i = 0; i < riders.size(); ++i)
        {
            for (std::size_t j = 0; j < i; ++j)
            {
                ASSERT_GT(glm::distance(riders[i]->GetNode().Position(), riders[j]->GetNode().Position()), 0.6f);
            }
        }
    }
}

TEST(SlideRules, ThePlayerRollsByHowFarAsideHeRides)
{
    PrototypeTest game{"Slide"};
    GameManager::Instance()->StartButton();
    game.Advance(3.5);
    game.Press(Spot::MiddleOfScreen());
    game.Slide(0.15f, 0.3);
    const float aside = game.Hero().LocalPosition().x;
    EXPECT_GT(aside, 1);
    EXPECT_NEAR(ToEuler(game.Hero().Rotation()).z, 8 * aside, 0.2f);
}

void Swipe(GameTest& game, float width, double seconds)
{
    game.Press(Spot::MiddleOfScreen());
    game.Slide(width, seconds);
    game.Lift();
}

// Swipes by `width` at `place`, a share of the chute behind the sign, after a swipe by `lane` some way before it.
void JumpAt(GameTest& game, const Node& sign, float lane, float place, float width)
{
    SCOPED_TRACE(testing::Message() << place << ", " << width << " wide, from " << lane);
    const SlidePlayerController& racer = *SlidePlayerController::Instance();
    const AudioSource& water = *FindNode("_slideParticles")->Get<AudioSource>();
    const float jump = sign.Get<SplineFollower>()->Share();
    FindNode("Follower")->Get<SplineFollower>()->SetShare(jump - 0.09f);
    game.Advance(0.55);
    Swipe(game, lane, 0.1);
    game.Await([&] { return racer.IsFlying() || racer.Follower().Share() > jump + place; }, "he is there", 5);
    Swipe(game, width, 0.25);
    game.Await([&] { return racer.IsFlying(); }, "he flies", 3);
    game.Advance(0.1);
    EXPECT_FALSE(water.IsPlaying());
    EXPECT_FALSE(sign.IsActive()) << "the camera flies through it";
    const std::string standing = game.TextOf("Canvas/Standing");
    game.Advance(0.7);
    EXPECT_EQ(game.TextOf("Canvas/Standing"), standing);

    game.Await([&] { return racer.IsRacing() && !racer.IsFlying(); }, "he has landed", 5);
    EXPECT_TRUE(water.IsPlaying());
    EXPECT_GT(racer.Follower().Share(), jump + 0.05f);
    game.Advance(1);
    EXPECT_TRUE(sign.IsActive());
}

TEST(SlideRules, ASwipeAtASignAlwaysEndsOnTheChuteBehindTheBend)
{
    PrototypeTest game{"Slide"};
    GameManager::Instance()->StartButton();
    game.Advance(3);
    float side = -1;
    for (const Node* sign : FindNode("Jumps")->Children())
    {
        SCOPED_TRACE(side);
        for (const float lane : {-0.6f, 0.0f, 0.6f})
        {
            // From when the sign comes into sight until its last arrow has passed.
            for (const float place : {-0.06f, -0.01f, 0.003f, 0.012f})
            {
                for (const float width : {0.15f, 0.45f, 1.0f})
                {
                    JumpAt(game, *sign, lane, place, side * width);
                }
            }
        }
        side = -side;
    }
}

TEST(SlideRules, WhoRidesAtTheRimOfTheArrowsJumpsThereUnlessHeSteersBack)
{
    PrototypeTest game{"Slide"};
    const SlidePlayerController& racer = *SlidePlayerController::Instance();
    GameManager::Instance()->StartButton();
    game.Advance(3);
    const float jump = FindNode("Jumps")->Children().front()->Get<SplineFollower>()->Share();
    for (const bool steersBack : {true, false})
    {
        SCOPED_TRACE(steersBack);
        FindNode("Follower")->Get<SplineFollower>()->SetShare(jump - 0.13f);
        game.Advance(0.7);
        Swipe(game, -0.42f, 0.12);
        game.Advance(0.4);
        EXPECT_LT(game.Hero().LocalPosition().x, -2.7f) << "also a quick swipe takes him to the rim";
        game.Advance(1.7);
        EXPECT_FALSE(racer.IsFlying());
        if (steersBack)
        {
            Swipe(game, 0.2f, 0.12);
        }
        game.Await([&] { return racer.IsFlying() || racer.Follower().Share() > jump + 0.04f; }, "he passes the arrows",
                   4);
        EXPECT_EQ(racer.IsFlying(), !steersBack);
    }
}

TEST(SlideRules, TheRimHoldsThePlayerWhereThereIsNoSign)
{
    PrototypeTest game{"Slide"};
    GameManager::Instance()->StartButton();
    game.Advance(3.5);
    for (const auto& [share, side] :
         {std::pair{0.17f, 1}, std::pair{0.05f, 1}, std::pair{0.1f, -1}, std::pair{0.3f, -1}})
    {
        SCOPED_TRACE(share);
        FindNode("Follower")->Get<SplineFollower>()->SetShare(share);
        game.Press(Spot::MiddleOfScreen());
        game.Slide(0.6f * static_cast<float>(side), 0.3);
        game.Lift();
        EXPECT_FALSE(SlidePlayerController::Instance()->IsFlying());
        EXPECT_GT(game.Hero().LocalPosition().x * static_cast<float>(side), 2);
    }
}

TEST(SlideRules, WhoMissesTheChuteIsShownTheWayBackAsHeFalls)
{
    PrototypeTest game{"Slide"};
    GameManager::Instance()->StartButton();
    game.Advance(3.5);
    FindNode("Follower")->Get<SplineFollower>()->SetShare(0.17f);
    game.Press(Spot::MiddleOfScreen());
    game.Slide(-0.4f, 0.2);
    ASSERT_TRUE(SlidePlayerController::Instance()->IsFlying());
    game.Slide(-8, 0.3);
    game.Lift();
    game.Advance(2);
    EXPECT_FALSE(game.IsShown("Canvas/Again"));
    game.Advance(2);
    EXPECT_TRUE(game.IsShown("Canvas/Again"));
    game.Tap("Prototype/_resetButton");
    game.AwaitShown("StartScreen/_startButton");
}

// The player's place at the end if he cuts the first `cuts` bends, and only slides otherwise. He swipes at `moment`, a
// share of the chute behind each sign.
std::string PlaceAfterCutting(int cuts, float moment, std::uint64_t seed)
{
    GameTest game{"Slide", {.Seed = seed}};
    game.Advance(0.5);
    const SlidePlayerController& racer = *SlidePlayerController::Instance();
    GameManager::Instance()->StartButton();
    float side = -1;
    for (const Node* sign : FindNode("Jumps")->Children() | std::views::take(cuts))
    {
        const float jump = sign->Get<SplineFollower>()->Share();
        game.Await([&] { return racer.Follower().Share() > jump + moment; }, "he is at the sign", 20);
        game.Press(Spot::MiddleOfScreen());
        game.Slide(side * 0.42f, 0.2);
        game.Lift();
        game.Await([&] { return racer.IsFlying(); }, "he flies", 3);
        game.Await([&] { return !racer.IsFlying(); }, "he has landed", 5);
        side = -side;
    }
    game.Await([&] { return game.IsShown("Finish/Place"); }, "he sees his place", 40);
    return game.TextOf("Finish/Place");
}

TEST(SlideRules, EachBendThatIsCutWinsPlacesAndOnlyAllOfThemTheRace)
{
    std::uint64_t seed = 0;
    for (const float moment : {-0.06f, 0.0f, 0.012f})
    {
        SCOPED_TRACE(moment);
        ++seed;
        EXPECT_EQ(PlaceAfterCutting(0, moment, seed), "Place 9 of 9");
        EXPECT_THAT(PlaceAfterCutting(1, moment, seed), testing::AnyOf("Place 6 of 9", "Place 7 of 9"));
        EXPECT_THAT(PlaceAfterCutting(2, moment, seed), testing::AnyOf("Place 3 of 9", "Place 4 of 9"));
        EXPECT_EQ(PlaceAfterCutting(3, moment, seed), "You won!");
    }
}

TEST(SlideRules, ThePlayerIsToldHisPlaceAtTheEnd)
{
    for (const auto& [ahead, place] : {std::pair{0, "You won!"}, std::pair{2, "Place 3 of 9"}})
    {
        PrototypeTest game{"Slide"};
        GameManager::Instance()->StartButton();
        game.Advance(3.5);
        const std::vector<SlideNPC*> racers = FindAllInScenes<SlideNPC>(Search::Active);
        for (int i = 0; i < ahead; ++i)
        {
            // Ahead of the player, but still on the chute.
            racers.at(i)->GetNode().FindBelow("_follower")->Get<SplineFollower>()->SetShare(0.99f);
        }
        FindNode("Follower")->Get<SplineFollower>()->SetShare(0.98f);
        game.Await([&] { return game.IsShown("Finish/Place"); }, "he sees his place");
        EXPECT_EQ(game.TextOf("Finish/Place"), place);
        EXPECT_FALSE(Spot("Finish/Slide again").Look().Obstacle.empty()) << "it cannot be seen yet";
        game.Advance(4);
        EXPECT_FALSE(game.IsShown("Canvas/Again"));
        EXPECT_EQ(game.IsShown("Finish/Advice"), ahead > 0);
    }
}

TEST(SlideRules, EverybodyEndsInThePoolAndTheCharacterIsGivenBackAsItWas)
{
    PrototypeTest game{"Slide"};
    CharacterVisuals& character = Manager::Instance()->GetCharacterVisuals();
    const auto tint = [&] { return character.GetNode().FindBelow("Head")->Get<Renderer>()->GetTint(); };
    int ends = 0;
    const Subscription counting = GameManager::Instance()->EndRace.Subscribe([&] { ++ends; });
    game.Configure(*GameManager::Instance(), R"({"_testEnd": true})");
    GameManager::Instance()->StartButton();
    game.Await([&] { return ends > 0; }, "he is at the end");
    game.Advance(1.5);
    EXPECT_EQ(tint(), Color::White);
    game.Advance(4);
    EXPECT_EQ(ends, 1);
    EXPECT_NE(tint(), Color::White);
    for (const CharacterVisuals* swimmer : FindAllInScenes<CharacterVisuals>(Search::Active))
    {
        EXPECT_TRUE(swimmer->ParticleSwim().IsActive());
        EXPECT_NEAR(swimmer->GetNode().Position().y, 0, 1e-3f);
    }

    Manager::Instance()->SetLastGame("SandBox");
    Manager::Instance()->LoadLastGame();
    game.Advance(0.5);
    EXPECT_EQ(tint(), Color::White);
    EXPECT_FALSE(character.ParticleSwim().IsActive());
    EXPECT_EQ(character.GetAnimator().State(), "Idle");
}
}
