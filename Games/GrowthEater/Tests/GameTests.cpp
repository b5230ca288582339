#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Testing/GameService.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterUpgrades.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"
#include "Utils/Values/BreadCrumb.h"

#include <fmt/format.h>

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
// The game at the menu of a level. `record` has further members of its file.
struct EaterTest : Application::ShellTest
{
    EaterTest(int level, const std::string& record, std::string savedState = {})
        : ShellTest({.SavedState = std::move(savedState),
                     .RealGame = "GrowthEater",
                     .Files = {{"growtheater.json", fmt::format(R"({{"Level": {}, {}}})", level, record)}}})
    {
        Eater.AwaitMenu(level);
    }

    GrowthEaterSaveState SavedRecord() { return Record<GrowthEaterSaveState>("growtheater.json"); }
    int Tokens() const { return Get<Application::IBoostTokensController>().TokensCount().Get(); }

    Gobbler Eater{*this};
};

bool IsAnythingHighlighted()
{
    const Application::UIRootBase* const screen = Shared::TopShellScreen();
    return screen && dynamic_cast<const Application::HighlightUIHandle*>(screen->ShownHandle());
}

// As a finger would that has come down before anything lay over the button.
void Click(const char* button)
{
    UISystem::Find(button)->Get<Button>()->Click();
}

void ExpectWinsAtTheCaps(std::initializer_list<std::pair<int, int>> levelsAndCaps)
{
    for (const auto& [level, cap] : levelsAndCaps)
    {
        EaterTest game{level, fmt::format(R"("SizeLevel": {0}, "TimeLevel": {0}, "ExpLevel": {0})", cap)};
        if (level > 2)
        {
            // The tutorial insists on a boost. It is gone after a restart, and so is the tutorial.
            game.Tap("GESizeBoostButton");
            game.Restart();
            game.Eater.AwaitMenu(level);
        }
        EXPECT_TRUE(game.Eater.Play()) << "level " << level;
    }
}
}

TEST(GrowthEaterEarlyLevels, AreWonWithoutAdvertisementOrBoost)
{
    ExpectWinsAtTheCaps({{2, 3}, {3, 3}, {4, 3}, {5, 4}, {6, 4}});
}

TEST(GrowthEaterLateLevels, AreWonWithoutAdvertisementOrBoost)
{
    ExpectWinsAtTheCaps({{7, 4},
                         {8, 4},
                         {9, 5},
                         {10, 5},
                         {11, 4},
                         {12, 4},
                         {13, 5},
                         {14, 4},
                         {15, 4},
                         {16, 4},
                         {17, 5},
                         {18, 4},
                         {19, 4},
                         {20, 5}});
}

TEST(GrowthEaterGame, TimeRunsFromTheFirstStepIsExtendedOnceAndALossPays)
{
    EaterTest game{2, R"("Coins": 0)"};
    const auto clock = [&] { return game.TextOf("GrowthEaterLevelUiRoot/_levelTimerText"); };
    const std::string fullTime = clock();
    game.Tap(Gobbler::Start);
    game.Advance(5);
    EXPECT_EQ(clock(), fullTime);
    game.Eater.Eat(2);
    EXPECT_NE(clock(), fullTime);
    game.AwaitShown(Gobbler::MoreTime, 30);
    Shared::WatchRewardedAd(game, Gobbler::MoreTime);
    game.Advance(10);
    EXPECT_FALSE(game.IsShown(Gobbler::Fire));
    game.AwaitShown(Gobbler::Fire);

    game.HoldUntil([&] { return !game.IsShown(Gobbler::Fire); }, Gobbler::Fire, 20);
    game.Advance(0.1);
    EXPECT_GE(game.SavedRecord().Coins, 15);
    EXPECT_FALSE(game.Eater.Fight());
    EXPECT_EQ(game.SavedRecord().Level, 2);
}

TEST(GrowthEaterGame, AStageWithoutABossIsWonBeforeTheGiftIsOffered)
{
    EaterTest game{4, R"("SizeLevel": 2)",
                   R"("BoostTokens": { "HasReceivedFreeTutorialTokensPerGame": ["growtheater"] })"};
    game.Tap(Gobbler::Start);
    game.WalkTo(Vector3{0, 0, 9});
    game.AwaitShown(Gobbler::NoMoreTime, 60);
    game.Tap(Gobbler::NoMoreTime);
    game.AwaitShown(Gobbler::NoGift);
    EXPECT_EQ(game.SavedRecord().Level, 5);
}

TEST(GrowthEaterGame, ASkinForGemsIsSavedWithItsPayment)
{
    EaterTest game{1, R"("Coins": 0)", R"("PremiumCurrency": 50)"};
    game.Tap("GrowthEaterMenuUiRoot/_skinButton");
    game.Tap("GrowthEaterSkinsUiRoot/dragon");
    game.Tap("GrowthEaterUpgradeSkinUiRoot/_upgradeAndUnlockButton");
    game.Advance(0.2);

    EXPECT_EQ(game.TextOf("GrowthEaterUpgradeSkinUiRoot/_premiumCurrencyAvailable"), "10");
    EXPECT_EQ(game.SavedRecord().FindSkinState("dragon")->Level, 1);
}

TEST(GrowthEaterGame, AStackThatFallsIsEatenAndAGiftLendsASkin)
{
    EaterTest game{2, R"("SizeLevel": 2)"};
    game.Tap(Gobbler::Start);
    const Node& stack = FindInScenes<GrowthEaterEdibleStack>(Search::Active)->GetNode();
    for (int bite = 0; bite < 6 && stack.ChildCount() > 0; ++bite)
    {
        const Ref<GrowthEaterEdibleBlock> crate = stack.Child(0).Get<GrowthEaterEdibleBlock>();
        EXPECT_GT(crate->GetNode().Position().y, -0.3f);
        game.WalkTo(crate->GetNode(), {.Distance = 0.05f, .Until = [&] { return crate->IsEaten(); }});
        game.Stand(0.5);
    }
    EXPECT_EQ(stack.ChildCount(), 0);

    game.WalkTo(Vector3{0, 0, 9});
    game.AwaitShown(Gobbler::NoMoreTime, 30);
    game.Tap(Gobbler::NoMoreTime);
    Shared::WatchRewardedAd(game, "GrowthEaterGiftSkinUnlockUiRoot/_advertisementButton");
    game.Advance(0.5);
    EXPECT_NE(game.SavedRecord().SelectedSkinId, "avatar");
}

TEST(GrowthEaterGame, ABlockThatFallsWhileTheEaterGrowsComesDown)
{
    EaterTest game{2, R"("SizeLevel": 2)"};
    const Node& stack = FindInScenes<GrowthEaterEdibleStack>(Search::Active)->GetNode();
    GrowthEaterEdibleBlock& top = *stack.Children().back()->Get<GrowthEaterEdibleBlock>();
    top.Release(0);
    top.OnPlayerSizeChange(1);
    game.Advance(1);
    EXPECT_NEAR(top.GetNode().Position().y, 0, 0.1f);
}

TEST(GrowthEaterGame, AFingerThatStillSteersWhenTheBossComesDoesNotSpit)
{
    EaterTest game{1, R"("Coins": 0)"};
    GrowthEaterLevelState& state = Application::GameService<GrowthEaterSession>().State();
    game.Tap(Gobbler::Start);
    game.Eater.Eat(4);
    game.Steer(1, 0);
    state.TotalExperienceCollected = 1000;
    game.AwaitShown(Gobbler::Fire);
    const int ammunition = state.PlayerAmmunition.Get();
    game.Advance(3);
    EXPECT_EQ(state.PlayerAmmunition.Get(), ammunition);
    // Another finger spits, and the first one may be lifted meanwhile.
    game.Press(Gobbler::Fire);
    game.Steer(0, 0);
    game.Advance(0.2);
    EXPECT_LT(state.PlayerAmmunition.Get(), ammunition);
}

TEST(GrowthEaterGame, ANewLookHasTheSizeOfTheOldOneAndIsNoLevelUp)
{
    EaterTest game{2, R"("SizeLevel": 3)"};
    const auto size = []
    { return FindInScenes<GrowthEaterAvatarCharacterVisual>(Search::Active)->Avatar()->GameObject()->WorldScale().y; };
    const auto countPrompts = []
    { return std::ranges::count(FindAllInScenes<WorldText>(Search::Active), "LEVEL UP!", &WorldText::Text); };
    game.Advance(2);
    const float before = size();
    ASSERT_EQ(countPrompts(), 0);
    Shared::PutOnNewAvatar(game, "chef");
    EXPECT_EQ(countPrompts(), 0);
    game.Advance(0.5);
    EXPECT_NEAR(size(), before, 0.01f);
}

TEST(GrowthEaterGame, AFingerThatIsStillDownSpitsNothingBelowTheListOfGames)
{
    EaterTest game{1, R"("Coins": 0)"};
    game.Tap(Gobbler::Start);
    game.Eater.Eat();
    game.AwaitShown(Gobbler::Fire);
    game.Press(Gobbler::Fire);
    game.Advance(0.2);
    const Standstill list;
    game.Advance(0.1);
    const int ammunition = Application::GameService<GrowthEaterSession>().State().PlayerAmmunition.Get();
    game.Advance(1);
    EXPECT_EQ(Application::GameService<GrowthEaterSession>().State().PlayerAmmunition.Get(), ammunition);
}

TEST(GrowthEaterLoading, AMissingConfigurationEndsTheRunAsAnError)
{
    constexpr const char* error = "main configuration of GrowthEater";
    Application::ShellTest shell{
        {.Assets = R"({ "key": "GrowthEaterConfig" })", .ExpectedErrors = {error}, .RealGame = "GrowthEater"}};
    shell.Await([&] { return shell.CountLogged(error) > 0; }, "the shell has the error");
    shell.Advance(3);
    EXPECT_EQ(shell.CountLogged(error), 1) << "the game waits until the player has been told";
}

TEST(GrowthEaterLoading, ABeltWithoutSpacingIsRefused)
{
    Application::ShellTest shell{{.Assets = R"({ "key": "Broken", "template": { "base": "GrowthEater/Themes/Picnic",
        "TownLayout": { "belts": [ { "Spacing": 0 } ] } } })",
                                  .ExpectedErrors = {"spacing of a belt"}}};
    const AssetHandle broken = Assets::Current().Load("Broken");
    shell.Advance(0.1);
    EXPECT_TRUE(broken.HasFailed());
}

TEST(GrowthEaterTutorials, EndWithTheMenu)
{
    for (const auto& [level, record] : {std::pair{2, R"("LevelBossFights": 1)"}, std::pair{3, R"("Coins": 0)"}})
    {
        SCOPED_TRACE(level);
        EaterTest game{level, record};
        game.Await(IsAnythingHighlighted, "a button is highlighted");
        Click(Gobbler::Start);
        game.Advance(2);
        EXPECT_FALSE(IsAnythingHighlighted());
        // The run is past the tutorial, and so past its block of advertisements.
        game.Eater.Eat(2);
        EXPECT_GT(Application::GameService<GrowthEaterSession>().State().TotalExperienceCollected.Get(), 0);
    }
}

TEST(GrowthEaterTutorials, GiveNoUpgradesOnALevelWithoutThem)
{
    Application::ShellTest shell{{.Assets = R"({ "key": "GrowthEaterConfig", "GrowthEaterConfig": {
        "BossRoomPrefab": "GrowthEater/Arena",
        "SkinAvatarConfigs": [{ "ID": "avatar", "CharacterVisuals": "GrowthEater/Skins/Avatar" }],
        "LevelConfigs": [{ "SceneID": "GrowthEater/Level1", "BossPrefab": null, "DisableUpgrades": true,
                           "SizeUpgradeCap": 3, "LevelDuration": 20 }] } })",
                                  .RealGame = "GrowthEater",
                                  .Files = {{"growtheater.json", R"({"Level": 2, "LevelBossFights": 1})"}}}};
    Gobbler{shell}.AwaitMenu(2);
    shell.Advance(2);
    EXPECT_FALSE(IsAnythingHighlighted());
    EXPECT_TRUE(Application::GameService<GrowthEaterSession>().Record().AvailableFreeUpgrades.empty());
}

TEST(GrowthEaterBoosts, NothingIsSpentInVain)
{
    EaterTest game{3, R"("Coins": 0)"};
    game.Tap("GESizeBoostButton");
    game.Advance(1);
    const int tokens = game.Tokens();

    EXPECT_FALSE(game.Finish(Application::GameService<GrowthEaterUpgrades>().UseBoostToken(MenuBoostType::Coins, {})));
    for (const char* sizeBoost : {"GrowthEaterLevelUiRoot/SizeAd", "GrowthEaterLevelUiRoot/SizeToken"})
    {
        EXPECT_FALSE(UISystem::Find(sizeBoost)->Get<Button>()->IsInteractable()) << sizeBoost;
    }
    EXPECT_EQ(game.Tokens(), tokens);

    // Without tokens the request lasts: packs are offered.
    game.Finish(game.Get<Application::IBoostTokensController>().TryUseTokens(tokens, {}, "test", false, {}));
    Click("GrowthEaterLevelUiRoot/SpeedToken");
    Click("GrowthEaterLevelUiRoot/SpeedToken");
    game.Advance(2);
    EXPECT_EQ(game.CountLogged("boost_tokens_upsell"), 1);
}

TEST(GrowthEaterLeaving, TheMapAndTheArenaGoWithTheGame)
{
    const std::pair<const char*, std::function<void(EaterTest&)>> moments[] = {
        {"menu", [](EaterTest&) {}},
        {"eating",
         [](EaterTest& game)
         {
             game.Tap(Gobbler::Start);
             game.Eater.Eat(2);
         }},
        {"fight",
         [](EaterTest& game)
         {
             game.Tap(Gobbler::Start);
             game.Eater.Eat();
             game.AwaitShown(Gobbler::Fire);
             game.GetEngine().Get<Input>().Post(FingerDown{0, Spot(Gobbler::Fire).Look().Pixel});
             game.Advance(0.2);
         }},
        {"reward", [](EaterTest& game) { game.Eater.Play(); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        EaterTest game{1, R"("Coins": 0)"};
        reach(game);
        // The games button is out of reach in focus mode, but the application may end at any time.
        game.Restart();
        game.AwaitShown(Gobbler::Start);
        EXPECT_EQ(FindAllInScenes<GrowthEaterPlayerVisual>(Search::All).size(), 1u);
    }

    EaterTest game{1, R"("Coins": 0)", R"("UnlockedGames": ["growtheater", "examplegame"])"};
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    EXPECT_TRUE(FindAllInScenes<GrowthEaterEdibleBlock>(Search::All).empty());
}
