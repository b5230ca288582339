/*
 * Drives whole games in a small lagoon and checks how rafts grow, take on wood, metal and people,
 * lose pieces and cannons, and move. A test typically builds a LagoonTest from a JSON fragment for
 * the player's raft, hands over or spawns resources, hits pieces by index and lets game time pass
 * before it looks at the raft. Effects need that time, so many Advance calls are measured to end
 * just before or just after an event, and changing one shifts those that follow. A Logbook
 * collects a raft's events, and Take hands out those since the last Take.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBuilder.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftDrive.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceBehaviour.h"
#include "Games/RiviRuzozu/Tests/LagoonTest.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace Corvalenta::RiviRuzozu
{
using enum ResourceType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// Resources are handed around as interfaces, so reaching the node takes a cross-cast to Component.
// The cast is to a reference: a resource that is no Component throws std::bad_cast instead of
// giving null.
Node& NodeOf(IResource& resource)
{
    return dynamic_cast<Component&>(resource).GetNode();
}

int CountAfloat(ResourceType type)
{
    // The search leaves out inactive nodes and the filter leaves out what has been collected, so a
    // person aboard a raft does not count as afloat.
    return static_cast<int>(
        std::ranges::count_if(FindAllInScenes<ResourceBehaviour>(Search::Active), [type](const ResourceBehaviour* thing)
                              { return thing->GetResourceType() == type && !thing->IsCollected(); }));
}

// The index of the piece on which the player's captain stands.
int PieceOfCaptain()
{
    const auto& pieces = Skipper::Raft()->Pieces();
    // An empty piece has a null character, hence the check before the call. Without a captain
    // aboard the result is the number of pieces, one past the last index, so callers need him on
    // the raft.
    return static_cast<int>(
        std::ranges::find_if(pieces, [](const auto& piece)
                             { return piece->CurrentCharacter() && piece->CurrentCharacter()->IsMainCharacter(); }) -
        pieces.begin());
}
}

TEST(RiviRuzozuRaft, GrowsRingByRingFromTheSidesToTheCorners)
{
    // Two rings around the middle give 5 x 5 = 25 cells, after which Next returns an empty
    // optional and ends the loop. In each ring the four cells straight out come first and the four
    // corners last.
    constexpr int rings = 2;
    RaftLayout layout{rings};
    std::string cells;
    while (const std::optional<Cell> cell = layout.Next())
    {
        cells += fmt::format("{},{} ", cell->x, cell->y);
    }
    EXPECT_EQ(cells, "0,0 0,-1 0,1 -1,0 1,0 -1,-1 1,-1 1,1 -1,1 0,-2 0,2 -2,0 2,0 -1,-2 1,2 -2,1 2,-1 "
                     "1,-2 -1,2 -2,-1 2,1 -2,-2 2,2 -2,2 2,-2 ");
    EXPECT_THROW(RaftLayout::GetLayerPosition(1, 4, 0), std::out_of_range) << "directions are 0 to 3";

    const Cell taken[] = {{1, 1}, {2, 0}};
    // In the growth order above, 0,0 and 0,-1 touch neither taken cell with a side; 0,1 is the
    // first that does, beside 1,1.
    EXPECT_EQ(RecommendedCell(taken), Cell(0, 1));
    // Yaw 0 looks along +y, from 1,0 to 1,1, and -90 along -x, from 2,1 to 1,1. The other taken
    // neighbour, 2,0, is passed over both times.
    EXPECT_EQ(YawTowardsNeighbour({1, 0}, taken), 0);
    EXPECT_EQ(YawTowardsNeighbour({2, 1}, taken), -90);
}

TEST(RiviRuzozuRaft, FiveLogsMakeAPieceAndTheCameraDrawsBack)
{
    LagoonTest game{{.Player = LoneRower}};
    const auto& camera = *FindNode("_followCamera")->Get<VirtualCamera>();
    const float distance = glm::length(camera.FollowOffset());
    Logbook log{*game.Raft()};

    game.Give(Wood, 10);
    game.Advance(0.5);
    EXPECT_THAT(log.Take(), ElementsAre("piece built", "piece built"));
    // Ten logs make two pieces. They are built first, and the raft reports its new extent in x and
    // y later: 0,-1 makes it "0 1", then 0,1 makes it "0 2".
    game.Advance(1.3);
    EXPECT_THAT(log.Take(), ElementsAre("spans 0 1", "spans 0 2"));
    EXPECT_THAT(game.Raft()->Cells(), ElementsAre(Cell(0, 0), Cell(0, -1), Cell(0, 1)));
    EXPECT_NEAR(glm::length(camera.FollowOffset()), distance + 2 * 1.2, 0.01) << "1.2 for each new row";
}

TEST(RiviRuzozuRaft, GrowsPastSevenBySevenOnlyWhenItIsFull)
{
    // One piece is missing to 7 x 7 = 49, and five logs supply it. Wood for a fiftieth is refused
    // while places are empty; the captain and 48 people then fill all 49, and wood is welcome
    // again.
    LagoonTest game{{.Player = R"("Size": 48, "CharacterIndexes": [0])"}};
    const IResource& log = game.Spawn(Wood, game.OutOfReach);
    game.Give(Wood, 5);
    EXPECT_FALSE(game.Raft()->CanCollectResource(log));

    game.Advance(0.7);
    game.Give(Character, 48);
    EXPECT_TRUE(game.Raft()->CanCollectResource(log));
}

TEST(RiviRuzozuRaft, LogsWhoseNeighbourIsShotAwaySlideToAnotherAndKeepCounting)
{
    LagoonTest game{{.Player = R"("Size": 9, "CharacterIndexes": [0])"}};
    // Nine pieces fill the square down to y = -1, so the next cell in the growth order is 0,-2,
    // which leans on piece 1 at 0,-1. Once that is shot away, the unfinished piece moves into the
    // freed cell beside 0,0.
    game.Give(Wood, 3);
    const auto& construction = *FindInScenes<RaftPieceConstruction>(Search::Active);
    EXPECT_EQ(construction.Coordinates(), Cell(0, -2));

    game.Hit(*game.Raft(), 1); // the logs' only neighbour
    game.Advance(0.4);
    EXPECT_EQ(construction.GetNode().LocalPosition(), Vector3(0, 0, -1));
    // Three logs before the hit and two after it make five; the piece would stay unfinished if the
    // move had reset the count.
    game.Give(Wood, 2);
    game.Advance(0.7);
    EXPECT_EQ(game.Raft()->Cells().back(), Cell(0, -1));
}

TEST(RiviRuzozuRaft, NineMetalMakeACannonAndOneMoreRebuildsIt)
{
    LagoonTest game{{.Player = R"("Size": 2, "CharacterIndexes": [0])"}};
    Logbook log{*game.Raft()};
    // The captain holds piece 0, so the metal gathers on piece 1. The cannon counts from the ninth
    // metal on, but its event comes 2.2 seconds later: after 2.1 seconds the log is empty, after
    // 2.3 it is not.
    game.Give(Metal, 8);
    EXPECT_EQ(game.Raft()->CannonCount(), 0);
    game.Give(Metal);
    EXPECT_EQ(game.Raft()->CannonCount(), 1);
    game.Advance(2.1);
    EXPECT_THAT(log.Take(), IsEmpty()) << "it can fire after 2.2 seconds";
    game.Advance(0.2);
    EXPECT_THAT(log.Take(), ElementsAre("cannon built"));

    game.Hit(*game.Raft(), 1);
    // The hit takes the cannon and leaves its piece, and one metal is then enough to bring the
    // count back to 1.
    game.Give(Metal);
    EXPECT_EQ(game.Raft()->CannonCount(), 1);

    // A cannon that is lost while it is being built falls into the sea like any other.
    game.Hit(*game.Raft(), 1);
    game.Advance(3);
    EXPECT_EQ(FindInScenes<Cannon>(Search::All), nullptr);
    EXPECT_EQ(FindInScenes<CannonResourceHolder>(Search::All), nullptr);
}

TEST(RiviRuzozuRaft, TakesWhatItHasRoomForAndPushesTheRestUnder)
{
    LagoonTest game{{.Player = LoneRower, .Enemies = {BarePiece}}};
    // The two logs bracket the raft's reach along x: 0.9 from the middle is taken within the 0.55
    // seconds, 1.15 is not.
    const IResource& outOfReach = game.Spawn(Wood, game.AtStart + Vector2{1.15, 0});
    const IResource& wood = game.Spawn(Wood, game.AtStart + Vector2{-0.9, 0});
    // The captain stands on the player's only piece, and enemies collect nothing.
    const IResource* const refused[] = {&game.Spawn(Metal, game.AtStart), &game.Spawn(Character, game.AtStart),
                                        &game.Spawn(Wood, game.Enemies()[0]->Position())};
    // This wait also has to catch the refused things at the bottom of their dip, so it cannot be
    // changed without the height check below.
    game.Advance(0.55);
    EXPECT_TRUE(wood.IsCollected());
    EXPECT_FALSE(outOfReach.IsCollected());
    EXPECT_EQ(std::ranges::count(game.GetPlatform().Calls, "Vibrate Light"), 1) << "for the one log";
    for (const IResource* const thing : refused)
    {
        EXPECT_FALSE(thing->IsCollected());
        EXPECT_NEAR(thing->Position().y, -0.8, 0.05) << "at the deepest point of its dip";
    }
    EXPECT_EQ(game.TextOf(Skipper::Progress), "0/2 people rescued.");
}

TEST(RiviRuzozuRaft, TakesASwimmerAlongsideAsSoonAsItHasRoom)
{
    // Captain and cannon fill both pieces. The swimmer lies against the raft for three seconds
    // before the logs make room, so it is not enough for the raft to decide about him once, at the
    // first contact.
    LagoonTest game{{.Player = R"("Size": 2, "CharacterIndexes": [0], "CannonIndexes": [1])"}};
    const IResource& swimmer = game.Spawn(Character, game.AtStart - Vector2{0, 2.4}); // touches the raft
    game.Advance(3);
    EXPECT_FALSE(swimmer.IsCollected());
    game.Give(Wood, 5);
    game.Advance(0.7);
    EXPECT_TRUE(swimmer.IsCollected());
}

TEST(RiviRuzozuRaft, TellsThePlayerForAMomentThatItIsFull)
{
    LagoonTest game{{.Player = R"("Size": 2, "CharacterIndexes": [0])", .Enemies = {BarePiece}}};
    const auto isTold = [] { return FindNode("Words") != nullptr; };
    game.Advance(1);
    game.Spawn(Character, game.Enemies()[0]->Position());
    game.Advance(1);
    EXPECT_FALSE(isTold()) << "enemies never take anybody aboard";

    // The order matters. Metal goes first and takes piece 1, the only free one; in the second
    // round the raft is already full and the swimmer himself finds no place. The words are there
    // after 1 second and gone after 3, and another swimmer soon afterwards does not bring them
    // back.
    for (const ResourceType type : {Metal, Character})
    {
        game.Spawn(type, game.AtStart);
        game.Advance(1);
        EXPECT_TRUE(isTold()) << "scrap has taken the last place, or somebody finds none";
        game.Advance(2);
        EXPECT_FALSE(isTold());
        game.Spawn(Character, game.AtStart);
        game.Advance(1);
        EXPECT_FALSE(isTold()) << "he has just read it";
        game.Advance(20); // until he may be told again
    }
}

TEST(RiviRuzozuRaft, MayBeFullWithoutAWordOnceEnoughPeopleAreAboard)
{
    // No goal is named, which makes it two people, as the progress text "0/2" of another test
    // shows. The two given here fill the raft and meet the goal, so a third finds no place and
    // still no words appear.
    LagoonTest game{{.Player = R"("Size": 3, "CharacterIndexes": [0])"}};
    game.Give(Character, 2);
    game.Advance(1);
    game.Spawn(Character, game.AtStart);
    game.Advance(1);
    EXPECT_EQ(FindNode("Words"), nullptr);
}

TEST(RiviRuzozuSkipper, FetchesALogFromBetweenTheBuoysAndAGapInHisRaft)
{
    // A square raft of nine pieces loses the one in the middle of its right side.
    LagoonTest game{{.Player = R"("Size": 9, "CharacterIndexes": [0])"}};
    const std::vector<Cell> cells = game.Raft()->Cells();
    // The index is looked up by cell, which puts the gap on the right side, where the log will
    // lie, however the pieces are ordered.
    game.Hit(*game.Raft(), static_cast<int>(std::ranges::find(cells, Cell(1, 0)) - cells.begin()));
    const Vector2 atBuoys{28.2f, 30};
    game.Put(*game.Raft(), atBuoys);
    const IResource& log = game.Spawn(Wood, atBuoys + Vector2{1.3f, 0});
    // The condition asks for this very log, so other wood picked up on the way does not end the
    // trip.
    game.Gather(Wood, [&] { return log.IsCollected(); });
}

TEST(RiviRuzozuSkipper, FetchesALogFromBehindARockThatHisRaftIsCaughtOn)
{
    // Twelve pieces are the square of nine with one more beyond three of its sides. Seen from the
    // raft at 0,44, the rock is at 2,-3 and the log at 2.5,-1, so both lie close together on the
    // same side of it.
    LagoonTest game{{.Player = R"("Size": 12, "CharacterIndexes": [0])",
                     .Nodes = R"(, { "base": "RiviRuzozu/Rock", "position": [2, 0, 41] })"}};
    game.Put(*game.Raft(), {0, 44});
    const IResource& log = game.Spawn(Wood, {2.5f, 43});
    game.Gather(Wood, [&] { return log.IsCollected(); });
}

TEST(RiviRuzozuRaft, EachRescuedPersonAddsSpeedAndItGlidesOnWhenLetGo)
{
    LagoonTest game;
    Logbook log{*game.Raft()};
    // The captain and three people fill four pieces. The count includes those still on their way,
    // but a person is logged as rescued only on landing, so the hit on piece 3, at -1,0, leaves
    // two such entries.
    game.Give(Character, 3);
    EXPECT_EQ(game.Raft()->CurrentNonMainCharacterCount().Get(), 3);
    game.Hit(*game.Raft(), 3); // one falls off before he has landed
    game.Advance(0.6);
    EXPECT_THAT(log.Take(), ElementsAre("piece lost at -1 30", "spans 0 2", "rescued", "rescued"));

    // A direction of length 0.5 asks for half the top speed: 0.5 * 4 * 1.1 = 2.2 units a second.
    constexpr double halfSpeed = 0.5 * 4 * (1 + 2 * 0.05); // 5 % more for each rescued person
    const Body& body = *game.Raft()->Get<Body>();
    const Node& captain = NodeOf(*game.Raft()->Pieces()[0]->CurrentCharacter());
    RaftEngine::SetRaftDirection(*game.Raft(), Vector2{0.5, 0});
    game.Advance(0.2);
    EXPECT_NEAR(body.Velocity().x, halfSpeed, 0.01);
    EXPECT_NEAR(Yaw(captain.Forward()), 90, 0.1);
    EXPECT_EQ(captain.GetBelow<Animator>(Search::Active)->State(), "Row");

    RaftEngine::SetRaftDirection(*game.Raft(), std::nullopt);
    game.Advance(1);
    // 2.2 * 0.97^50 is about 0.48. One step more or less changes that by about 0.015, so the
    // tolerance forgives two steps.
    EXPECT_NEAR(body.Velocity().x, halfSpeed * std::pow(0.97, 50), 0.03) << "97 % are left after each of 50 steps";
    // His pose follows the steering and not the speed: he stops rowing while the raft still
    // glides.
    EXPECT_EQ(captain.GetBelow<Animator>(Search::Active)->State(), "Idle");
}

TEST(RiviRuzozuRaft, ACannonTakesOneHitAndTheLastPieceTakesTheRaft)
{
    LagoonTest game{{.Enemies = {LoneCannon}}};
    // A Ref reads false once its raft is gone, which is checked below, where a plain reference
    // would dangle. The cannon stands on the raft's one piece, so index 0 is hit twice: first the
    // cannon goes, then the piece and the raft with it.
    const Ref<RaftBehaviour> enemy = game.Enemies()[0];
    Logbook log{*enemy};
    bool isDisposed = false;
    // The scope writes to a local when the raft lets go of what it manages, so isDisposed has to
    // outlive the raft.
    enemy->ManageDisposable(Utils::Scope{[&] { isDisposed = true; }});
    EXPECT_TRUE(FindNode("NameTag"));

    game.Hit(*enemy, 0);
    EXPECT_THAT(log.Take(), ElementsAre("cannon lost at -20 55", "spans 0 0"));
    game.Hit(*enemy, 0);
    EXPECT_THAT(log.Take(), ElementsAre("piece lost at -20 55", "spans 0 0", "sunk"));
    EXPECT_FALSE(enemy);

    game.Advance(0.6); // the wreckage comes up
    EXPECT_TRUE(isDisposed);
    EXPECT_EQ(CountAfloat(Wood), 3) << "from one piece";
    EXPECT_EQ(CountAfloat(Metal), 2) << "from one cannon";
    EXPECT_FALSE(FindNode("NameTag"));
}

TEST(RiviRuzozuRaft, AnArrowLeadsToScrapUntilTheLostCannonIsReplaced)
{
    LagoonTest game{{.Player = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1, 2])"}};
    // Uses what FindNode returns directly, so ask it only while the arrow is up. Both directions
    // are unit vectors, and 0.01 between their tips is about half a degree.
    const auto pointsTo = [](Vector3 direction)
    { return glm::distance(FindNode("ScrapArrow/_arrow")->Rotation() * Axis::Forward, direction) < 0.01f; };
    // Metal lies 9 away along +x and 5 away along -y, and wood 6 away along +y, so each target has
    // a direction of its own. Sea y is world z, which is why -Forward means the scrap at 5.
    game.Spawn(Metal, game.AtStart + Vector2{9, 0});
    game.Spawn(Metal, game.AtStart - Vector2{0, 5});
    game.Spawn(Wood, game.AtStart + Vector2{0, 6});

    game.Hit(*game.Raft(), 1);
    game.Advance(0.1);
    EXPECT_FALSE(FindNode("ScrapArrow")) << "he has another cannon";
    game.Hit(*game.Raft(), 2);
    game.Advance(0.1);
    EXPECT_TRUE(pointsTo(-Axis::Forward)) << "to the nearest scrap";

    // The two hits have freed pieces 1 and 2. The metal takes one and the person the other, so a
    // new piece is needed first.
    game.Give(Metal);
    game.Give(Character);
    game.Advance(0.1);
    EXPECT_TRUE(pointsTo(Axis::Forward)) << "no piece is free, so it leads to a log";

    // With the one given before, that is more than the nine metal that a cannon takes.
    game.Give(Metal, 9);
    game.Advance(0.1);
    EXPECT_FALSE(FindNode("ScrapArrow"));
}

TEST(RiviRuzozuRaft, ShowsOneSignAtATimeAndOnlyWhileItIsTrue)
{
    LagoonTest game{{.Player = R"("Size": 3, "CharacterIndexes": [0], "CannonIndexes": [1])", .Goal = 3}};
    const auto signs = []
    {
        std::string names;
        // The list fixes the order of the names, so the expected texts do not depend on which sign
        // came up first.
        for (const char* const name : {"FullSign", "UnarmedSign", "ScrapArrow"})
        {
            names += FindNode(name) ? std::string(name) + " " : "";
        }
        return names;
    };
    // The captain, the cannon and the first person fill three pieces, so the swimmer brings up
    // FullSign. The lost cannon frees piece 1 for him, and five logs add a fourth piece for the
    // last person, which makes the goal of three.
    game.Give(Character);
    game.Spawn(Character, game.AtStart);
    game.Advance(1);
    EXPECT_EQ(signs(), "FullSign ");
    game.Hit(*game.Raft(), 1);
    game.Advance(0.1);
    EXPECT_EQ(signs(), "UnarmedSign ScrapArrow ") << "the lost cannon has left a free piece";

    game.Give(Wood, 5);
    game.Advance(1);
    game.Give(Character);
    game.Advance(0.1);
    EXPECT_EQ(signs(), "") << "everybody is aboard, so he needs no cannon";
}

TEST(RiviRuzozuRaft, SlidesPastARockThatItMeetsHeadOnOrWithANotch)
{
    constexpr Vector2 rock{0, 40};
    // Nine pieces in a square, and five around it, between which a rock can settle.
    LagoonTest game{{.Player = R"("Size": 14, "CharacterIndexes": [0])",
                     .Nodes = R"(, { "base": "RiviRuzozu/CoralHead", "position": [0, 0, 40] })"}};
    for (int yaw = 0; yaw < 360; yaw += 45)
    {
        SCOPED_TRACE(yaw);
        const Vector2 ahead = ToSea(FromEuler(0, static_cast<float>(yaw), 0) * Axis::Forward);
        // The raft starts 7 before the rock and must end more than 5 beyond it, 12 units in 5
        // seconds. At the speed of 4 without passengers, open water would allow about 20, so some
        // 2 seconds may be lost at the rock.
        game.Put(*game.Raft(), rock - 7.0f * ahead);
        game.Steer(ahead.x, ahead.y);
        game.Advance(5);
        EXPECT_GT(glm::dot(game.Raft()->Position() - rock, ahead), 5);
    }
}

TEST(RiviRuzozuRaft, TheCaptainFleesToAFreePieceThenPushesOffAPersonABasketAndACannon)
{
    LagoonTest game{{.Player = R"("Size": 5, "CharacterIndexes": [0, 3], "CannonIndexes": [1])"}};
    // Pieces 0 to 4 lie at 0,0, 0,-1, 0,1, -1,0 and 1,0. Captain, cannon, basket and passenger
    // hold the first four, so 1,0 is the free one to which he flees first.
    game.Give(Metal); // a basket on piece 2, at (0, 1)
    const Ref<ICharacterResource> passenger = game.Raft()->Pieces()[3]->CurrentCharacter();
    Logbook log{*game.Raft()};
    // Returns where the captain stands afterwards.
    const auto hitCaptain = [&]
    {
        game.Hit(*game.Raft(), PieceOfCaptain());
        // The hit has removed a piece and shifted the indexes after it, so his is looked up anew.
        // This relies on Pieces and Cells sharing one order.
        return game.Raft()->Cells().at(PieceOfCaptain());
    };

    EXPECT_EQ(hitCaptain(), Cell(1, 0));
    EXPECT_EQ(hitCaptain(), Cell(-1, 0));
    EXPECT_TRUE(passenger->WaypointTarget().IsWaypointActive().Get()) << "he waits in the sea to be rescued";
    EXPECT_EQ(hitCaptain(), Cell(0, 1));
    EXPECT_EQ(FindInScenes<CannonResourceHolder>(Search::All), nullptr) << "the basket is gone";
    log.Take();
    // The raft's middle is at 0,30, so "0 31" is the cell 0,1 that he has just left. The cannon is
    // logged there as well, not at 0,-1 where it stood.
    EXPECT_EQ(hitCaptain(), Cell(0, -1));
    EXPECT_THAT(log.Take(), ElementsAre("cannon lost at 0 31", "piece lost at 0 31", "spans 0 0"));

    // The player's wreckage comes up later than an enemy's.
    game.Advance(4);
    EXPECT_EQ(CountAfloat(Wood), 0);
    game.Advance(0.7);
    EXPECT_EQ(CountAfloat(Wood), 12) << "three logs for each of four pieces";
}

TEST(RiviRuzozuRaft, TheCaptainPaddlesInEachNewLookAndKeepsItInTheSea)
{
    LagoonTest game;
    ICharacterResource& captain = *game.Raft()->Pieces()[0]->CurrentCharacter();
    // The new look brings its own Animator: this Ref must read false afterwards, and the search
    // has to be repeated. The one found then is asked again after the raft has sunk, which shows
    // that the look was kept.
    const Ref<Animator> before = NodeOf(captain).GetBelow<Animator>(Search::Active);
    Shared::PutOnNewAvatar(game, "chef");

    RaftEngine::SetRaftDirection(*game.Raft(), Vector2{1, 0});
    game.Advance(1);
    captain.SetCharacterMaterial({}); // must not disturb the avatar, which has no use for it
    const Ref<Animator> after = NodeOf(captain).GetBelow<Animator>(Search::Active);
    EXPECT_FALSE(before);
    EXPECT_EQ(after->State(), "Row");

    game.Sink(game.Raft());
    game.Advance(2);
    EXPECT_EQ(after->State(), "Swim");
}

TEST(RiviRuzozuSea, ASwimmerCanBeTakenOnceHeHasSurfacedAndMakesForOpenWater)
{
    // He lands 2 beyond Start and is at End after Seconds more. From beyond the border he comes
    // back: 33 + 2 = 35, then 28. The player is at 0,30: landing 9 away from him he swims closer,
    // 9 - 2 * 0.3 = 8.4, but landing 10 away he stays.
    const struct
    {
        const char* Name;
        Vector2 Start; // he is thrown 2 along x
        double Seconds;
        Vector2 End;
    } cases[] = {
        {"beyond the border", {33, 40}, 4, {28, 40}},
        {"on the island", {-4, 8}, 6, {-8, 8}},
        {"near the player", {7, 30}, 4, {8.4, 30}}, // two strokes of 0.3 towards him
        {"far from him", {8, 30}, 4, {10, 30}},
    };

    LagoonTest game;
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // As if he had been shot off a raft.
        IResource& swimmer = game.Spawn(Character, c.Start);
        swimmer.SetCollected();
        swimmer.Respawn(Axis::Right);
        game.Advance(1.3); // he surfaces after 1.4 seconds
        EXPECT_TRUE(swimmer.IsCollected());
        game.Advance(0.15);
        EXPECT_FALSE(swimmer.IsCollected());

        game.Advance(c.Seconds);
        EXPECT_LT(glm::distance(swimmer.Position(), FromSea(c.End)), 0.05);
    }
}

TEST(RiviRuzozuSea, AnAreaRestocksOneAtATimeWhileThePlayerIsAway)
{
    LagoonTest game{{.Nodes = R"(, { "position": [14, 0, 30], "ResourceSpawnerArea": { "spawnRadius": 2 } })"}};
    EXPECT_EQ(CountAfloat(Wood), 5) << "the amount of an area that names none";
    for (ResourceBehaviour* const thing : FindAllInScenes<ResourceBehaviour>(Search::Active))
    {
        thing->SetCollected();
    }
    game.Advance(5);
    EXPECT_EQ(CountAfloat(Wood), 0) << "he is 14 units away, and 15 are needed";

    // The area lies at 14,30, so x = -2 makes the distance 16 and starts the restocking. Sixteen
    // seconds at one log every two would give 8, but it stops at the area's amount of 5.
    game.Put(*game.Raft(), {-2, 30});
    game.Advance(4);
    EXPECT_EQ(CountAfloat(Wood), 2) << "one every two seconds";
    game.Advance(12);
    EXPECT_EQ(CountAfloat(Wood), 5);
}
}
