/*
 * Tests the hub's house scene directly, on a model that each test drives by hand. A test builds a
 * `HouseScene`, which creates the rooms, loads the scene and hands the model to the engine found
 * there. It then changes the model or calls a behaviour, advances the time and reads the outcome
 * from nodes that it finds by name. Effects such as flying coins and opening hints need time to
 * pass, so the order of action, `Advance` and check is part of each test. Expected wall names,
 * distances and counts depend on the scene's content and change with it.
 */
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Time/DateTime.h"
#include "Engine/UI/UIGroup.h"
#include "Games/GameHub/Scripts/Coins/CurrencyStack.h"
#include "Games/GameHub/Scripts/Coins/VisitorCurrencyBankStack.h"
#include "Games/GameHub/Scripts/House/Hints.h"
#include "Games/GameHub/Scripts/House/HouseBehaviour.h"
#include "Games/GameHub/Scripts/House/PurchaseZoneBehaviour.h"
#include "Games/GameHub/Scripts/House/Sections.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GameHub/Tests/HubTest.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scope.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
// The corridor test takes two rooms to a row, so this must stay even: rooms 0 and 1 are row 1,
// rooms 10 and 11 are row 6.
constexpr int RoomCount = 12;

// Locked rooms for 100 coins each. The styles of the first four are below 0, and wrap around.
struct HouseModel
{
    HouseModel(int style, bool isOnSale)
        : IsOnSale(isOnSale), House(MakeRooms(), {.StyleIndex = style, .IsExitZoneAvailable = ReadOnlyProperty{true}})
    {
    }

    // Runs while the constructor is still initialising `House`, so it may use no member except
    // `IsOnSale`, which is complete by then.
    std::vector<std::unique_ptr<RoomState>> MakeRooms() const
    {
        std::vector<std::unique_ptr<RoomState>> rooms;
        for (int i = 0; i < RoomCount; ++i)
        {
            // The styles run from -4 for room 0 to 7 for room 11, so with five styles both ends of
            // the list are passed.
            const RoomState::Facts facts{
                .RoomIndex = i, .StyleIndex = i - 4, .RequiredPlayerLevel = 12, .UnlockCost = 100};
            rooms.push_back(
                std::make_unique<RoomState>(facts, IsOnSale, /*isLocked=*/true, std::nullopt, std::nullopt));
        }
        return rooms;
    }

    // Must stay declared before `House`. Members are initialised in the order of their
    // declaration, and `MakeRooms` reads this one while `House` is being built.
    Property<bool> IsOnSale;
    HouseState House;
};

// The scene without the hub's services, on a model that the test changes.
class HouseScene : public HouseModel, public GameTest
{
public:
    // `HouseModel` is the first base, so the model exists before `GameTest` is constructed and is
    // destroyed only after it. The scene can therefore refer to `House` for its whole life.
    explicit HouseScene(int style = 0, bool isOnSale = true) : HouseModel(style, isOnSale), GameTest("Empty")
    {
        Advance(0.1);
        LoadScene("GameHub/House", SceneRole::Active).Run({}).Forget();
        // The load was only started above, so the house must be awaited before `Setup` can be
        // called on it.
        Await([] { return FindHouse() != nullptr; }, "the scene is there");
        FindHouse()->Get<IGameHubEngine>()->Setup(House);
    }

    // Lets time pass after the move, so that the scene can react to the new place before the
    // caller checks anything.
    void Put(Vector3 place, double seconds = 0.4)
    {
        PutPlayer(place);
        Advance(seconds);
    }
    // The room must be from 0 to 11, because the result of `FindRoom` is dereferenced. The fixed
    // time keeps the test independent of the clock.
    void Buy(int room) { House.StartUnlockRoom(*House.FindRoom(room), UtcTime{2030, 1, 1}); }
};

// Stands in for the real camera controller and only keeps count of the cameras that are pushed and
// not yet released. This lets a test see both that an animation takes the camera and that it gives
// it back.
class CountingCameras final : public Shared::ICameraController
{
public:
    void SetupFromCurrentScene() override {}
    Camera* RenderCamera() const override { return nullptr; }
    Task<> WaitForBlending(CancellationToken) override { return {}; }
    void ApplyCamera(VirtualCamera&) override {}
    void SetCullingMask(std::uint32_t, bool) override {}
    Utils::Scope PushCamera(VirtualCamera&) override
    {
        ++Pushed;
        // The scope captures this object, so it must end before the object does.
        return Utils::Scope{[this] { --Pushed; }};
    }
    void ReplaceCamera(VirtualCamera&, VirtualCamera&) override {}

    int Pushed = 0;
};

// The names of the section's top, left and right wall, as far as there are any, each with its yaw.
std::string WallsOf(const std::string& section)
{
    std::string walls;
    // The text follows the order of the children, and a blank ends each entry: a wall "BeachWall"
    // turned by 90 degrees gives "BeachWall90 ". A section without walls gives an empty string.
    for (const Node* const wall : FindNode(section)->FindBelow("_wallParent")->Children())
    {
        // Rounding to whole degrees keeps small errors of the conversion from the quaternion out
        // of the text.
        walls += fmt::format("{}{} ", wall->Name(), RoundToInt(ToEuler(wall->Rotation()).y));
    }
    return walls;
}

// The path must lead to a node that has a `T`, because both are dereferenced at once.
template <class T>
T& Part(const std::string& path)
{
    return *FindNode(path)->Get<T>();
}

// Counts direct children with exactly this name, so coins that hang below another node are left
// out.
int CountCoins(const Node& parent)
{
    return static_cast<int>(std::ranges::count(parent.Children(), "Coin", &Node::Name));
}

TEST(GameHubScene, TheCorridorReachesOneRowBeyondTheLastRoomThatIsBought)
{
    // The second order jumps between rows and goes back, as from room 6 to room 0, to show that a
    // late purchase in an early row does not shorten the corridor.
    for (const auto& order :
         {std::array{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}, std::array{1, 2, 5, 6, 0, 7, 3, 4, 9, 10, 8, 11}})
    {
        HouseScene scene;
        int lastRow = 0;
        for (const int room : order)
        {
            SCOPED_TRACE(room);
            // The zone must be active before the purchase, so both orders may only buy rooms that
            // the corridor already reaches.
            EXPECT_TRUE(FindHouse()->Get<HouseBehaviour>()->GetRoom(room)->PurchaseZone().IsActive());
            scene.Buy(room);

            const int row = room / 2 + 1;
            lastRow = std::max(lastRow, row);
            for (int i = 1; i <= RoomCount / 2; ++i)
            {
                // After room 6, which is in row 4, corridors 1 to 5 are accessible and 6 is not.
                // Once row 6 is reached the limit is 7, so all six are.
                EXPECT_EQ(Part<HallwayBehaviour>(fmt::format("Corridor{}", i)).IsAccessible(), i <= lastRow + 1);
            }
        }
    }
}

// The index wraps as -4 + 5 = 1, the second style counted from 0. After the purchases, the left
// side of the first corridor has a door to room 0, its right side keeps the plain wall before the
// locked room 1, and its top wall is gone.
TEST(GameHubScene, WallsBecomeDoorsAndLowWallsInAStyleThatWraps)
{
    HouseScene scene{-4}; // of five styles, this is the second
    EXPECT_EQ(WallsOf("Corridor1"), "BeachWall0 BeachWall270 BeachWall90 ");
    EXPECT_FLOAT_EQ(FindNode("Corridor1")->FindBelow("BeachWall")->LocalScale().x, 7.114f)
        << "half a wall's depth wider than the corridor";

    scene.Buy(0);
    scene.Buy(2);
    EXPECT_EQ(WallsOf("Corridor1"), "BeachDoorWall270 BeachWall90 ");
    EXPECT_EQ(WallsOf("Room1"), "BeachLowWall0 BeachWall270 ");
    EXPECT_EQ(WallsOf("ChestHall"), "BeachLowWall0 BeachWall270 ");
    EXPECT_EQ(WallsOf("Entrance"), "");
}

TEST(GameHubScene, GuestsCanReachEverySeatAndTheWholeQueue)
{
    HouseScene scene;
    const Vector3 door = FindNode("_visitorExitPoint")->Position();
    const auto seats = FindHouse()->GetAllBelow<VisitorSeatBehaviour>(Search::All);
    scene.Advance(1);

    // Without this check, a search that finds no seats would let the loop below pass without
    // testing anything. No room is bought here, so the seats of locked rooms must be found too.
    EXPECT_GE(seats.size(), static_cast<std::size_t>(RoomCount));
    for (const VisitorSeatBehaviour* const seat : seats)
    {
        EXPECT_TRUE(HasCompletePath(seat->GetNode().Position(), door)) << seat->Describe();
    }
    constexpr int mostGuests = RoomCount + 3; // up to three more come than there are rooms
    // Places in the queue count from 0, so the last of 12 + 3 = 15 guests stands at place 14.
    EXPECT_TRUE(HasCompletePath(door, Part<VisitorDeskBehaviour>("_desk").GetQueuePosition(mostGuests - 1)));
}

TEST(GameHubScene, APadCountsCoinsAsTheyLandAndForgetsThoseOfADiscardedDeposit)
{
    HouseScene scene;
    auto& pad = Part<PurchaseZoneBehaviour>("Corridor1/_model/LeftPad");
    const auto label = [&] { return pad.GetNode().FindBelow("_costLabel")->Get<WorldText>()->Text(); };
    for (int i = 0; i < 9; ++i)
    {
        pad.AnimatePurchaseStep(3, {});
    }
    scene.Advance(0.8);
    EXPECT_EQ(label(), "73") << "100 less nine steps of three coins";
    // The fill shows the share that is paid: 27 of 100 coins give a scale of 0.27.
    EXPECT_NEAR(pad.GetNode().FindBelow("_fill")->LocalScale().z, 0.27f, 1e-4f);

    Node& target = *FindNode("_startPosition");
    // This tenth step is still in the air when the deposit is discarded, so it counts neither
    // among the nine that are returned nor in the next deposit. If it were counted on landing, the
    // label would end at 96 and not at 99.
    pad.AnimatePurchaseStep(3, {});
    pad.AnimateDiscardPurchase(&target);
    pad.AnimatePurchaseStep(1, {});
    scene.Advance(0.3);
    EXPECT_EQ(CountCoins(target), 5) << "half of the nine that had landed, rounded up";
    scene.Advance(1);
    EXPECT_EQ(label(), "99") << "only the last step belongs to the new deposit";
    EXPECT_TRUE(pad.GetNode().FindBelow("_fill")->IsActive());
}

TEST(GameHubScene, ARoomThatComesOnSaleKeepsItsTeaserUntilItIsRevealed)
{
    constexpr bool isOnSale = false;
    HouseScene scene{0, isOnSale};
    scene.Buy(0);
    const Node& pad = *FindNode("Corridor1/_model/RightPad"); // of the next room
    // Coming on sale must not change the pad by itself. The teaser still shows level 12, the
    // `RequiredPlayerLevel` of the room, until the animation below has run.
    scene.IsOnSale = true;
    EXPECT_TRUE(pad.FindBelow("_unlockTeaserVersion")->IsActive());
    EXPECT_EQ(pad.FindBelow("_unlockTeaserLabel")->Get<WorldText>()->Text(), "Lv. 12");

    CountingCameras cameras;
    pad.Get<PurchaseZoneBehaviour>()->ShowPendingCanBeUnlockedAnimation(cameras, {}).Forget();
    // The two waits enclose the end of the animation: the camera is still held after 1.4 seconds
    // and is released by 1.6.
    scene.Advance(1.4);
    EXPECT_EQ(cameras.Pushed, 1);
    scene.Advance(0.2);
    EXPECT_EQ(cameras.Pushed, 0);
    EXPECT_FALSE(pad.FindBelow("_unlockTeaserVersion")->IsActive());
    EXPECT_TRUE(pad.FindBelow("_purchaseVersion")->IsActive());
    pad.Get<PurchaseZoneBehaviour>()->ShowPendingCanBeUnlockedAnimation(cameras, {}).Forget();
    EXPECT_EQ(cameras.Pushed, 0) << "it is revealed once";
}

TEST(GameHubScene, ThePileFillsLayerByLayerAndDropsWhatDoesNotFit)
{
    HouseScene scene;
    auto& pile = Part<VisitorCurrencyBankStack>("_currencyStack");
    constexpr int row = 5, layer = 5 * row, most = 10 * layer;
    // 31 coins fill one layer of 25, one row of 5 and one place more. The next place is thus one
    // step along in each direction, which is 0.4 to both sides and 0.11 up.
    pile.Setup(layer + row + 1);
    EXPECT_LT(glm::distance(pile.GetNextStackPosition() - pile.GetNode().Position(), Vector3{0.4f, 0.11f, 0.4f}), 1e-4f)
        << "the second place in the second row of the second layer";

    // `Setup` adds to the coins that lie there already: 249 - 31 = 218 more leave a single place
    // free.
    pile.Setup(most - 1 - pile.CoinCount());
    pile.AddCurrency({}, 3); // there is room for one
    scene.Advance(1);
    EXPECT_EQ(CountCoins(pile.GetNode()), most);
}

TEST(GameHubScene, TheCurrencyStackFillsItsSlotsInRowsAndGivesAllToAPlayerWhoComes)
{
    HouseScene scene;
    auto& stack = Part<CurrencyStack>("Tickets");
    const auto inSlot = [&](const char* slot) { return stack.GetNode().FindBelow(slot)->ChildCount(); };
    for (int i = 0; i < 9; ++i)
    {
        stack.AddResource();
    }
    stack.AddResourceFromPosition({});
    stack.AddResources();
    // Nine tickets give each of the nine slots one, so the tenth begins a second layer at the
    // first slot, while the last slot still has one.
    EXPECT_EQ(inSlot("Slot 0, 0"), 2) << "the tenth ticket lies on the first one";
    EXPECT_EQ(inSlot("Slot 2, 2"), 1);

    scene.Put(stack.GetNode().Position() + Axis::Right, 1);
    EXPECT_EQ(inSlot("Slot 0, 0"), 0);
    for (int i = 0; i < 201; ++i)
    {
        stack.AddResource();
    }
    EXPECT_TRUE(stack.Full());
    // 200 is 9 * 22 + 2, so two slots hold 23 and the others 22. The ticket numbered 201 must not
    // be laid down.
    EXPECT_EQ(inSlot("Slot 2, 0"), 22) << "200 tickets lie on nine slots";
}

TEST(GameHubScene, HintsOpenForAPlayerWhoIsNear)
{
    HouseScene scene;
    scene.House.CompleteUnlockRoom(*scene.House.FindRoom(0));
    scene.House.CompleteUnlockRoom(*scene.House.FindRoom(1));
    const auto& message = Part<UIGroup>("PileMessage");
    scene.Put(CoinPile);
    EXPECT_EQ(message.Opacity(), 0) << "in its first second";

    auto& marker = Part<FloatingMarker>("Hints/Marker");
    const Vector3 door = WithY(FindNode("MarkerPoint")->Position(), 0);
    // The marker disappears a little farther away than it appears.
    for (const auto& [distance, isHidden] : {std::pair{4.5f, true}, {4.3f, false}, {4.5f, false}, {4.7f, true}})
    {
        // The order of the distances matters. At 4.5 the marker is hidden on the way in but still
        // shown on the way out, so it appears between 4.5 and 4.3 and disappears between 4.5 and
        // 4.7.
        scene.Put(door + Axis::Forward * distance);
        EXPECT_EQ(marker.Hidden, isHidden) << distance;
    }
    marker.Disable();
    scene.Put(door + Axis::Forward);
    // At this distance of 1 the marker would be shown if it were not disabled.
    EXPECT_EQ(marker.GetNode().LocalScale().x, 0);

    // The same 0.4 seconds at the pile are enough now, because more than a second has passed since
    // the first visit.
    scene.Put(CoinPile);
    EXPECT_EQ(message.Opacity(), 1);
    scene.Advance(4);
    EXPECT_EQ(message.Opacity(), 0);

    scene.Put(Corridor);
    scene.Put(CoinPile);
    EXPECT_EQ(message.Opacity(), 0) << "he has read it";
}
}
}
