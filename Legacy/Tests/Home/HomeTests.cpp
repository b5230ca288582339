/*
 * Plays the home scene as a player would and checks the plot, the screen and the player's files
 * afterwards. Most tests build a `Village`, which starts the scene with a purse of gems or a saved
 * plot, and then alternate between input and `Advance`, because a tap, a fade or a walk shows its
 * result only once game time has passed. The grid, the manager and the user interface are reached
 * through static access, so a game has to be running first. What was saved is judged by reading
 * the written file back, not by looking at the objects in memory.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Files/Files.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Spot.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Engine/Testing/TestSession.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/ControlModes.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/HomeData.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/ItemPlacer.h"
#include "Legacy/Scripts/Home/Offers.h"
#include "Legacy/Scripts/Home/Resources.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Legacy/Scripts/Scenes/ChangeScene.h"
#include "Legacy/Scripts/World/CurveOffset.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
namespace
{
constexpr const char* HomeScene = "Scenes/Home Legacy";
constexpr std::size_t CellsOfVillage = 12 * 18;
constexpr int StartGems = 500;
constexpr int PriceOfAreaA = 10;
constexpr int PriceOfSummon = 15;

// Places for the hero.
constexpr Vector3 OnLawn{6, 0, 3};
constexpr Vector3 FarFromStands{6, 0, -6};
constexpr Vector3 AtFirstStand{1, 0, -0.5f}; // near enough to gather the apples of a stand on cell (0, 0)

// The middle of a bench on cell (5, 2), as it is put there and after a quarter turn.
constexpr Vector3 BenchAcross{6, 0, 2.5f};
// Unturned, the bench covers x 5 to 7 and z 2 to 3, so its middle is (6, 2.5). Turned, it covers x
// 5 to 6 and z 2 to 4, which gives (5.5, 3).
constexpr Vector3 BenchAlong{5.5f, 0, 3};

// Doubled braces are literal ones for `fmt`, so `PurseWith(14)` gives a GameData.json that holds
// {"gems": 14}.
PlayersFiles PurseWith(int gems)
{
    return {{"GameData.json", fmt::format(R"({{"gems": {}}})", gems)}};
}

// A running home scene with shortcuts to its parts. The shortcuts dereference what they find
// without a check, so they can only be used while a scene with a grid is loaded.
class Village : public PrototypeTest
{
public:
    // Files that are passed in replace the default purse and are not added to it: a village made
    // from `PlotWith` gets no GameData.json, so its tests cannot count on `StartGems`.
    explicit Village(const PlayersFiles& files = PurseWith(StartGems)) : PrototypeTest(HomeScene, files) {}

    static GridManager& Plot() { return *GridManager::Instance(); }
    static Cell& CellAt(int x, int y) { return *Plot().GetCell({x, y, 0}); }
    // Places the item straight through the grid, without the bar or a finger. The prefix is added
    // here, so "Bench" is looked up as "Item Bench".
    static Item& Put(const std::string& name, int x, int y)
    {
        return Plot().CreateItem(Plot().FindItem("Item " + name), CellAt(x, y));
    }
    // Presses the button directly, with no touch and no frame in between. Two calls in a row
    // therefore both arrive before the game has had time to react to the first.
    static void Click(const char* path) { UISystem::Find(path)->Get<Button>()->Click(); }
    // How many visible shapes have this name.
    static int Count(std::string_view name)
    {
        return static_cast<int>(std::ranges::count(FindAllInScenes<Renderer>(Search::Active), name,
                                                   [](const Renderer* one) { return one->GetNode().Name(); }));
    }

    // The hero is moved first, so that tests which use the bar start from the same known place.
    // The second that follows gives the bar time to open.
    void OpenBar()
    {
        PutHero(OnLawn);
        Tap("Hud/_toggleButton");
        Advance(1);
    }

    // Puts an item on cell (5, 2) and taps it, which opens its bubble and the buttons that turn it.
    const Item& PutAndTouch(const std::string& name)
    {
        OpenBar();
        const Item& item = Put(name, 5, 2);
        Advance(0.1);
        // This point lies inside cell (5, 2), which spans x 5 to 6 and z 2 to 3, so it hits an
        // item put there whatever its size.
        Tap(Vector3(5.5f, 0, 2.4f));
        Advance(0.5);
        return item;
    }

    // Moves the finger that `Press` has left on the screen.
    void MoveFingerTo(const Spot& spot)
    {
        // The id is taken from the finger that is down, so the move belongs to the same touch.
        // `at(0)` fails if no finger is down, which is why `Press` has to come first.
        Input& input = GetEngine().Get<Input>();
        input.Post(FingerMove{input.Fingers().at(0).Id, spot.Look().Pixel});
        Advance(0.1);
    }

    // Reads the file as it was last written, so a change on the plot shows up here only after
    // something has saved it.
    HomeData Saved() const { return Record<HomeData>("HomeState.json"); }
};

// A saved plot of three by three open cells. `first` adds members to cell (0, 0), and `time` is when the scene ended.
PlayersFiles PlotWith(std::string_view first, std::string_view time = "", std::string_view inventory = "")
{
    std::string cells = fmt::format(R"({{"coordinates": [0, 0, 0], {}}})", first);
    // Starts at 1 because cell (0, 0) is already written above. The cells follow row by row: 3
    // gives (0, 1) and 5 gives (2, 1).
    for (int i = 1; i < 9; ++i)
    {
        cells += fmt::format(R"(, {{"coordinates": [{}, {}, 0]}})", i % 3, i / 3);
    }
    // `inventory` is pasted between the brackets as it is, so it has to be valid JSON: nothing, or
    // objects separated by commas.
    return {{"HomeState.json", fmt::format(R"({{"gridData": [{}], "lastPlayTimeString": "{}", "itemInventory": [{}]}})",
                                           cells, time, inventory)}};
}
}

TEST(HomePlay, ThePlayThroughComesToItsEnd)
{
    GameTest game{HomeScene};
    PlayThrough::Find(HomeScene)->Play(game);
}

// Three ways to hold no plot: text that is not JSON, a grid without cells, and a cell at the
// greatest 32-bit number, from which no sensible size can be reckoned. In each case the village
// begins with its own grid, and the text is kept unchanged beside the save.
TEST(HomeSaves, WhatHoldsNoPlotIsSetAside)
{
    for (const char* text : {"{", R"({"gridData": []})", R"({"gridData": [{"coordinates": [2147483647, 0, 0]}]})"})
    {
        SCOPED_TRACE(text);
        // The game begins in an empty scene so that the error can be announced as expected before
        // the home scene reads the file.
        GameTest game{"Empty", {}, {{"HomeState.json", text}}};
        game.ExpectError("HomeState.json is kept as");
        Node::Create("Door").Add<ChangeScene>().LoadSceneByName(HomeScene);
        game.Advance(0.2);
        EXPECT_EQ(Village::Plot().Cells().size(), CellsOfVillage);
        EXPECT_EQ(game.SavedFiles().at("HomeState.json.bad"), text);
    }
}

// A rotation of -3 is the same as 1, since -3 + 4 = 1, whereas the C++ operator % alone would
// leave -3. One quarter turn makes the bench cover (0, 0) and (0, 1) but not (1, 0).
TEST(HomeSaves, RotationsAreReadModuloFourAndAnItemIsSavedOnItsParentCellAlone)
{
    Village village{PlotWith(R"("itemID": "Item Bench", "rotationIndex": -3)")};
    EXPECT_EQ(village.CellAt(0, 1).Occupant, village.CellAt(0, 0).Occupant);
    EXPECT_FALSE(village.CellAt(1, 0).Occupant);

    village.Plot().SaveHomeState();
    EXPECT_EQ(village.Saved().gridData[0].rotationIndex, 1);
    // If covered cells were saved with the item as well, one bench would come back as two. Index 3
    // is the first cell of the second row.
    EXPECT_EQ(village.Saved().gridData[3].itemID, "") << "cell (0, 1), which the bench covers too";
}

// The saved count is first brought into range, then one apple is added if there is room: 3 becomes
// 4, and -7 becomes 0 and then 1. The greatest int has to be cut to 27 before anything is added,
// as adding to it would overflow. A time that cannot be read or lies ahead adds nothing.
TEST(HomeSaves, CountsStayWithinTheirCapAndOnlyAPastTimeIsTimeAway)
{
    constexpr int mostApples = 27;
    const struct
    {
        const char* Name;
        int Saved;
        const char* Time;
        int Expected; // with the apple that is there at once, if there is room
    } cases[] = {
        {"no time", 3, "", 4},
        {"a number below 0, and a text that is no time", -7, "yesterday", 1},
        {"more than the stand holds", 2147483647, "", mostApples},
        {"a time in the future", 3, "9000-01-01T00:00:00Z", 4},
        {"a very long time away", 3, "0002-01-01T00:00:00Z", mostApples},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Village village{PlotWith(fmt::format(R"("itemID": "Item Apple Stand", "resourceCount": {})", c.Saved), c.Time)};
        EXPECT_EQ(village.The<ResourceStorage>().ResourceCount(), c.Expected);
        // The number and the list of apples are kept apart, so both are checked against the same
        // value.
        EXPECT_EQ(std::ssize(village.The<ResourceStorage>().Resources()), c.Expected);
    }
}

// A save in the middle of play must not start the time away, or the player would be rewarded for
// time he spent in the game. Only the save made when the scene ends sets the time from which it is
// counted.
TEST(HomeSaves, OnlyTheSaveAtTheEndCountsTimeAway)
{
    Village village;
    const DateTime later = village.GetEngine().GetClock().UtcNow() + TimeSpan::FromSeconds(3600);
    village.Plot().SaveHomeState();
    EXPECT_EQ(village.Saved().SecondsAway(later), 0);

    village.Restart();
    // `later` was reckoned before the restart, so the scene ends slightly after the moment it is
    // based on. The margin of one second covers that.
    EXPECT_NEAR(village.Saved().SecondsAway(later), 3600, 1);
    EXPECT_EQ(village.Saved().gridData.size(), CellsOfVillage);
}

TEST(HomeSaves, ALayoutIsWrittenApartFromThePlayersFilesAndComesBack)
{
    constexpr bool asProgress = false; // but as a layout
    constexpr int quarterTurns = 1;
    Village village;
    const TemporaryFolder folder;
    // `Layouts()` returns a reference to the place where layouts are kept, and assigning to it
    // sends them to the temporary folder from here on.
    SaveSystem::Layouts() = Files(folder.Path());
    GridManager& plot = village.Plot();
    plot.CreateItem(plot.FindItem("Item Bench"), village.CellAt(5, 2), quarterTurns);
    plot.SaveLevel("Garden", asProgress);
    EXPECT_EQ(Files(folder.Path()).List(), std::vector<std::string>{"Garden.json"});
    EXPECT_FALSE(village.SavedFiles().contains("Garden.json"));

    // Replaces the 216 cells of the village by a grid of 63. Without this step the size checked
    // after loading "Garden" would be right even if nothing had been loaded.
    plot.CreateGrid();
    plot.CreateLevelFromData("Park", asProgress);
    EXPECT_EQ(plot.Cells().size(), 7u * 9) << "there is no such layout, so the new grid stays";

    plot.CreateLevelFromData("Garden", asProgress);
    EXPECT_EQ(plot.Cells().size(), CellsOfVillage);
    EXPECT_EQ(village.CellAt(0, 17).UnlockID, "C");
    // Stops the test here if the cell is empty, because the next line dereferences the occupant.
    ASSERT_TRUE(village.CellAt(5, 3).Occupant) << "the turned bench covers this cell too";
    EXPECT_EQ(village.CellAt(5, 3).Occupant->Name(), "Item Bench");
}

// Zero columns by three rows leave no slot for an apple, and a generation time of 0 leaves no
// interval to divide by. Both are refused when the asset is loaded, before any storage is at work.
TEST(HomeSaves, AStorageWithoutSlotsOrTimeIsAFaultOfItsAsset)
{
    for (const char* fields : {R"({"slotGrid": [0, 3]})", R"({"generationTime": 0})"})
    {
        SCOPED_TRACE(fields);
        GameTest game{"Empty"};
        const TemporaryFolder folder;
        // After `fmt` has halved the braces, the first file reads {"key": "Broken", "template":
        // {"ResourceStorage": {"slotGrid": [0, 3]}}}.
        Files(folder.Path())
            .Write("a.json", fmt::format(R"({{"key": "Broken", "template": {{"ResourceStorage": {}}}}})", fields));
        Assets::Current().AddFolder({folder.Path(), {"Legacy", "Engine"}});
        game.ExpectError("Broken: the ");
        const auto asset = Assets::Current().Load<Node>("Broken");
        // Loading goes on in the background, so its failure is known only after some game time.
        game.Advance(0.1);
        EXPECT_TRUE(asset.HasFailed());
    }
}

// Both clicks come before the next frame, so the second one arrives while the first purchase is
// still under way. The price is taken once: 500 - 10 = 490.
TEST(HomeOffers, AnAreaIsPaidOnceAndOpensThoseThatNeedIt)
{
    Village village;
    village.Click("Hud/Buy A");
    village.Click("Hud/Buy A");
    village.Advance(2);
    EXPECT_EQ(village.Gems(), StartGems - PriceOfAreaA);
    // The test asks for no save, so the purchase itself must have written the file.
    EXPECT_EQ(village.Saved().unlockedIDs, std::vector<std::string>{"A"});
    EXPECT_TRUE(UISystem::Find("Hud/Buy C")) << "needs A or B";
    EXPECT_FALSE(UISystem::Find("Hud/Buy D")) << "needs A and B";

    village.Click("Hud/Buy B");
    village.Advance(2);
    EXPECT_TRUE(UISystem::Find("Hud/Buy D"));
}

// A button that is invisible but still takes touches would let the player spend gems unawares. The
// display distance is changed instead of moving the hero, so the button stays at the same pixel.
TEST(HomeOffers, AButtonThatHasFadedLetsTouchesThrough)
{
    Village village;
    village.Advance(2.5);
    for (const char* path : {"Hud/Buy A", "Hud/Summon"})
    {
        const Node& button = UISystem::Find(path)->GetNode();
        village.Configure(*button.Get<FloatingButton>(), R"({"_displayDistance": 100})");
        village.Advance(0.5);
        const Vector2 pixel = button.Get<UIElement>()->ScreenCenter();
        // Shows that the button does take touches at this pixel while it is visible. Without that,
        // the later tap could miss it and the test would prove nothing.
        ASSERT_EQ(&UISystem::Current().HitTest(pixel)->GetNode(), &button);

        village.Configure(*button.Get<FloatingButton>(), R"({"_displayDistance": 5})");
        village.Advance(0.5);
        village.Tap(pixel);
        EXPECT_EQ(village.Gems(), StartGems);
    }
}

// The third case repeats the first, so the price has to come back after it has faded. Opacity is
// compared exactly, so the three seconds must be enough for the fade to reach 0 or 1.
TEST(HomeOffers, APriceFadesWhileAControlLiesOverIt)
{
    Village village;
    const UIElement& price = *UISystem::Find("Hud/Summon");
    const struct
    {
        float HeroZ; // the greater it is, the lower the machine is on the screen
        float Opacity;
    } cases[] = {{-5, 1}, {5.2f, 0}, {-5, 1}};
    for (const auto& c : cases)
    {
        village.PutHero({5.7f, 0, c.HeroZ});
        village.Advance(3);
        EXPECT_EQ(price.Get<UIGroup>()->Opacity(), c.Opacity) << c.HeroZ;
    }
}

// Closing with nothing open must do no harm, and a second summon in the same frame must not be
// charged: 500 - 15 = 485.
TEST(HomeOffers, APaidCompanionIsNeverLost)
{
    Village village;
    Gacha& machine = *FindNode("Machine")->Get<Gacha>();
    machine.Close();
    machine.Summon();
    machine.Summon();
    EXPECT_EQ(village.Gems(), StartGems - PriceOfSummon);

    // The game ends while the reward is being shown.
    village.Advance(1);
    // Ends the game before the reward is closed. Payment and companion must both be in the files
    // by now, or the player would lose one of them.
    village.Restart();
    EXPECT_EQ(village.Record<GameData>("GameData.json").companions.size(), 1u);
    EXPECT_EQ(village.Gems(), StartGems - PriceOfSummon);
}

// The check for "Shut" at the start of the second round is the one that matters: it fails if
// closing the reward leaves the lid open, and then the second summon would have nothing to open.
TEST(HomeOffers, TheMachinesLidOpensForEachSummon)
{
    Village village;
    Gacha& machine = *FindNode("Machine")->Get<Gacha>();
    for (int summon = 0; summon < 2; ++summon)
    {
        EXPECT_EQ(machine.Get<Animator>()->State(), "Shut");
        machine.Summon();
        village.Advance(1);
        EXPECT_EQ(machine.Get<Animator>()->State(), "Open");
        village.Tap("Reward/_closeGachaButton");
        village.Advance(1);
    }
}

// With 14 gems the player is one short of the price of 15, so he is shown the offer of more gems
// instead of a reward.
TEST(HomeOffers, ARefusedSummonDrawsNothingAndAChestOpensOnce)
{
    Village village{PurseWith(PriceOfSummon - 1)};
    FindNode("Machine")->Get<Gacha>()->Summon();
    village.Tap("Popup/_closeGetGemsButton");
    EXPECT_FALSE(village.IsShown("Reward/_closeGachaButton"));

    village.Put("Chest", 6, 2);
    village.Advance(2);
    village.Tap("Hud/Open");
    village.Tap("Reward/_closeGachaButton");
    village.Advance(0.1);
    EXPECT_FALSE(village.CellAt(6, 2).Occupant);
    EXPECT_FALSE(village.IsShown("Hud/Open"));
    EXPECT_EQ(village.Gems(), PriceOfSummon - 1) << "a chest costs nothing";
    // The one companion comes from the chest. Had the refused summon drawn one too, there would be
    // two.
    EXPECT_EQ(village.Record<GameData>("GameData.json").companions.size(), 1u);
}

TEST(HomeItems, ASprinklerHurriesOnTheNearestStandWithinTwoCells)
{
    Village village;
    const Item& near = village.Put("Apple Stand", 0, 0);
    const Item& other = village.Put("Apple Stand", 4, 2);
    // `CreateItem` returns a plain `Item`, and the cast of a reference throws if the template has
    // another type, so a wrong asset ends the test here.
    auto& booster = dynamic_cast<ResourceBooster&>(village.Put("Sprinkler", 2, 0));
    auto& tooFar = dynamic_cast<ResourceBooster&>(village.Put("Sprinkler", 8, 2));
    // Keeps the hero away from the stands, since he would gather the apples that are counted
    // below.
    village.PutHero(FarFromStands);
    // Initializes a stand again that is already in use. The sprinkler must still point to its
    // storage afterwards.
    village.CellAt(0, 0).Occupant->Initialize();
    EXPECT_EQ(booster.StorageToBoost(), near.Storage.Get());
    EXPECT_FALSE(tooFar.StorageToBoost());

    // After 6 s a stand without help holds 2 apples: the one that is there at once and one after 5
    // s. Only 50 boosts count, however much time is given: 50 x 2 s = 100 s, which is 20 apples
    // more, so about 22.
    booster.AddBoostByTime(1000).Forget();
    village.Advance(6);
    EXPECT_EQ(other.Storage->ResourceCount(), 2);
    EXPECT_NEAR(near.Storage->ResourceCount(), 2 + 20, 1)
        << "an apple takes 5 s, and the 50 boosts that count save 2 s each";
}

// The 20 saved apples and the one that is there at once make 21. One stays on the stand, so at
// least 20 reach the supply.
TEST(HomeItems, WhoComesNearGathersAllApplesButOne)
{
    Village village{PlotWith(R"("itemID": "Item Apple Stand", "resourceCount": 20)")};
    village.PutHero(AtFirstStand);
    village.Advance(1.2);
    EXPECT_EQ(village.The<ResourceStorage>().ResourceCount(), 1);
    EXPECT_GE(Manager::Instance()->Supply().Get(), 20);
}

// Three frames of 0.1 s have to take the stand from 21 apples to 14 or fewer. One apple per frame
// would leave 18, so several must be gathered in a long frame.
TEST(HomeItems, ASlowMachineMakesHimWaitNoLongerForApples)
{
    Village village{PlotWith(R"("itemID": "Item Apple Stand", "resourceCount": 20)")};
    village.GetEngine().GetClock().SetFrameTime(0.1);
    village.PutHero(AtFirstStand);
    village.Advance(0.3);
    EXPECT_LT(village.The<ResourceStorage>().ResourceCount(), 15);
}

TEST(HomeItems, WhatDoesNotFitIsMarkedRedAndGoesBackToTheBar)
{
    constexpr int cellsOfStand = 2 * 2;
    constexpr int itemsInBar = 8;
    constexpr int buttonWidth = 220;
    constexpr Vector3 borderOfLockedArea{6, 0, 6};
    Village village;
    village.OpenBar();
    village.Press("Bar/Button Item Apple Stand");
    village.MoveFingerTo(OnLawn);
    EXPECT_EQ(village.Count("Fits"), cellsOfStand);
    // Here the stand lies across the border, and all four of its cells turn red, not just those
    // beyond it.
    village.MoveFingerTo(borderOfLockedArea);
    EXPECT_EQ(village.Count("Fits"), 0);
    EXPECT_EQ(village.Count("FitsNot"), cellsOfStand);

    // Lifting the finger here must remove the markers, leave the cells free and return the stand
    // to the bar, which is then 8 x 220 = 1760 wide again.
    village.Lift();
    village.Advance(0.2);
    EXPECT_EQ(village.Count("FitsNot"), 0);
    EXPECT_FALSE(village.CellAt(5, 5).Occupant);
    EXPECT_EQ(std::ssize(village.Plot().ItemInventory()), itemsInBar);
    EXPECT_EQ(UISystem::Find("Bar/_itemList")->Size().x, itemsInBar * buttonWidth);
}

// A quarter turn would make the bench cover (5, 2) and (5, 3), but the radio stands on (5, 3).
// Size, rotation and position must all return to what they were, as each could be left behind
// alone.
TEST(HomeItems, ATurnIsTakenBackWhereThereIsNoRoom)
{
    Village village;
    village.Put("Radio", 5, 3);
    const Item& bench = village.PutAndTouch("Bench");
    EXPECT_EQ(village.TextOf("_infoBubble/_titleText"), "Bench");

    village.Tap("_buttonsFar/Right");
    village.Advance(1);
    EXPECT_EQ(bench.Size(), Vector2Int(2, 1));
    EXPECT_LT(Angle(bench.GetNode().Rotation(), FromEuler(0, 0, 0)), 1);
    EXPECT_LT(glm::distance(bench.GetNode().Position(), BenchAcross), 1e-3f);
}

// Four quarter turns make a full circle, and the middle changes between two places because the
// bench is not square. A small error in each turn would add up over the rounds.
TEST(HomeItems, AnItemThatIsTurnedOnceAroundStandsWhereItStood)
{
    Village village;
    const Item& bench = village.PutAndTouch("Bench");
    for (const Vector3& place : {BenchAlong, BenchAcross, BenchAlong, BenchAcross})
    {
        village.Tap("_buttonsFar/Right");
        village.Advance(1);
        EXPECT_LT(glm::distance(bench.GetNode().Position(), place), 1e-3f);
    }
}

// The checks before the second tap make sure that bubble and buttons were open, so that their
// absence afterwards means something.
TEST(HomeItems, WhatIsOpenOverAnItemClosesWithTheBar)
{
    Village village;
    village.PutAndTouch("Bench");
    EXPECT_TRUE(village.IsShown("_infoBubble/_titleText"));
    EXPECT_TRUE(village.IsShown("_buttonsFar/Right"));

    village.Tap("Hud/_toggleButton");
    village.Advance(0.5);
    EXPECT_FALSE(village.IsShown("_infoBubble/_titleText"));
    EXPECT_FALSE(village.IsShown("_buttonsFar/Right"));
}

TEST(HomeItems, ATapIsAnsweredAlsoWhereTheTurnButtonsOpenBelowTheFinger)
{
    Village village;
    village.OpenBar();
    const Item& pond = village.Put("Pond", 5, 2);
    village.Advance(0.1);
    // Taken while the pond is at rest. The finger comes down on the pond, and the turn buttons
    // then open under it, so the tap must still count for the pond when the finger is lifted.
    const Vector3 belowTurnButton = pond.GetNode().Position() + Vector3(1.3f, 0, 0);
    village.Tap(belowTurnButton);
    village.Advance(0.5);
    EXPECT_TRUE(village.IsShown("_infoBubble/_titleText"));
    EXPECT_EQ(pond.GetNode().Position().y, 0) << "the pond is no longer lifted";
}

TEST(HomeItems, AnItemGoesWithTheFingerAlsoInLongFrames)
{
    Village village;
    village.OpenBar();
    const Item& bench = village.Put("Bench", 5, 2);
    village.Advance(0.1);
    const Vector2 here = Spot(Vector3(5.5f, 0, 2.4f)).Look().Pixel;
    const Vector2 there = Spot(Vector3(5.5f, 0, 4.4f)).Look().Pixel;
    Input& input = village.GetEngine().Get<Input>();

    // The finger moves in the frame in which it comes down.
    input.Post(FingerDown{0, here});
    input.Post(FingerMove{0, there});
    village.Advance(0.02);
    input.Post(FingerUp{0, there});
    village.Advance(0.5);
    EXPECT_NEAR(bench.GetNode().Position().z, 4.5f, 0.01f);

    // The finger moves in the frame in which it is lifted.
    input.Post(FingerDown{0, there});
    village.Advance(0.02);
    // No move is posted this time, so the new place is known only from where the finger is lifted.
    input.Post(FingerUp{0, here});
    village.Advance(0.5);
    EXPECT_NEAR(bench.GetNode().Position().z, 2.5f, 0.01f);
}

// The saved cell names an item that has no template, which is logged once and does not stop the
// scene from loading. The ball has a button in the bar, but pulling on it must not produce a
// dragged item.
TEST(HomeItems, AnIdWithoutATemplateCannotBeDragged)
{
    Village village{PlotWith(R"("itemID": "Item Gone")", "", R"({"itemID": "Ball"})")};
    EXPECT_EQ(village.TimesLogged("Item Gone not found"), 1);
    village.OpenBar();
    village.Press("Bar/Button Ball");
    village.MoveFingerTo(Spot::MiddleOfScreen());
    EXPECT_FALSE(village.The<ItemPlacer>().DraggedItem());
}

TEST(HomeTravel, ADragOfTheCameraSendsNoWalker)
{
    Village village;
    village.OpenBar();
    // Pulls the ground three units to the right, so the camera goes left. The hero must stay,
    // although the finger came down and was lifted on ground he could walk to.
    village.Drag(Vector3(4.5f, 0, 2.5f), Vector3(7.5f, 0, 2.5f), 0.5);
    village.Advance(1);
    EXPECT_LT(FindNode("Camera Pivot")->Position().x, 4);
    EXPECT_LT(glm::distance(village.Hero().Position(), OnLawn), 0.3f);
}

TEST(HomeTravel, ItsOwnPanningKeepsTheGroundUnderTheFinger)
{
    Village village;
    village.Configure(village.The<ControlModes>(), R"({"_useFreelookCamera": true, "_moveCharacterInFreelook": true})");
    village.The<CameraDrag>().SetCamera(nullptr); // otherwise `CameraDrag` would pan too
    village.OpenBar();

    // Finds the point of the plot under a pixel with the camera as it stands at the time of the
    // call. The gripped point therefore has to be taken before the drag and compared after it.
    const auto groundAt = [](Vector2 pixel) { return Pointer{pixel}.OnPlaneOf(Village::Plot().GetNode()); };
    const Vector2 start(300, 900);
    const Vector2 end(800, 900);
    const Vector3 gripped = groundAt(start);
    village.Drag(start, end, 0.5);
    village.Advance(1);
    EXPECT_LT(glm::distance(groundAt(end), gripped), 0.3f);
    EXPECT_LT(village.Hero().Position().x, 5) << "he has followed the camera";
}

TEST(HomeTravel, ADoorIsIgnoredWhileATransitionRunsAndTheMapIsReachedFromInside)
{
    Village village;
    const WarpPoint& door = *FindNode("Door")->Get<WarpPoint>();
    door.Transition();
    village.Advance(0.5);
    // Comes half a second into the first transition. If it were obeyed, the hero could be sent a
    // second time or end up in the wrong place.
    door.Transition();
    village.Advance(3);
    EXPECT_TRUE(village.The<Travel>().IsInside());
    EXPECT_LT(village.Hero().Position().z, -40) << "the room lies there, far from the village";
    EXPECT_FALSE(CurveOffset::Instance()->IsCurveEnabled());

    village.Tap("Hud/_mapButton");
    village.AwaitShown("Map/To Slide");
    EXPECT_FALSE(village.The<Travel>().IsInside());
    EXPECT_GT(village.Hero().Position().z, -10);
}

// The bar is opened before he goes in, so the tap on the mat is made while he decorates. The point
// lies 0.3 in front of the middle of the back door.
TEST(HomeTravel, WhoDecoratesLeavesTheCottageByATapOnTheMatsNearEdge)
{
    Village village;
    village.OpenBar();
    FindNode("Door")->Get<WarpPoint>()->Transition();
    village.Advance(3);
    ASSERT_TRUE(village.The<Travel>().IsInside());
    village.Tap(FindNode("Back Door")->Position() + Vector3(0, 0, -0.3f));
    village.Advance(3);
    EXPECT_FALSE(village.The<Travel>().IsInside());
}

TEST(HomeTravel, ASouvenirLeadsToItsGameAndTheLastGameButtonThereAgain)
{
    Village village;
    village.PutAndTouch("Little Slide");
    village.Tap("_infoBubble/_gameBox");
    // Asks for the active scene anew at each call, as `AdvanceUntil` needs while the scenes
    // change.
    const auto isOnTheSlide = [] { return Scene::Active().Name() == "Slide"; };
    ASSERT_TRUE(village.AdvanceUntil(isOnTheSlide, 3));
    village.Tap("Prototype/_homeButton");
    village.Tap("Hud/_lastGameButton");
    ASSERT_TRUE(village.AdvanceUntil(isOnTheSlide, 3));
    village.Advance(0.1);
    // The same character is carried from scene to scene, so a scale it had in one of them must not
    // remain in the next.
    EXPECT_EQ(Manager::Instance()->GetCharacterVisuals().GetNode().WorldScale(), Vector3(1));
}

TEST(HomeTravel, TheCharacterOutlivesASceneThatEndsOnItsScreen)
{
    Village village;
    village.Tap("Hud/Dress");
    village.Advance(0.2);
    // Loads the scene again while the dressing screen still shows the character. It must not be
    // destroyed with that screen and has to stand at the new hero afterwards.
    Manager::Instance()->LoadHome();
    village.Advance(0.5);
    EXPECT_LT(glm::distance(Manager::Instance()->GetCharacterVisuals().GetNode().Position(), village.Hero().Position()),
              0.1f);
}
}
