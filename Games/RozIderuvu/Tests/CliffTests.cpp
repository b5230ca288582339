/*
 * Tests the rock, slabs, planks, stars and climbers in the real game, mostly on a small first
 * level that is put together from JSON. A test starts the climb, carries the free axe to a chosen
 * point with StrikeAt, lets the game run for some seconds and compares positions or states with
 * numbers worked out beforehand. Nodes and characters are looked up in the running scenes, so a
 * ClimbTest must exist before any of these lookups.
 */
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RozIderuvu/Tests/ClimbTest.h"

#include <cmath>
#include <cstdint>
#include <set>
#include <vector>

namespace Corvalenta::RozIderuvu
{
using namespace Application;

namespace
{
std::vector<std::string> AllPieces()
{
    std::vector<std::string> keys;
    for (const char* difficulty : {"Easy", "Medium", "Hard"})
    {
        for (int number = 1; number <= 5; ++number)
        {
            keys.push_back(fmt::format("RozIderuvu/Pieces/{}{}", difficulty, number));
        }
    }
    return keys;
}
}

TEST(RozIderuvuPieces, EachCanBeClimbedWithoutABoostAndMeetsAnyOther)
{
    for (const std::string& piece : AllPieces())
    {
        SCOPED_TRACE(piece);
        ClimbTest game{{.Assets = FirstLevel(
                            "", fmt::format(R"("levelStructure": ["Easy", "Easy"], "easyPieces": ["{}"])", piece))}};
        // The start piece fills the heights from 0 to 10 and the first copy of the tested piece
        // those from 10 to 20, where the second copy begins.
        constexpr float seam = 20; // between the two pieces
        // Good rock over this same width at both the upper and the lower edge means that any two
        // pieces fit together, without a trial of every pair.
        for (float x = -2.35f; x < 2.4f; x += 0.1f)
        {
            EXPECT_TRUE(game.IsGoodRock({x, seam - 0.05f, 0}) && game.IsGoodRock({x, seam + 0.05f, 0})) << x;
        }
        game.StartClimb();
        EXPECT_TRUE(game.Climb());
    }
}

TEST(RozIderuvuPieces, ANewcomerMostlyGetsUpTheLastStartingLevel)
{
    int finishes = 0;
    for (std::uint64_t seed = 1; seed <= 8; ++seed)
    {
        // The seed goes to the engine and to the climber, so each run can be repeated. Levels
        // count from zero, so Level 2 is the third and last starting level.
        ClimbTest game{{.Engine = {.Seed = seed}, .Files = {{"rozideruvu.json", R"({"Level": 2})"}}}};
        // The game is an Alpinist too, but this second one has a timing error of its own and does
        // the climbing.
        Alpinist newcomer{game, seed};
        newcomer.TimingError = 0.12f;
        newcomer.StartClimb();
        finishes += newcomer.Climb() ? 1 : 0;
    }
    // Two of the eight newcomers may fall. A change to the pieces of this level or to the swing
    // can move this number.
    EXPECT_GE(finishes, 6);
}

TEST(RozIderuvuCliff, PiecesAreStackedOnTheStartPieceAndTheSpareStarPointStaysEmpty)
{
    constexpr int pieceCount = 30;
    std::string structure = R"("Easy")";
    for (int i = 1; i < pieceCount; ++i)
    {
        structure += R"(, "Hard")";
    }
    ClimbTest game{{.Assets = FirstLevel("", fmt::format(R"("levelStructure": [{}])", structure))}};
    const auto pieces = FindAllInScenes<RozIderuvuLevelPiece>(Search::Active);
    // The start piece is found as well and comes first, so index 1 is the "Easy" piece and index 2
    // the first "Hard" one.
    ASSERT_EQ(std::ssize(pieces), 1 + pieceCount);
    EXPECT_TRUE(pieces[1]->GetNode().Name().starts_with("Easy") && pieces[2]->GetNode().Name().starts_with("Hard"));
    // Pieces are ten high and have their position in the middle, so the one at index i is at 10 *
    // i + 5, which is 25 for index 2. The goal lies on top of all 31, at 310.
    EXPECT_EQ(pieces[2]->GetNode().Position(), Vector3(0, 25, 0));
    EXPECT_EQ(game.Race().CurrentLevel().Goal().Position().y, 10 * (1 + pieceCount));

    // A multiset keeps duplicates, so it tells both which points are in use and how many stars
    // there are.
    std::multiset<std::string> places;
    for (const RozIderuvuStar* star : FindAllInScenes<RozIderuvuStar>(Search::Active))
    {
        // A star does not say which point it was put at, so its place is compared with those of
        // all the points of the piece above it in the tree.
        for (const Ref<Node>& point : star->GetNode().GetAbove<RozIderuvuLevelPiece>(Search::All)->StarPoints())
        {
            if (glm::distance(point->Position(), star->GetNode().Position()) < 0.01f)
            {
                places.insert(point->Name());
            }
        }
    }
    EXPECT_TRUE(places.contains("StarA") && places.contains("StarB") && !places.contains("Spare"));
    // 0.8 * 30 is 24, so 19 to 29 stars will do.
    EXPECT_NEAR(static_cast<double>(places.size()), 0.8 * pieceCount, 5)
        << "on average, four of five pieces get a star at one of their points";
}

TEST(RozIderuvuCliff, ALooseSlabFallsWithWhoeverStrikesItAndTheSlateStays)
{
    ClimbTest game{{.Assets = FirstLevel(R"({ "name": "Loose", "base": "RozIderuvu/Slab", "position": [1, 8, 0] })")}};
    game.StartClimb();
    game.StrikeAt(1, 8);
    EXPECT_TRUE(game.Own().Dead());
    game.Advance(3);
    // The slab started at 8 and comes to rest ten lower, at -2.
    EXPECT_NEAR(FindNode("Loose")->Position().y, 8 - 10, 0.01);

    game.TakeRevive();
    // The revive comes with a boost jump, and a strike during a jump does not grip. He must have
    // landed before the slate can kill him.
    game.Advance(2.5);
    game.StrikeSlate(8);
    game.Advance(1);
    EXPECT_TRUE(game.Own().Dead());
    // The cliff of the start piece is still at its middle height of 5, so striking slate has not
    // set it falling as it did the slab.
    EXPECT_EQ(FindNode("_startPiece/Cliff")->Position().y, 5);
}

TEST(RozIderuvuCliff, APlankCarriesTheGripUntilTheNextOne)
{
    ClimbTest game{{.Assets = FirstLevel(R"({ "base": "RozIderuvu/Plank", "position": [0, 8, 0] })")}};
    game.StartClimb();
    const Node& board = *FindNode("Board");
    const float startX = board.Position().x;
    // He grips half a unit right of the middle of the board. The grip has to keep this distance
    // while the board moves, which the comparison below checks.
    game.StrikeAt(startX + 0.5f, 8);
    game.Advance(1);
    EXPECT_GT(std::abs(board.Position().x - startX), 0.05f);
    EXPECT_NEAR(game.Own().Grip().x, board.Position().x + 0.5f, 0.001);

    // Now he grips plain rock, so the grip must stay at 0 although the board goes on moving.
    game.StrikeAt(0, 6);
    game.Advance(1);
    EXPECT_NEAR(game.Own().Grip().x, 0, 0.001);

    board.Get<RozIderuvuWall>()->SetWallPosition();
    EXPECT_NEAR(board.Position().x, 0, 0.001) << "it starts in the middle of its way";
    // A falling plank no longer moves sideways, so a second later it is still in the middle.
    board.Get<RozIderuvuWall>()->Fall();
    game.Advance(1);
    EXPECT_NEAR(board.Position().x, 0, 0.001);
}

TEST(RozIderuvuCliff, OnlyThePlayerTakesAStar)
{
    ClimbTest game{
        {.Assets = FirstLevel(RivalAt(0, 8, Asleep) +
                              R"(, { "name": "Prize", "base": "RozIderuvu/Star", "position": [0, 7.5, -0.5] })")}};
    int points = 0;
    const Subscription gains = game.Get<ISaveStateController>().SubscribeToChanges<MissionRoadGainPointsCommand>(
        [&](const MissionRoadGainPointsCommand& gain) { points += gain.Amount; });
    game.StartClimb();
    // The rival hangs half a unit from the star during this time, and it must still be there
    // afterwards.
    game.Advance(0.5);
    EXPECT_NE(FindNode("Prize"), nullptr);
    game.StrikeAt(0, 8);
    game.Advance(1);
    EXPECT_EQ(FindNode("Prize"), nullptr);
    EXPECT_EQ(points, 1);
}

TEST(RozIderuvuClimber, TheAxesAreOneAndAHalfApartAndSwingAsFarAtAnyFrameRate)
{
    for (const double frameTime : {1.0 / 30, 1.0 / 60})
    {
        ClimbTest game{{.Assets = FirstLevel(), .Engine = {.Clock = {.FrameTime = frameTime}}}};
        game.StartClimb();
        game.Advance(1);
        game.StrikeAt(0, 5);
        // A second is enough for the swing to end, so the arm is measured at rest.
        game.Advance(1);
        // The first, short swing has left the free axe 42 degrees below the level. A whole swing turns it by 140.
        const Vector3 arm = game.Own().FreePoint().Position() - game.Own().Grip();
        EXPECT_NEAR(glm::length(arm), 1.5, 0.01);
        // The angle counts from the level on the right, so 98 degrees is just left of straight up.
        // At 30 and at 60 frames per second it may be off by one degree at most.
        EXPECT_NEAR(glm::degrees(std::atan2(arm.y, arm.x)), -42 + 140, 1);
    }
}

TEST(RozIderuvuClimber, AForcedGripBesideTheCliffJumpsBackTowardsTheMiddle)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    game.StartClimb();
    game.Own().StartBoost(0, 5);
    game.Advance(1);
    // Good rock ends at x = 4, so this grip holds only because of the boost.
    game.StrikeAt(6, 5);
    // Read this after the strike, because StrikeAt moves the whole climber.
    const float height = game.Own().BodyHeight();
    game.Await([] { return !Alpinist::Own().IsJumping(); }, "he has landed", 0.6);
    EXPECT_NEAR(game.Own().Character->Position().x, 1, 0.01);
    EXPECT_NEAR(game.Own().BodyHeight(), height + 1, 0.01);
}

TEST(RozIderuvuClimber, ARivalLooksFiveTimesForAGoodGripAndThenLeapsOrTakesWhatThereIs)
{
    enum class Deed
    {
        Grips,
        Leaps,
        Falls,
    };
    // He looks every half second, so five looks take 2.5 seconds. The wall covers x from -3 to 3:
    // a rival at 0 has it before him, while one at 9 is beside both the wall and the rock and
    // leaps at his first look.
    const struct
    {
        const char* Wall; // hides the rock
        float X;          // of the rival
        // With 1 he is sure to leap after five bad looks, and with 0 he is sure not to, so no case
        // depends on luck.
        float SaveChance;
        double Seconds; // until he does something
        Deed Does;
    } cases[] = {
        {R"("Climbable": true)", 0, 1, 0.5, Deed::Grips},
        {R"("Climbable": true, "SidePath": true)", 0, 1, 2.5, Deed::Leaps},
        {R"("Climbable": true, "SidePath": true)", 0, 0, 3, Deed::Grips},
        {R"("doesNotFall": true)", 0, 0, 3, Deed::Falls},
        {R"("Climbable": true)", 9, 0, 0.5, Deed::Leaps},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} at {}, chance {}", c.Wall, c.X, c.SaveChance));
        ClimbTest game{
            {.Assets = FirstLevel(
                 RivalAt(c.X, 7, fmt::format(R"("autoClimbRange": [0.5, 0.5], "npcSaveChance": {})", c.SaveChance)) +
                 fmt::format(R"(, {{ "position": [0, 7, 0], "BoxCollider": {{ "size": [6, 4, 0.2] }},
                                "RozIderuvuWall": {{ {} }} }})",
                             c.Wall))}};
        game.StartClimb();
        const RozIderuvuCharacter& rival = game.Rival();
        const Vector3 grip = rival.Grip();
        const auto hasActed = [&] { return rival.Grip() != grip || rival.IsJumping(); };
        // He must act between 0.1 seconds before and 0.2 seconds after the expected time. For five
        // looks, that rules out both four and six.
        EXPECT_FALSE(game.AdvanceUntil(hasActed, c.Seconds - 0.1));
        EXPECT_TRUE(game.AdvanceUntil(hasActed, 0.3));
        // Ask for death first, because hasActed notices a fall too only by a new grip or a jump.
        // What is neither death nor jump is a grip.
        EXPECT_EQ(rival.Dead() ? Deed::Falls : rival.IsJumping() ? Deed::Leaps : Deed::Grips, c.Does);
    }
}

TEST(RozIderuvuClimber, ARivalHasOneSearchAndLeapsWhenTwoInARowBringNoHeight)
{
    ClimbTest game{{.Assets = FirstLevel(RivalAt(0, 7, R"("autoClimbRange": [1, 1])"))}};
    game.StartClimb();
    RozIderuvuCharacter& rival = game.Rival();
    // Activate makes him grip again where he now is, one unit lower, which counts as a grip that
    // brought no height.
    const auto gripLower = [&]
    {
        rival.GetNode().SetPosition(rival.GetNode().Position() - Axis::Up);
        rival.Activate();
    };
    game.Advance(0.5);
    gripLower();
    const Vector3 grip = rival.Grip();
    // The first search would end about a second after the start, within these 0.8 seconds, while
    // the one begun by the lower grip is not due yet. If he moves now, both are running.
    game.Advance(0.8);
    EXPECT_EQ(rival.Grip(), grip) << "the first search has gone on";
    EXPECT_FALSE(rival.IsJumping());

    // This is the second grip in a row without a gain, so he must leap at once and not wait for
    // another search.
    gripLower();
    EXPECT_TRUE(rival.IsJumping());
}

TEST(RozIderuvuClimber, TheAvatarHasItsPoseDanglingLegsAndAnOutline)
{
    ClimbTest game;
    game.Advance(1);
    RozIderuvuCharacterVisuals& visuals = game.Own().CharacterVisuals();
    const IAvatarBehaviour& avatar = *visuals.Avatar();
    const Animator& animator = *avatar.GameObject()->Get<Animator>();
    // The comparison covers the whole list, so it also fails if anything but the two legs dangles.
    EXPECT_EQ(visuals.Get<SpringBones>()->Roots(), (std::vector<Ref<Node>>{avatar.LeftLeg(), avatar.RightLeg()}));
    EXPECT_EQ(avatar.Outline().value().OutlineWidth, 5);
    EXPECT_EQ(visuals.FindRecursiveTranform(visuals.GetNode(), "Hand.L")->Parent()->Name(), "ArmLeft");

    visuals.TakeDamageAnimation();
    game.Advance(0.1);
    EXPECT_EQ(animator.State(), "Hurt");
    visuals.ResetAnimation();
    game.Advance(0.1);
    EXPECT_EQ(animator.State(), "Axe Climb");
}
}
