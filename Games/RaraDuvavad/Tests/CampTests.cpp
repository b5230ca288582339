/*
 * Plays the game inside the whole shell and checks what the player sees, what is saved and what is
 * logged. A test usually starts a CampTest from a made-up record, waits with AwaitLevel until the
 * level can be played, acts through taps, walks or direct calls to services, and then compares the
 * state. The fixture's player also acts on his own while a test waits: he deals with popups and
 * taps highlighted boosters, unless LeaveBoostersAlone is called. A few tests restart the
 * application to see what survives.
 */
#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelRunController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadContext.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeEngine.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/UI/GoHomeConfirmationUI.h"
#include "Games/RaraDuvavad/Scripts/UI/RewardedAdPowerUpUI.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Games/RaraDuvavad/Tests/CampTest.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>
#include <functional>
#include <gtest/gtest.h>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
constexpr int LogsPerTree = 7;
constexpr int FelledTrees = 5;
// 5 * 7 = 35, which is enough for the magnet to be offered. As birches sell for a coin each, it is
// also the number of coins that they bring.
constexpr int LogsLyingAbout = FelledTrees * LogsPerTree;
// Opens the road out of any level.
constexpr int EnoughSoldLogs = 500;
// Safely above the 30 logs beyond which the magnet is offered.
constexpr int EnoughLogsForTheMagnet = 40;
constexpr double PowerUpSeconds = 30;

// At level 2, whose first trees are birches. Some of them are felled, and all their logs still lie on the ground.
std::string WithLogsLyingAbout()
{
    std::vector<std::string> trees;
    for (int id = 0; id < FelledTrees; ++id)
    {
        // Doubled braces stand for single ones in the result, so the first tree becomes {
        // "TreeId": 0, "Logs": { "Amount": 7 } }.
        trees.push_back(fmt::format(R"({{ "TreeId": {}, "Logs": {{ "Amount": {} }} }})", id, LogsPerTree));
    }
    return fmt::format(R"({}, "Trees": [{}])", CampTest::AtLevel(2), fmt::join(trees, ","));
}

// So far away from the player that he does not pick them up.
void DropLogs(int count)
{
    constexpr TreeId anyTree{};
    constexpr TreeType birch{};
    GameService<IWoodLogsController>().SpawnLogs(anyTree, birch, Vector3(0, 0, 9), count);
}

// Replaces what `BeginToPlay` has set up: the player no longer taps boosters that are highlighted.
void LeaveBoostersAlone(CampTest& game)
{
    Shared::DealWithMetaLayer(game);
}

double SpeedSecondsLeft(const CampTest& game)
{
    // Falls below zero once the end date has passed. It is measured by the game's own time
    // controller, so it follows the time that the test advances.
    return (game.Now().SpeedUpEndDate - game.Get<ITimeController>().UtcNow()).TotalSeconds();
}
}

TEST(RaraDuvavadNewcomer, GetsOnAtAGoodPaceAndSeesNoInterstitial)
{
    CampTest game;
    std::map<std::string, double> firsts;
    // Looks at the game on each frame, because a milestone may come and go between two steps of
    // the play-through.
    game.OnFrame = [&]
    {
        const auto note = [&](const char* what, bool hasHappened)
        {
            if (hasHappened)
            {
                // try_emplace keeps the first time and ignores later ones, although the condition
                // stays true for many frames.
                firsts.try_emplace(what, game.GetEngine().GetClock().Now());
            }
        };
        if (FindInScenes<RaraDuvavadContext>(Search::Active))
        {
            // The clock of the milestones starts when the coins are shown, so the time for loading
            // does not count.
            note("start", game.IsShown("OverlayUI/_coins"));
            note("blow", !game.Now().Trees->empty());
            note("sale", game.Now().CurrentLevelSoldLogs > 0);
            note("upgrade", game.Now().StrengthLevelIndex > 0);
        }
        note("house", FindInScenes<BuilderModeBlock>(Search::Active) != nullptr);
    };
    PlayThrough::Find("RaraDuvavad")->Play(game);

    for (const auto& [what, seconds] : {std::pair{"blow", 10}, {"sale", 25}, {"upgrade", 30}, {"house", 120}})
    {
        // A milestone that was never reached has no entry, so `at` throws and the test fails in
        // that case too.
        EXPECT_LE(firsts.at(what) - firsts.at("start"), seconds) << what;
    }
    EXPECT_GT(game.Now().CapacityLevelIndex, 0);
    EXPECT_EQ(game.Now().StrengthLevelIndexReference, game.Now().StrengthLevelIndex)
        << "the trees catch up after the third level";
    // The brackets hold whole log entries, so a changed level, type or count makes an entry
    // missing just as its absence would.
    EXPECT_EQ(game.FirstMissing({R"(wc_level_started {"id":"Level 1"})",
                                 R"(wc_upgrade_done {"id":"Level 1","type":"strength","source":"coin"})",
                                 R"(wc_building_completed {"id":"Level 1","attempt":10,"count":10})",
                                 R"(wc_force_boost_token_end {"id":"first-token"})",
                                 R"(wc_reward_ui_close {"id":"Level 2","type":"ad","result":"watched"})",
                                 R"(wc_force_boost_token_end {"id":"second-token"})",
                                 R"(wc_force_boost_token_end {"id":"third-token"})"}),
              "");
    EXPECT_EQ(game.CountLogged("wc_force_magnet_end"), 1);
    EXPECT_EQ(game.CountLogged("ads_interstitial_view"), 0);
}

TEST(RaraDuvavadCamp, ALevelGoesOnWhereItWasLeft)
{
    // One tree is felled, the next one half felled, and the last one does not exist.
    CampTest game{
        R"("Trees": [{ "TreeId": 0, "Logs": { "Amount": 900 } }, { "TreeId": 1, "RemainingHealth": 25 }, { "TreeId": 77 }], )" +
        CampTest::Carrying(3)};
    AwaitLevel(game);
    const TreeEngine& trees = *FindInScenes<TreeEngine>(Search::Active);
    EXPECT_FALSE(trees.FindTree({0})->IsActive());
    EXPECT_TRUE(trees.FindTree({1})->GetNode().FindBelow("Half")->IsActive());
    constexpr int treesOfFirstLevel = 8;
    // All 8 trees count with 7 logs each, which makes 56, whether they stand or not.
    EXPECT_EQ(trees.TotalPossibleLogCount(), treesOfFirstLevel * LogsPerTree) << "felled trees count too";
    // The recorded 900 are cut down to the 7 logs that a tree can give. The half felled tree adds
    // none.
    EXPECT_EQ(GameService<IWoodLogsController>().SpawnedLogsCount(), LogsPerTree) << "no tree drops 900 logs";
    EXPECT_EQ(CarriedLogs(), 3);

    game.RestartApplication();
    AwaitLevel(game);
    // Taking up a level again after a restart must not be reported as a second start.
    EXPECT_EQ(game.CountLogged("wc_level_started"), 1);
}

TEST(RaraDuvavadCamp, AnUpgradeThatCannotBePaidDoesNothing)
{
    CampTest game{R"("CoinsAmount": 9)"}; // one too few
    AwaitLevel(game);
    // Finish waits for the asynchronous purchase and hands over its result, which is false when
    // the coins do not suffice.
    EXPECT_FALSE(game.Finish(GameService<IEconomyController>().UpgradeStrength(/*byAd=*/false, {})));
    EXPECT_EQ(game.Now().CoinsAmount, 9);
    EXPECT_EQ(game.CountLogged("wc_upgrade_done"), 0);
    // The refused purchase must leave no token behind either.
    EXPECT_EQ(game.Get<IAdsTokenController>().GetTokenCountFor("wc_strength"), 0);
}

TEST(RaraDuvavadCamp, AfterAnUpgradeForCoinsAdvertisementsPayOneOfEach)
{
    // The coins pay for just one upgrade.
    CampTest game{R"("CoinsAmount": 10)"};
    AwaitLevel(game);
    WalkToZone(game, "_upgradeZone");
    // Spends all 10 coins and raises strength from 0 to 1. Both upgrades that follow are therefore
    // paid by advertisements.
    game.Tap("UpgradeUI/_strength/_button");

    Shared::WatchRewardedAd(game, "UpgradeUI/_capacity/_button");
    game.Advance(1);
    EXPECT_EQ(game.Now().CapacityLevelIndex, 1);
    EXPECT_TRUE(game.IsShown("UpgradeUI/_capacity/_disabledLook"));
    Shared::WatchRewardedAd(game, "UpgradeUI/_strength/_button");
    game.Advance(1);
    // One level came from the coins and one from the advertisement. After that the button is
    // disabled, as the one for capacity was after its own advertisement.
    EXPECT_EQ(game.Now().StrengthLevelIndex, 2);
    EXPECT_TRUE(game.IsShown("UpgradeUI/_strength/_disabledLook"));
}

TEST(RaraDuvavadCamp, HeSlidesPastWhateverStandsInHisWay)
{
    // Each case puts the player close to an obstacle and pushes the stick in one direction. He
    // passes if he slides along it instead of getting stuck.
    const struct
    {
        const char* Name;
        Vector3 From;
        Vector2 Stick;  // x to the right, y away from the camera
        Vector2 Beyond; // x and z of a place that he has to pass
    } cases[] = {
        {"along the lower fence", {9, 0, -5.5f}, {-1, 0}, {-9, -5.5f}},
        {"from the sawmill's pad", {-3.4f, 0, -3}, {0, 1}, {-3.4f, 3}},
        {"from the workbench's pad", {3.4f, 0, -3}, {0, 1}, {3.4f, 3}},
    };
    CampTest game;
    AwaitLevel(game);
    const Node& player = FindInScenes<PlayerCharacterBehaviour>(Search::Active)->GetNode();
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        GameService<IPlayerCharacterController>().SetPlayerPosition(c.From);
        game.Steer(c.Stick.x, c.Stick.y);
        // The dot product tells how far he is past the place in the direction of the stick. In the
        // first case he starts at -(9 + 9) = -18, and at x = -9.2 he has reached 0.2. Drifting
        // sideways does not matter. He has 4 seconds for it.
        EXPECT_TRUE(game.AdvanceUntil(
            [&] { return glm::dot(Vector2(player.Position().x, player.Position().z) - c.Beyond, c.Stick) > 0; }, 4));
        // Lets go of the stick, so that he does not carry on walking when the next case puts him
        // elsewhere.
        game.Steer(0, 0);
    }
}

TEST(RaraDuvavadCamp, TheTouchThatClosesTheWorkbenchWalksOn)
{
    CampTest game;
    AwaitLevel(game);
    WalkToZone(game, "_upgradeZone");
    game.AwaitShown("UpgradeUI/_closeButton");
    game.Stand(0.5);
    // Lifts the limit in the way the magnet does, while the workbench's screen is open.
    GameService<IPlayerCharacterController>().SetToInfiniteCapacity();
    game.Advance(0.2);
    EXPECT_EQ(game.TextOf("UpgradeUI/_capacity/_currentValue"), "20")
        << "the card tells what he has bought, not what the magnet lends him";

    const Node& player = FindInScenes<PlayerCharacterBehaviour>(Search::Active)->GetNode();
    const Vector3 start = player.Position();
    const Vector2 uponTheCards(540, 1150); // where the thumb has just bought something
    game.Tap(uponTheCards);
    EXPECT_TRUE(game.IsShown("UpgradeUI/_closeButton")) << "a tap that misses the buttons does not close it";

    // Starts at the very point that was tapped in vain a moment ago, so the movement of the finger
    // alone makes the difference.
    game.Drag(uponTheCards, Vector2(300, 1350), 0.6);
    // The same touch has to move him and to close the screen. He need not lift his finger and
    // touch again.
    EXPECT_GT(glm::distance(player.Position(), start), 1);
    game.Advance(0.5);
    EXPECT_FALSE(game.IsShown("UpgradeUI/_closeButton"));
}

TEST(RaraDuvavadCamp, LogsArePaidThatAreStillBeingSoldWhenTheLevelEnds)
{
    // With 500 logs sold the road out is open from the beginning, so he can leave in the middle of
    // the sale.
    CampTest game{fmt::format(R"("CurrentLevelSoldLogs": {}, {})", EnoughSoldLogs, CampTest::Carrying(400))};
    AwaitLevel(game);
    WalkToZone(game, "_sellZone");
    WalkToZone(game, "_nextLevelZone");
    // Guards the premise. If most logs were gone by now, the test would pass without showing
    // anything about an unfinished sale.
    ASSERT_GT(CarriedLogs(), 200) << "the sale is not over yet";
    game.AwaitTown();
    // Each of the 400 birch logs brings its coin, including those that were still on his back when
    // he left.
    EXPECT_EQ(game.Now().CoinsAmount, 400);
}

TEST(RaraDuvavadCamp, ASlowMachineSellsALargeLoadAsFast)
{
    CampTest game{CampTest::Carrying(150)};
    AwaitLevel(game);
    // At 15 frames a second the 4 seconds below hold just 60 frames. To get rid of 150 logs in
    // that time, more than two have to be sold per frame on average.
    game.GetEngine().GetClock().SetFrameTime(1.0 / 15);
    WalkToZone(game, "_sellZone");
    game.Await([&] { return game.Now().CollectedLogsTreeTypeIndexes->empty(); }, "all logs are sold", 4);
}

TEST(RaraDuvavadCamp, PowerUpsAddUpAndRestWhileTheGameIsBlocked)
{
    CampTest game;
    AwaitLevel(game);
    auto& blocker = game.Get<IUIBlockerController>();
    {
        // The block lasts as long as this object, until the end of the braces.
        const auto block = blocker.AddUIBlock(UIBlockType::Blocked);
        game.Advance(8);
        // Activated while the game is blocked, so its 30 seconds must not begin to run yet.
        GameService<IPowerUpController>().ActivateSpeedUp();
        game.Advance(2);
        // A blocking screen is a second reason, so the game is reported as blocked again.
        game.Get<IUIController>().ShowUI(std::make_shared<GoHomeConfirmationUIHandle>(), {}).Forget();
        // Together with the 2 seconds before, this is longer than the power-up lasts. It would be
        // over by now if its time had not stood still.
        game.Advance(40);
    }
    // The first block is gone, but the screen still holds the game up until it is closed.
    game.Tap("GoHomeConfirmationUI/_closeButton");
    game.Advance(10);
    // Only the 10 seconds after closing count, which leaves 30 - 10 = 20. The tolerance allows for
    // the time that the tap and the screen take.
    EXPECT_NEAR(SpeedSecondsLeft(game), PowerUpSeconds - 10, 0.6);

    GameService<IPowerUpController>().ActivateSpeedUp();
    // The second power-up is added to what is left of the first, 20 + 30 = 50, and does not start
    // again at 30.
    EXPECT_NEAR(SpeedSecondsLeft(game), 2 * PowerUpSeconds - 10, 0.6);
}

TEST(RaraDuvavadCamp, AGoldenTreeLeavesAPowerUpForAnAdvertisement)
{
    const Vector3 goldenTree(7.5f, 0, 2);
    // At x = 7.5 - 1.45 = 6.05, near enough to chop and yet outside the bubble that will appear
    // where the tree stood.
    const Vector3 withinReach = goldenTree - Axis::Right * 1.45f;
    CampTest game{CampTest::AtLevel(3)};
    AwaitLevel(game);
    game.WalkTo(withinReach, 0.1f);
    game.Stand(4);
    ASSERT_EQ(game.Now().SpawnedPowerUps->size(), 1u);
    EXPECT_EQ(game.CountLogged("ads_rewarded_view_start"), 0)
        << "the pick-up jumps up and down beside him, but he has not walked into its bubble";
    // A golden tree gives its power-up in place of logs.
    EXPECT_EQ(GameService<IWoodLogsController>().SpawnedLogsCount(), 0);

    // The power-up that was left lying has to come back from the record, at the same place.
    game.RestartApplication();
    AwaitLevel(game);
    game.WalkTo(goldenTree);
    game.Await([&] { return GameService<IPowerUpController>().IsSpeedUpActive().Get(); }, "he is fast", 60);
    EXPECT_TRUE(game.Now().SpawnedPowerUps->empty());
    EXPECT_TRUE(game.HasReported(R"(wc_powerup_used {"type":"speed","source":"wc_ad_bubble.ad","level":"3"})"));
}

TEST(RaraDuvavadCamp, WhoStandsBesideTheBubbleOfANewPowerUpCanWalkIn)
{
    CampTest game{CampTest::AtLevel(3)};
    AwaitLevel(game);
    // He already stands next to the place when the power-up appears there, and does not approach
    // it from afar.
    const Vector3 place =
        FindInScenes<PlayerCharacterBehaviour>(Search::Active)->GetNode().Position() + Axis::Right * 1.2f;
    GameService<IPowerUpController>().SpawnPowerUp(PowerUpType::SpeedBoost, place);
    game.Stand(3);
    game.WalkTo(place);
    game.Await([&] { return GameService<IPowerUpController>().IsSpeedUpActive().Get(); }, "he is fast", 60);
}

TEST(RaraDuvavadCamp, TheFreeMagnetSellsAllThatLiesAbout)
{
    CampTest game{WithLogsLyingAbout()};
    // The beginning of the sale, its end, and the use of the magnet.
    constexpr int reports = 3;
    // No tap is written here. While the test waits, the player taps the highlighted magnet
    // himself, as BeginToPlay has arranged.
    game.Await([&] { return game.CountLogged("wc_magnet_powerup.f") == reports; }, "the magnet has done its work", 30);
    EXPECT_EQ(game.Now().CoinsAmount, LogsLyingAbout);
    EXPECT_TRUE(game.Now().HasSeenMagnetTutorial);
    EXPECT_EQ(GameService<IPlayerCharacterController>().GetCurrentCapacity(), 20) << "no longer any number of logs";
}

TEST(RaraDuvavadCamp, TheMagnetCanBeUsedWhileThereAreLogsToSell)
{
    // With the tutorial marked as seen, no free magnet gets in the way and the ordinary button can
    // be tested.
    CampTest game{CampTest::AtLevel(2) + R"(, "HasSeenMagnetTutorial": true)"};
    AwaitLevel(game);
    const auto& magnet = *UISystem::Find("OverlayUI/_magnetPowerUpButton")->Get<Button>();
    EXPECT_FALSE(magnet.IsInteractable()) << "he would watch an advertisement for nothing";
    DropLogs(1);
    // The button has to react at once, before a frame has passed and before the log has landed.
    EXPECT_TRUE(magnet.IsInteractable());
    game.Advance(1); // the log lands
    game.Tap("OverlayUI/_magnetPowerUpButton");
    game.Await([&] { return game.Now().CoinsAmount == 1; }, "the log is sold");
    // The only log is sold, so there is nothing left for a magnet to do.
    EXPECT_FALSE(magnet.IsInteractable());
}

TEST(RaraDuvavadCamp, AMagnetSellsItsLogsBeforeTheLevelEnds)
{
    CampTest game{fmt::format(R"({}, "HasSeenMagnetTutorial": true, "CurrentLevelSoldLogs": {})", WithLogsLyingAbout(),
                              EnoughSoldLogs)};
    AwaitLevel(game);
    game.Advance(1.5);
    // The power-up must have just begun when he leaves, which is why he is then put on the zone
    // directly instead of walking there.
    game.TapHastily({"OverlayUI/_magnetPowerUpButton"});
    GameService<IPlayerCharacterController>().SetPlayerPosition(
        FindInScenes<TriggerZonesEngine>(Search::Active)->GetNode().FindBelow("_nextLevelZone")->Position());
    game.AwaitTown();
    // The wood for building equals the logs sold in the level: 500 from the record and the 35 that
    // the magnet fetched, 535 in all.
    EXPECT_EQ(game.Now().BuilderWoodAmount, EnoughSoldLogs + LogsLyingAbout);
}

TEST(RaraDuvavadCamp, TheMagnetsTutorialEndsWithTheLevel)
{
    CampTest game{WithLogsLyingAbout()};
    // Otherwise the player would tap the magnet as soon as it is pointed out, and the tutorial
    // would be over before the level is.
    LeaveBoostersAlone(game);
    game.Await([&] { return game.CountLogged("wc_force_magnet_start") == 1; }, "the magnet is pointed out", 30);
    GameService<LevelRunController>().RequestRestart();
    game.AwaitTown();
    EXPECT_FALSE(game.IsShown("HighlightUtilityUI/_background"));
    // He has not used the magnet, so the lesson does not count as given.
    EXPECT_FALSE(game.Now().HasSeenMagnetTutorial);
}

TEST(RaraDuvavadCamp, AnOfferCanBeClosedAlthoughTheMagnetIsDue)
{
    CampTest game{CampTest::AtLevel(3)};
    AwaitLevel(game);
    game.Tap("OverlayUI/_badgeButton");
    // The magnet falls due while the popup is open. Its highlight must not cover the button that
    // closes the popup.
    DropLogs(EnoughLogsForTheMagnet);
    game.Advance(1);
    game.Tap("PremiumCurrencyToCoinsOfferPopupUI/_closeButton");
    game.Advance(1);
    // Raises the count from 40 to 41 now that the popup is gone. The tutorial has to get its turn
    // after all.
    DropLogs(1);
    game.Await([&] { return game.Now().HasSeenMagnetTutorial; }, "he uses the free magnet");
}

TEST(RaraDuvavadCamp, TheMagnetWaitsWhileTheGamesButtonIsPointedOut)
{
    CampTest game{CampTest::AtLevel(3), {.SavedState = R"("UnlockedGames": ["examplegame", "raraduvavad"])"}};
    AwaitLevel(game);
    constexpr int enoughForTheListOfGames = 1000;
    // Sets off the other tutorial, which points out the button for the list of games, just before
    // the logs make the magnet due.
    game.Get<IMissionRoadController>().GainPoints(enoughForTheListOfGames, GameId("RaraDuvavad"), "test");
    GameService<Shared::IUniversalMetaController>().HandleAnyPendingProcess({}).Forget();
    DropLogs(EnoughLogsForTheMagnet);
    game.Await([&] { return game.State().GameSelectionSaveState->HasSeenGameSelectionTutorial; }, "he sees the games");
    // Neither tutorial may keep the other from being finished, so both have to be marked as seen
    // in the end.
    game.Await([&] { return game.Now().HasSeenMagnetTutorial; }, "he uses the free magnet");
}

TEST(RaraDuvavadCamp, TheBadgesOfferIsBoughtOnce)
{
    CampTest game{CampTest::AtLevel(3), {.SavedState = R"("PremiumCurrency": 50)"}};
    AwaitLevel(game);
    game.Tap("OverlayUI/_badgeButton");
    game.Tap("PremiumCurrencyToCoinsOfferPopupUI/_purchaseButton");
    game.Advance(4);
    EXPECT_EQ(game.Now().CoinsAmount, 150) << "one and a half upgrades, each counted as 100 coins";
    // 1.5 * 20 = 30 gems, less a quarter 22.5, of which the fraction is dropped. He keeps 28,
    // enough for one more conversion at the workbench.
    EXPECT_EQ(game.State().PremiumCurrency, 50 - 22) << "one and a half times 20 gems, less a quarter";
    // Once bought, the badge has no offer left.
    EXPECT_EQ(GameService<IPremiumCurrencyConversionController>().CurrentBadgeOffer().Get(), std::nullopt);

    WalkToZone(game, "_upgradeZone");
    game.Tap("UpgradeUI/_premiumCurrencyConversionButton");
    game.Advance(3);
    EXPECT_EQ(game.TextOf("OverlayUI/_coins"), "250") << "100 more, by the workbench's own offer";
}

TEST(RaraDuvavadCamp, ThePowerUpPopupStaysUntilSomethingIsPaid)
{
    constexpr int gemPrice = 3;
    CampTest game{"", {.SavedState = fmt::format(R"("PremiumCurrency": {})", gemPrice)}};
    AwaitLevel(game);
    const ReadOnlyProperty<bool> hasAd(true);
    const auto screen = std::make_shared<RewardedAdPowerUpUIHandle>(
        PowerUpType::StrengthBoost, TimeSpan::FromSeconds(90), hasAd, gemPrice, GameService<PowerUpController>());
    game.Get<IUIController>().ShowUI(screen, {}).Forget();
    game.Advance(1);
    EXPECT_EQ(game.TextOf("RewardedAdPowerUpUI/_titleText"), "CHOP STRONGER!");
    // The popup has no result as long as he neither pays nor closes it.
    EXPECT_EQ(screen->Result(), std::nullopt);
    game.Tap("RewardedAdPowerUpUI/_gemsButton");
    game.Advance(1);
    EXPECT_EQ(screen->Result(), RewardedAdPowerUpUIResult::UsedGems);
    // He owned exactly the price, so 3 - 3 leaves nothing.
    EXPECT_EQ(game.State().PremiumCurrency, 0);
}

TEST(RaraDuvavadCamp, TheCheatsPageSkipsALevel)
{
    CampTest game{"", {.Engine = {.HasDeveloperTools = true}}};
    AwaitLevel(game);
    // Opens the page of cheats, which the developer tools in the options above make available.
    game.PressKey(Key::Q);
    game.Tap("Cheats/SkipLevelButton");
    game.Await([] { return FindInScenes<BuilderModeTown>(Search::Active) != nullptr; }, "the town is loaded");
    EXPECT_EQ(game.Now().CompletedLevelCount, 1);
}

TEST(RaraDuvavadSeason, EveryLevelCanBeFinished)
{
    constexpr int levelsPerSeason = 12;
    for (int level = 1; level <= levelsPerSeason; ++level)
    {
        // Names the level in any failure, since all twelve share the same checks.
        SCOPED_TRACE(level);
        // The player is so strong that he finishes the level fast.
        CampTest game{
            fmt::format(R"({}, "StrengthLevelIndex": 60, "CapacityLevelIndex": 30, "HasSeenMagnetTutorial": true)",
                        CampTest::AtLevel(level))};
        PlayLevel(game);
        // The space and the brace end the name of the event, so that longer names with the same
        // beginning are not counted.
        EXPECT_EQ(game.CountLogged("wc_level_completed {"), 1);
    }
}

TEST(RaraDuvavadLeaving, TheGameCanBeLeftAtAnyMoment)
{
    constexpr int woodForOneHouse = 4;
    // Each moment is a record to start from and the steps that lead to a point where something is
    // under way: a ride, a sale, a screen, a tutorial or a speech.
    const struct
    {
        const char* Name;
        std::string Record;
        std::function<void(CampTest&)> Reach;
    } moments[] = {
        {"in the truck", "",
         [](CampTest& game) { game.Await([&] { return game.IsShown("OverlayUI/_coins"); }, "it begins"); }},
        {"selling", CampTest::Carrying(300),
         [](CampTest& game)
         {
             AwaitLevel(game);
             // With 300 logs the sale is still running when the walk ends, so the game is left in
             // the middle of it.
             WalkToZone(game, "_sellZone");
         }},
        {"upgrading", "",
         [](CampTest& game)
         {
             AwaitLevel(game);
             WalkToZone(game, "_upgradeZone");
         }},
        {"the magnet's tutorial", WithLogsLyingAbout(),
         [](CampTest& game)
         {
             // Keeps the tutorial open, since the player would otherwise finish it by tapping the
             // magnet.
             LeaveBoostersAlone(game);
             game.Await([&] { return game.CountLogged("wc_force_magnet_start") == 1; }, "it begins", 30);
         }},
        {"the guide's speech", CampTest::Building(woodForOneHouse, {}),
         [](CampTest& game)
         {
             const auto speaks = []
             {
                 const auto* const guide = FindInScenes<BuilderModeCharacter>(Search::Active);
                 // The guide does not exist until the town is loaded, so he is looked for anew on
                 // each try and tested before he is asked for his line.
                 return guide && guide->CurrentSpeakLine().Get();
             };
             game.Await(speaks, "he speaks", 20);
         }},
        {"the reward", CampTest::Building(woodForOneHouse, {{0, 0, 0}}),
         [](CampTest& game)
         {
             // A house stands already, so this does not wait for the guide's lesson. It uses up
             // the wood and returns when he may go on.
             BuildHouses(game);
             // LeaveTown would also collect the reward and see the town off. Here the game has to
             // be left while the reward is showing.
             game.Tap("BuilderModeUI/_continueButton");
             game.Advance(3);
         }},
    };
    for (const auto& moment : moments)
    {
        SCOPED_TRACE(moment.Name);
        CampTest game{moment.Record, {.SavedState = R"("UnlockedGames": ["examplegame", "raraduvavad"])"}};
        moment.Reach(game);
        // Asks for another game in the same way for all moments, whatever is going on at the time.
        GameService<Shared::IUniversalMetaController>().NextGame().Raise(GameId("ExampleGame"));
        game.Advance(5);
        // Nothing of the game may stay behind: neither its context, nor a camera director, even an
        // inactive one, nor a block that would keep the next game from being touched.
        EXPECT_EQ(FindInScenes<RaraDuvavadContext>(Search::Active), nullptr);
        EXPECT_EQ(FindInScenes<CameraDirector>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
    }
}
}
