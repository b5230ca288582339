/*
 * Plays the town in a running game and checks how houses are built, dragged, joined, colored,
 * saved and paid for. A test starts from a saved state, made by CampTest::Building for a visit
 * with wood to spend or by CampTest::Editing for one where houses are moved. It waits for the
 * town, touches it through world places or raw input events, and lets game time pass before it
 * looks at blocks, parts or the saved state. Time must be advanced after an action, because its
 * effects take several frames. Some tests restart the application in between to see what was
 * saved.
 */
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Window/Screen.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/Villagers.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Games/RaraDuvavad/Tests/CampTest.h"
#include "Shared/Scripts/Town/TownHouse.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <ranges>
#include <set>
#include <string_view>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr int PlentyOfWood = 100; // for several houses

// Cells are cubes of one unit around their coordinates: x to the right, y up, z away from the camera. The first storey
// has y 0. `WallOf` and `RoofOf` are places where a finger touches a house.
Vector3 WallOf(Vector3Int house)
{
    // The camera looks along z, so the wall it sees is half a unit before the center.
    return Vector3(house) + Vector3(0, -0.2f, -0.5f);
}

Vector3 RoofOf(Vector3Int house)
{
    return Vector3(house) + Vector3(0, 0.5f, 0);
}

Vector2 PixelOf(Vector3 place)
{
    // Raw input events need pixels. The result holds for the camera as it stands now, so it has to
    // be taken again after the camera has moved.
    return Spot(place).Look().Pixel;
}

void DragHouse(CampTest& game, Vector3Int house, Vector3 to)
{
    game.Drag(WallOf(house), to, 0.6);
}

int CountParts(Vector3Int cell, std::string_view name)
{
    const auto children = CampTest::Town().GetHouseBlock(cell)->GetNode().Children();
    // Only active direct children count, so a part that is switched off or lies deeper is not
    // included.
    return static_cast<int>(
        std::ranges::count_if(children, [&](const Node* part) { return part->Name() == name && part->IsActive(); }));
}

Color WallColor(Vector3Int cell)
{
    return CampTest::Town().GetHouseBlock(cell)->GetNode().FindBelow("_walls")->Get<Renderer>()->GetTint();
}

bool Shows(Vector3Int cell, const char* part)
{
    return CampTest::Town().GetHouseBlock(cell)->GetNode().FindBelow(part)->IsActive();
}
}

TEST(RaraDuvavadTown, HousesJoinAndShareADoorAndARope)
{
    const Vector3Int house(0, 0, 0), left(-1, 0, 0), above(0, 1, 0);
    const Vector3Int acrossTheGap(2, 1, 0), inTheAir(-3, 3, 3);
    CampTest game{CampTest::Editing({house, left, above, acrossTheGap, inTheAir})};
    game.AwaitTown();
    Shared::TownHouse* const doorHouse = game.Town().GetHouseBlock(house);
    EXPECT_NE(doorHouse->GetDoor(), nullptr);
    // Joined houses, beside or above each other, name the same house as the owner of their door.
    EXPECT_EQ(game.Town().GetHouseBlock(left)->DoorHouse(), doorHouse);
    EXPECT_EQ(game.Town().GetHouseBlock(above)->DoorHouse(), doorHouse);

    EXPECT_TRUE(Shows(left, "Eaves/Left"));
    EXPECT_FALSE(Shows(left, "Eaves/Right") || Shows(left, "Plinths/Right")) << "the houses are joined there";
    EXPECT_FALSE(Shows(house, "Eaves/Front")) << "a house stands on top";
    // The three roofs are variants of one another, and adding up the answers shows that exactly
    // one is visible.
    EXPECT_EQ(Shows(above, "_singleRoof") + Shows(above, "_singleRoofB") + Shows(above, "_singleRoofC"), 1);

    EXPECT_TRUE(Shows(above, "Ropes/Right"));
    EXPECT_FALSE(Shows(acrossTheGap, "Ropes/Left")) << "one rope is enough for both";
    EXPECT_EQ(CountParts(inTheAir, "Support"), 3) << "one for each storey below it";

    game.Advance(5);
    EXPECT_EQ(FindAllInScenes<BuilderModeVillager>(Search::Active).size(), 1u) << "five houses have room for one";
}

TEST(RaraDuvavadTown, AVillagerWhoLosesHisFloorComesOutOfADoorAgain)
{
    CampTest game{CampTest::Editing({{0, 0, 0}, {2, 0, 0}, {0, 0, 2}, {2, 0, 2}})};
    game.AwaitTown();
    const auto find = [] { return FindInScenes<BuilderModeVillager>(Search::Active); };
    // Having a villager is not enough: he must stand on the walkable surface before he can lose
    // it.
    game.Await([&] { return find() && find()->Get<NavigationAgent>()->IsOnSurface(); }, "a villager walks");
    const Ref villager{*find()};
    const Vector3 highInTheAir(0, 8, 0);
    villager->GetNode().SetPosition(highInTheAir);
    // The reference turns empty when this villager is gone. Without that half of the condition,
    // the wait would end at once, as he himself would be found.
    game.Await([&] { return !villager && find(); }, "he is back", 20);
}

TEST(RaraDuvavadTown, TheOutermostHousesHaveGroundBeforeTheirDoors)
{
    // Doors are at the front and at the right.
    std::vector<Vector3Int> cells;
    std::vector<Vector3> doorsteps;
    // One row runs along the front edge at z -4 and one along the right edge at x 4. The corner at
    // x 4, z -4 belongs to both and is checked on both sides. A doorstep lies 0.35 units before
    // its wall, at the height of the floor.
    for (int i = -4; i <= 4; ++i)
    {
        cells.insert(cells.end(), {{i, 0, -4}, {4, 0, i}});
        doorsteps.insert(doorsteps.end(), {{i, -0.5f, -4.85f}, {4.85f, -0.5f, i}});
    }
    CampTest game{CampTest::Editing(cells)};
    game.AwaitTown();
    for (const Vector3& doorstep : doorsteps)
    {
        EXPECT_TRUE(NearestWalkablePoint(doorstep, 0.3f)) << doorstep.x << ", " << doorstep.z;
    }
}

TEST(RaraDuvavadTown, TwoQuickTapsGiveTwoStoreys)
{
    constexpr int housePrice = 4;
    constexpr int rest = 3; // too little for a third house
    CampTest game{CampTest::Building(2 * housePrice + rest, {{-3, 0, 3}})};
    game.AwaitTown();
    // Without a delay between taps, the second tap comes close upon the first.
    game.Reaction = 0;
    // The wood is 2 * 4 + 3 = 11. The first tap builds on the ground, the second on top of that
    // house, and the third finds 3 pieces left and must build nothing.
    for (int tap = 0; tap < 3; ++tap)
    {
        game.TapWorld(FloorOf({1, 0, -1}));
    }
    game.Await([&] { return game.Now().CurrentLevelPhase == RaraDuvavadSaveState::EditingPhase; }, "building is over");
    EXPECT_TRUE(game.Town().IsCellFilled({1, 1, -1}));
    EXPECT_EQ(ReadBuildings(*game.Now().SerializedBuilderModeData).size(), 3u) << "the old one and two new ones";
    EXPECT_EQ(game.Now().BuilderWoodAmount, rest);
}

TEST(RaraDuvavadTown, WhoHasNoWoodForHisFirstHouseCanGoOn)
{
    // Without wood nothing can be built, and without houses nothing can be moved, so leaving must
    // work from an empty town.
    CampTest game{CampTest::Building(0, {})};
    LeaveTown(game);
    AwaitLevel(game);
}

TEST(RaraDuvavadTown, TheCameraClimbsToATallTowerAndBack)
{
    constexpr int storeys = 40;
    std::vector<Vector3Int> tower;
    for (int storey = 0; storey < storeys; ++storey)
    {
        tower.emplace_back(0, storey, 0);
    }
    CampTest game{CampTest::Building(PlentyOfWood, tower)};
    game.AwaitTown();
    // The touched wall belongs to the second storey, yet the new house has to land on top of the
    // tower, at y 40.
    game.TapWorld(WallOf({0, 1, 0}));
    game.Advance(1.5);
    const Vector3Int newTop(0, storeys, 0);
    ASSERT_TRUE(game.Town().IsCellFilled(newTop));
    EXPECT_EQ(Spot(Vector3(newTop) + Axis::Up).Look().Obstacle, "") << "the next storey can be built, too";

    game.Advance(3);
    // By now the camera must be down again, or this plot on the ground could not be tapped.
    game.TapWorld(FloorOf({3, 0, -3}));
    game.Advance(0.5);
    EXPECT_TRUE(game.Town().IsCellFilled({3, 0, -3}));
}

TEST(RaraDuvavadTown, ADraggedHouseLeavesSupportsAndReturnsFromTheWater)
{
    const Vector3 water(-3, -0.5f, 8);
    CampTest game{CampTest::Editing({{0, 0, 0}, {0, 1, 0}, {2, 0, 2}})};
    game.AwaitTown();
    // The lower of two stacked houses is pulled out and put on another house. The upper one stays
    // at y 1 and needs one support for the empty storey below.
    DragHouse(game, {0, 0, 0}, RoofOf({2, 0, 2}));
    game.Advance(1);
    EXPECT_EQ(CountParts({0, 1, 0}, "Support"), 1);

    DragHouse(game, {2, 1, 2}, water);
    LeaveTown(game);
    // The house dropped in the water is back at its last place, 2, 1, 2, and not where it stood at
    // first. The expected list names the moved house last.
    EXPECT_EQ(R"("SerializedBuilderModeData": ")" + *game.Now().SerializedBuilderModeData + '"',
              CampTest::TownOf({{0, 1, 0}, {2, 0, 2}, {2, 1, 2}}));
}

TEST(RaraDuvavadTown, TheLegsOfAHouseReachTheGroundHoweverOftenTheHousesBelowWereLifted)
{
    const Vector3Int bottom(0, 0, 0), middle(0, 1, 0), top(0, 2, 0);
    CampTest game{CampTest::Editing({bottom, middle, top})};
    game.AwaitTown();
    // The middle house is twice lifted and put back into its place, then both houses below the top are moved away.
    const Vector3 ownPlace = WallOf(middle) + Vector3(0, 0.4f, 0);
    // The first two drags end within the cell they began in, a little higher on the wall. The
    // third one takes the house away.
    for (const Vector3& to : {ownPlace, ownPlace, FloorOf({2, 0, 2})})
    {
        DragHouse(game, middle, to);
        game.Advance(1);
    }
    DragHouse(game, bottom, RoofOf({2, 0, 2}));
    game.Advance(1);
    ASSERT_FALSE(game.Town().IsCellFilled(bottom) || game.Town().IsCellFilled(middle));

    // The set keeps each height once, so this checks which storeys have legs, not how many parts
    // stand there. The top house is at y 2 and needs them at 0 and 1.
    std::set<float> heights;
    for (const Node* part : game.Town().GetHouseBlock(top)->GetNode().Children())
    {
        if (part->Name() == "Support")
        {
            heights.insert(part->Position().y);
        }
    }
    EXPECT_EQ(heights, (std::set<float>{0, 1}));
}

TEST(RaraDuvavadTown, ADoorStaysOpenForASecondVillager)
{
    CampTest game{CampTest::Editing({{0, 0, 0}})};
    game.AwaitTown();
    const Shared::TownHouse& house = *game.Town().GetHouseBlock({0, 0, 0});
    const auto angle = [&] { return ToEuler(house.GetDoor()->LocalRotation()).y; };
    house.OpenMyDoor();
    game.Advance(0.8);
    // The second call comes while the door is in use and has to postpone its closing: one second
    // later it is still open, and another second later it is shut.
    house.OpenMyDoor();
    game.Advance(1);
    EXPECT_NEAR(angle(), 90, 1) << "open";
    game.Advance(1);
    EXPECT_NEAR(angle(), 0, 1) << "closed";
}

TEST(RaraDuvavadTown, HousesKeepTheirColorsWhenAnotherIsMoved)
{
    // The first house will be moved. The second one has three neighbors.
    const std::vector<Vector3Int> cells{{2, 0, 2}, {0, 0, 0}, {0, 1, 0}, {0, 0, 1}, {-1, 0, 0}};
    std::string town = CampTest::TownOf(cells);
    std::vector<Color> colors[2];
    // The second round loads the town that the first one saved. Colors are read before the drag,
    // so the two lists show the town before and after the first move, with a restart between.
    for (std::vector<Color>& seen : colors)
    {
        CampTest game{fmt::format(R"("CurrentLevelPhase": {}, {})", RaraDuvavadSaveState::EditingPhase, town)};
        game.AwaitTown();
        // The house to be moved is skipped, since its own color may change.
        std::ranges::transform(cells | std::views::drop(1), std::back_inserter(seen), WallColor);
        DragHouse(game, cells.front(), FloorOf({3, 0, -2}));
        LeaveTown(game);
        town = fmt::format(R"("SerializedBuilderModeData": "{}")", *game.Now().SerializedBuilderModeData);
    }
    // If the drag had failed, equal colors would prove nothing.
    EXPECT_NE(town, CampTest::TownOf(cells));
    EXPECT_EQ(colors[0], colors[1]);
    EXPECT_EQ(std::ranges::count(colors[0], colors[0].front()), 1) << "its neighbors differ";
}

TEST(RaraDuvavadTown, AHouseGoesWhereTheFingerIsLiftedAlsoInALongFrame)
{
    CampTest game{CampTest::Editing({{0, 0, 0}})};
    game.AwaitTown();
    Input& input = game.GetEngine().Get<Input>();
    input.Post(FingerDown{0, PixelOf(WallOf({0, 0, 0}))});
    game.Advance(0.1);
    // No move event comes before the lift, as if both had happened within one long frame. The
    // house must follow the position in the lift itself, not the last one seen before it.
    input.Post(FingerUp{0, PixelOf(FloorOf({2, 0, 2}))});
    game.Advance(1);
    EXPECT_TRUE(game.Town().IsCellFilled({2, 0, 2}));
}

TEST(RaraDuvavadTown, AnotherFingerTakesNoHouseOutOfTheHand)
{
    CampTest game{CampTest::Editing({{0, 0, 0}})};
    game.AwaitTown();
    const Vector2 house = PixelOf(WallOf({0, 0, 0}));
    const Vector2 plot = PixelOf(FloorOf({2, 0, 2})), elsewhere = PixelOf(FloorOf({-2, 0, 3}));
    // The second finger comes down while the first one holds the house over the plot. The lift of
    // the first finger must still decide where the house goes.
    for (const InputEvent& event : std::initializer_list<InputEvent>{FingerDown{0, house}, FingerMove{0, plot},
                                                                     FingerDown{1, elsewhere}, FingerUp{0, plot}})
    {
        game.GetEngine().Get<Input>().Post(event);
        game.Advance(0.1);
    }
    EXPECT_TRUE(game.Town().IsCellFilled({2, 0, 2}));
}

TEST(RaraDuvavadTown, MinimizingTheWindowBuildsNothingAndDropsTheHeldHouse)
{
    const auto minimize = [](CampTest& game, std::initializer_list<InputEvent> touch)
    {
        for (const InputEvent& event : touch)
        {
            game.GetEngine().Get<Input>().Post(event);
            game.Advance(0.1);
        }
        // The finger is still down when the pause begins, and no lift is ever posted. The game has
        // to end the touch by itself.
        game.GetEngine().Get<Input>().Post(PauseChange{true});
        game.Advance(0.1);
        game.GetEngine().Get<Input>().Post(PauseChange{false});
        game.Advance(1);
    };
    const Vector3Int house(0, 0, 0), plot(2, 0, 2);
    {
        CampTest game{CampTest::Building(PlentyOfWood, {house})};
        game.AwaitTown();
        minimize(game, {FingerDown{0, PixelOf(FloorOf(plot))}});
        // A touch cut off by the pause is no tap, so the town still has its one house.
        EXPECT_EQ(game.Town().BlockCount(), 1);
    }
    CampTest game{CampTest::Editing({house})};
    game.AwaitTown();
    minimize(game, {FingerDown{0, PixelOf(WallOf(house))}, FingerMove{0, PixelOf(FloorOf(plot))}});
    // A house in the hand is put down where the finger was last seen.
    EXPECT_TRUE(game.Town().IsCellFilled(plot));
}

TEST(RaraDuvavadTown, AFingerThatWasDownBeforeItAppearedBuildsNothing)
{
    CampTest game{CampTest::Building(PlentyOfWood, {{0, 0, 0}, {1, 0, 1}})};
    const Vector2 middle = Vector2(Screen::Current().Size.Get()) / 2.0f;
    game.GetEngine().Get<Input>().Post(FingerDown{0, middle});
    game.AwaitTown();
    // The touch began before the town was ready, so its lift must not count as a tap, although
    // there is wood enough to build.
    game.GetEngine().Get<Input>().Post(FingerUp{0, middle});
    game.Advance(1);
    EXPECT_EQ(game.Town().BlockCount(), 2);
}

TEST(RaraDuvavadTown, TheDoubledRewardIsPaidOnceAndAResumedVisitStillEndsTheSeason)
{
    // In the town after the last level of the first season.
    CampTest game{R"("CompletedLevelCount": 11, "StrengthLevelIndex": 4, )" + CampTest::Editing({{0, 0, 0}})};
    game.Tap("BuilderModeUI/_continueButton");
    game.AwaitShown("LevelRewardsUI/_continueButtonWithAds");
    EXPECT_TRUE(game.HasReported(R"(wc_reward_ui_open {"level":"12","type":"default"})"));
    Shared::WatchRewardedAd(game, "LevelRewardsUI/_doubleRewardsButton");

    // The restart comes after the doubled reward was paid but before the town was left. The saved
    // state must remember the payment, or continuing would pay again.
    game.RestartApplication();
    game.Tap("BuilderModeUI/_continueButton");
    AwaitLevel(game);
    // One house pays 10 coins, doubled to 20. A second payment would show as a larger amount.
    EXPECT_EQ(game.Now().CoinsAmount, 2 * 10) << "a house pays 10 coins";
    EXPECT_FALSE(game.Now().IsLevelRewardPaid) << "the next level's reward is still to come";
    EXPECT_EQ(game.Now().LevelSeasonIndex, 1);
    EXPECT_EQ(game.Now().StrengthLevelIndexReference, 4) << "the trees have caught up with him";
}

TEST(RaraDuvavadTown, WhoLeavesFindsItAgainAsItWas)
{
    constexpr int housePrice = 4;
    constexpr int rest = 3; // too little for another house
    constexpr const char* onMissionToBuild = R"("MissionSystemSaveState": {
        "CurrentMissionGameId": "raraduvavad", "CurrentMissionIndex": 2, "HasCompletedAllPresetMissions": true })";
    CampTest game{CampTest::Building(housePrice + rest, {{-3, 0, 3}}), {.SavedState = onMissionToBuild}};
    game.AwaitTown();
    game.TapWorld(FloorOf({0, 0, 0}));
    // The application restarts right after the tap, so both the new house and the wood paid for it
    // must have been saved by then: 7 - 4 = 3.
    game.RestartApplication();
    game.AwaitTown();
    EXPECT_EQ(game.Town().BlockCount(), 2);
    EXPECT_EQ(game.TextOf("BuilderModeUI/_remainingWoodLabel"), std::to_string(rest));
    game.Advance(2.5);
    EXPECT_FALSE(game.IsShown("BuilderModeUI/_buildTip")) << "he cannot pay for a house";

    // The restarted visit still begins with building. It has to move on by itself, as 3 pieces of
    // wood pay for nothing.
    game.Await([&] { return game.Now().CurrentLevelPhase == RaraDuvavadSaveState::EditingPhase; }, "building is over");
    game.Advance(1);
    DragHouse(game, {0, 0, 0}, FloorOf({2, 0, 2}));
    game.RestartApplication();
    game.AwaitTown();
    EXPECT_TRUE(game.Town().IsCellFilled({2, 0, 2}));
    EXPECT_EQ(game.Now().BuilderWoodAmount, rest);
    // Loading the town twice more must not count its houses for the mission again.
    EXPECT_EQ(game.Get<Application::IMissionSystemController>().CurrentMission().Get()->IntValue(), 1)
        << "he has built one house";
}

TEST(RaraDuvavadTown, BrokenConfigurationsAreToldOnce)
{
    // A cost of 0 and a collection without levels are both reported as errors, but the game must
    // stay playable with them.
    CampTest game{
        CampTest::Building(3, {{4, 0, 4}}),
        {.Assets = R"([ { "key": "RaraDuvavad/BuilderModeConfig", "BuilderModeConfig": { "BuildingCosts": [0] } },
  { "key": "RaraDuvavad/LevelCollectionConfig", "LevelCollectionConfig": { "StrengthUpdateInterval": 0 } } ])",
         .ExpectedErrors = {"building costs", "has no levels"}}};
    BuildHouses(game);
    EXPECT_EQ(game.Town().BlockCount(), 4) << "three new ones, for one piece of wood each";
    LeaveTown(game);
    AwaitLevel(game);
    // Building, leaving and starting a level use the broken values repeatedly, yet the two
    // messages together may appear just twice.
    EXPECT_EQ(game.CountLogged("building costs") + game.CountLogged("has no levels"), 2);
}
}
