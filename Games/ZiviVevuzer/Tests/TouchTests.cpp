/*
 * Plays small towns with simulated fingers and checks what the build menu, dragged blocks, popups
 * and signs make of them. The towns are mostly drawn as rows of letters: in a map of odd width and
 * height the middle letter stands at the origin, x grows to the right and z towards the first row.
 * BuilderTest adds an open build menu and drags that are split into Carry and LetGo, so that a
 * test can look at the town while the finger is down. Popups take time to slide, hence the waits
 * between a tap and its check.
 */
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Tests/OasisTest.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// The popup tests count on exactly 1000 wood: one upgrade of the grove for 60 has to leave 940.
const ByName Rich{{"Wood", 1000}, {"Dates", 1000}};
constexpr const char* UpgradePopup = "ZiviVevuzerUI/_upgradeBuildingPopup";
constexpr const char* OnTheMenu = "_buildMenu/Cards";

CameraDrag& Panning()
{
    // Must also find the component while it is disabled, since a test asserts that IsEnabled() is
    // false in the middle of a drag. It is looked up at each call because each test starts a shell
    // of its own.
    return *FindInScenes<CameraDrag>(Search::Active);
}

// Finds the button even if a finger could not tap it, for example while its popup closes.
Button& ButtonAt(const char* path)
{
    return *UISystem::Find(path)->Get<Button>();
}

Vector2 Pixel(const Spot& spot)
{
    // Takes whatever converts to a Spot, such as a path in the UI or a point of the town. The
    // obstacle that Look() also reports is ignored, so something else may cover this pixel.
    return spot.Look().Pixel;
}

// A town whose player is rich, with the build menu open.
struct BuilderTest : OasisTest
{
    explicit BuilderTest(const std::vector<std::string>& rows, const ByName& levels = {})
        : OasisTest(TownRecord(rows, Rich, levels))
    {
        Tap(BuildButton);
        // Gives the menu time to slide in before a test taps its cards.
        Advance(0.5);
    }

    // Lets no time pass, so that events posted in a row arrive within one frame. The tap in the
    // first test depends on this.
    void Post(InputEvent event) { GetEngine().Get<Input>().Post(std::move(event)); }

    // Drags along the way, and leaves the finger down.
    void Carry(Vector2 from, const std::vector<Vector2>& way)
    {
        Post(FingerDown{0, from});
        for (const Vector2& pixel : way)
        {
            // The finger rests at each point for 0.1 seconds, so that the game sees the whole way
            // and not just its end.
            Post(FingerMove{0, pixel});
            Advance(0.1);
        }
    }

    void LetGo(Vector2 pixel)
    {
        // Lifts the finger that Carry has put down, so both must use the identifier 0. The wait
        // lets the block settle, since tests compare its exact position afterwards.
        Post(FingerUp{0, pixel});
        Advance(0.6);
    }
};

TEST(ZiviVevuzerBuilding, OnlyOpenGroundAndRoofsThatCarryTheKindAreBuiltOn)
{
    const struct
    {
        const char* Kind;
        const char* Place;
        Vector3Int Cell;
        std::optional<int> Storey; // where the kind is built, if at all
    } cases[] = {{"Clay Hut", "on the town hall", {0, 0, 0}, {}}, {"Clay Hut", "on open ground", {0, 0, -1}, 0},
                 {"Clay Hut", "on a house", {1, 0, 0}, 1},        {"Clay Hut", "on two houses", {1, 2, 0}, 2},
                 {"Date Grove", "behind houses", {1, 0, 1}, 0},   {"Clay Hut", "on locked ground", {-1, 0, 3}, {}},
                 {"Date Grove", "below houses", {1, 0, 0}, {}},   {"Date Grove", "on open ground", {-1, 0, -1}, 0}};
    // The cases share one town and depend on their order: the third puts a hut on the house at x =
    // 1, and the fourth needs that second storey to build at storey 2.
    BuilderTest game{{"WH1"}};
    for (const auto& [kind, place, cell, storey] : cases)
    {
        SCOPED_TRACE(testing::Message() << kind << " " << place);
        const int before = game.Count(kind);
        // Drops the card of the case before, so that each case picks its own.
        game.Tap("_buildMenu/_editModeButton");
        game.TapCard(kind);
        // A tap within one frame, so that only the end of the touch can find the cell.
        const Vector2 pixel = Pixel(game.Town().Blocks().PositionOf(cell) - Axis::Up * 0.5f);
        game.Post(FingerDown{0, pixel});
        game.LetGo(pixel);

        // Without a storey has_value() adds 0, so a refused tap must leave the count as it was.
        ASSERT_EQ(game.Count(kind), before + storey.has_value());
        if (storey)
        {
            // The cell is where the finger points and the storey is where the block lands: the
            // third case points at height 0 and expects storey 1. The new block is looked for at
            // the end of the record.
            EXPECT_EQ(game.SavedRecord().Blocks->back(), (ZiviVevuzerBlockData{{cell.x, *storey, cell.z}, kind}));
        }
    }
}

TEST(ZiviVevuzerBuilding, TheLastPlotIsKeptForAHutThatTheTownHallNeeds)
{
    // The one gap in this map is the cell to the right of the town hall, which is (1, 0, 0).
    BuilderTest game{{"GGGGG", "GGGGG", "GWH.G", "GGGGG", "GGGGG"}};
    constexpr Vector3Int lastPlot{1, 0, 0};
    game.TapCard("Woodcutter");
    game.Hold(game.FloorOf(lastPlot), 0.4);
    game.Advance(0.5);
    // This one is the W of the map, so the held finger has added none.
    EXPECT_EQ(game.Count("Woodcutter"), 1);
    EXPECT_EQ(game.TextOf("ToastUI/_toast"), "The Town Hall needs room for a Clay Hut");
    game.Build("Clay Hut", lastPlot);
}

TEST(ZiviVevuzerBuilding, OnFullLandThePlayerHearsHowToMakeRoom)
{
    BuilderTest game{{"WWWWW", "WWWWW", "WWHWW", "WWWWW", "WWWW2"}};
    // This cell is taken: the woodcutter in the middle of the last row stands there.
    constexpr Vector3Int plot{0, 0, -2};
    game.TapCard("Clay Hut");
    EXPECT_EQ(game.TextOf("_buildMenu/_buildModeInfo"), "Tap a green plot or a home");
    game.TapCard("Date Grove");
    game.Hold(game.FloorOf(plot), 0.4);
    game.Advance(0.5);
    EXPECT_EQ(game.TextOf("ToastUI/_toast"), "All land is full.\nDrag a building onto a house!");

    const Vector2 house = game.PixelOf(game.At(2, -2, 1));
    // Lifts that woodcutter onto the tower of two houses in the corner. This empties its cell,
    // where the grove is then built.
    game.Carry(game.PixelOf(game.At(plot.x, plot.z)), {house});
    game.LetGo(house);
    game.Build("Date Grove", plot);
}

TEST(ZiviVevuzerBuilding, TheLastPlotsAreOpenToAFieldAndToEachKindThatTheTownHallNeeds)
{
    // Wells fill the 11 by 11 cells except in the middle row, with the town hall at x = 0, a
    // woodcutter at x = 1 and gaps at x = -1 and x = 2.
    std::vector<std::string> rows(11, "OOOOOOOOOOO");
    rows[5] = "OOOO.HW.OOO";
    BuilderTest game{rows, {{"Town Hall", 1}}};
    game.Build("Melon Field", {-1, 0, 0});
    game.Build("Quarry", {2, 0, 0}); // another woodcutter is lacking too
}

TEST(ZiviVevuzerBuilding, NoPlotIsKeptWhileTheTownHallOpensNewLand)
{
    BuilderTest game{{"OOOOO", "OOOOO", "OWH.O", "O2OOO", "OOOOO"}};
    // Comes before the build, because the case is a town hall already on its way to the next level
    // when the single gap, at x = 1, is filled.
    game.Town().UpgradeBuilding(game.First("Town Hall"));
    game.Build("Date Grove", {1, 0, 0});
}

TEST(ZiviVevuzerBuilding, AHouseChoosesItsChimneyWhereverItIsPutDownAndKeepsIt)
{
    OasisTest game{TownRecord({"W.1"})};
    Shared::TownHouse& house = *game.At(1, 0).House;
    const Node& chimney = *house.GetNode().FindBelow("_chimney");
    const int moves = 40;
    int chimneys = 0;
    for (int i = 0; i < moves; ++i)
    {
        // Marks the house as newly put down, which lets the next check draw its chimney again. The
        // second check below runs without this mark and so must keep the result.
        house.SetNewAsNewBlock();
        game.Town().Blocks().CheckHouseBlocks();
        const bool hasChimney = chimney.IsSelfActive();
        chimneys += hasChimney;
        game.Town().Blocks().CheckHouseBlocks(); // as after every change of the town
        EXPECT_EQ(chimney.IsSelfActive(), hasChimney);
    }
    // With a chance of 28 %, 40 moves give about 11 chimneys. From 1 to 19 pass; none at all has a
    // probability of 0.72 to the power of 40, about two in a million.
    EXPECT_GT(chimneys, 0);
    EXPECT_LT(chimneys, moves / 2) << "the chance is 28 %";
}

TEST(ZiviVevuzerBuilding, FreePlotsAreMarkedWhileACardIsPicked)
{
    BuilderTest game{{"WH2", "p.."}};
    const auto expectMarks = [&](bool isPicked)
    {
        for (const Ref<ZiviVevuzerGroundSpace>& space : game.Town().Ground().Spaces())
        {
            // A plot below a house counts as taken here and gets no mark, although a hut could go
            // on its roof.
            const bool isFree = !space->Locked() && !game.Town().Blocks().GetBlock(space->Coordinates);
            ASSERT_EQ(space->GetNode().FindBelow("_freeMark")->IsSelfActive(), isPicked && isFree);
        }
    };
    expectMarks(false);
    game.TapCard("Clay Hut");
    expectMarks(true);

    // The card stays picked from here on, so the marks have to follow the town by themselves:
    // first the plot of the palm becomes free, then the upgrade opens new land.
    game.Town().Blocks().RemoveBlock(game.First("Palm"));
    expectMarks(true);
    const int open = game.OpenSpaces();
    game.Town().UpgradeBuilding(game.First("Town Hall"));
    ASSERT_TRUE(game.AdvanceUntil([&] { return game.OpenSpaces() > open; }, 15));
    expectMarks(true);

    game.Tap("_buildMenu/_editModeButton");
    expectMarks(false);
}

TEST(ZiviVevuzerBuilding, ADraggedBlockLandsOnTopOfAStackAndGoesHomeFromWhereItMayNotStand)
{
    BuilderTest game{{"W.H", "...", "2.G"}};
    ZiviVevuzerBlock& grove = game.At(1, -1);
    const Vector3 home = grove.GetNode().Position();
    const Vector2 free = Pixel(game.FloorOf({0, 0, -2}));
    const Vector2 townHall = game.PixelOf(game.First("Town Hall"));
    const Vector2 lockedGround = Pixel(game.FloorOf({-1, 0, 4}));

    for (const Vector2& forbidden : {townHall, lockedGround})
    {
        // The way leads over free ground first, so the cursor has to turn negative and the grove
        // has to come back from a place where it could have stood. The cursor is checked before
        // the finger lifts.
        game.Carry(game.PixelOf(grove), {free, forbidden});
        EXPECT_TRUE(FindNode("_cursorNegative")->IsActive());
        game.LetGo(forbidden);
        EXPECT_EQ(grove.GetNode().Position(), home);
    }

    const Vector2 footOfTower = game.PixelOf(game.At(-1, -1));
    // The finger points at the lowest house of the tower, yet the grove has to land at height 2,
    // above both houses.
    game.Carry(game.PixelOf(grove), {free, footOfTower});
    game.LetGo(footOfTower);
    EXPECT_EQ(game.SavedRecord().Blocks->back().Coordinates, Vector3Int(-1, 2, -1)) << "on top of two houses";
}

TEST(ZiviVevuzerBuilding, AHouseStaysOnSupportsWhenTheOneBelowItIsDraggedAway)
{
    BuilderTest game{{"W.H", "...", "3.."}};
    const Vector2 lowestHouse = game.PixelOf(game.At(-1, -1));
    // The middle one of three houses. Its place is noted before the drag, since it must neither
    // fall when the lowest house leaves nor after that house has been put down.
    const Node& secondHouse = game.At(-1, -1, 1).GetNode();
    const Vector3 place = secondHouse.Position();
    const Vector2 free = Pixel(game.FloorOf({0, 0, -2}));

    game.Carry(lowestHouse, {free});
    EXPECT_TRUE(secondHouse.FindBelow("Support"));
    game.LetGo(free);
    EXPECT_EQ(secondHouse.Position(), place);
    EXPECT_TRUE(secondHouse.FindBelow("Support"));
}

TEST(ZiviVevuzerBuilding, AHouseCanBeDraggedAcrossAGroveOntoAnotherHouse)
{
    BuilderTest game{{"1..", "G..", "1WH"}};
    ZiviVevuzerBlock& house = game.At(-1, -1);
    const Vector2 other = game.PixelOf(game.At(-1, 1));
    // The grove lies at z = 0, between the houses at z = -1 and z = 1, so the finger crosses it
    // and must not lose the house there.
    game.Carry(game.PixelOf(house), {game.PixelOf(game.First("Date Grove")), other});
    game.LetGo(other);
    EXPECT_EQ(house.Coordinates, Vector3Int(-1, 1, 1));
}

TEST(ZiviVevuzerBuilding, ALiftOverTheMenuPutsTheBlockBackAndBuildsNothing)
{
    BuilderTest game{{"WH."}};
    ZiviVevuzerBlock& hall = game.First("Town Hall");
    const Vector3 home = hall.GetNode().Position();
    const Vector2 free = Pixel(game.FloorOf({1, 0, -1}));

    game.Carry(game.PixelOf(hall), {free, Pixel(OnTheMenu)});
    // Shows that the hall did follow the finger; otherwise finding it at home afterwards would
    // prove nothing.
    ASSERT_NE(hall.GetNode().Position(), home);
    game.LetGo(Pixel(OnTheMenu));
    EXPECT_EQ(hall.GetNode().Position(), home);
    // With its collider still off, the hall could not be found by later touches.
    EXPECT_TRUE(hall.Get<Collider>()->IsEnabled());

    game.TapCard("Clay Hut");
    // The same way with a picked card in place of a block: the view must hold still while the
    // finger is down, and the lift must hide the cursor and let the view be dragged again.
    game.Carry(free, {free, Pixel(OnTheMenu)});
    ASSERT_FALSE(Panning().IsEnabled());
    game.LetGo(Pixel(OnTheMenu));
    EXPECT_EQ(game.Count("Clay Hut"), 0);
    EXPECT_FALSE(FindNode("_cursor")->IsActive());
    EXPECT_TRUE(Panning().IsEnabled());
}

TEST(ZiviVevuzerBuilding, ASecondFingerTakesNoOtherBlock)
{
    BuilderTest game{{"WH."}};
    const Vector2 free = Pixel(game.FloorOf({1, 0, -1}));
    const Vector2 woodcutter = game.PixelOf(game.First("Woodcutter"));

    game.Carry(game.PixelOf(game.First("Town Hall")), {free});
    // The second finger taps while the first still holds the hall. If it took over the drag, the
    // hall would not reach the plot where the first one lifts.
    game.Post(FingerDown{1, woodcutter});
    game.Post(FingerUp{1, woodcutter});
    game.LetGo(free);

    EXPECT_EQ(game.First("Town Hall").GetNode().Position(), Vector3(1, 0, -1));
}

TEST(ZiviVevuzerPopups, TheMenuShowsTheFirstReadyCopyOfAKindOrElseOnlyItsFacts)
{
    BuilderTest game{{"WH."}};
    game.TapCard("Woodcutter", "_upgradeButton");
    game.Tap(game.AddVillagerButton);
    EXPECT_EQ(game.Works("Woodcutter").AssignedVillagers(), 1);
    EXPECT_EQ(game.TextOf("_buildingInfoPopup/_buildingInfoProductionTimeText"), "Every 8s");
    game.Upgrade();
    EXPECT_TRUE(game.PanelPart(game.First("Woodcutter"), "_timerParent").IsActive());
    EXPECT_EQ(game.TextOf("_buildMenu/Woodcutter/_nameText"), "Woodcutter Lv. 2");

    // The only woodcutter is being upgraded, and there is no grove yet.
    const Vector3 view{2, 0, 2};
    // Moves the view away from the town hall at the origin, so that a jump to a building would
    // show as a changed position.
    Panning().SetPosition(view);
    for (const char* kind : {"Woodcutter", "Date Grove"})
    {
        SCOPED_TRACE(kind);
        game.TapCard(kind, "_upgradeButton");
        game.Advance(0.5);
        EXPECT_TRUE(game.TextOf("_buildingInfoPopup/_title").ends_with(kind));
        EXPECT_FALSE(game.IsShown(game.AddVillagerButton));
        EXPECT_FALSE(ButtonAt(game.OpenUpgradeButton).IsInteractable());
        game.Tap(game.CloseInfoButton);
        game.Advance(0.6);
        EXPECT_EQ(Panning().GetNode().Position(), view) << "there was no building to look at";
    }
}

TEST(ZiviVevuzerPopups, ShowTheBuildingAsItStands)
{
    for (const auto& [level, stage] : {std::pair{0, "Stage1"}, {2, "Stage2"}, {5, "Stage3"}})
    {
        OasisTest game{TownRecord({"WH"}, {}, {{"Town Hall", level}})};
        game.TapBlock(game.First("Town Hall"));
        const Node& portrait = *FindNode("_portrait")->Get<ModelView>()->Model();
        const auto stages = portrait.Children();
        // An ASSERT, because front() below needs at least one child. Exactly one also means that
        // the portrait holds no stage of another level.
        ASSERT_EQ(stages.size(), 1u);
        EXPECT_TRUE(stages.front()->Name().starts_with(stage)) << stages.front()->Name();
        EXPECT_TRUE(stages.front()->IsActive());
    }
}

TEST(ZiviVevuzerPopups, AnUpgradeCanBeBoughtAsSoonAsTheWoodIsThere)
{
    constexpr int price = 45;
    OasisTest game{TownRecord({"W.p", "...", "..H"}, {{"Wood", price - 1}})};
    game.TapBlock(game.First("Woodcutter"));
    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    EXPECT_FALSE(ButtonAt(game.UpgradeButton).IsInteractable());

    // Raises the wood from 44 to 45, so the price is met exactly. The popup stays open meanwhile,
    // and its button has to follow the stock without being opened again.
    game.Town().AddResource({game.Resource("Wood"), 1});
    game.Town().UpdateResourceUI();
    game.Advance(0.1);
    EXPECT_TRUE(ButtonAt(game.UpgradeButton).IsInteractable());
}

TEST(ZiviVevuzerPopups, EachActsOnTheBuildingThatItShowsAndAClosingOneOnNone)
{
    OasisTest game{TownRecord({".G.", "W..", "..H"}, Rich)};
    game.TapBlock(game.First("Woodcutter"));
    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    game.Tap(game.PixelOf(game.First("Date Grove")));
    // Clicked directly, since a finger may no longer reach a popup that is closing. It must buy
    // neither for the woodcutter nor for the grove.
    ButtonAt(game.UpgradeButton).Click();
    EXPECT_EQ(game.Stock("Wood"), 1000) << "it has given way to the grove's";
    game.Advance(0.6);
    EXPECT_FALSE(game.IsShown(UpgradePopup));

    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    ButtonAt(game.UpgradeButton).Click();
    // No time passes between the two clicks, so the popup is still there for the second, which
    // must not buy another level.
    ButtonAt(game.UpgradeButton).Click();
    EXPECT_EQ(game.Level("Woodcutter"), 0);
    EXPECT_EQ(game.Level("Date Grove"), 1);
    EXPECT_EQ(game.Stock("Wood"), 1000 - 60) << "one upgrade of the grove";

    game.Advance(0.6);
    game.TapBlock(game.First("Woodcutter"));
    game.Advance(0.5);
    // Closes the popup and presses its other button in the same moment. The closing one must not
    // open the upgrade any more.
    ButtonAt(game.CloseInfoButton).Click();
    ButtonAt(game.OpenUpgradeButton).Click();
    game.Advance(0.5);
    EXPECT_FALSE(game.IsShown(UpgradePopup));
}

TEST(ZiviVevuzerPopups, KeepTheViewCloseOnlyWhileTheyShowABuilding)
{
    const auto angle = [] { return Camera::Main()->Lens().FieldOfView; };
    OasisTest game{TownRecord({".G.", "W..", "..H"}, Rich)};
    const float wide = angle();

    game.TapBlock(game.First("Woodcutter"));
    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    const float close = angle();
    EXPECT_LT(close, wide);
    game.Tap(game.PixelOf(game.First("Date Grove")));
    game.Advance(0.6);
    // Going from one building to the next must end at the very same angle, neither wider nor
    // closer still.
    EXPECT_EQ(angle(), close);

    // In a wide window, the button can be tapped beside the popup.
    ButtonAt(game.BuildButton).Click();
    game.Advance(0.6);
    EXPECT_EQ(angle(), wide);
}

TEST(ZiviVevuzerPopups, ATapOnASignOpensItsBuildingInPlaceOfTheOverview)
{
    OasisTest game{TownRecord({"p..", ".W.", "..H"}, Rich)};
    game.Tap(game.WorkersButton);
    game.Advance(2);
    // The palm lies behind the sign. The tap must stop at the sign, or it would also send one of
    // the two villagers to the palm.
    game.Tap(game.PanelPart(game.First("Woodcutter"), "_needVillagersIndicator").Get<UIElement>()->ScreenCenter());
    game.Advance(0.6);
    EXPECT_EQ(game.TextOf("_buildingInfoPopup/_title"), "Lv. 1 Woodcutter");
    EXPECT_FALSE(game.IsShown(game.CloseWorkersButton));
    EXPECT_EQ(game.Town().Villagers().IdleCount(), Everybody) << "nobody goes to the palm behind it";
}

TEST(ZiviVevuzerPopups, ATapOnASignOpensItsBuildingInPlaceOfTheBuildMenu)
{
    BuilderTest game{{"WH"}};
    game.Advance(2);
    game.Tap(game.PanelPart(game.First("Woodcutter"), "_needVillagersIndicator").Get<UIElement>()->ScreenCenter());
    game.Advance(0.6);
    EXPECT_EQ(game.TextOf("_buildingInfoPopup/_title"), "Lv. 1 Woodcutter");
    game.Tap(game.CloseInfoButton);
    // The menu has merely given way: it must return once the popup closes, without a tap on the
    // build button.
    game.AwaitShown(game.CloseMenuButton);
}

TEST(ZiviVevuzerPopups, TheMenuGivesWayToAPopupAndBuildsNothingUnseen)
{
    BuilderTest game{{"WH."}};
    game.TapCard("Date Grove");
    game.TapCard("Clay Hut", "_upgradeButton");
    game.Advance(0.6);
    EXPECT_FALSE(game.IsShown(game.CloseMenuButton));
    EXPECT_FALSE(game.IsShown(game.OpenUpgradeButton)) << "a hut has no levels";
    // The card of the grove was picked before the popup hid the menu. Holding open ground must not
    // act on that choice until the menu is back.
    game.Hold(game.FloorOf({1, 0, 1}), 0.4);
    EXPECT_EQ(game.Count("Date Grove"), 0);

    game.Tap(game.CloseInfoButton);
    game.Build("Date Grove", {1, 0, 1});
}

TEST(ZiviVevuzerPopups, TheWheelZoomsOverTheTownButNotOverTheMenu)
{
    BuilderTest game{{"WH."}};
    game.Advance(0.5);
    const auto zoomsAt = [&](Vector2 pixel)
    {
        const float before = Panning().Distance();
        game.GetEngine().Get<Input>().Post(WheelTurn{pixel, {0, -1}});
        game.Advance(0.1);
        return Panning().Distance() != before;
    };
    // The menu comes first, so that its answer cannot be mixed up with a zoom that was started
    // over the town.
    EXPECT_FALSE(zoomsAt(UISystem::Find("_buildMenu/Cards")->ScreenCenter()));
    EXPECT_TRUE(zoomsAt(Spot::MiddleOfScreen().Look().Pixel));
}

TEST(ZiviVevuzerPopups, OneThatIsOpenedWhileItSlidesAwayStays)
{
    BuilderTest game{{"WH."}};
    ButtonAt(game.CloseMenuButton).Click();
    game.Advance(0.1);
    ButtonAt(game.BuildButton).Click();
    // Long enough for the interrupted slide to have ended, which must not hide the menu after it
    // was opened again.
    game.Advance(1);
    EXPECT_TRUE(game.IsShown(game.CloseMenuButton));
}

TEST(ZiviVevuzerPopups, TheUpgradeListsWhatItTakesAndBringsUntilTheLastLevel)
{
    OasisTest game{TownRecord({"1..", "WH.", "..."}, {{"Wood", 50}}, {{"Woodcutter", 3}})};
    game.TapBlock(game.First("Town Hall"));
    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    const Node& rewards = *FindNode("_rewardsList");
    EXPECT_EQ(rewards.ChildCount(), 4) << "land, and three kinds";
    EXPECT_EQ(game.TextOf("_upgradeBuildingPopup/NeededBuilding"), "2 X Clay Hut Level 1");
    EXPECT_TRUE(game.IsShown("_upgradeBuildingPopup/NeededBuilding/_insufficentIcon"));
    EXPECT_EQ(game.TextOf("_upgradeBuildingPopup/Wood"), "50 / 40");
    EXPECT_TRUE(game.IsShown("_upgradeBuildingPopup/Wood/_sufficentIcon"));
    // The wood would do, with 50 for a price of 40, but one of two huts is missing, and a single
    // unmet demand blocks the button.
    EXPECT_FALSE(ButtonAt(game.UpgradeButton).IsInteractable());
    game.Tap("_upgradeBuildingPopup/_dismissButton");

    game.Tap(game.BuildButton);
    game.TapCard("Woodcutter", "_upgradeButton");
    game.Tap(game.OpenUpgradeButton);
    game.Advance(0.6);
    EXPECT_TRUE(game.IsShown("_upgradeBuildingPopup/_upgradeBuildingPopupMaxLevelNote"));
    // This is the same list that held four rewards for the town hall, so it must have been emptied
    // and not merely added to.
    EXPECT_EQ(rewards.ChildCount(), 0);
    EXPECT_FALSE(ButtonAt(game.UpgradeButton).IsInteractable());
}

TEST(ZiviVevuzerPopups, ACardNamesTheFirstBuildingThatItsKindRequires)
{
    OasisTest game{{}, {.Assets = R"({"key": "ZiviVevuzer/Well", "template": {"base": "ZiviVevuzer/Block",
        "ZiviVevuzerBlock": {"blockName": "Well", "levelDetails": [{"RequiredBuildings": [
            {"Block": "ZiviVevuzer/Woodcutter", "Level": 1, "Amount": 9}]}]}}})"}};
    game.Tap(game.BuildButton);
    // Levels count from 0 in the data and from 1 on the screen, so the required level 1 reads as
    // "Lv 2".
    EXPECT_EQ(game.TextOf("_buildMenu/Well/_lockedMessage"), "Requires Woodcutter Lv 2");
    EXPECT_FALSE(ButtonAt("_buildMenu/Well/_buildButton").IsInteractable());

    constexpr int price = 45;
    game.Town().AddResource({game.Resource("Wood"), price - game.Stock("Wood")});
    game.Town().UpgradeBuilding(game.First("Woodcutter"));
    // No time has passed since the upgrade was started, so the new level counts at once. Nine
    // copies are asked for, yet one at level 1 opens the card.
    EXPECT_TRUE(ButtonAt("_buildMenu/Well/_buildButton").IsInteractable()) << "one copy is enough";
}

TEST(ZiviVevuzerTools, NumberTheGroundAndTidyTheBlocks)
{
    OasisTest game{TownRecord({"WHO"})};
    ZiviVevuzerGroundSpace& space = *game.Town().Ground().SpaceBelow({2, 0, -1});
    const auto& label = *space.GetNode().GetBelow<WorldText>(Search::All);
    space.DecreaseUnlockLevel(); // stays at 0
    space.IncreaseUnlockLevel();
    EXPECT_EQ(space.GetNode().Name(), "Ground Space 1 (2, 0, -1)");
    EXPECT_TRUE(label.IsActive() && label.Text() == "1");
    ZiviVevuzerGroundSpace::HideUnlockLevelNumbers();
    EXPECT_FALSE(label.IsActive());

    ZiviVevuzerBlock& well = game.First("Well");
    well.Move({2.3f, 0, 0.8f}, /*jump=*/true);
    // The jump has to end before the block is aligned, which goes by its position: 2.3 becomes 2
    // and 0.8 becomes 1.
    game.Advance(1);
    well.AlignBlockToGrid();
    EXPECT_EQ(well.Coordinates, Vector3Int(2, 0, 1));
    // Nearest to this point is the cell (0, 0, 0) of the town hall. Of the two blocks in one cell
    // the well must go and the hall must stay.
    well.GetNode().SetPosition({0.2f, 0, -0.4f});
    game.Town().Blocks().RemoveBlockOnSameCoordinates();
    EXPECT_EQ(game.Count("Well"), 0);
    EXPECT_EQ(game.Count("Town Hall"), 1);
}
}
}
