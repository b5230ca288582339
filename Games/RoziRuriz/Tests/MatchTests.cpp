/*
 * Tests whole matches in the shell: who is credited with a defeat, what the result shows and pays,
 * what is saved, and what the screen tells meanwhile. Most tests build a small level, bring about
 * the end with `DefeatRival`, `QuitMatch` or a mishap, and then read texts, reports, `Stars` and
 * the saved attempt. Stars are recorded as they are gained, while the rows of the result are read
 * through `RowPart` and `RowText`. The last tests play the real arenas with many seeds or in a
 * long series, to check the balance and that nothing piles up.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Time/Clock.h"
#include "Games/RoziRuriz/Scripts/UI/ScoreBoardRow.h"
#include "Games/RoziRuriz/Tests/ArenaTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <functional>
#include <gmock/gmock.h>
#include <optional>
#include <set>
#include <utility>

namespace Corvalenta::RoziRuriz
{
using namespace Application;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace
{
const std::string TwoRivals = OnlyLevel(R"("ROR", "OOO", "OSO")");

// Makes a defeat that counts for the player: the ball is his, and it lies close enough to hit
// without being launched. The rival must be in flight from that hit before he drowns. As `Rivals`
// leaves out whoever is out, a second call takes the next one.
void DefeatRival(ArenaTest& game)
{
    RoziRurizCharacter& rival = *game.Rivals().front();
    game.LayBall(rival.GetNode().Position() - Axis::Forward * 0.8f, 1.5f);
    game.Await([&] { return rival.IsFlying(); }, "he is hit", 0.2);
    rival.Drown();
}

const Node& RowPart(std::size_t rank, const char* name)
{
    // Ranks begin with 1, and the rows are taken to be found in the order of their ranks. A rank
    // without a row makes `at` throw.
    return *FindAllInScenes<RoziRurizLeaderboardEntryVisualsUI>(Search::All).at(rank - 1)->GetNode().FindBelow(name);
}

std::string RowText(std::size_t rank, const char* label)
{
    return RowPart(rank, label).Get<Text>()->Value();
}

int CountNodes(const Node& root)
{
    // The root counts too, so that the result can be subtracted for a whole subtree.
    int count = 1;
    for (const Node* child : root.Children())
    {
        count += CountNodes(*child);
    }
    return count;
}
}

TEST(RoziRurizMatch, AWinPaysAStarForEachDefeatAndFiveAsItIsDecided)
{
    ArenaTest game{{.Assets = TwoRivals, .Files = AfterMatches(-4)}}; // a damaged number, which counts as 0
    DefeatRival(game);
    game.Advance(0.1);
    EXPECT_EQ(game.TextOf("RoziRurizUI/KillNotice"), "You defeated Pip");
    EXPECT_EQ(game.TextOf("RoziRurizUI/_opponentCountText"), "1");

    DefeatRival(game);
    EXPECT_TRUE(game.HasReported(R"(bf_level_ended {"result":"won","source":"Test","attempt":0})"));
    // The order is left open, because the star for the last defeat and the five for the win fall
    // due at the same moment.
    EXPECT_THAT(game.Stars, UnorderedElementsAre(1, 1, 5));
    game.Arena().QuitMatch();
    EXPECT_FALSE(game.Own().IsOut()) << "a match that is won can no longer be lost";
    EXPECT_EQ(RowText(1, "_playerNameLabel"), "You");
    EXPECT_EQ(RowText(1, "_starsLabel"), "7") << "1 + 1 + 5";
    EXPECT_EQ(RowText(3, "_starsLabel"), "2") << "for the third place";

    game.LeaveResults();
    game.Arena().ContinueFromResultScreen(); // a second press on the button
    game.Advance(0.1);
    // Had the second press counted, there would be more than three gains or a saved attempt of 2.
    EXPECT_EQ(game.Stars.size(), 3u);
    EXPECT_EQ(game.SavedAttempt(), 1);
}

TEST(RoziRurizMatch, QuittingIsALossWithoutResultStars)
{
    ArenaTest game{{.Assets = TwoRivals}};
    game.Arena().QuitMatch();
    // Both rivals are still in, so the player comes third of three.
    EXPECT_EQ(RowText(3, "_starsLabel"), "0");
    game.LeaveResults();
    game.Advance(0.1);
    EXPECT_TRUE(game.HasReported(R"(bf_level_ended {"result":"lost","source":"Test","attempt":0})"));
    EXPECT_THAT(game.Stars, ElementsAre());
    EXPECT_EQ(game.SavedAttempt(), 1);
}

TEST(RoziRurizMatch, TheResultCountsTheStarThatALastBallBrings)
{
    ArenaTest game{{.Assets = TwoRivals}};
    game.Arena().QuitMatch();
    game.Advance(0.1);
    EXPECT_EQ(game.TextOf("RoziRurizUI/_prize"), "");
    // The result is already on the screen when the rival is beaten, so both the prize and the row
    // have to be brought up to date afterwards.
    DefeatRival(game);
    EXPECT_EQ(game.TextOf("RoziRurizUI/_prize"), "+1 star for your pass");
    EXPECT_EQ(RowText(3, "_starsLabel"), "1");
}

TEST(RoziRurizMatch, TheResultTellsWhatThrewThePlayerOutAndWhichArenaIsNext)
{
    const struct
    {
        const char* Outcome;
        const char* Rows;
        float DropInterval;
        std::function<void(ArenaTest&)> Mishap;
        const char* More = "";
    } cases[] = {
        {"Pip knocked you into the sea", R"("ROO", "OOO", "OOS")", NothingSinks,
         [](ArenaTest& game)
         {
             // The ball lies to the left and the player on the rightmost floe, so he is thrown
             // over the right edge. Its owner provides the name in the outcome.
             game.LayBall(game.Own().GetNode().Position() - Axis::Right * 0.8f, 4, game.Rivals().front());
             game.Await([&] { return game.Own().IsFlying(); }, "he is hit", 0.2);
         }},
        {"You walked off the ice", R"("ROO", "OOO", "OSO")", NothingSinks,
         [](ArenaTest& game) { game.WalkIntoTheSea(); }},
        {"The red ice sank beneath you", R"("ROO", "OOO", "OOs")", SinksSoon, [](ArenaTest&) {}},
        {"The red ice sank beneath you", R"("ROO", "OOO", "OOs")", SinksSoon,
         [](ArenaTest& game)
         {
             game.Advance(2);
             game.Steer(1, 0); // over the bank, which sinks too
         },
         WithBanks},
        {"You walked off the ice", R"("ROo", "OOS")", SinksSoon,
         [](ArenaTest& game)
         {
             // The floe blinks at 0.1 and sinks from 2.1 seconds on. By 3.6 it has gone, so
             // walking there counts as walking off and not as sinking with it.
             game.Advance(3.6);
             game.Steer(0, 1); // to where the floe has been
         }},
        {"The red ice sank beneath you", R"("ROO", ".|.", ".s.")", SinksSoon,
         [](ArenaTest& game)
         {
             // His own floe starts to sink at 2.1 seconds, so he has less than a second on the
             // walkway before that.
             game.Advance(1.2);
             game.Steer(0, 1); // onto the lava, from which he is thrown back
         }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Outcome);
        ArenaTest game{{.Assets = OnlyLevel(c.Rows, c.DropInterval, c.More)}};
        // Calm rivals cannot end the match in another way than the mishap does.
        game.CalmRivals();
        c.Mishap(game);
        game.Await([] { return Roller::Arena().MatchOver(); }, "he is out");
        game.Advance(0.5);
        EXPECT_EQ(game.TextOf("RoziRurizUI/_outcome"), c.Outcome);
        // The assets have a single level, so each match is the last of its tour.
        EXPECT_EQ(game.TextOf("RoziRurizUI/_nextArena"), "A new tour begins at Test");
    }
}

TEST(RoziRurizMatch, ChoosingAnotherGameLosesNothing)
{
    for (const double seconds : {0.0, 2.0}) // before the result appears, and while it is shown
    {
        ArenaTest game{{.SavedState = R"("UnlockedGames": ["roziruriz", "examplegame"])", .Assets = TwoRivals}};
        DefeatRival(game);
        DefeatRival(game);
        game.Advance(seconds);
        game.Get<IGameSelectionController>().NextGameRequested().Raise(GameId{"ExampleGame"});
        game.Await([] { return !FindInScenes<RoziRurizerEngine>(Search::All); }, "the game has gone");
        game.Advance(1);
        // The totals are the same in both rounds, so neither the stars nor the attempt depend on
        // the player leaving the result himself.
        EXPECT_THAT(game.Stars, UnorderedElementsAre(1, 1, 5));
        EXPECT_EQ(game.SavedAttempt(), 1);
    }
}

TEST(RoziRurizMatch, ASecondBoostLengthensTheFirst)
{
    ArenaTest game{{.SavedState = R"("BoostTokens": { "TokenCount": 2 })", .Assets = TwoRivals}};
    game.CalmRivals();
    game.Tap(Roller::BoostButton);
    game.Advance(4.7);
    game.Tap(Roller::BoostButton);
    game.Advance(0.1);
    // If the second boost replaced the first one instead of adding to it, the timer would show
    // about 15.
    EXPECT_EQ(game.TextOf("RoziRurizUI/_timerText"), "25") << "of two boosts of 15 seconds, about 5 have passed";
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 0);
    game.Steer(1, 0);
    game.Advance(0.1);
    EXPECT_NEAR(game.Own().Get<Body>()->Velocity().x, 10, 0.5) << "twice the usual speed";
}

TEST(RoziRurizMatch, NoBoostIsSoldBetweenTheWinAndItsResult)
{
    ArenaTest game{{.SavedState = R"("BoostTokens": { "TokenCount": 1 })", .Assets = TwoRivals}};
    DefeatRival(game);
    DefeatRival(game);
    game.Advance(0.3);
    // This falls 0.3 seconds after the deciding defeat.
    game.Tap(Roller::BoostButton);
    game.Advance(0.5);
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 1);
}

TEST(RoziRurizMatch, WithoutATokenTheBoostOffersSome)
{
    ArenaTest game{{.Assets = TwoRivals}};
    game.CalmRivals();
    game.Tap(Roller::BoostButton);
    game.Advance(1);
    EXPECT_TRUE(game.IsShown("BoostTokensUpsellPopupUI/_closeButton"));
}

TEST(RoziRurizMatch, NoNewsOfRivalsIsShownBesideAHint)
{
    ArenaTest game{{.Assets = OnlyLevel(R"("ROROO", "..|..", "SOOOO")"), .Files = AfterMatches(1)}};
    game.CalmRivals();
    game.Advance(6); // until the first hint has gone
    game.Steer(1, 0);
    // At 0.6 per second the ball grows from 1 to about 1.84.
    game.Advance(1.4);                               // until his ball is big enough for the lava
    game.GetEngine().GetRandom().QueueUnits({0.9f}); // so that the rival does not come back
    game.Rivals().front()->Drown();
    game.Advance(0.1);
    EXPECT_EQ(game.TextOf("RoziRurizUI/HintNotice"), "Big enough to cross the lava!");
    EXPECT_EQ(game.Rivals().size(), 1u) << "one of two is out";
    // The hint is still on the screen when the rival goes out, and it must not be joined by the
    // notice about him.
    EXPECT_FALSE(game.IsShown("RoziRurizUI/HitNotice"));
}

TEST(RoziRurizMatch, TheResetEndsWhateverThePlayerWasDoing)
{
    const std::function<void(ArenaTest&)> troubles[] = {
        [](ArenaTest& game) { game.Own().Drown(); },
        [](ArenaTest& game) { game.Own().Fly({0, 0, 0}, 5); },
        [](ArenaTest& game)
        {
            game.Own().Place(Pose{{30, -0.5f, 0}});
            game.Own().Get<Body>()->SetKinematic(true);
            game.Advance(1.2); // he is being sunk
        },
    };
    // All troubles share one game, so each of them also has to leave it fit for the next match.
    ArenaTest game{{.Assets = TwoRivals}};
    for (const auto& trouble : troubles)
    {
        DefeatRival(game);
        DefeatRival(game);
        game.Advance(2);
        // The trouble comes after the win, while the result is shown, so that the reset meets the
        // player in the middle of it.
        trouble(game);
        game.Arena().ContinueFromResultScreen();
        game.Advance(2);
        game.StartMatch();
        game.Advance(0.1);
        EXPECT_FALSE(game.Own().IsOut() || game.Own().IsFlying());
        // Scale and height are checked besides the flags, since he must look and stand as usual,
        // whichever state he was caught in.
        EXPECT_EQ(game.Own().GetNode().LocalScale(), Vector3(1));
        EXPECT_NEAR(game.Own().GetNode().Position().y, 0, 0.05);
    }
}

TEST(RoziRurizMatch, TheScreenPointsToTheNearestRivalWhileNoneIsInThePicture)
{
    // Ten floes reach from -20 to 20. The rival stands at -18 and the player at 14, so 32 units
    // lie between them.
    ArenaTest game{{.Assets = OnlyLevel(R"("ROOOOOOOSO")")}};
    game.CalmRivals();
    game.Advance(1);
    EXPECT_TRUE(game.IsShown("RoziRurizUI/Nearest"));
    game.Own().Place(Pose{{-14, 0, 0}}); // beside the rival
    game.Advance(2);
    EXPECT_FALSE(game.IsShown("RoziRurizUI/Nearest"));
}

TEST(RoziRurizMatch, TheScreenPointsToABallThatComesFromOutsideThePicture)
{
    // The level is long enough to carry the ball: the player stands at z = 12, and 22.5 units
    // behind him is -10.5, still on the ice that ends at -14.
    ArenaTest game{{.Assets = OnlyLevel(R"("RS", "OO", "OO", "OO", "OO", "OO", "OO")")}};
    game.CalmRivals();
    game.Advance(1);
    constexpr float BelowThePicture = 22.5f; // from the player
    for (const float beside : {0.0f, 4.0f})  // how far from the player the ball will pass
    {
        const Vector3 place = game.Own().GetNode().Position() - Axis::Forward * BelowThePicture - Axis::Right * beside;
        const Ref<RoziRurizerBall> ball = game.LayBall(WithY(place, 0), 2, game.Rivals().front());
        ball->Launch();
        game.Advance(0.1);
        // A ball that passes 4 units beside him is no threat, so the screen does not point to it.
        EXPECT_EQ(game.IsShown("RoziRurizUI/_ball"), beside == 0);
        // Otherwise the first ball would still be rolling when the second one is judged.
        ball->Break();
        game.Advance(0.1);
    }
}

TEST(RoziRurizMatch, TheLastArenaIsFollowedByTheFirstOfTheNextTour)
{
    // Fifteen ended matches lead to the sixteenth arena. Quitting makes it sixteen, a full tour,
    // so the count starts again with tour 2.
    ArenaTest game{{.Files = AfterMatches(15)}};
    game.Quit();
    game.LeaveResults();
    game.AwaitShown(Roller::StartButton);
    EXPECT_EQ(game.TextOf("RoziRurizUI/_arenaNumber"), "Winter Tour 2: match 1 of 16");
}

TEST(RoziRurizMatch, WhoeverStandsStillHardlyEverWins)
{
    constexpr unsigned Matches = 8;
    int wins = 0;
    for (unsigned seed = 0; seed < Matches; ++seed)
    {
        ArenaTest game{{.Engine = {.Seed = seed}, .Files = AfterMatches(1)}};
        // The player is never steered, so he can win only if the rivals all go out by themselves
        // or through each other.
        game.Await([] { return Roller::Arena().MatchOver(); }, "the match is decided", 150);
        wins += Roller::Own().Ranking == 1 ? 1 : 0;
    }
    EXPECT_LE(wins, 1);
}

TEST(RoziRurizNewcomer, StaysInTheFirstMatchForAWhileAndOftenComesFirstOrSecond)
{
    constexpr unsigned Matches = 12;
    unsigned firstOrSecond = 0;
    double seconds = 0;
    for (unsigned seed = 0; seed < Matches; ++seed)
    {
        ArenaTest game{{.Engine = {.Seed = seed}}};
        // Subtracting the start and adding the end sums up the durations: from 5 to 40 seconds
        // adds 35.
        seconds -= game.GetEngine().GetClock().Now();
        // The seed of the match also drives the player's mistakes, so each of the matches can be
        // repeated.
        game.FightCarelessly(seed);
        seconds += game.GetEngine().GetClock().Now();
        firstOrSecond += Roller::Own().Ranking <= 2 ? 1 : 0;
    }
    EXPECT_GE(firstOrSecond, Matches / 2);
    EXPECT_GT(seconds / Matches, 25);
}

TEST(RoziRurizEndurance, EveryMatchEndsGivesEachRankOnceAndLeavesNothingBehind)
{
    ArenaTest game;
    Shared::DealWithMetaLayer(game);
    std::optional<int> nodesAfterFirst;
    for (int match = 0; match < 20; ++match)
    {
        SCOPED_TRACE(game.LevelName());
        // Has to be counted now, because `Rivals` shrinks as fighters go out. The player is the
        // one added.
        const std::size_t fighters = game.Rivals().size() + 1;
        // The floe in the middle, or in front of a hole or lava there. It sinks late or never.
        const Collider& innerFloe = *game.Arena().CurrentLevel()->GetNearestCollider({0, 0, -1});
        game.Own().Place(Pose{innerFloe.GetNode().Position()});
        // The match is over for the player as soon as he is out, but the rivals fight on. The
        // ranks are complete only when at most one of them is left, or none if he has won.
        game.Await([] { return Roller::Arena().MatchOver() && Roller::Rivals().size() <= 1; }, "one fighter is left",
                   400);
        std::set<std::string> names;
        for (std::size_t rank = 1; rank <= fighters; ++rank)
        {
            EXPECT_TRUE(RowPart(rank, "_playerInfoContainer").IsSelfActive()) << rank;
            names.insert(RowText(rank, "_playerNameLabel"));
        }
        // A fighter listed under two ranks would leave the set smaller than the number of
        // fighters.
        EXPECT_EQ(names.size(), fighters);
        game.LeaveResults();
        game.Advance(5);

        // The rows stay until the next match, and differ with its faces and flags; the scenery is the next match's.
        const int nodes = World::Current().NodeCount() - CountNodes(*RowPart(1, "_animation").Parent()->Parent()) -
                          CountNodes(RequireInScenes<LevelSetting>(Search::All).GetNode());
        // The first round stores its own count here, and later rounds keep that value. Growth is
        // therefore measured against the first match and not against the previous one, so a slow
        // leak cannot hide.
        nodesAfterFirst = nodesAfterFirst.value_or(nodes);
        EXPECT_LE(nodes, *nodesAfterFirst);
        game.StartMatch();
    }
}
}
