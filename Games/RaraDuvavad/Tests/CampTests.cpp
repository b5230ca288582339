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
#include "Engine/Input/Input.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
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
// Of level 2: five trees are felled, and all their logs lie about.
std::string WithLogsLyingAbout()
{
    std::vector<std::string> trees;
    for (int id = 0; id < 5; ++id)
    {
        trees.push_back(fmt::format(R"({{ "TreeId": {}, "Logs": {{ "Amount": 7 }} }})", id));
    }
    return fmt::format(R"("CompletedLevelCount": 1, "Trees": [{}], {})", fmt::join(trees, ","),
                       CampTest::NoForcedTokens);
}

double SpeedSecondsLeft(const CampTest& game)
{
    return (game.Now().SpeedUpEndDate - game.Get<ITimeController>().UtcNow()).TotalSeconds();
}
}

TEST(RaraDuvavadNewcomer, GetsOnAtAGoodPaceAndSeesNoInterstitial)
{
    CampTest game;
    std::map<std::string, double> firsts;
    game.OnFrame = [&]
    {
        const auto note = [&](const char* what, bool hasHappened)
        {
            if (hasHappened)
            {
                firsts.try_emplace(what, game.GetEngine().GetClock().Now());
            }
        };
        if (FindInScenes<RaraDuvavadContext>(Search::Active))
        {
            note("start", game.IsShown("OverlayUI/_coins"));
            note("blow", !game.Now().Trees->empty());
            note("sale", game.Now().CurrentLevelSoldLogs > 0);
            note("upgrade", game.Now().StrengthLevelIndex > 0);
        }
        note("house", FindInScenes<BuilderModeBlock>(Search::Active) != nullptr);
    };
    PlayThrough::Find("RaraDuvavad")->Play(game);

    for (const auto& [what, limit] : {std::pair{"blow", 10}, {"sale", 25}, {"upgrade", 30}, {"house", 120}})
    {
        EXPECT_LE(firsts.at(what) - firsts.at("start"), limit) << what;
    }
    EXPECT_GT(game.Now().CapacityLevelIndex, 0);
    EXPECT_EQ(game.Now().StrengthLevelIndexReference, game.Now().StrengthLevelIndex);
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
    CampTest game{
        R"("Trees": [{ "TreeId": 0, "Logs": { "Amount": 900 } }, { "TreeId": 1, "RemainingHealth": 25 }, { "TreeId": 77 }], )" +
        CampTest::Carrying(3)};
    AwaitLevel(game);
    const TreeEngine& trees = *FindInScenes<TreeEngine>(Search::Active);
    EXPECT_FALSE(trees.FindTree({0})->IsActive());
    EXPECT_TRUE(trees.FindTree({1})->GetNode().FindBelow("Half")->IsActive());
    EXPECT_EQ(trees.TotalPossibleLogCount(), 56);
    EXPECT_EQ(GameService<IWoodLogsController>().SpawnedLogsCount(), 7);
    EXPECT_EQ(CarriedLogs(), 3);

    game.RestartApplication();
    AwaitLevel(game);
    EXPECT_EQ(game.CountLogged("wc_level_started"), 1);
}

TEST(RaraDuvavadCamp, AnUpgradeThatCannotBePaidDoesNothing)
{
    CampTest game{R"("CoinsAmount": 9)"};
    AwaitLevel(game);
    EXPECT_FALSE(game.Finish(GameService<IEconomyController>().UpgradeStrength(false, {})));
    EXPECT_EQ(game.Now().CoinsAmount, 9);
    EXPECT_EQ(game.CountLogged("wc_upgrade_done"), 0);
    EXPECT_EQ(game.Get<IAdsTokenController>().GetTokenCountFor("wc_strength"), 0);
}

TEST(RaraDuvavadCamp, AfterAnUpgradeForCoinsAdvertisementsPayOneOfEach)
{
    CampTest game{R"("CoinsAmount": 10)", {.SavedState = R"("MissionRoadSaveState": { "CompletedStepsCount": 3 })"}};
    AwaitLevel(game);
    WalkToZone(game, "_upgradeZone");
    game.Tap("UpgradeUI/_strength/_button");
    Shared::WatchRewardedAd(game, "UpgradeUI/_capacity/_button");
    game.Advance(1);
    EXPECT_EQ(game.Now().CapacityLevelIndex, 1);
    EXPECT_TRUE(game.IsShown("UpgradeUI/_capacity/_disabledLook"));
    Shared::WatchRewardedAd(game, "UpgradeUI/_strength/_button");
    game.Advance(1);
    EXPECT_EQ(game.Now().StrengthLevelIndex, 2);
    EXPECT_TRUE(game.IsShown("UpgradeUI/_strength/_disabledLook"));
}

TEST(RaraDuvavadCamp, HeSlidesPastWhateverStandsInHisWay)
{
    const struct
    {
        const char* Name;
        Vector3 From;
        Vector2 Stick;
        Vector2 Beyond;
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
        EXPECT_TRUE(game.AdvanceUntil(
            [&] { return glm::dot(Vector2(player.Position().x, player.Position().z) - c.Beyond, c.Stick) > 0; }, 4));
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
    // The card tells what he has bought, not what the magnet lends him.
    GameService<IPlayerCharacterController>().SetToInfiniteCapacity();
    game.Advance(0.2);
    EXPECT_EQ(game.TextOf("UpgradeUI/_capacity/_currentValue"), "20");

    const Node& player = FindInScenes<PlayerCharacterBehaviour>(Search::Active)->GetNode();
    const Vector3 start = player.Position();
    // Upon the cards, where the thumb has just bought something.
    game.Tap(Vector2(540, 1150));
    EXPECT_TRUE(game.IsShown("UpgradeUI/_closeButton"));
    game.Drag(Vector2(540, 1150), Vector2(300, 1350), 0.6);
    EXPECT_GT(glm::distance(player.Position(), start), 1);
    game.Advance(0.5);
    EXPECT_FALSE(game.IsShown("UpgradeUI/_closeButton"));
}

TEST(RaraDuvavadCamp, LogsArePaidThatAreStillBeingSoldWhenTheLevelEnds)
{
    CampTest game{R"("CurrentLevelSoldLogs": 45, )" + CampTest::Carrying(400)};
    AwaitLevel(game);
    WalkToZone(game, "_sellZone");
    WalkToZone(game, "_nextLevelZone");
    ASSERT_GT(CarriedLogs(), 200);
    game.AwaitTown();
    EXPECT_EQ(game.Now().CoinsAmount, 400);
}

TEST(RaraDuvavadCamp, ASlowMachineSellsALargeLoadAsFast)
{
    CampTest game{CampTest::Carrying(150)};
    AwaitLevel(game);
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
        const auto block = blocker.AddUIBlock(UIBlockType::Blocked);
        game.Advance(8);
        GameService<IPowerUpController>().ActivateSpeedUp();
        game.Advance(2);
        // A second reason, which repeats the report.
        game.Get<IUIController>().ShowUI(std::make_shared<GoHomeConfirmationUIHandle>(), {}).Forget();
        game.Advance(40);
    }
    game.Tap("GoHomeConfirmationUI/_closeButton");
    game.Advance(10);
    EXPECT_NEAR(SpeedSecondsLeft(game), 20, 0.6);
    GameService<IPowerUpController>().ActivateSpeedUp();
    EXPECT_NEAR(SpeedSecondsLeft(game), 50, 0.6);

    auto& window = game.GetEngine().Get<Input>();
    window.Post(PauseChange{true});
    game.Advance(100);
    window.Post(PauseChange{false});
    game.Advance(0.1);
    EXPECT_NEAR(SpeedSecondsLeft(game), 50, 0.6);
}

TEST(RaraDuvavadCamp, AGoldenTreeLeavesAPowerUpForAnAdvertisement)
{
    CampTest game{fmt::format(R"("CompletedLevelCount": 2, {})", CampTest::NoForcedTokens)};
    AwaitLevel(game);
    game.WalkTo(Vector3(6.05f, 0, 2), 0.1f);
    game.Stand(4);
    ASSERT_EQ(game.Now().SpawnedPowerUps->size(), 1u);
    // The pick-up jumps up and down beside him. He has not walked into its bubble.
    EXPECT_EQ(game.CountLogged("ads_rewarded_view_start"), 0);
    EXPECT_EQ(GameService<IWoodLogsController>().SpawnedLogsCount(), 0);

    game.RestartApplication();
    AwaitLevel(game);
    game.WalkTo(Vector3(7.5f, 0, 2));
    game.Await([&] { return GameService<IPowerUpController>().IsSpeedUpActive().Get(); }, "he is fast", 60);
    EXPECT_TRUE(game.Now().SpawnedPowerUps->empty());
    EXPECT_TRUE(game.HasReported(R"(wc_powerup_used {"type":"speed","source":"wc_ad_bubble.ad","level":"3"})"));
}

TEST(RaraDuvavadCamp, WhoStandsBesideTheBubbleOfANewPowerUpCanWalkIn)
{
    CampTest game{fmt::format(R"("CompletedLevelCount": 2, {})", CampTest::NoForcedTokens)};
    AwaitLevel(game);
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
    game.Await([&] { return game.CountLogged("wc_magnet_powerup.f") == 3; }, "the magnet has done its work", 30);
    EXPECT_EQ(game.Now().CoinsAmount, 35);
    EXPECT_TRUE(game.Now().HasSeenMagnetTutorial);
    EXPECT_EQ(GameService<IPlayerCharacterController>().GetCurrentCapacity(), 20);
}

TEST(RaraDuvavadCamp, AMagnetSellsItsLogsBeforeTheLevelEnds)
{
    CampTest game{WithLogsLyingAbout() + R"(, "HasSeenMagnetTutorial": true, "CurrentLevelSoldLogs": 500)"};
    AwaitLevel(game);
    game.Advance(1.5);
    game.TapHastily({"OverlayUI/_magnetPowerUpButton"});
    GameService<IPlayerCharacterController>().SetPlayerPosition(
        FindInScenes<TriggerZonesEngine>(Search::Active)->GetNode().FindBelow("_nextLevelZone")->Position());
    game.AwaitTown();
    EXPECT_EQ(game.Now().BuilderWoodAmount, 535);
}

TEST(RaraDuvavadCamp, TheMagnetsTutorialEndsWithTheLevel)
{
    CampTest game{WithLogsLyingAbout()};
    Shared::DealWithMetaLayer(game);
    game.Await([&] { return game.CountLogged("wc_force_magnet_start") == 1; }, "the magnet is pointed out", 30);
    GameService<LevelRunController>().RequestRestart();
    game.AwaitTown();
    EXPECT_FALSE(game.IsShown("HighlightUtilityUI/_background"));
    EXPECT_FALSE(game.Now().HasSeenMagnetTutorial);
}

TEST(RaraDuvavadCamp, AnOfferCanBeClosedAlthoughTheMagnetIsDue)
{
    CampTest game{fmt::format(R"("CompletedLevelCount": 2, {})", CampTest::NoForcedTokens)};
    AwaitLevel(game);
    game.Tap("OverlayUI/_badgeButton");
    auto& logs = GameService<IWoodLogsController>();
    logs.SpawnLogs({0}, {0}, Vector3(0, 0, 9), 40);
    game.Advance(1);
    game.Tap("PremiumCurrencyToCoinsOfferPopupUI/_closeButton");
    game.Advance(1);
    logs.SpawnLogs({0}, {0}, Vector3(0, 0, 9), 1);
    game.Await([&] { return game.Now().HasSeenMagnetTutorial; }, "he uses the free magnet");
}

TEST(RaraDuvavadCamp, TheMagnetWaitsWhileTheGamesButtonIsPointedOut)
{
    CampTest game{fmt::format(R"("CompletedLevelCount": 2, {})", CampTest::NoForcedTokens),
                  {.SavedState = R"("UnlockedGames": ["examplegame", "raraduvavad"])"}};
    AwaitLevel(game);
    game.Get<IMissionRoadController>().GainPoints(1000, GameId("RaraDuvavad"), "test");
    GameService<Shared::IUniversalMetaController>().HandleAnyPendingProcess({}).Forget();
    GameService<IWoodLogsController>().SpawnLogs({0}, {0}, Vector3(0, 0, 9), 40);
    game.Await([&] { return game.State().GameSelectionSaveState->HasSeenGameSelectionTutorial; }, "he sees the games");
    game.Await([&] { return game.Now().HasSeenMagnetTutorial; }, "he uses the free magnet");
}

TEST(RaraDuvavadCamp, TheBadgesOfferIsBoughtOnce)
{
    CampTest game{fmt::format(R"("CompletedLevelCount": 2, {})", CampTest::NoForcedTokens),
                  {.SavedState = R"("PremiumCurrency": 50)"}};
    AwaitLevel(game);
    game.Tap("OverlayUI/_badgeButton");
    game.Tap("PremiumCurrencyToCoinsOfferPopupUI/_purchaseButton");
    game.Advance(4);
    EXPECT_EQ(game.Now().CoinsAmount, 150);
    EXPECT_EQ(game.State().PremiumCurrency, 28);
    EXPECT_EQ(GameService<IPremiumCurrencyConversionController>().CurrentBadgeOffer().Get(), std::nullopt);

    WalkToZone(game, "_upgradeZone");
    game.Tap("UpgradeUI/_premiumCurrencyConversionButton");
    game.Advance(3);
    EXPECT_EQ(game.TextOf("OverlayUI/_coins"), "250");
}

TEST(RaraDuvavadCamp, ThePowerUpPopupStaysUntilSomethingIsPaid)
{
    CampTest game{"", {.SavedState = R"("PremiumCurrency": 3)"}};
    AwaitLevel(game);
    const auto screen =
        std::make_shared<RewardedAdPowerUpUIHandle>(PowerUpType::StrengthBoost, TimeSpan::FromSeconds(90),
                                                    ReadOnlyProperty<bool>(true), 3, GameService<PowerUpController>());
    game.Get<IUIController>().ShowUI(screen, {}).Forget();
    game.Advance(1);
    EXPECT_EQ(game.TextOf("RewardedAdPowerUpUI/_titleText"), "CHOP STRONGER!");
    EXPECT_EQ(screen->Result(), std::nullopt);
    game.Tap("RewardedAdPowerUpUI/_gemsButton");
    game.Advance(1);
    EXPECT_EQ(screen->Result(), RewardedAdPowerUpUIResult::UsedGems);
    EXPECT_EQ(game.State().PremiumCurrency, 0);
}

TEST(RaraDuvavadCamp, TheCheatsPageSkipsALevel)
{
    CampTest game{"", {.Engine = {.HasDeveloperTools = true}}};
    AwaitLevel(game);
    game.PressKey(Key::Q);
    game.Tap("Cheats/SkipLevelButton");
    game.Await([] { return FindInScenes<BuilderModeTown>(Search::Active) != nullptr; }, "the town is loaded");
    EXPECT_EQ(game.Now().CompletedLevelCount, 1);
}

TEST(RaraDuvavadSeason, EveryLevelCanBeFinished)
{
    for (int level = 0; level < 12; ++level)
    {
        SCOPED_TRACE(level + 1);
        CampTest game{fmt::format(
            R"("CompletedLevelCount": {}, "StrengthLevelIndex": 60, "CapacityLevelIndex": 30, "HasSeenMagnetTutorial": true, {})",
            level, CampTest::NoForcedTokens)};
        PlayLevel(game);
        EXPECT_EQ(game.CountLogged("wc_level_completed {"), 1);
    }
}

TEST(RaraDuvavadLeaving, TheGameCanBeLeftAtAnyMoment)
{
    const std::string inTown = R"("CurrentLevelPhase": 1, "BuilderWoodAmount": 4, )" + CampTest::TownOf({{0, 0, 0}});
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
             Shared::DealWithMetaLayer(game);
             game.Await([&] { return game.CountLogged("wc_force_magnet_start") == 1; }, "it begins", 30);
         }},
        {"the guide's speech", R"("CurrentLevelPhase": 1)", [](CampTest& game) { game.AwaitTown(); }},
        {"the reward", inTown,
         [](CampTest& game)
         {
             BuildHouses(game);
             game.Tap("BuilderModeUI/_continueButton");
             game.Advance(3);
         }},
    };
    for (const auto& moment : moments)
    {
        SCOPED_TRACE(moment.Name);
        CampTest game{moment.Record, {.SavedState = R"("UnlockedGames": ["examplegame", "raraduvavad"])"}};
        moment.Reach(game);
        GameService<Shared::IUniversalMetaController>().NextGame().Raise(GameId("ExampleGame"));
        game.Advance(5);
        EXPECT_EQ(FindInScenes<RaraDuvavadContext>(Search::Active), nullptr);
        EXPECT_EQ(FindInScenes<CameraDirector>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
    }
}
}
