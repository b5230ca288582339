#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Testing/GameService.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UISystem.h"
#include "Games/Home/Scripts/Animals/Birds.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/Pets/PetBehaviour.h"
#include "Games/Home/Scripts/Pets/PetThings.h"
#include "Games/Home/Scripts/SaveState/GridCommands.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Scripts/Startup/WaypointFlowController.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterEngine.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
namespace
{
constexpr const char* TutorialsSeen =
    R"("FirstTimeUserExperienceSaveState": {"HasSeenChestSlotTutorial": true, "HasSeenItemTutorial": true})";

std::string Item(const std::string& id, int x, int z, const std::string& guid = Utils::ShortGuid::New().ToString())
{
    return fmt::format(R"({{"ItemId": "{}", "Guid": "{}", "Position": {{"X": {}, "Z": {}}}}})", id, guid, x, z);
}

std::string Plot(const std::string& sections, const std::string& items = "")
{
    return fmt::format(R"({{"GridSaveState": {{"UnlockedSectionIds": [{}], "GridItems": [{}]}}}})", sections, items);
}

std::string ChestInSlot(const std::string& type, int seconds, int slots = 1)
{
    std::vector<std::string> chests;
    for (int slot = 0; slot < slots; ++slot)
    {
        chests.push_back(fmt::format(R"({{"Data": {{"DurationInSeconds": {}, "Config": "{}", "Guid": "{}"}}}})",
                                     seconds, type, Utils::ShortGuid::New().ToString()));
    }
    return fmt::format(R"("ChestUnlocks": {{"ChestUnlockSlots": [{}]}})", fmt::join(chests, ", "));
}

// A player who comes home from another game.
class Visit : public Application::ShellTest
{
public:
    Visit(const std::string& state, const std::string& plot, const std::string& assets = "")
        : ShellTest({.SavedState = R"("UnlockedGames": ["examplegame", "home"], )" + state, .Assets = assets})
    {
        if (!plot.empty())
        {
            std::ofstream(GetEngine().Options().DataFolder / "home.json") << plot;
        }
        Get<Application::IGameSelectionController>().NextGameRequested().Raise(HomeGameId());
    }

    void AwaitGarden()
    {
        AwaitShown("_panel/_toggleButton", 30);
        Advance(1);
    }
    // The first chest holds coins and an item.
    void TakeWhatTheFirstChestHolds()
    {
        Tap("SoftCurrencyRewardUI/_continueButton");
        Tap("ChestRewardsUI/_continueButton");
    }
    const GridSaveState& Land() const { return GetSavedGrid(Get<Application::ISaveStateController>()); }
    const Node& Placed(const std::string& id) const
    {
        return *FindInSceneRoots<GridEngine>(Search::Active)->GetNode().FindBelow(id + " Container");
    }

    void Post(InputEvent event)
    {
        GetEngine().Get<Input>().Post(std::move(event));
        Advance(0.1);
    }

    void LeaveByBackKey()
    {
        Back();
        Advance(1.5);
        Tap("_allGamesContainer/examplegame");
        Tap("SingleGameUI/_playButton");
        Await([this] { return State().CurrentGame == "ExampleGame"; }, "Home is left");
    }
};

TEST(HomeNewcomer, BuysLandStartsAChestRearrangesAndLeavesThroughThePortal)
{
    Visit visit{ChestInSlot("default", 3600), ""};
    PlayThrough::Find("Home")->Play(visit);
    visit.Advance(3);

    EXPECT_EQ(visit.State().CurrentGame, "ExampleGame");
    EXPECT_EQ(visit.State().SoftCurrency, 160);
    EXPECT_EQ(visit.State().PriceOfCheapestExpansion, 150);
    EXPECT_TRUE(visit.State().ChestUnlocks->ChestUnlockSlots->front().Data->EndTimeUtc);
    EXPECT_EQ(*visit.Land().UnlockedSectionIds, (std::vector<std::string>{"C1", "E1"}));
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
             Item("Chest Slot", 2, 16) + "," + Item("bench", -4, 14) + "," + Item("food_dispenser", 1, 11))};
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();
    for (const bool opens : {true, false, true})
    {
        visit.Tap(opens ? "Open Inventory" : "Close Inventory");
        visit.Advance(1);
        EXPECT_EQ(visit.IsShown("ItemInventoryDragTutorialUI/Toast"), opens);
    }
    visit.Drag("_panel/hammock", Vector3{-1, 0, 18}, 0.8);
    visit.Tap("Close Inventory");
    visit.Advance(1);
    EXPECT_TRUE(visit.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);
    EXPECT_TRUE(visit.State().FirstTimeUserExperienceSaveState->HasSeenItemTutorial);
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
        return std::ranges::any_of(FindAllInScenes<PetFood>(Search::Active),
                                   [](const PetFood* food) { return !food->GetNode().FindBelow("_eatEffect"); });
    };
    bool isFed = false;
    for (int helping = 0; helping < 6 && !isFed; ++helping)
    {
        visit.TapWorld(visit.Placed("food_dispenser").Position() + Axis::Up * 0.5f);
        isFed = visit.AdvanceUntil(hasEaten, 5);
    }
    EXPECT_TRUE(isFed);

    visit.WalkTo(Vector3{-2.6f, 0, 13.6f}, 0.25f);
    visit.Await([&] { return glm::distance(pet->GetNode().Position(), Vector3{-3.48f, 0.6f, 14.45f}) < 0.05f; },
                "the pet sits beside him", 15);
    visit.Advance(1);
    visit.LeaveByBackKey();
}

TEST(HomeOwner, GetsUpFromAChairTheWayHeFaces)
{
    Visit visit{TutorialsSeen, Plot("", Item("chair", 0, 15))};
    visit.AwaitGarden();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    visit.WalkTo(Vector3{0.5f, 0, 14.6f}, 0.15f);
    visit.Stand(1);
    ASSERT_TRUE(owner.CurrentInteractionPoint().Get());
    visit.Steer(0, -1);
    visit.Advance(0.5);
    EXPECT_LT(owner.GetCharacterPosition().z, 14);
}

TEST(HomeLeaving, ATutorialDoesNotHoldThePlayerBack)
{
    Visit visit{R"("InventoryItems": [{"ItemId": "chair", "Amount": 1}])", ""};
    visit.AwaitShown("Open Inventory", 30);
    visit.LeaveByBackKey();
    EXPECT_FALSE(visit.State().FirstTimeUserExperienceSaveState->HasSeenItemTutorial);
}

TEST(HomeLeaving, WorksWithoutAnySections)
{
    Visit visit{TutorialsSeen, "", R"({"key": "Home/GridSections"})"};
    visit.ExpectError("Home/GridSections");
    visit.AwaitGarden();
    visit.LeaveByBackKey();
}

TEST(HomePurchase, APartPaymentIsKeptAndNoCoinIsLost)
{
    Visit visit{R"("SoftCurrency": 25)", Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(Vector3{0, 0, 24});
    for (int entry = 0; entry < 3; ++entry)
    {
        visit.WalkTo(Vector3{3.4f, 0, 26});
        visit.Stand(entry < 2 ? 0.3 : 3);
        visit.WalkTo(Vector3{1, 0, 26});
    }
    EXPECT_EQ(visit.State().SoftCurrency, 0);
    EXPECT_EQ(visit.Land().SpentOn("E1"), 25);
    EXPECT_EQ(visit.State().PriceOfCheapestExpansion, 15);
}

TEST(HomePurchase, TakesNoLongerOnASlowMachine)
{
    Visit visit{R"("SoftCurrency": 40)", Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(Vector3{0, 0, 24});
    visit.WalkTo(Vector3{3.4f, 0, 26});
    visit.GetEngine().GetClock().SetFrameTime(0.1);
    visit.Stand(2);
    EXPECT_EQ(visit.Land().GetPlatformsBuiltCount(), 2);
}

TEST(HomePurchase, PresetItemsAreSavedWithTheirSectionBeforeTheShow)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    visit.WalkTo(Vector3{0, 0, 19}, {.Until = [&] { return visit.Land().GetPlatformsBuiltCount() == 1; }});
    EXPECT_EQ(visit.Land().GridItems->size(), 4u);
}

TEST(HomePurchase, APopupThatOpensWithNewLandCanBeClosed)
{
    Visit visit{R"("SoftCurrency": 40, "PetsSaveState": {"UnlockedPets": ["cat"]}, )" + ChestInSlot("tutorial", 60),
                Plot(R"("C1")")};
    visit.AwaitGarden();
    visit.WalkTo(Vector3{0, 0, 24});
    visit.WalkTo(Vector3{3.4f, 0, 26});
    visit.Steer(0, 0);
    visit.Await([&] { return visit.Land().GetPlatformsBuiltCount() == 2; }, "the land is paid");
    visit.TapHastily({"MainButtonsUI/_petSelectionButton"});
    visit.Advance(6);
    visit.Tap("PetSelectionUI/_closeButton");
    visit.Tap("ChestSlotItemsUI/_openNowButton");
}

TEST(HomePurchase, TheArrowToTheNextLandWaitsForTheChestThatPaysForIt)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    const auto& arrow = *FindInScenes<WaypointEngine>(Search::Active)->SecondPurchaseWaypoint;
    visit.WalkTo(Vector3{0, 0, 19}, {.Until = [&] { return visit.Land().GetPlatformsBuiltCount() == 1; }});
    visit.Stand(5);
    EXPECT_FALSE(arrow.IsWaypointActive());
    visit.Steer(0, 1);
    visit.AwaitShown("SoftCurrencyRewardUI/_continueButton");
    visit.Steer(0, 0);
    visit.TakeWhatTheFirstChestHolds();
    visit.Advance(2);
    EXPECT_TRUE(arrow.IsWaypointActive());
}

TEST(HomePlacement, TurningSavesTheNewCellAndIsRefusedWhereThereIsNoRoom)
{
    const std::string twice = Utils::ShortGuid::New().ToString();
    Visit visit{TutorialsSeen, Plot("", Item("hammock", -2, 14, twice) + "," + Item("chair", 3, 10, twice) + "," +
                                            Item("chair", 3, 11, "bad") + "," + Item("gone", 0, 9) + "," +
                                            Item("fence", 1, 15) + "," + Item("snowman", 1, 16))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    for (const char* id : {"hammock", "fence"})
    {
        visit.TapWorld(visit.Placed(id));
        visit.Tap("_infoBubble/_rotateLeftButton");
        visit.Advance(0.5);
        visit.TapWorld(Vector3{0, 0, 11});
        visit.Advance(0.5);
    }
    const std::vector<GridItemSaveState>& items = *visit.Land().GridItems;
    ASSERT_EQ(items.size(), 6u);
    EXPECT_EQ(items[0].Rotation(), GridRotation::West);
    EXPECT_EQ(items[0].Position, (GridPosition{-1, 0, 13}));
    EXPECT_EQ(items[4].Rotation(), GridRotation::North);
    EXPECT_EQ(visit.CountLogged("is left out"), 2);
}

TEST(HomePlacement, PedestalAndPortalReturnToTheirFirstPlacesOnlyWhereNothingElseStands)
{
    Visit visit{TutorialsSeen, Plot(R"("C1", "E1")", Item("bench", 3, 29) + "," + Item("Chest Slot", 2, 16) + "," +
                                                         Item("Portal Runner", -3, 15))};
    visit.AwaitGarden();
    const std::vector<GridItemSaveState>& items = *visit.Land().GridItems;
    EXPECT_EQ(items[1].Cell(), (GridPosition{2, 0, 16}));
    EXPECT_EQ(items[2].Cell(), (GridPosition{-5, 0, 29}));
    EXPECT_EQ(visit.Placed("Portal Runner").Position(), Vector3(-3.5f, 0, 30));
}

TEST(HomePlacement, AnItemThatIsTurnedOnceAroundStandsWhereItStood)
{
    Visit visit{TutorialsSeen, Plot("", Item("bench", 1, 15))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector3 place = visit.Placed("bench").Position();
    visit.TapWorld(visit.Placed("bench"));
    for (int turn = 0; turn < 4; ++turn)
    {
        visit.Tap("_infoBubble/_rotateLeftButton");
        visit.Advance(1);
    }
    EXPECT_LT(glm::distance(visit.Placed("bench").Position(), place), 0.01f);
}

TEST(HomePlacement, TheBubbleCanBeUsedWhereverItsItemStands)
{
    Visit visit{TutorialsSeen, Plot("", Item("campfire", -5, 12) + "," + Item("lamp", -4, 17) + "," +
                                            Item("chair", 0, 18) + "," + Item("snowman", 3, 17))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    for (const char* id : {"campfire", "lamp", "chair", "snowman"})
    {
        SCOPED_TRACE(id);
        visit.TapWorld(visit.Placed(id));
        visit.Advance(0.5);
        visit.Tap("_infoBubble/_rotateLeftButton");
        visit.Tap("_infoBubble/_rotateRightButton");
        visit.TapWorld(Vector3{0, 0, 11});
        visit.Advance(0.5);
    }
    for (const GridItemSaveState& item : *visit.Land().GridItems)
    {
        EXPECT_EQ(item.Rotation(), GridRotation::North) << item.ItemId;
    }
}

TEST(HomePlacement, ATurnCanBeSeen)
{
    Visit visit{TutorialsSeen, Plot("", Item("hammock", -1, 13))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Node& hammock = visit.Placed("hammock");
    visit.TapWorld(hammock);
    visit.Advance(0.5);
    const Vector3 ahead = hammock.Forward();
    visit.Tap("_infoBubble/_rotateLeftButton");
    visit.Advance(0.2);
    const float halfway = glm::dot(ahead, hammock.Forward());
    EXPECT_GT(halfway, 0.05);
    EXPECT_LT(halfway, 0.95);
    visit.Advance(1);
    EXPECT_NEAR(glm::dot(ahead, hammock.Forward()), 0, 0.01);
}

TEST(HomePlacement, ADragMovesADecorationButNotAHiddenChest)
{
    for (const auto& [id, isMoved] : {std::pair{"snowman", true}, {"Chest Blue", false}})
    {
        Visit visit{TutorialsSeen, Plot("", Item(id, 0, 15))};
        visit.AwaitGarden();
        visit.Tap("_panel/_toggleButton");
        visit.Advance(1);
        visit.Drag(visit.Placed(id), Vector3{2, 0, 17}, 0.8);
        visit.Advance(0.5);
        EXPECT_EQ(visit.Land().GridItems->front().Position != (GridPosition{0, 0, 15}), isMoved) << id;
    }
}

TEST(HomePlacement, ADragOverEmptyLandPansWithoutClimbing)
{
    Visit visit{TutorialsSeen, ""};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector3 before = Camera::Main()->GetNode().Position();
    visit.Drag(Vector3{2, 0, 17}, Vector3{-1, 0, 13}, 0.5);
    visit.Advance(2);
    const Vector3 way = Camera::Main()->GetNode().Position() - before;
    EXPECT_GT(way.x, 2);
    EXPECT_GT(way.z, 2);
    EXPECT_NEAR(way.y, 0, 0.01);
}

TEST(HomePlacement, ADragPansAlsoIfTheBarOpensWhileHeWalksPastASeat)
{
    Visit visit{TutorialsSeen, Plot("", Item("chair", 0, 15))};
    visit.AwaitGarden();
    visit.WalkTo(Vector3{0.5f, 0, 14.6f}, {.Distance = 0.15f, .LetsGo = false});
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector3 before = Camera::Main()->GetNode().Position();
    visit.Drag(Vector3{2, 0, 17}, Vector3{-1, 0, 13}, 0.5);
    visit.Advance(2);
    EXPECT_GT(glm::distance(Camera::Main()->GetNode().Position(), before), 2);

    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    EXPECT_TRUE(owner.CurrentInteractionPoint().Get());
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
        EXPECT_EQ(visit.GetEngine().Get<Audio>().Plays().back().Volume > 0, isOn);
    }
}

TEST(HomePet, ALeapThatIsBrokenOffLeavesNoFoodBehind)
{
    Visit visit{std::string{TutorialsSeen} +
                    R"(, "PetsSaveState": {"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"})",
                Plot("", Item("food_dispenser", 1, 11))};
    visit.AwaitGarden();
    const auto isLeapt = []
    {
        const auto* const food = FindInScenes<PetFood>(Search::Active);
        return food && !food->IsFree();
    };
    bool isFound = false;
    for (int helping = 0; helping < 12 && !isFound; ++helping)
    {
        visit.TapWorld(visit.Placed("food_dispenser").Position() + Axis::Up * 0.5f);
        isFound = visit.AdvanceUntil(isLeapt, 4);
    }
    ASSERT_TRUE(isFound);
    FindInScenes<PetBehaviour>(Search::Active)->LeavePlayerPoint();
    EXPECT_TRUE(visit.AdvanceUntil([] { return !FindInScenes<PetFood>(Search::Active); }, 12));
}

TEST(HomePet, RestsBesideItsOwnerAndNotInHim)
{
    Visit visit{TutorialsSeen +
                    std::string(R"(, "PetsSaveState": {"UnlockedPets": ["dog"], "CurrentPrimaryPet": "dog"})"),
                Plot(R"("C1", "E1", "W1")")};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    int looks = 0;
    int collisions = 0;
    for (int walk = 0; walk < 100; ++walk)
    {
        visit.Steer(walk % 2 == 0 ? 1 : -1, 0);
        visit.Advance(1.2);
        visit.Steer(0, 0);
        for (int second = 0; second < 6; ++second, ++looks)
        {
            visit.Advance(1);
            collisions += glm::distance(pet.Position(), owner.GetCharacterPosition()) < 0.7f;
        }
    }
    EXPECT_LT(collisions, looks / 30);
}

TEST(HomePet, CanVanishWhileItWalks)
{
    for (const double seconds : {2.0, 4.0, 6.0, 8.0})
    {
        Visit visit{std::string{TutorialsSeen} +
                        R"(, "PetsSaveState": {"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"})",
                    Plot("")};
        visit.AwaitGarden();
        Ref<PetBehaviour> pet = FindInScenes<PetBehaviour>(Search::Active);
        ASSERT_TRUE(pet);
        // This wait is older than the pet's own, so these are still looked at in the frame in which it destroys the
        // pet.
        Start(*FindInSceneRoots<GridEngine>(Search::Active),
              [pet, seconds](CancellationToken) -> Task<>
              {
                  co_await Delay(seconds);
                  Destroy(pet->GetNode());
              });
        visit.Advance(seconds + 0.5);
        EXPECT_FALSE(pet);
    }
}

TEST(HomePet, LiesOnItsBedOrLeavesItWhenThatIsMoved)
{
    Visit visit{
        std::string{TutorialsSeen} +
            R"(, "InventoryItems": [{"ItemId": "pet_bed", "Amount": 1}], "PetsSaveState": {"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"})",
        ""};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto hasPet = []
    {
        const auto* const spot = FindInScenes<PetSpot>(Search::Active);
        return spot && spot->MyPet;
    };

    visit.Post(FingerDown{1, Spot{"_panel/pet_bed"}.Look().Pixel});
    for (int i = 0; i < 100 && !hasPet(); ++i)
    {
        visit.Post(FingerMove{1, Spot{pet.Position()}.Look().Pixel});
    }
    ASSERT_TRUE(hasPet());
    const Vector2 goal = Spot{Vector3{-3.5f, 0, 17.5f}}.Look().Pixel;
    visit.Post(FingerMove{1, goal});
    visit.Post(FingerUp{1, goal});
    EXPECT_FALSE(hasPet());

    const Node& bed = visit.Placed("pet_bed");
    bed.Get<GridItemHolder>()->SnapToPosition(WithY(pet.Position(), 0));
    visit.Await(hasPet, "the pet leaps at the bed", 1);
    visit.Advance(2);
    EXPECT_LT(glm::distance(pet.Position(), bed.GetBelow<PetSpot>(Search::Active)->GetNode().Position()), 0.01f);
    bed.Get<GridItemHolder>()->TurnTo(bed.Position(), GridRotation::East);
    EXPECT_FALSE(hasPet());
}

TEST(HomePet, JumpsDownWhenTheSeatBesideItsOwnerIsMovedAway)
{
    Visit visit{std::string{TutorialsSeen} +
                    R"(, "PetsSaveState": {"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"})",
                Plot("", Item("chair", 0, 15) + "," + Item("bench", 1, 15))};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    visit.WalkTo(Vector3{0.5f, 0, 14.6f}, 0.15f);
    visit.Await([&] { return pet.Position().y > 0.55f; }, "the pet leaps at the bench", 15);
    visit.Advance(2);
    ASSERT_GT(pet.Position().y, 0.55f);
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    visit.Drag(visit.Placed("bench"), Vector3{2, 0, 11}, 0.8);
    visit.Advance(1);
    EXPECT_LT(pet.Position().y, 0.1f);
    EXPECT_TRUE(owner.CurrentInteractionPoint().Get());
}

TEST(HomePet, DoesNotFollowItsBedOutToSea)
{
    Visit visit{std::string{TutorialsSeen} +
                    R"(, "PetsSaveState": {"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"})",
                Plot("", Item("pet_bed", 3, 17))};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    GridItemHolder& bed = *visit.Placed("pet_bed").Get<GridItemHolder>();
    bed.PutAt(WithY(pet.Position(), 0));
    visit.Await([] { return FindInScenes<PetSpot>(Search::Active)->MyPet != nullptr; }, "the pet leaps at the bed", 1);
    bed.PutAt({0, 0, 30});
    visit.Advance(2);
    EXPECT_LT(pet.Position().z, 20);
}

TEST(HomeBirds, SitOnAnItemThatWasMovedAndTurned)
{
    Visit visit{TutorialsSeen, Plot("", Item("fountain", -2, 14))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Node& fountain = visit.Placed("fountain");
    const BirdSpot& spot = *fountain.GetBelow<BirdSpot>(Search::Active);
    int moves = 0;
    do
    {
        visit.Drag(fountain, Vector3{moves % 2 ? -0.7f : 0.7f, 0, 15.3f}, 0.5);
        visit.Advance(4);
    } while (!spot.Bird && ++moves < 20);
    ASSERT_TRUE(spot.Bird);
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), spot.GetNode().Position()), 0.01f);
    fountain.Get<GridItemHolder>()->TurnTo(fountain.Position(), GridRotation::East);
    visit.Advance(1);
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), spot.GetNode().Position()), 0.01f);
}

TEST(HomeBirds, OnTheirWayDoNotMoveWithTheirTree)
{
    Visit visit{TutorialsSeen, Plot("", Item("fountain", -2, 14))};
    visit.AwaitGarden();
    const Node& fountain = visit.Placed("fountain");
    BirdSpot& spot = *fountain.GetBelow<BirdSpot>(Search::Active);
    if (spot.Bird)
    {
        Destroy(spot.Bird->GetNode());
    }
    while (!spot.Bird)
    {
        spot.RequestBird();
    }
    visit.Advance(0.1);
    const Vector3 before = spot.Bird->GetNode().Position();
    fountain.Get<GridItemHolder>()->PutAt(fountain.Position() + Vector3(5, 0, 0));
    EXPECT_LT(glm::distance(spot.Bird->GetNode().Position(), before), 1);
}

TEST(HomeToys, ABallThatIsWalkedIntoTheGoalIsCelebrated)
{
    Visit visit{TutorialsSeen, Plot("", Item("goal", -2, 17))};
    visit.AwaitGarden();
    visit.TapWorld(Vector3{-0.5f, 0.8f, 18.6f});
    visit.WalkTo(Vector3{-0.5f, 0, 13.5f}, 0.1f);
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
    const float height = die.Position().y;
    auto& item = *visit.Placed("die").GetBelow<GridItemBehaviour>(Search::Active);
    visit.Finish(Application::GameService<GridController>().InteractWithItem(guid, {}));
    item.SetFloating(true);
    visit.Advance(1);
    item.SetFloating(false);
    visit.Advance(1);
    EXPECT_NEAR(die.Position().y, height, 0.01f);
}

TEST(HomeChests, AHiddenChestThatIsTappedTwicePaysOnce)
{
    const Utils::ShortGuid chest = Utils::ShortGuid::New();
    Visit visit{TutorialsSeen, Plot("", Item("Chest Blue", 0, 15, chest.ToString()))};
    visit.AwaitGarden();
    auto& grid = Application::GameService<GridController>();
    Task<> first = grid.InteractWithItem(chest, {});
    visit.Finish(grid.InteractWithItem(chest, {}));
    visit.TakeWhatTheFirstChestHolds();
    visit.Finish(std::move(first));
    EXPECT_EQ(visit.State().SoftCurrency, 200);
}

TEST(HomeChests, ATutorialWhoseOpeningFailsLetsThePlayerGo)
{
    Visit visit{ChestInSlot("tutorial", 60), Plot("", Item("Chest Slot", 0, 15)),
                R"({"key": "First Tutorial Chest Config", "labels": ["Chest"], "ChestConfig": {}})"};
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.AwaitGarden();
    EXPECT_TRUE(FindInScenes<Shared::PedestalChestBehaviour>(Search::Active));
    EXPECT_FALSE(visit.State().FirstTimeUserExperienceSaveState->HasSeenChestSlotTutorial);
}

TEST(HomeChests, ATutorialKeepsItsButtonWhateverAnotherFingerLetsGoOf)
{
    const Utils::ShortGuid stand = Utils::ShortGuid::New();
    Visit visit{ChestInSlot("tutorial", 60), Plot("", Item("Chest Slot", 0, 15, stand.ToString()))};
    visit.AwaitShown("ChestSlotItemsUI/_openNowButton", 30);
    visit.Advance(1);
    visit.Finish(Application::GameService<GridController>().InteractWithItem(stand, {}));
    visit.Advance(1);
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();
}

TEST(HomeChests, OneWhoseTimeEndsBelowTheListOfGamesIsReadyWhenThePlayerReturns)
{
    Visit visit{TutorialsSeen + (", " + ChestInSlot("default", 60)), Plot("", Item("Chest Slot", 0, 15))};
    visit.AwaitGarden();
    visit.TapWorld(visit.Placed("Chest Slot"));
    visit.Tap("ChestSlotItemsUI/_startOpenButton");
    visit.Advance(1);
    visit.Back();
    visit.Advance(60);
    visit.Tap("UniversalBottomMetaBar/_continueButton");
    visit.Advance(2);
    EXPECT_EQ(FindInScenes<Shared::PedestalChestBehaviour>(Search::Active)->Get<Animator>()->State(), "Ready");
}

TEST(HomeChests, TheViewGlidesFromOneNewChestToTheNext)
{
    Visit visit{TutorialsSeen + (", " + ChestInSlot("default", 60, 2)),
                Plot("", Item("Chest Slot", -3, 15) + "," + Item("Chest Slot", 2, 15))};
    const auto chests = [] { return FindAllInScenes<Shared::PedestalChestBehaviour>(Search::Active).size(); };
    visit.Await([&] { return chests() == 1; }, "the first chest", 30);
    Vector3 view = Camera::Main()->GetNode().Position();
    float longestStep = 0;
    visit.Await(
        [&]
        {
            const Vector3 before = std::exchange(view, Camera::Main()->GetNode().Position());
            longestStep = std::max(longestStep, glm::distance(before, view));
            return chests() == 2;
        },
        "the second chest");
    EXPECT_LT(longestStep, 1);
}

TEST(HomeBar, NoTutorialAsksForAnItemThatFitsNowhere)
{
    Visit visit{
        R"("InventoryItems": [{"ItemId": "pond", "Amount": 1}])", "",
        R"({"key": "Home/GridSections", "GridSectionsConfig": {"Sections": [{"id": "C0", "isAlwaysUnlocked": true, "position": [-1, 0, 11], "size": [3, 1, 3]}]}})"};
    visit.AwaitGarden();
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
    for (const bool isNew : {false, true})
    {
        inventory.AddItem(Application::ItemId{"lamp"}, isNew, 1);
        visit.Advance(0.1);
        EXPECT_EQ(visit.IsShown("_panel/_toggleNotification"), isNew);
    }
    inventory.AddItem(chair, true, 1);
    visit.Advance(1);
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    EXPECT_TRUE(isChairSeen());

    inventory.RemoveItem(chair);
    visit.Advance(1);
    inventory.AddItem(chair, false, 1);
    visit.Advance(1);
    EXPECT_TRUE(isChairSeen());
}

TEST(HomeBar, ASecondFingerOnAnotherSlotIsIgnored)
{
    Visit visit{std::string{TutorialsSeen} +
                    R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 1}, {"ItemId": "lamp", "Amount": 1}])",
                ""};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector2 goal = Spot{Vector3{0.5f, 0, 15.5f}}.Look().Pixel;
    visit.Post(FingerDown{1, Spot{"_panel/chair"}.Look().Pixel});
    visit.Post(FingerDown{2, Spot{"_panel/lamp"}.Look().Pixel});
    visit.Post(FingerMove{1, goal});
    visit.Post(FingerMove{2, goal});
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
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector2 besideLamp = Spot{"_panel/lamp"}.Look().Pixel + Vector2(100, 0);
    const Vector2 goal = Spot{Vector3{2.5f, 0, 15.5f}}.Look().Pixel;
    visit.Post(FingerDown{1, Spot{visit.Placed("chair").Position() + 0.3f * Axis::Up}.Look().Pixel});
    visit.Post(FingerMove{1, besideLamp});
    visit.Post(FingerDown{2, Spot{"_panel/chair"}.Look().Pixel});
    visit.Post(FingerMove{2, goal});
    visit.Post(FingerUp{2, goal});
    EXPECT_EQ(visit.Land().GridItems->size(), 1u);

    visit.Post(FingerUp{1, besideLamp});
    EXPECT_TRUE(visit.Land().GridItems->empty());
    EXPECT_EQ(visit.State().InventoryItems->size(), 2u);
}

TEST(HomeBar, StillShowsAnItemWhoseTwinWasHeldOverItByAnotherFinger)
{
    Visit visit{std::string{TutorialsSeen} + R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 2}])",
                Plot("", Item("chair", 1, 15))};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector2 slot = Spot{"_panel/chair"}.Look().Pixel;
    const Vector2 twin = Spot{visit.Placed("chair")}.Look().Pixel;
    const Vector2 goal = Spot{Vector3{-1.5f, 0, 15.5f}}.Look().Pixel;
    visit.Post(FingerDown{1, slot});
    visit.Post(FingerMove{1, goal});
    visit.Post(FingerDown{2, twin});
    visit.Post(FingerMove{2, slot});
    visit.Post(FingerUp{1, goal});
    visit.Post(FingerMove{2, twin});
    visit.Post(FingerUp{2, twin});

    EXPECT_EQ(visit.Land().GridItems->size(), 2u);
    EXPECT_TRUE(visit.IsShown("_panel/chair"));
}

TEST(HomeBar, TeachesAlsoWhoeverOpenedItWhileItCameBack)
{
    Visit visit{R"("FirstTimeUserExperienceSaveState": {"HasSeenChestSlotTutorial": true}, )" +
                    ChestInSlot("tutorial", 60),
                Plot(R"("C1", "E1", "W1")", Item("Chest Slot", 2, 16))};
    visit.AwaitGarden();
    visit.Tap("MainButtonsUI/_backToGameButton");
    visit.Tap("PortalItemUI/_closeButton");
    visit.Reaction = 0;
    visit.Tap("Open Inventory");
    visit.Advance(1);
    visit.Tap("Close Inventory");
    visit.Advance(1);
    visit.TapWorld(visit.Placed("Chest Slot"));
    visit.Tap("ChestSlotItemsUI/_openNowButton");
    visit.TakeWhatTheFirstChestHolds();
    visit.Tap("Open Inventory");
}

TEST(HomeBar, KeepsItsItemsWhenItIsPulledAside)
{
    Visit visit{std::string{TutorialsSeen} + R"(, "InventoryItems": [{"ItemId": "chair", "Amount": 1}])", ""};
    visit.AwaitGarden();
    visit.Tap("_panel/_toggleButton");
    visit.Advance(1);
    const Vector2 chair = Spot{"_panel/chair"}.Look().Pixel;
    const Vector2 fourthSlot = chair + Vector2(700, 0);
    visit.Post(FingerDown{1, fourthSlot});
    visit.Post(FingerMove{1, chair});
    visit.Get<Application::IItemInventoryController>().AddItem(Application::ItemId{"lamp"}, false, 1);
    visit.Post(FingerUp{1, chair});
    visit.Advance(1);
    EXPECT_TRUE(visit.IsShown("_panel/chair"));
}

TEST(HomePortal, AListThatCannotBeLoadedEndsInTheGarden)
{
    Visit visit{TutorialsSeen, Plot(R"("C1", "E1", "W1")"), R"({"key": "Home/PortalItemUI"})"};
    visit.ExpectError("Home/PortalItemUI");
    visit.AwaitGarden();
    visit.Tap("MainButtonsUI/_backToGameButton");
    visit.Advance(3);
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
    visit.Advance(1);
    std::string file = visit.SavedFiles().at("home.json");
    std::erase_if(file, [](char letter) { return letter <= ' '; });
    EXPECT_TRUE(file.contains(R"("Later":1)")) << file;
    EXPECT_TRUE(file.contains(R"("Position":{"X":3,"Z":5},"RotationIndex":1)")) << file;
    EXPECT_EQ(file.find("Position"), file.rfind("Position")) << file;
}
}
}
