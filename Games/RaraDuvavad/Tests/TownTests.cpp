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
int CountParts(Vector3Int cell, std::string_view name)
{
    const auto children = CampTest::Town().GetHouseBlock(cell)->GetNode().Children();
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
    CampTest game{R"("CurrentLevelPhase": 2, )" +
                  CampTest::TownOf({{0, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {2, 1, 0}, {-3, 3, 3}})};
    game.AwaitTown();
    Shared::TownHouse* const first = game.Town().GetHouseBlock({0, 0, 0});
    EXPECT_NE(first->GetDoor(), nullptr);
    EXPECT_EQ(game.Town().GetHouseBlock({-1, 0, 0})->DoorHouse(), first);
    EXPECT_EQ(game.Town().GetHouseBlock({0, 1, 0})->DoorHouse(), first);
    EXPECT_TRUE(Shows({-1, 0, 0}, "Eaves/Left"));
    EXPECT_FALSE(Shows({-1, 0, 0}, "Eaves/Right") || Shows({-1, 0, 0}, "Plinths/Right") ||
                 Shows({0, 0, 0}, "Eaves/Front"));
    EXPECT_EQ(Shows({0, 1, 0}, "_singleRoof") + Shows({0, 1, 0}, "_singleRoofB") + Shows({0, 1, 0}, "_singleRoofC"), 1);
    EXPECT_TRUE(Shows({0, 1, 0}, "Ropes/Right"));
    EXPECT_FALSE(Shows({2, 1, 0}, "Ropes/Left"));
    EXPECT_EQ(CountParts({-3, 3, 3}, "Support"), 3);

    game.Advance(5);
    EXPECT_EQ(FindAllInScenes<BuilderModeVillager>(Search::Active).size(), 1u);
}

TEST(RaraDuvavadTown, AVillagerWhoLosesHisFloorComesOutOfADoorAgain)
{
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}, {2, 0, 0}, {0, 0, 2}, {2, 0, 2}})};
    game.AwaitTown();
    const auto find = [] { return FindInScenes<BuilderModeVillager>(Search::Active); };
    game.Await([&] { return find() && find()->Get<NavigationAgent>()->IsOnSurface(); }, "a villager walks");
    const Ref villager{*find()};
    villager->GetNode().SetPosition({0, 8, 0});
    game.Await([&] { return !villager && find(); }, "he is back", 20);
}

TEST(RaraDuvavadTown, TheOutermostHousesHaveGroundBeforeTheirDoors)
{
    // Doors are at the front and at the right.
    std::vector<Vector3Int> cells;
    std::vector<Vector3> doorsteps;
    for (int i = -4; i <= 4; ++i)
    {
        cells.insert(cells.end(), {{i, 0, -4}, {4, 0, i}});
        doorsteps.insert(doorsteps.end(), {{i, -0.5f, -4.85f}, {4.85f, -0.5f, i}});
    }
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf(cells)};
    game.AwaitTown();
    for (const Vector3& doorstep : doorsteps)
    {
        EXPECT_TRUE(NearestWalkablePoint(doorstep, 0.3f)) << doorstep.x << ", " << doorstep.z;
    }
}

TEST(RaraDuvavadTown, TwoQuickTapsGiveTwoStoreys)
{
    CampTest game{R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 11, )" + CampTest::TownOf({{-3, 0, 3}})};
    game.AwaitTown();
    game.Reaction = 0;
    for (int tap = 0; tap < 3; ++tap)
    {
        game.TapWorld(Vector3(1, -0.5f, -1));
    }
    game.Await([&] { return game.Now().CurrentLevelPhase == RaraDuvavadSaveState::EditingPhase; }, "building is over");
    EXPECT_TRUE(game.Town().IsCellFilled({1, 1, -1}));
    EXPECT_EQ(ReadBuildings(*game.Now().SerializedBuilderModeData).size(), 3u);
    EXPECT_EQ(game.Now().BuilderWoodAmount, 3);
}

TEST(RaraDuvavadTown, WhoHasNoWoodForHisFirstHouseCanGoOn)
{
    CampTest game{R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 0)"};
    LeaveTown(game);
    AwaitLevel(game);
}

TEST(RaraDuvavadTown, TheCameraClimbsToATallTowerAndBack)
{
    std::vector<Vector3Int> tower;
    for (int storey = 0; storey < 40; ++storey)
    {
        tower.emplace_back(0, storey, 0);
    }
    CampTest game{R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 100, )" + CampTest::TownOf(tower)};
    game.AwaitTown();
    game.TapWorld(Vector3(0, 1, -0.5f));
    game.Advance(1.5);
    ASSERT_TRUE(game.Town().IsCellFilled({0, 40, 0}));
    EXPECT_EQ(Spot(Vector3(0, 41, 0)).Look().Obstacle, "");
    game.Advance(3);
    game.TapWorld(Vector3(3, -0.5f, -3));
    game.Advance(0.5);
    EXPECT_TRUE(game.Town().IsCellFilled({3, 0, -3}));
}

TEST(RaraDuvavadTown, ADraggedHouseLeavesSupportsAndReturnsFromTheWater)
{
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}, {0, 1, 0}, {2, 0, 2}})};
    game.AwaitTown();
    game.Drag(Vector3(0, -0.2f, -0.5f), Vector3(2, 0.5f, 2), 0.6);
    game.Advance(1);
    EXPECT_EQ(CountParts({0, 1, 0}, "Support"), 1);
    game.Drag(Vector3(2, 1, 2), Vector3(-3, -0.5f, 8), 0.6);
    LeaveTown(game);
    EXPECT_EQ(R"("SerializedBuilderModeData": ")" + *game.Now().SerializedBuilderModeData + '"',
              CampTest::TownOf({{0, 1, 0}, {2, 0, 2}, {2, 1, 2}}));
}

TEST(RaraDuvavadTown, TheLegsOfAHouseReachTheGroundHoweverOftenTheHousesBelowWereLifted)
{
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}, {0, 1, 0}, {0, 2, 0}})};
    game.AwaitTown();
    for (const Vector3& to : {Vector3(0, 1.2f, -0.5f), {0, 1.2f, -0.5f}, {2, -0.5f, 2}})
    {
        game.Drag(Vector3(0, 0.8f, -0.5f), to, 0.6);
        game.Advance(1);
    }
    game.Drag(Vector3(0, -0.2f, -0.5f), Vector3(2, 0.5f, 2), 0.6);
    game.Advance(1);
    ASSERT_FALSE(game.Town().IsCellFilled({0, 0, 0}) || game.Town().IsCellFilled({0, 1, 0}));
    std::set<float> heights;
    for (const Node* part : game.Town().GetHouseBlock({0, 2, 0})->GetNode().Children())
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
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}})};
    game.AwaitTown();
    game.Advance(7);
    const Shared::TownHouse& house = *game.Town().GetHouseBlock({0, 0, 0});
    const auto angle = [&] { return ToEuler(house.GetDoor()->LocalRotation()).y; };
    house.OpenMyDoor();
    game.Advance(0.8);
    house.OpenMyDoor();
    game.Advance(1);
    EXPECT_NEAR(angle(), 90, 1);
    game.Advance(1);
    EXPECT_NEAR(angle(), 0, 1);
}

TEST(RaraDuvavadTown, HousesKeepTheirColorsWhenAnotherIsMoved)
{
    const std::vector<Vector3Int> cells{{2, 0, 2}, {0, 0, 0}, {0, 1, 0}, {0, 0, 1}, {-1, 0, 0}};
    std::string town = CampTest::TownOf(cells);
    std::vector<Color> colors[2];
    for (std::vector<Color>& seen : colors)
    {
        CampTest game{R"("CurrentLevelPhase": 2, )" + town};
        game.AwaitTown();
        std::ranges::transform(cells | std::views::drop(1), std::back_inserter(seen), WallColor);
        game.Drag(Vector3(2, -0.2f, 1.5f), Vector3(3, -0.5f, -2), 0.6);
        LeaveTown(game);
        town = fmt::format(R"("SerializedBuilderModeData": "{}")", *game.Now().SerializedBuilderModeData);
    }
    EXPECT_NE(town, CampTest::TownOf(cells));
    EXPECT_EQ(colors[0], colors[1]);
    EXPECT_EQ(std::ranges::count(colors[0], colors[0].front()), 1) << "its neighbors differ";
}

TEST(RaraDuvavadTown, AHouseGoesWhereTheFingerIsLiftedAlsoInALongFrame)
{
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}})};
    game.AwaitTown();
    Input& input = game.GetEngine().Get<Input>();
    input.Post(FingerDown{0, Spot(Vector3(0, -0.2f, -0.5f)).Look().Pixel});
    game.Advance(0.1);
    input.Post(FingerUp{0, Spot(Vector3(2, -0.5f, 2)).Look().Pixel});
    game.Advance(1);
    EXPECT_TRUE(game.Town().IsCellFilled({2, 0, 2}));
}

TEST(RaraDuvavadTown, AnotherFingerTakesNoHouseOutOfTheHand)
{
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}})};
    game.AwaitTown();
    const auto at = [](Vector3 place) { return Spot(place).Look().Pixel; };
    const Vector2 house = at({0, -0.2f, -0.5f}), plot = at({2, -0.5f, 2}), elsewhere = at({-2, -0.5f, 3});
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
        game.GetEngine().Get<Input>().Post(PauseChange{true});
        game.Advance(0.1);
        game.GetEngine().Get<Input>().Post(PauseChange{false});
        game.Advance(1);
    };
    const auto at = [](Vector3 place) { return Spot(place).Look().Pixel; };
    {
        CampTest game{R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 100, )" + CampTest::TownOf({{0, 0, 0}})};
        game.AwaitTown();
        minimize(game, {FingerDown{0, at({2, -0.5f, 2})}});
        EXPECT_EQ(game.Town().BlockCount(), 1);
    }
    CampTest game{R"("CurrentLevelPhase": 2, )" + CampTest::TownOf({{0, 0, 0}})};
    game.AwaitTown();
    minimize(game, {FingerDown{0, at({0, -0.2f, -0.5f})}, FingerMove{0, at({2, -0.5f, 2})}});
    EXPECT_TRUE(game.Town().IsCellFilled({2, 0, 2}));
}

TEST(RaraDuvavadTown, AFingerThatWasDownBeforeItAppearedBuildsNothing)
{
    CampTest game{R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 100, )" + CampTest::TownOf({{0, 0, 0}, {1, 0, 1}})};
    const Vector2 middle = Vector2(Screen::Current().Size.Get()) / 2.0f;
    game.GetEngine().Get<Input>().Post(FingerDown{0, middle});
    game.AwaitTown();
    game.GetEngine().Get<Input>().Post(FingerUp{0, middle});
    game.Advance(1);
    EXPECT_EQ(game.Town().BlockCount(), 2);
}

TEST(RaraDuvavadTown, TheDoubledRewardIsPaidOnceAndAResumedVisitStillEndsTheSeason)
{
    CampTest game{R"("CompletedLevelCount": 11, "StrengthLevelIndex": 4, "CurrentLevelPhase": 2, )" +
                  CampTest::TownOf({{0, 0, 0}})};
    game.Tap("BuilderModeUI/_continueButton");
    game.AwaitShown("LevelRewardsUI/_continueButtonWithAds");
    EXPECT_TRUE(game.HasReported(R"(wc_reward_ui_open {"level":"12","type":"default"})"));
    Shared::WatchRewardedAd(game, "LevelRewardsUI/_doubleRewardsButton");

    game.RestartApplication();
    game.Tap("BuilderModeUI/_continueButton");
    AwaitLevel(game);
    EXPECT_EQ(game.Now().CoinsAmount, 20);
    EXPECT_FALSE(game.Now().IsLevelRewardPaid);
    EXPECT_EQ(game.Now().LevelSeasonIndex, 1);
    EXPECT_EQ(game.Now().StrengthLevelIndexReference, 4);
}

TEST(RaraDuvavadTown, BrokenConfigurationsAreToldOnce)
{
    CampTest game{
        R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 3, )" + CampTest::TownOf({{4, 0, 4}}),
        {.Assets = R"([ { "key": "RaraDuvavad/BuilderModeConfig", "BuilderModeConfig": { "BuildingCosts": [0] } },
  { "key": "RaraDuvavad/LevelCollectionConfig", "LevelCollectionConfig": { "StrengthUpdateInterval": 0 } } ])",
         .ExpectedErrors = {"building costs", "has no levels"}}};
    BuildHouses(game);
    EXPECT_EQ(game.Town().BlockCount(), 4);
    LeaveTown(game);
    AwaitLevel(game);
    EXPECT_EQ(game.CountLogged("building costs") + game.CountLogged("has no levels"), 2);
}
}
