/*
 * Plays visits to the garden, from a newcomer's first steps to several fingers on the inventory
 * bar, and checks what is saved, logged and seen. Each test builds its Visit from texts: fields of
 * the application's record, the plot's record and, in some, a configuration that replaces the one
 * with the same key. It then waits until the garden or a certain button is ready, since earlier
 * touches would go astray. After that it acts by touches, by walking or by direct calls to
 * services, and lets time pass where something has to move, open or be saved.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UISystem.h"
#include "Games/Home/Scripts/Animals/Birds.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/Pets/PetBehaviour.h"
#include "Games/Home/Scripts/Pets/PetThings.h"
#include "Games/Home/Scripts/SaveState/GridCommands.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Scripts/Startup/WaypointFlowController.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Games/Home/Tests/Visit.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterEngine.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
namespace
{
// A chest that the player has won in another game, for his pedestal. It takes `seconds` to unlock.
std::string ChestInSlot(const std::string& type, int seconds)
{
    // The text is a single field without braces around it, so a caller joins it to others with a
    // comma. There is no end time in it, which means that the timer has not been started. Each
    // call makes a new guid.
    return fmt::format(
        R"("ChestUnlocks": {{"ChestUnlockSlots": [{{"Data": {{"DurationInSeconds": {}, "Config": "{}", "Guid": "{}"}}}}]}})",
        seconds, type, Utils::ShortGuid::New().ToString());
}

// Places in the world, where a cell is one unit wide.
constexpr Vector3 EmptyGround{0, 0, 11};
constexpr Vector3 OnC1{0, 0, 24};
constexpr Vector3 PadOfE1{3.4f, 0, 26}; // where the player pays for E1

// The way out leads through the list of games, which needs a moment to come up. The saved
// CurrentGame tells when the change has been made, so a test that holds the player back fails
// here.
void LeaveByBackKey(Visit& visit)
{
    visit.Back();
    visit.Advance(1.5);
    visit.Tap("_allGamesContainer/examplegame");
    visit.Tap("SingleGameUI/_playButton");
    visit.Await([&] { return visit.State().CurrentGame == "ExampleGame"; }, "Home is left");
}

TEST(HomeNewcomer, BuysLandStartsAChestRearrangesAndLeavesThroughThePortal)
{
    // An hour is far more than the visit lasts, so the chest cannot become ready while he plays.
    // The plot is empty, as on a first visit.
    Visit visit{ChestInSlot("default", 3600), ""};
    // Runs the script that is registered under this name, with the visit in the role of the
    // player.
    PlayThrough::Find("Home")->Play(visit);
    visit.Advance(3);

    EXPECT_EQ(visit.State().CurrentGame, "ExampleGame");
    EXPECT_EQ(visit.State().SoftCurrency, 160) << "200 coins from the first chest, less 40 for E1";
    EXPECT_EQ(visit.State().PriceOfCheapestExpansion, 150) << "the price of W1";
    // The chest was given without an end time, so it can have one only because the play-through
    // started its timer.
    EXPECT_TRUE(visit.State().ChestUnlocks->ChestUnlockSlots->front().Data->EndTimeUtc);
    EXPECT_EQ(*visit.Land().UnlockedSectionIds, (std::vector<std::string>{"C1", "E1"}));
    // A hidden chest leaves the record when it is opened. Both C1 and E1 brought one, and neither
    // may be left.
    EXPECT_TRUE(visit.Land().GuidsOf(HiddenChestItemId).empty());
    EXPECT_EQ(
        visit.FirstMissing({R"(h_inventory_open {"type":"notification"})", R"(h_inventory_store {"id":"flower_bed"})",
                            R"(h_inventory_place {"id":"flower_bed"})"}),
        "");
}

TEST(HomeOwner, LearnsChestsAndItemsAndSitsDownWithHisPet)
{
    Visit visit{
        ChestInSlot("tutorial", 60) +
            R"(, "InventoryItems": [{"ItemId": "hammock", "Amount": 1}, {"ItemId": "goal", "Amount": 2}], "PetsSaveState": {"UnlockedPets": ["cat", "fox"]})",
        Plot(R"("C1", "E1", "W1")",
             Item(ChestSlotItemId, 2, 16) + "," + Item("bench", -4, 14) + "," + Item("food_dispenser", 1, 11))};
    // The tutorial brings up this button by itself, without a tap on the pedestal. So the test
    // waits for the button and not for a free garden.
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();

    // Whoever closes the bar before he has placed an item is led back to it.
    for (const bool opens : {true, false, true})
    {
        // The toast must be there exactly while the bar is open. The last round leaves the bar
        // open, which the drag below needs.
        visit.Tap(opens ? "Open Inventory" : "Close Inventory");
        visit.Advance(1);
        EXPECT_EQ(visit.IsShown("ItemInventoryDragTutorialUI/Toast"), opens);
    }
    visit.Drag("_panel/hammock", Vector3{-1, 0, 18}, 0.8);
    visit.Tap("Close Inventory");
    visit.Advance(1);
    // Placing the hammock ends the second tutorial. Both are now marked as seen, so neither begins
    // again.
    EXPECT_TRUE(visit.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);
    EXPECT_TRUE(visit.State().FirstTimeUserExperienceSaveState->HasSeenItemTutorial);
    // The bar was opened twice before the hammock was placed, yet this must count as one tutorial.
    EXPECT_EQ(visit.CountLogged("h_item_tutorial_started"), 1);

    visit.Tap("MainButtonsUI/_petSelectionButton");
    visit.Tap("PetSelectionUI/fox");
    visit.Advance(1);
    visit.Tap("PetSelectionUI/_closeButton");
    visit.Advance(1.5);
    const Ref<PetBehaviour> pet = FindInScenes<PetBehaviour>(Search::Active);
    ASSERT_TRUE(pet);

    const auto hasEaten = []
    {
        // A piece that is eaten lets go of this effect, which stays behind.
        return std::ranges::any_of(FindAllInScenes<PetFood>(Search::Active),
                                   [](const PetFood* food) { return !food->GetNode().FindBelow("_eatEffect"); });
    };
    bool isFed = false;
    // A pet does not look for food, but eats what it happens to touch.
    for (int helping = 0; helping < 6 && !isFed; ++helping)
    {
        visit.TapDispenser();
        // Each helping gets up to five seconds to be touched, so the pet has half a minute in all.
        isFed = visit.AdvanceUntil(hasEaten, 5);
    }
    EXPECT_TRUE(isFed);

    const Vector3 inFrontOfRightSeat{-2.6f, 0, 13.6f};
    const Vector3 onLeftSeat{-3.48f, 0.6f, 14.45f};
    // He takes the right seat, which leaves the left one to the pet. Its place is therefore known
    // beforehand and can be checked to within 0.05.
    visit.WalkTo(inFrontOfRightSeat, 0.25f);
    visit.Await([&] { return glm::distance(pet->GetNode().Position(), onLeftSeat) < 0.05f; }, "the pet sits beside him",
                15);
    visit.Advance(1);
    // He is still seated, with the pet beside him. Neither may keep him from leaving.
    LeaveByBackKey(visit);
}

TEST(HomeOwner, GetsUpFromAChairTheWayHeFaces)
{
    Visit visit{TutorialsSeen, Plot("", Item("chair", 0, 15))};
    visit.AwaitGarden();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    visit.WalkTo(InFrontOfChair, 0.15f);
    // He need not tap the chair: standing still in front of it is enough to sit down.
    visit.Stand(1);
    ASSERT_TRUE(owner.CurrentInteractionPoint().Get()) << "he sits";

    visit.Steer(0, -1);
    visit.Advance(0.5);
    // The chair stands in the row of z = 15, and he gets up towards lower z. Below 14 he is clear
    // of it, on the side he faced.
    EXPECT_LT(owner.GetCharacterPosition().z, 14) << "in front of the chair";
}

TEST(HomeLeaving, ATutorialDoesNotHoldThePlayerBack)
{
    // He owns an item that he has never placed, which sets off the item tutorial. He leaves in the
    // middle of it, so it must not be marked as seen.
    Visit visit{R"("InventoryItems": [{"ItemId": "chair", "Amount": 1}])", ""};
    visit.AwaitShown("Open Inventory", 30);
    LeaveByBackKey(visit);
    EXPECT_FALSE(visit.State().FirstTimeUserExperienceSaveState->HasSeenItemTutorial);
}

TEST(HomeLeaving, WorksWithoutAnySections)
{
    // The third text replaces the configuration of the sections by one without any. This is
    // reported as an error, which the test expects, but Home must still open and let the player
    // go.
    Visit visit{TutorialsSeen, "", R"({"key": "Home/GridSections"})"};
    visit.ExpectError("Home/GridSections");
    visit.AwaitGarden();
    LeaveByBackKey(visit);
}

TEST(HomePurchase, APartPaymentIsKeptAndNoCoinIsLost)
{
    // E1 costs 40, so these 25 coins can pay only a part of it.
    Visit visit{R"("SoftCurrency": 25)", Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(OnC1);
    // The player leaves the pad twice before he has paid all his coins.
    for (const double seconds : {0.3, 0.3, 3.0})
    {
        visit.WalkTo(PadOfE1);
        // The first two stops are too short for all 25 coins, and the third is long enough for the
        // rest. What was paid before he stepped off must still count.
        visit.Stand(seconds);
        visit.WalkTo(Vector3{1, 0, 26});
    }
    EXPECT_EQ(visit.State().SoftCurrency, 0);
    // The record of the land and the purse must agree: 25 coins spent, none left, and 40 - 25 = 15
    // still to pay.
    EXPECT_EQ(visit.Land().SpentOn("E1"), 25);
    EXPECT_EQ(visit.State().PriceOfCheapestExpansion, 15) << "E1 costs 40";
}

TEST(HomePurchase, TakesNoLongerOnASlowMachine)
{
    Visit visit{R"("SoftCurrency": 40)", Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(OnC1);
    visit.WalkTo(PadOfE1);
    // Set only now, so that the walk is not affected. One payment takes a little over 0.1 seconds
    // (1.6 / 15). If each were rounded up to whole frames it would take 0.2, and all of them 3
    // seconds, more than he stands here.
    visit.GetEngine().GetClock().SetFrameTime(0.1);
    visit.Stand(2); // the 15 payments take 1.6 seconds
    EXPECT_EQ(visit.Land().GetPlatformsBuiltCount(), 2) << "C1 and E1";
}

TEST(HomePurchase, PresetItemsAreSavedWithTheirSectionBeforeTheShow)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    visit.TakeC1();
    // Counted as soon as the land is taken, while its items may still be making their entrance. If
    // they were saved only as they appear, a player who quits during the show would lose some.
    EXPECT_EQ(visit.Land().GridItems->size(), 4u) << "a portal, a pedestal, a hidden chest and a flower bed";
}

TEST(HomePurchase, APopupThatOpensWithNewLandCanBeClosed)
{
    // The coins are exactly the price of E1, so the purchase goes through in one stay on the pad.
    Visit visit{R"("SoftCurrency": 40, "PetsSaveState": {"UnlockedPets": ["cat"]}, )" + ChestInSlot("tutorial", 60),
                Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(OnC1);
    visit.WalkTo(PadOfE1);
    visit.Steer(0, 0);
    visit.Await([&] { return visit.Land().GetPlatformsBuiltCount() == 2; }, "the land is paid");
    // The tap comes right after the payment, so the popup opens while the new land is still being
    // shown.
    visit.TapHastily({"MainButtonsUI/_petSelectionButton"});
    visit.Advance(6);
    // Closing the popup must work although the show has run on behind it. Only then can the button
    // of the chest be reached.
    visit.Tap("PetSelectionUI/_closeButton");
    visit.Tap("ChestSlotItemsUI/_openNowButton");
}

TEST(HomePurchase, TheArrowToTheNextLandWaitsForTheChestThatPaysForIt)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    const auto& arrow = *FindInScenes<WaypointEngine>(Search::Active)->SecondPurchaseWaypoint;
    visit.TakeC1();
    // E1 costs 40 coins, which come from the hidden chest. Until that is opened, an arrow would
    // lead him to a pad where he cannot pay, so even after five seconds there must be none.
    visit.Stand(5);
    EXPECT_FALSE(arrow.IsWaypointActive());

    visit.Steer(0, 1); // straight ahead lies the hidden chest
    visit.AwaitShown("SoftCurrencyRewardUI/_continueButton");
    visit.Steer(0, 0);
    visit.TakeWhatTheFirstChestHolds();
    // The arrow follows the reward and not the opening, so it is checked only after everything has
    // been taken.
    visit.Advance(2);
    EXPECT_TRUE(arrow.IsWaypointActive());
}

TEST(HomePlacement, TurningSavesTheNewCellAndIsRefusedWhereThereIsNoRoom)
{
    // The chairs have no guid of their own, and "gone" is no item of the game. These three are not shown, but stay in
    // the file.
    const std::string guid = Utils::ShortGuid::New().ToString();
    Visit visit{TutorialsSeen, Plot("", Item("hammock", -2, 14, guid) + "," + Item("chair", 3, 10, guid) + "," +
                                            Item("chair", 3, 11, "bad") + "," + Item("gone", 0, 9) + "," +
                                            Item("fence", 1, 15) + "," + Item("snowman", 1, 16))};
    visit.AwaitGarden();
    visit.OpenBar();
    for (const char* id : {"hammock", "fence"})
    {
        visit.TapWorld(visit.Placed(id));
        visit.Tap("_infoBubble/_rotateLeftButton");
        visit.Advance(0.5);
        // A tap beside the items closes the bubble, so that the next item gets its own.
        visit.TapWorld(EmptyGround);
        visit.Advance(0.5);
    }

    const std::vector<GridItemSaveState>& items = *visit.Land().GridItems;
    // The three that are not shown still count. Thus the entries keep the order of the file, with
    // the hammock at 0 and the fence at 4.
    ASSERT_EQ(items.size(), 6u);
    const GridItemSaveState& hammock = items[0];
    const GridItemSaveState& fence = items[4];
    EXPECT_EQ(hammock.Rotation(), GridRotation::West);
    // At first it covers x from -2 to 0 in the row z = 14, with its middle at (-1, 14). Turned, it
    // covers z from 13 to 15 at x = -1, so its lowest cell is (-1, 13).
    EXPECT_EQ(hammock.Position, (GridPosition{-1, 0, 13})) << "it turns around the middle one of its three cells";
    // The turned fence would need the snowman's cell, so its saved direction must stay as it was.
    EXPECT_EQ(fence.Rotation(), GridRotation::North) << "the snowman is in the way";
    EXPECT_EQ(visit.CountLogged("is left out"), 2) << "the two chairs";
}

TEST(HomePlacement, PedestalAndPortalReturnToTheirFirstPlacesOnlyWhereNothingElseStands)
{
    Visit visit{TutorialsSeen, Plot(R"("C1", "E1")", Item("bench", 3, 29) + "," + Item(ChestSlotItemId, 2, 16) + "," +
                                                         Item(PortalItemId, -3, 15))};
    visit.AwaitGarden();
    const std::vector<GridItemSaveState>& items = *visit.Land().GridItems;
    const GridItemSaveState& pedestal = items[1];
    const GridItemSaveState& portal = items[2];
    EXPECT_EQ(pedestal.Cell(), (GridPosition{2, 0, 16})) << "the bench stands in its first place";
    // Nothing stands in the first place of the portal, so it goes back there from (-3, 15), where
    // it was saved.
    EXPECT_EQ(portal.Cell(), (GridPosition{-5, 0, 29}));
    // The lowest cell is (-5, 29). Half of 3 x 2 cells further lies (-5 + 1.5, 29 + 1), which is
    // (-3.5, 30).
    EXPECT_EQ(visit.Placed(PortalItemId).Position(), Vector3(-3.5f, 0, 30)) << "the middle of its 3 x 2 cells";
}

TEST(HomePlacement, AnItemThatIsTurnedOnceAroundStandsWhereItStood)
{
    Visit visit{TutorialsSeen, Plot("", Item("bench", 1, 15))};
    visit.AwaitGarden();
    visit.OpenBar();
    const Vector3 place = visit.Placed("bench").Position();
    visit.TapWorld(visit.Placed("bench"));
    // Four quarter turns make a full one. If a turn rounded the item's cell towards one side, the
    // shifts could add up to a different place.
    for (int turn = 0; turn < 4; ++turn)
    {
        visit.Tap("_infoBubble/_rotateLeftButton");
        // Each turn may finish before the next begins.
        visit.Advance(1);
    }
    EXPECT_LT(glm::distance(visit.Placed("bench").Position(), place), 0.01f);
}

TEST(HomePlacement, TheBubbleCanBeUsedWhereverItsItemStands)
{
    // The bubble opens above its item, but must stay on the screen, and must not lie under the garden's buttons.
    Visit visit{TutorialsSeen, Plot("", Item("campfire", -5, 12) + "," + Item("lamp", -4, 17) + "," +
                                            Item("chair", 0, 18) + "," + Item("snowman", 3, 17))};
    visit.AwaitGarden();
    visit.OpenBar();
    for (const char* id : {"campfire", "lamp", "chair", "snowman"})
    {
        SCOPED_TRACE(id);
        visit.TapWorld(visit.Placed(id));
        visit.Advance(0.5);
        visit.Tap("_infoBubble/_rotateLeftButton");
        // Both buttons must be within reach for each item. Turning left and right cancels out, so
        // if just one tap went astray, the item would not face north below.
        visit.Tap("_infoBubble/_rotateRightButton");
        visit.TapWorld(EmptyGround);
        visit.Advance(0.5);
    }
    for (const GridItemSaveState& item : *visit.Land().GridItems)
    {
        EXPECT_EQ(item.Rotation(), GridRotation::North) << item.ItemId << ", turned to the left and back";
    }
}

TEST(HomePlacement, ATurnCanBeSeen)
{
    Visit visit{TutorialsSeen, Plot("", Item("hammock", -1, 13))};
    visit.AwaitGarden();
    visit.OpenBar();
    const Node& hammock = visit.Placed("hammock");
    visit.TapWorld(hammock);
    visit.Advance(0.5);
    const Vector3 ahead = hammock.Forward();
    visit.Tap("_infoBubble/_rotateLeftButton");
    visit.Advance(0.2);
    // The dot product of the two directions is the cosine of the angle between them: 1 before the
    // turn and 0 after a quarter. A value between 0.05 and 0.95 shows that it is on its way,
    // neither still waiting nor already there.
    const float halfway = glm::dot(ahead, hammock.Forward());
    EXPECT_GT(halfway, 0.05);
    EXPECT_LT(halfway, 0.95);
    visit.Advance(1);
    // The turn has ended now, and the item stands at a right angle to its old direction.
    EXPECT_NEAR(glm::dot(ahead, hammock.Forward()), 0, 0.01);
}

TEST(HomePlacement, ADragMovesADecorationButNotAHiddenChest)
{
    // The same drag is tried on both items, in a fresh visit each, so that only the kind of item
    // makes the difference.
    for (const auto& [id, isMoved] : {std::pair{"snowman", true}, {HiddenChestItemId, false}})
    {
        Visit visit{TutorialsSeen, Plot("", Item(id, 0, 15))};
        visit.AwaitGarden();
        visit.OpenBar();
        visit.Drag(visit.Placed(id), Vector3{2, 0, 17}, 0.8);
        visit.Advance(0.5);
        // Compares whether the saved cell has changed with whether it should have.
        EXPECT_EQ(visit.Land().GridItems->front().Position != (GridPosition{0, 0, 15}), isMoved) << id;
    }
}

TEST(HomePlacement, ADragOverEmptyLandPansWithoutClimbing)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    visit.OpenBar();
    const Vector3 before = Camera::Main()->GetNode().Position();
    // The finger pulls the ground 3 to the left and 4 nearer. The camera must go the other way, by
    // more than 2 along each axis, and keep its height.
    visit.Drag(Vector3{2, 0, 17}, Vector3{-1, 0, 13}, 0.5);
    visit.Advance(2);
    const Vector3 way = Camera::Main()->GetNode().Position() - before; // opposite to the finger's
    EXPECT_GT(way.x, 2);
    EXPECT_GT(way.z, 2);
    EXPECT_NEAR(way.y, 0, 0.01);
}

TEST(HomePlacement, ADragPansAlsoIfTheBarOpensWhileHeWalksPastASeat)
{
    Visit visit{TutorialsSeen, Plot("", Item("chair", 0, 15))};
    visit.AwaitGarden();
    // LetsGo is off, so the joystick is still held when the bar opens. He is thus stopped by the
    // bar, right beside a seat.
    visit.WalkTo(InFrontOfChair, {.Distance = 0.15f, .LetsGo = false});
    visit.OpenBar();
    const Vector3 before = Camera::Main()->GetNode().Position();
    visit.Drag(Vector3{2, 0, 17}, Vector3{-1, 0, 13}, 0.5);
    visit.Advance(2);
    // He sits by now, but while the bar is open the drag must still move the view.
    EXPECT_GT(glm::distance(Camera::Main()->GetNode().Position(), before), 2);

    visit.Tap(BarButton);
    visit.Advance(1);
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    EXPECT_TRUE(owner.CurrentInteractionPoint().Get()) << "he sat down when the bar took the joystick away";
    // With the bar closed, the camera that looks at the seated player may take over.
    EXPECT_TRUE(owner.GetNode().FindBelow("FocusCamera")->Get<VirtualCamera>()->IsLive());
}

TEST(HomeSounds, FollowThePlayersSwitch)
{
    Visit visit{TutorialsSeen, Plot("", Item("die", 0, 14))};
    visit.AwaitGarden();
    for (const bool isOn : {false, true})
    {
        visit.Get<Application::ISettingsController>().SetSoundsEnabled(isOn);
        visit.TapWorld(visit.Placed("die"));
        visit.Advance(0.1);
        // The die makes its sound in both rounds, with no volume while the switch is off. The last
        // entry in the list is therefore its own.
        EXPECT_EQ(visit.GetEngine().Get<Audio>().Plays().back().Volume > 0, isOn);
    }
}

TEST(HomeBirds, SitOnAnItemThatWasMovedAndTurned)
{
    Visit visit{TutorialsSeen, Plot("", Item("fountain", -2, 14))};
    visit.AwaitGarden();
    visit.OpenBar();
    const Node& fountain = visit.Placed("fountain");
    const BirdSpot& spot = *fountain.GetBelow<BirdSpot>(Search::Active);
    int moves = 0;
    // An item that is put down attracts a bird, but not each time.
    do
    {
        // The two goals lie on different sides, so each drag really moves the fountain and puts it
        // down anew.
        visit.Drag(fountain, Vector3{moves % 2 ? -0.7f : 0.7f, 0, 15.3f}, 0.5);
        // A bird that was attracted needs this time to arrive. The loop gives up after 20 drags.
        visit.Advance(4);
    } while (!spot.Bird && ++moves < 20);
    ASSERT_TRUE(spot.Bird);
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), spot.GetNode().Position()), 0.01f);

    // The bird is seated and must turn along with its spot, not stay where the spot was.
    fountain.Get<GridItemHolder>()->TurnTo(fountain.Position(), GridRotation::East);
    visit.Advance(1);
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), spot.GetNode().Position()), 0.01f);
}

TEST(HomeBirds, OnTheirWayAreNotCarriedAlongWithTheItemTheyFlyTo)
{
    Visit visit{TutorialsSeen, Plot("", Item("fountain", -2, 14))};
    visit.AwaitGarden();
    const Node& fountain = visit.Placed("fountain");
    BirdSpot& spot = *fountain.GetBelow<BirdSpot>(Search::Active);
    if (spot.Bird) // since the start of the visit, and so perhaps no longer on its way
    {
        // Destroying the bird empties the Ref of its spot, so that the loop below asks for a new
        // one.
        Destroy(spot.Bird->GetNode());
    }
    while (!spot.Bird)
    {
        // A request may come to nothing, so it is repeated until a bird has set out.
        spot.RequestBird();
    }
    // Long enough to be in the air, but too short to arrive.
    visit.Advance(0.1);

    const Vector3 before = spot.Bird->GetNode().Position();
    fountain.Get<GridItemHolder>()->PutAt(fountain.Position() + Vector3(5, 0, 0));
    // No time passes between the move and this check. The fountain has jumped by 5, and a bird
    // that was tied to it would have done so too.
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), before), 1);
}

TEST(HomeToys, ABallThatIsWalkedIntoTheGoalIsCelebrated)
{
    Visit visit{TutorialsSeen, Plot("", Item("goal", -2, 17))};
    visit.AwaitGarden();
    // Ball and goal lie straight ahead of this place, towards higher z. Starting close to it
    // matters, as a ball that is hit off its middle rolls aside.
    const Vector3 behindBall{-0.5f, 0, 13.5f};
    visit.TapWorld(visit.Placed("goal")); // which brings out the ball
    visit.WalkTo(behindBall, 0.1f);
    visit.Steer(0, 1);
    const auto& confetti = *visit.Placed("goal").FindBelow("_goalParticles")->Get<ParticleEmitter>();
    EXPECT_TRUE(visit.AdvanceUntil([&] { return confetti.ParticleCount() > 0; }, 4));
}

TEST(HomeToys, ADieThatIsCarriedWhileItRollsLiesOnTheGroundAgain)
{
    const Utils::ShortGuid guid = Utils::ShortGuid::New();
    Visit visit{TutorialsSeen, Plot("", Item("die", 0, 14, guid.ToString()))};
    visit.AwaitGarden();
    const Node& die = *visit.Placed("die").FindBelow("Die");
    // The height of the die at rest, to which it must return.
    const float height = die.Position().y;
    auto& item = *visit.Placed("die").GetBelow<GridItemBehaviour>(Search::Active);
    visit.Finish(Application::GameService<GridController>().InteractWithItem(guid, {}));
    // Lifts the item as a drag does, right after the roll was set off. If the height of that
    // moment were taken for its resting height, the die would hang in the air after it is put
    // down.
    item.SetFloating(true);
    visit.Advance(1);
    item.SetFloating(false);
    visit.Advance(1);
    EXPECT_NEAR(die.Position().y, height, 0.01f);
}

TEST(HomeChests, AHiddenChestThatIsTappedTwicePaysOnce)
{
    // The test chooses the guid itself, so that it can call for this very chest below.
    const Utils::ShortGuid chest = Utils::ShortGuid::New();
    Visit visit{TutorialsSeen, Plot("", Item(HiddenChestItemId, 0, 15, chest.ToString()))};
    visit.AwaitGarden();
    auto& grid = Application::GameService<GridController>();
    // This call is left pending while the reward waits to be taken, so the second one meets a
    // chest that is already being opened.
    Task<> first = grid.InteractWithItem(chest, {});
    // The second call must end by itself, before anybody takes the reward. If it opened the chest
    // again, it would wait for a player who never comes.
    visit.Finish(grid.InteractWithItem(chest, {}));
    visit.TakeWhatTheFirstChestHolds();
    // The first call can end only now that the reward has been taken.
    visit.Finish(std::move(first));
    EXPECT_EQ(visit.State().SoftCurrency, 200) << "the coins of one chest";
}

TEST(HomeChests, ATutorialWhoseOpeningFailsLetsThePlayerGo)
{
    // The chest's configuration has no content, so the chest cannot be opened.
    Visit visit{ChestInSlot("tutorial", 60), Plot("", Item(ChestSlotItemId, 0, 15)),
                R"({"key": "First Tutorial Chest Config", "labels": ["Chest"], "ChestConfig": {}})"};
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    // The failed opening must give the joystick back, or this wait would not end.
    visit.AwaitGarden();
    // Nothing was paid out, so the chest must still be there, and the tutorial must not count as
    // seen.
    EXPECT_TRUE(FindInScenes<Shared::PedestalChestBehaviour>(Search::Active));
    EXPECT_FALSE(visit.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);
}

TEST(HomeChests, ATutorialKeepsItsButtonWhateverAnotherFingerLetsGoOf)
{
    const Utils::ShortGuid pedestal = Utils::ShortGuid::New();
    Visit visit{ChestInSlot("tutorial", 60), Plot("", Item(ChestSlotItemId, 0, 15, pedestal.ToString()))};
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    // Another finger, which came down before the tutorial began, lets go of the pedestal. At any other time, this would
    // hide the button.
    visit.Finish(Application::GameService<GridController>().InteractWithItem(pedestal, {}));
    visit.Advance(1);
    // The tap needs the button to be still there, a second after the other finger has let go.
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();
}

TEST(HomeChests, OneWhoseTimeEndsBelowTheListOfGamesIsReadyWhenThePlayerReturns)
{
    // The parentheses join the chest to the comma first. That gives a std::string, to which
    // TutorialsSeen can then be added.
    Visit visit{TutorialsSeen + (", " + ChestInSlot("default", 60)), Plot("", Item(ChestSlotItemId, 0, 15))};
    visit.AwaitGarden();
    visit.TapWorld(visit.Placed(ChestSlotItemId));
    visit.Tap("ChestSlotItemsUI/_startOpenButton");
    visit.Advance(1);
    visit.Back(); // opens the list of games
    // The timer takes 60 seconds. One has passed in the garden and 60 pass here, so it runs out
    // while the list covers Home.
    visit.Advance(60);
    visit.Tap("UniversalBottomMetaBar/_continueButton");
    visit.Advance(2);
    // The pedestal has missed the moment itself, so it must look at the time again when the player
    // returns.
    EXPECT_EQ(FindInScenes<Shared::PedestalChestBehaviour>(Search::Active)->Get<Animator>()->State(), "Ready");
}

TEST(HomeBar, NoTutorialAsksForAnItemThatFitsNowhere)
{
    // The pond needs 4 x 3 cells, and the land has only 3 x 3.
    Visit visit{
        R"("InventoryItems": [{"ItemId": "pond", "Amount": 1}])", "",
        R"({"key": "Home/GridSections", "GridSectionsConfig": {"Sections": [{"id": "C0", "isAlwaysUnlocked": true, "position": [-1, 0, 11], "size": [3, 1, 3]}]}})"};
    visit.AwaitGarden();
    // The garden was free although he owns an item that he has never placed. A tutorial that asked
    // for it could never be completed.
    EXPECT_EQ(visit.CountLogged("h_item_tutorial_started"), 0);
}

TEST(HomeBar, ShowsWhatComesWhileItIsClosedAndWhatComesBack)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    const Application::ItemId chair{"chair"};
    auto& inventory = visit.Get<Application::IItemInventoryController>();
    const auto isChairSeen = []
    {
        const auto* const view = UISystem::Find("_panel/chair")->GetNode().GetBelow<ModelView>(Search::Active);
        // A camera that stands in the model shows nothing of it.
        return view && view->Model() &&
               glm::distance(view->GetNode().FindBelow("Camera")->Position(), view->Model()->Position()) > 1;
    };
    // The item that is not new comes first. In the other order, a notification left over from the
    // first round could spoil the second.
    for (const bool isNew : {false, true})
    {
        inventory.AddItem(Application::ItemId{"lamp"}, isNew, 1);
        visit.Advance(0.1);
        EXPECT_EQ(visit.IsShown("_panel/_toggleNotification"), isNew);
    }
    constexpr bool isNew = true;
    inventory.AddItem(chair, isNew, 1);
    visit.Advance(1);
    visit.OpenBar();
    EXPECT_TRUE(isChairSeen());

    // This was the only chair, so the bar has none to show until the next one is added.
    inventory.RemoveItem(chair);
    visit.Advance(1);
    inventory.AddItem(chair, !isNew, 1);
    visit.Advance(1);
    // The bar has stayed open all the while. The chair that came back must get a model and a
    // camera at a proper distance again, as it did the first time.
    EXPECT_TRUE(isChairSeen());
}

TEST(HomeBar, ASecondFingerOnAnotherSlotIsIgnored)
{
    // TutorialsSeen is made a std::string first, since it cannot be joined to a literal directly.
    Visit visit{std::string{TutorialsSeen} +
                    R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 1}, {"ItemId": "lamp", "Amount": 1}])",
                ""};
    visit.AwaitGarden();
    visit.OpenBar();
    const Vector2 goal = Spot{Vector3{0.5f, 0, 15.5f}}.Look().Pixel;
    visit.Post(FingerDown{1, Spot{"_panel/chair"}.Look().Pixel});
    visit.Post(FingerDown{2, Spot{"_panel/lamp"}.Look().Pixel});
    visit.Post(FingerMove{1, goal});
    visit.Post(FingerMove{2, goal});
    // The second finger lets go first, over open land. If it held the lamp, the lamp would be
    // placed there, before the chair.
    visit.Post(FingerUp{2, goal});
    visit.Post(FingerUp{1, goal});

    ASSERT_EQ(visit.Land().GridItems->size(), 1u);
    EXPECT_EQ(visit.Land().GridItems->front().ItemId, "chair");
    EXPECT_TRUE(visit.IsShown("_panel/lamp"));
    EXPECT_FALSE(visit.IsShown("_panel/chair"));
}

TEST(HomeBar, ASecondFingerCannotTakeOutWhatTheFirstStillHolds)
{
    Visit visit{std::string{TutorialsSeen} + R"(, "InventoryItems": [{"ItemId": "lamp", "Amount": 1}])",
                Plot("", Item("chair", 0, 15))};
    visit.AwaitGarden();
    visit.OpenBar();
    // Still over the bar, but beside the lamp's slot, so that letting go here stores what the
    // finger holds.
    const Vector2 besideLamp = Spot{"_panel/lamp"}.Look().Pixel + Vector2(100, 0);
    const Vector2 goal = Spot{Vector3{2.5f, 0, 15.5f}}.Look().Pixel;
    // The first finger holds the garden's chair over the bar, which shows it at once.
    visit.Post(FingerDown{1, Spot{visit.Placed("chair").Position() + 0.3f * Axis::Up}.Look().Pixel});
    visit.Post(FingerMove{1, besideLamp});
    // The second finger tries to drag that chair onto the plot.
    visit.Post(FingerDown{2, Spot{"_panel/chair"}.Look().Pixel});
    visit.Post(FingerMove{2, goal});
    visit.Post(FingerUp{2, goal});
    // The chair is in the first finger's hand, though the bar shows it. If the second finger could
    // take it too, there would be two chairs on the plot.
    EXPECT_EQ(visit.Land().GridItems->size(), 1u);

    // Only now is the chair really stored: the plot is empty, and the inventory holds it along
    // with the lamp.
    visit.Post(FingerUp{1, besideLamp});
    EXPECT_TRUE(visit.Land().GridItems->empty());
    EXPECT_EQ(visit.State().InventoryItems->size(), 2u);
}

TEST(HomeBar, StillShowsAnItemWhoseTwinWasHeldOverItByAnotherFinger)
{
    Visit visit{std::string{TutorialsSeen} + R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 2}])",
                Plot("", Item("chair", 1, 15))};
    visit.AwaitGarden();
    visit.OpenBar();
    // All three places are looked up before the fingers come down, because the chairs move from
    // then on.
    const Vector2 slot = Spot{"_panel/chair"}.Look().Pixel;
    const Vector2 twin = Spot{visit.Placed("chair")}.Look().Pixel;
    const Vector2 goal = Spot{Vector3{-1.5f, 0, 15.5f}}.Look().Pixel;
    visit.Post(FingerDown{1, slot});
    // Takes one of the two chairs out of the bar, so that one is left in the slot.
    visit.Post(FingerMove{1, goal});
    visit.Post(FingerDown{2, twin});
    visit.Post(FingerMove{2, slot});
    visit.Post(FingerUp{1, goal});
    // The twin was only held over the bar and goes back to its place. Taking it away again must
    // not clear the slot, which still has a chair of its own.
    visit.Post(FingerMove{2, twin});
    visit.Post(FingerUp{2, twin});

    // Of three chairs, two stood in the bar and one on the plot. After the first finger has placed
    // one, it is the other way round.
    EXPECT_EQ(visit.Land().GridItems->size(), 2u);
    EXPECT_TRUE(visit.IsShown("_panel/chair")) << "one of its two chairs is left";
}

TEST(HomeBar, TeachesAlsoWhoeverOpenedItWhileItCameBack)
{
    // The tutorial of the pedestal is marked as seen, but that of the items is not. The latter
    // therefore begins with the item from the chest that is opened below.
    Visit visit{R"("FirstTimeUserExperienceSaveState": {"HasSeenChestSlotTutorial": true}, )" +
                    ChestInSlot("tutorial", 60),
                Plot(R"("C1", "E1", "W1")", Item(ChestSlotItemId, 2, 16))};
    visit.AwaitGarden();
    // The list of the portal takes the bar off the screen. Closing the list lets it come back.
    visit.Tap("MainButtonsUI/_backToGameButton");
    visit.Tap("PortalItemUI/_closeButton");
    visit.Reaction = 0; // so that the bar is still on its way when he taps it
    visit.Tap("Open Inventory");
    visit.Advance(1);
    visit.Tap("Close Inventory");
    visit.Advance(1);
    visit.TapWorld(visit.Placed(ChestSlotItemId));
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();
    visit.Tap("Open Inventory"); // only possible if the tutorial has noticed that the bar is back
}

TEST(HomeBar, KeepsItsItemsWhenItIsPulledAside)
{
    Visit visit{std::string{TutorialsSeen} + R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 1}])", ""};
    visit.AwaitGarden();
    visit.OpenBar();
    const Vector2 chair = Spot{"_panel/chair"}.Look().Pixel;
    // Far enough to the right to lie on an empty part of the bar, so the finger pulls the bar
    // itself and not the chair.
    const Vector2 fourthSlot = chair + Vector2(700, 0);
    visit.Post(FingerDown{1, fourthSlot});
    visit.Post(FingerMove{1, chair});
    // An item that is added makes the bar arrange its slots while it is pulled.
    visit.Get<Application::IItemInventoryController>().AddItem(Application::ItemId{"lamp"}, /*isNewItem=*/false, 1);
    visit.Post(FingerUp{1, chair});
    visit.Advance(1);
    // After the finger has let go, the bar must come back to where its items can be seen.
    EXPECT_TRUE(visit.IsShown("_panel/chair"));
}

TEST(HomePortal, AListThatCannotBeLoadedEndsInTheGarden)
{
    // The replaced record has no content, so the list of the portal cannot be built when the
    // button is tapped.
    Visit visit{TutorialsSeen, Plot(R"("C1", "E1", "W1")"), R"({"key": "Home/PortalItemUI"})"};
    visit.ExpectError("Home/PortalItemUI");
    visit.AwaitGarden();
    visit.Tap("MainButtonsUI/_backToGameButton");
    visit.Advance(3);
    // That he arrives shows that the joystick was handed back after the failure.
    EXPECT_TRUE(visit.WalkTo(Vector3{0, 0, 16}, WalkOptions{}));
}

TEST(HomeRecord, LeavesDefaultsOutAndKeepsWhatItDoesNotKnow)
{
    const std::string first = Utils::ShortGuid::New().ToString();
    Visit visit{
        TutorialsSeen,
        fmt::format(R"({{"GridSaveState": {{"GridItems": [{{"ItemId": "x", "Guid": "{}", "Later": 1}}]}}}})", first)};
    visit.AwaitGarden();
    visit.Modify(
        AddGridItemCommand{Utils::ShortGuid::New(), Application::ItemId{"die"}, {3, 0, 5}, GridRotation::East});
    // The change is made in memory, and gets a second to reach the file.
    visit.Advance(1);
    std::string file = visit.SavedFiles().at("home.json");
    // Drops spaces, line breaks and other control characters, so that the checks do not depend on
    // how the file is laid out.
    std::erase_if(file, [](char letter) { return letter <= ' '; });
    EXPECT_TRUE(file.contains(R"("Later":1)")) << file;
    // The height is 0 and is left out, unlike X and Z. East is stored as 1.
    EXPECT_TRUE(file.contains(R"("Position":{"X":3,"Z":5},"RotationIndex":1)")) << file;
    // If the first and the last occurrence are the same, the word stands there once, for the die.
    EXPECT_EQ(file.find("Position"), file.rfind("Position")) << "the first item is at the origin: " << file;
}
}
}
