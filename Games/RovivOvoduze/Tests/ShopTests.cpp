/*
 * Plays through what the restaurant sells or gives away: upgrades for cash, gems and
 * advertisements, power-ups on the floor, offers, the free upgrade of the first office, and the
 * developer's cheat for money. The tests start the real shell from a short record, let the player
 * walk and tap as a user would, and then read the saved level, the logged events and the screens.
 * Walking, popups and advertisements take game time, so most steps wait for a condition before the
 * next one relies on it. Some tests depend on exact moments, and there the order of waiting and
 * tapping is what is tested.
 */
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Audio/Audio.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoosterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyEngine.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/UI/ReserveScreens.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerBehaviour.h"
#include "Games/RovivOvoduze/Tests/RestaurantTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <array>
#include <set>
#include <vector>

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

TEST(RestaurantShop, SellsUpgradesInThreeWaysATripleAndMoney)
{
    // The 26 gems are just enough for the offer, one step and the triple: 8 + 5 + 13 = 26. The 60
    // coins alone would pay for the step of speed too, but the offer comes first, so 560 is the
    // sum before it.
    RestaurantTest test{BuiltUp({.Tables = 4, .StationLevel = 2}) + R"(, "GameCurrency": 60)",
                        {.SavedState = R"("PremiumCurrency": 26)"}};
    const auto gems = [&] { return test.Get<Application::IPremiumCurrencyController>().CurrentAmount().Get(); };
    test.Tap("OverlayUI/_badgeButton");
    test.Tap("PremiumToGameCurrencyOfferPopupUI/_purchaseButton");
    test.Await([&] { return test.CountLogged("sb_pcc_popup_close") > 0; }, "the offer has closed");
    EXPECT_EQ(std::ranges::count(test.GetEngine().Get<Audio>().Plays(), "Sounds/Cash", &AudioPlay::Clip), 1);
    EXPECT_EQ(std::pair(SavedLevel().GameCurrency, gems()), std::pair(60 + 500, 26 - 8))
        << "the offer: 500 in money for 8 gems";

    test.Owner.GoTo(Place("Upgrade Office"));
    test.Tap("Speed/_cashButton");
    EXPECT_EQ(SavedLevel().GameCurrency, 560 - 50) << "the price of the first step";
    test.Tap("Earnings/_premiumButton");
    test.Tap("_tripleUpgradeOfferBanner/_purchaseButton");
    EXPECT_EQ(gems(), 18 - 5 - 13) << "the prices of one step and of the triple";
    // The gems are used up by now, so the advertisement is the way left to raise the capacity
    // without coins.
    Shared::WatchRewardedAd(test, "Capacity/_adButton");
    test.Stand(1);
    EXPECT_FALSE(test.IsShown("Capacity/_adButton")) << "its token is used";
    // The levels show how the purchases build on each other. Cash brings speed to 1 and the triple
    // brings it to 2. The triple also brings capacity to 1, so the advertisement logs level 2 for
    // it.
    EXPECT_EQ(test.FirstMissing(
                  {R"(sb_player_upgrade_done {"type":"movement_speed","level":"1","source":"game_currency"})",
                   R"(sb_player_upgrade_done {"type":"earnings_multiplier","level":"1","source":"premium_currency"})",
                   R"(sb_player_upgrade_done {"type":"movement_speed","level":"2","source":"triple_upgrade"})",
                   R"(sb_player_upgrade_done {"type":"carrying_capacity","level":"2","source":"ad"})"}),
              "");
    EXPECT_EQ(Application::GameService<PlayerController>().CarryingCapacity(), 5) << "after two upgrades";

    test.Tap("RovivOvoduzePlayerUpgradeUI/_closeButton");
    test.Tap("OverlayUI/_mapButton");
    test.Tap("MapUI/_closeButton");
    // The map may take a while to close, so its absence is awaited and not checked at once.
    EXPECT_TRUE(test.AdvanceUntil([&] { return !test.IsShown("MapUI"); }));
}

TEST(RestaurantShop, NoRowSlidesUnderAQuickFingerWhenTheTripleOfferGoes)
{
    // Speed stands one step below its end, and the money is ample, so a single tap finishes it.
    RestaurantTest test{BuiltUp({.Tables = 4, .StationLevel = 2}) +
                        R"(, "GameCurrency": 9999, "Upgrades": { "MovementSpeedUpgradeLevel": 4 })"};
    test.Owner.GoTo(Place("Upgrade Office"));
    test.AwaitShown("_tripleUpgradeOfferBanner/_purchaseButton");
    const UIElement& button = *UISystem::Find("Speed/_cashButton");
    // The place is kept by value before the purchase. `button` refers to the live element, whose
    // centre is asked for again afterwards.
    const Vector2 place = button.ScreenCenter();
    // Buys the last upgrade of speed, which ends the triple offer.
    test.Tap("Speed/_cashButton");
    EXPECT_FALSE(test.IsShown("_tripleUpgradeOfferBanner/_purchaseButton"));
    // Had the rows moved up into the room of the banner, a second quick tap at the same place
    // would hit another button.
    EXPECT_EQ(button.ScreenCenter(), place);
}

// Touching a power-up starts an advertisement, which nobody wants on his errands.
TEST(RestaurantShop, PowerupsLieInReachButOffTheUsualWays)
{
    RestaurantTest test{BuiltUp(Everything)};
    auto& economy = *FindInScenes<EconomyEngine>(Search::Active);
    std::set<int> touched;
    std::vector<Vector3> spots;
    // The spots are numbered from 0 without gaps, and the first number without a location ends the
    // loop.
    for (int spot = 0; economy.HasBoostLocation(spot); ++spot)
    {
        BoosterBehaviour& powerup = economy.SpawnBooster("money_booster", spot);
        // `spot` is captured by value, because the loop changes it before the player touches
        // anything.
        powerup.Touched.Subscribe({}, [&touched, spot] { touched.insert(spot); });
        spots.push_back(powerup.GetNode().Position());
    }
    constexpr std::array errands{"Bin",
                                 "Burger Machine 1",
                                 "Burger Machine 3",
                                 "Burger Machine 4",
                                 "Cashier Counter",
                                 "Cashier Counter/_unlockedContent/Cash",
                                 "Packing Table",
                                 "Drive Thru Counter",
                                 "Drive Thru Counter/_unlockedContent/Cash",
                                 "HR Office",
                                 "Upgrade Office",
                                 "Table 2/_unlockedContent/Tips",
                                 "Table 12/_unlockedContent/Tips"};
    // The number of errands is a prime, so these rounds lead from each to each.
    for (std::size_t step = 1; step <= errands.size() / 2; ++step)
    {
        // One walk more than there are errands closes the round where it began. With 13 errands,
        // step 2 visits 0, 2, 4 up to 12, then 1, 3 up to 11, and 0 again. Steps 1 to 6 make 6 *
        // 13 = 78 walks, one for each pair. With a number that is not prime, some steps would come
        // back to 0 early and leave errands out.
        for (std::size_t errand = 0; errand <= errands.size(); ++errand)
        {
            test.FindWayTo(Place(errands.at(errand * step % errands.size())), {.Distance = 1.1f});
        }
    }
    EXPECT_EQ(touched, std::set<int>{});
    for (const Vector3& spot : spots)
    {
        // Now he walks right to the spots. This shows that they can be reached and that touches
        // are noticed at all; otherwise the empty set above would prove nothing.
        test.FindWayTo(spot);
    }
    EXPECT_EQ(touched.size(), spots.size());
}

TEST(RestaurantShop, APowerupPaysForAnAdvertisementAndABoostOutlastsARestart)
{
    // The spots on which `RushHour` has laid the power-ups.
    constexpr Vector3 suitcase{-1.7f, 0, 2.3f};
    constexpr Vector3 backpack{10.4f, 0, 15.7f};
    constexpr int capacity = 10;        // with all upgrades
    constexpr int boostedCapacity = 18; // 1.8 times as much
    constexpr int moneyInSuitcase = 400;
    constexpr double secondsOfBoost = 60;

    RestaurantTest test{RushHour()};
    // The wallet must be empty at the start. Otherwise this walk would end at once, and the sum
    // below would not be 400.
    test.FindWayTo(suitcase, {.Until = [] { return SavedLevel().GameCurrency > 0; }});
    test.Await([&] { return test.CountLogged("sb_booster_collected") == 1; }, "the suitcase has paid", 60);
    EXPECT_EQ(SavedLevel().GameCurrency, moneyInSuitcase);

    test.FindWayTo(backpack);
    // The count goes on from the suitcase, so the second power-up makes it 2.
    test.Await([&] { return test.CountLogged("sb_booster_collected") == 2; }, "the backpack is on", 60);
    test.Return();
    // Looked up only after the restart, so that it is the controller of the program that runs now.
    const auto& player = Application::GameService<PlayerController>();
    EXPECT_EQ(player.CarryingCapacity(), boostedCapacity);
    EXPECT_TRUE(test.IsShown("_capacityBooster/_boosterText"));
    // The boost began before the restart, so at most its 60 seconds are left, and one more is
    // allowed for. Then the capacity falls from 18 back to 10.
    EXPECT_TRUE(test.AdvanceUntil([&] { return player.CarryingCapacity() == capacity; }, secondsOfBoost + 1));
}

TEST(RestaurantShop, PowerupsAndOffersDoNotOutlastTheirTimeInTheListOfGames)
{
    RestaurantTest test{BuiltUp({.Tables = 4, .StationLevel = 2})};
    const auto isPowerupThere = [] { return FindInScenes<BoosterBehaviour>(Search::Active) != nullptr; };
    // An offer is recognised by its timer, whose text is empty while there is none.
    const auto isOfferThere = [&] { return !test.TextOf("OverlayUI/_timerLabel").empty(); };
    test.Await(isPowerupThere, "a power-up lies on the floor", 45);
    EXPECT_TRUE(isOfferThere());
    // This has to come before going back: a player who deals with the shell's screens while
    // waiting would not stay in the list for the whole minute.
    test.LeaveShellScreensOpen();
    test.Back();
    test.Await(Shared::IsSelectionReady, "the list of games is open");
    test.Advance(60); // no power-up or offer lasts longer
    test.Tap("UniversalBottomMetaBar/_continueButton");
    test.Advance(2);
    // Checked soon after the return, since a new power-up may appear if the game runs on for
    // longer.
    EXPECT_FALSE(isPowerupThere());
    EXPECT_FALSE(isOfferThere());
}

TEST(RestaurantShop, MaxIsShownOnlyWhileThePlayerCanCarryNoMore)
{
    RestaurantTest test{BuiltUp({.Tables = 4, .StationLevel = 2})};
    auto& player = Application::GameService<PlayerController>();
    // Fills the hands exactly to the capacity without a boost. The load stays the same in both
    // rounds, and only the capacity changes.
    player.TryToAddItems(player.CarryingCapacity(), CarryableItemType::Burger);
    for (const bool isBoosted : {false, true})
    {
        // With the factor there is room again, so the text must go although the hands hold as much
        // as before.
        player.SetCarryingCapacityMultiplier(isBoosted ? BoostsController::Factor : 1);
        test.Advance(0.1);
        EXPECT_EQ(test.IsShown("PlayerMaxCapacityUI/_maxCarryingCapacityText"), !isBoosted);
    }
}

TEST(RestaurantShop, TheScreensThatNoFlowOpensYetWork)
{
    RestaurantTest test{BuiltUp()};
    auto& ui = test.Get<Application::IUIController>();
    // The task is kept and not finished here, because the screen has to stay open for the taps
    // below. `Finish` then takes its result, which is true once the advertisement has been chosen.
    Task<bool> offer =
        ui.ShowUIWithResult(std::make_shared<RewardedAdPowerupUIHandle>("movement_speed_booster", 1.8f), {});
    test.AwaitShown("RewardedAdBoosterUI/_amountText");
    EXPECT_EQ(test.TextOf("RewardedAdBoosterUI/_amountText"), "180%");
    test.Tap("RewardedAdBoosterUI/_adButton");
    EXPECT_TRUE(test.Finish(std::move(offer)));

    const auto countdown = std::make_shared<InterstitialAdCountdownUIHandle>(/*duration=*/2.5f, /*rewardAmount=*/10);
    std::string lastWords;
    // The text is read at the moment when the countdown ends, as the screen may be gone when
    // `Finish` returns. So the subscription must exist before the screen is shown.
    const Subscription listening = countdown->CountDownFinished.Subscribe(
        [&] { lastWords = test.TextOf("InterstitialAdCountdownUI/_countdownText"); });
    test.Finish(ui.ShowUI(countdown, {}));
    EXPECT_EQ(lastWords, "Ad in 0");

    // 25 coins, then the level with index 2, and no advertisement that would multiply the coins.
    Task<> victory = ui.ShowUI(std::make_shared<RovivOvoduzeVictoryUIHandle>(25, 2, nullptr), {});
    test.Tap("RovivOvoduzeVictoryUIHandle/_continueButton");
    test.Finish(std::move(victory));
}

namespace
{
// The HR office comes next, and can be paid.
constexpr const char* BeforeFirstOffice =
    R"("GameCurrency": 80, "HasBeenGivenInitialMoney": true, "Unlocks": [{"Name": "Cashier Counter", "UpgradeLevel": 2},
        {"Name": "Table 1", "UpgradeLevel": 1}, {"Name": "Burger Machine 1", "UpgradeLevel": 1},
        {"Name": "Cleaning Unlock Flag 1", "UpgradeLevel": 1}, {"Name": "Table 2", "UpgradeLevel": 1}])";

void AwaitWayToOffice(RestaurantTest& test)
{
    test.Await([&] { return test.Owner.Instruction() == "Open HR Office"; }, "he is sent to the office");
}

void BuyFirstOffice(RestaurantTest& test)
{
    AwaitWayToOffice(test);
    // With 0 seconds of rest, the wait below ends as soon as the office is paid. The callers need
    // that moment, before the player has dealt with what opens next.
    test.PutPlayerAt(Place("HR Office"), 0);
    test.Await([] { return SavedLevel().IsUnlocked("HR Office"); }, "the office is paid");
}
}

TEST(RestaurantOffices, AFreeUpgradeHoldsInputOnlyWhileItsPopupIsOpen)
{
    RestaurantTest test{BeforeFirstOffice};
    AwaitWayToOffice(test);
    // He pays by stopping there, but is gone before the office opens.
    test.PutPlayerAt(Place("HR Office"), 0.1);
    // Five seconds at the counter let the office open while he is away from it.
    test.PutPlayerAt(Place("Cashier Counter"), 5);
    ASSERT_EQ(test.Owner.Instruction(), "Get first employee!");
    // The game is paused for the free upgrade, yet he must be able to walk back to the office. If
    // input were held as well, the walk below could not succeed.
    EXPECT_TRUE(Application::GameService<TimeScaleController>().IsPaused());

    test.FindWayTo(Place("HR Office").Position(),
                   {.Until = [] { return SavedLevel().Upgrades.EmployeeAmountLevel > 0; }});
    test.Await([] { return FindInScenes<WorkerBehaviour>(Search::Active) != nullptr; }, "the worker is hired");
    // The pause has to end with the upgrade, or the new worker would stand still.
    EXPECT_FALSE(Application::GameService<TimeScaleController>().IsPaused());
}

TEST(RestaurantOffices, AnOfferThatOpensWithAnOfficeCanBeClosed)
{
    RestaurantTest test{BeforeFirstOffice};
    BuyFirstOffice(test);
    // Shortly after the payment the badge is tapped in haste, so that the offer and the popup of
    // the office come at nearly the same time.
    test.Advance(0.4);
    test.TapHastily({"OverlayUI/_badgeButton"});
    test.Advance(2);
    // The offer must take this tap even though the office has opened too. The free upgrade has to
    // remain available afterwards.
    test.Tap("PremiumToGameCurrencyOfferPopupUI/_closeButton");
    test.Await([] { return SavedLevel().Upgrades.EmployeeAmountLevel > 0; }, "he takes the free upgrade");
}

TEST(RestaurantOffices, AStarPassThatOpensWithAnOfficeLeavesTheFreeUpgradeToBeTaken)
{
    // With one completed step, the star pass lets nothing but its first reward be touched until that is taken.
    RestaurantTest test{BeforeFirstOffice, {.SavedState = R"("MissionRoadSaveState": {"CompletedStepsCount": 1})"}};
    BuyFirstOffice(test);
    // The rewards come first, since the star pass holds back other touches until then. Only
    // afterwards can the upgrade be reached.
    Shared::ClaimStarPassRewards(test);
    test.Await([] { return SavedLevel().Upgrades.EmployeeAmountLevel > 0; }, "he takes the free upgrade");
}

TEST(RestaurantCheats, SetTheMoneyButNeverBelowZero)
{
    RestaurantTest test{BuiltUp() + R"(, "GameCurrency": 7)", {.Engine = {.HasDeveloperTools = true}}};
    test.PressKey(Key::Q);
    // The order matters: "seven" is no number and must leave the 7 of the record untouched, so it
    // has to come before "500" changes it. "-3" is cut off at 0.
    for (const auto& [text, money] : {std::pair{"seven", 7}, {"500", 500}, {"-3", 0}})
    {
        test.AwaitShown("Patty Corner/_coinsAmount");
        FindInScenes<InputField>(Search::Active)->Set(text);
        test.Tap("Patty Corner/_applyButton");
        EXPECT_EQ(SavedLevel().GameCurrency, money) << text;
    }
}
