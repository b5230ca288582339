/*
 * Runs the real game inside the shell and checks its screens, its live state and its saved record.
 * An EaterTest writes the record, starts the game and returns from its constructor only at the
 * menu of the wanted level. It is itself the player that taps, steers and lets time pass, while
 * its Eater plays whole phases. Where playing up to a moment would take too long or depend on
 * chance, a test sets the state or calls a component directly.
 */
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
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerEngine.h"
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
// Members of the game's record.
constexpr const char* NoCoins = R"("Coins": 0)";
constexpr const char* LargeEnoughForCrates = R"("SizeLevel": 2)";
// A member of the shell's record: the tutorial of the boosts is over, and has left some tokens.
constexpr const char* KnowsBoosts =
    R"("BoostTokens": { "TokenCount": 3, "HasReceivedFreeTutorialTokensPerGame": ["growtheater"] })";

// Where the maps of levels 2 and 4 have the gift that lends the eater a skin.
constexpr Vector3 Gift{0, 0, 9};

// The game at the menu of a level. `record` has further members of the game's record, and `savedState` those of the
// shell's.
struct EaterTest : Application::ShellTest
{
    // The record is pasted behind the level, so NoCoins at level 2 gives {"Level": 2, "Coins": 0}.
    // It therefore needs at least one member and no braces of its own.
    explicit EaterTest(int level, const std::string& record = NoCoins, std::string savedState = {})
        : ShellTest({.SavedState = std::move(savedState),
                     .RealGame = "GrowthEater",
                     .Files = {{"growtheater.json", fmt::format(R"({{"Level": {}, {}}})", level, record)}}})
    {
        Eater.AwaitMenu(level);
    }

    // Reads what has been saved, while LevelState gives the values of the running game. A test of
    // saving must use this one.
    GrowthEaterSaveState SavedRecord() { return Record<GrowthEaterSaveState>("growtheater.json"); }
    static GrowthEaterLevelState& LevelState() { return Application::GameService<GrowthEaterSession>().State(); }
    int Tokens() const { return Get<Application::IBoostTokensController>().TokensCount().Get(); }

    // Built after the ShellTest base that it refers to, and before the constructor's body, which
    // already uses it.
    Gobbler Eater{*this};
};

bool IsAnythingHighlighted()
{
    const Application::UIRootBase* const screen = Shared::TopShellScreen();
    // The cast gives null for the handle of another screen, so this is true only while a highlight
    // is on top.
    return screen && dynamic_cast<const Application::HighlightUIHandle*>(screen->ShownHandle());
}

// Clicks the button even if something covers it, like a finger that came down before.
void Click(const char* button)
{
    UISystem::Find(button)->Get<Button>()->Click();
}

// Plays levels with all stats upgraded as far as possible. That cap stands beside each level.
void ExpectWinsAtTheCaps(std::initializer_list<std::pair<int, int>> levelsAndCaps)
{
    for (const auto& [level, cap] : levelsAndCaps)
    {
        // Builds a new game for each level, so nothing carries over. The pair {5, 4} plays level 5
        // with size, time and experience at 4. The boosts' tutorial counts as done, since its
        // highlight would cover the start button.
        EaterTest game{level, fmt::format(R"("SizeLevel": {0}, "TimeLevel": {0}, "ExpLevel": {0})", cap), KnowsBoosts};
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
    // With the test above, this covers levels 2 to 20 without a gap.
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
    EaterTest game{2, NoCoins};
    const auto clock = [&] { return game.TextOf("GrowthEaterLevelUiRoot/_levelTimerText"); };
    const std::string fullTime = clock();
    game.Tap(Gobbler::Start);
    game.Advance(5);
    // Five seconds of standing still cost no time, as the clock waits for the first step.
    EXPECT_EQ(clock(), fullTime);
    game.Eater.Eat(2);
    EXPECT_NE(clock(), fullTime);

    game.AwaitShown(Gobbler::MoreTime, 30);
    Shared::WatchRewardedAd(game, Gobbler::MoreTime);
    // Ten of the 15 added seconds pass, so the fight can't have begun yet.
    game.Advance(10);
    EXPECT_FALSE(game.IsShown(Gobbler::Fire)) << "the advertisement gives 15 seconds";
    // Nothing here declines an offer, so a second one would keep the fire button away and fail the
    // wait.
    game.AwaitShown(Gobbler::Fire); // without another offer

    // The screen hides the button when the ammunition or the boss's hit points run out, which ends
    // the hold.
    game.HoldUntil([&] { return !game.IsShown(Gobbler::Fire); }, Gobbler::Fire, 20);
    game.Advance(0.1);
    // The record began with no coins, so these come from the lost fight.
    EXPECT_GE(game.SavedRecord().Coins, 15) << "the least that this level pays";
    EXPECT_FALSE(game.Eater.Fight());
    // A loss doesn't move the player on to the next level.
    EXPECT_EQ(game.SavedRecord().Level, 2);
}

TEST(GrowthEaterGame, AStageWithoutABossIsWonBeforeTheGiftIsOffered)
{
    EaterTest game{4, NoCoins, KnowsBoosts};
    game.Tap(Gobbler::Start);
    // Picks up the gift, without which no skin would be offered at the end.
    game.WalkTo(Gift);
    game.AwaitShown(Gobbler::NoMoreTime, 60);
    game.Tap(Gobbler::NoMoreTime);

    game.AwaitShown(Gobbler::NoGift);
    // The offer is still open and unanswered here, yet the next level is already saved.
    EXPECT_EQ(game.SavedRecord().Level, 5);
}

TEST(GrowthEaterGame, ASkinForGemsIsSavedWithItsPaymentAndCounted)
{
    EaterTest game{1, NoCoins, R"("PremiumCurrency": 50)"};
    game.Tap("GrowthEaterMenuUiRoot/_skinButton");
    game.Tap("GrowthEaterSkinsUiRoot/dragon");
    game.Tap("GrowthEaterUpgradeSkinUiRoot/_upgradeAndUnlockButton");
    // Gives the purchase time to finish and to be saved.
    game.Advance(0.2);

    EXPECT_EQ(game.TextOf("GrowthEaterUpgradeSkinUiRoot/_premiumCurrencyAvailable"), "10")
        << "the dragon costs 40 gems";
    // Read from the saved record, so the skin is known to be stored and not just displayed.
    EXPECT_EQ(game.SavedRecord().FindSkinState("dragon")->Level, 1);

    game.Tap("GrowthEaterUpgradeSkinUiRoot/_closeButton");
    game.Advance(0.5);
    // Closing the popup makes the list count again: the dragon has joined the skin owned from the
    // start.
    EXPECT_EQ(game.TextOf("GrowthEaterSkinsUiRoot/_skinCountText"), "2/6");
}

TEST(GrowthEaterGame, ASkinThatLacksCoinsCannotBeTapped)
{
    // One coin below the price, to test the very edge.
    EaterTest game{1, R"("Coins": 119)"};
    game.Tap("GrowthEaterMenuUiRoot/_skinButton");
    game.Tap("GrowthEaterSkinsUiRoot/frog");
    // Waits for the close button, because the button under test is expected not to react.
    game.AwaitShown("GrowthEaterUpgradeSkinUiRoot/_closeButton");
    const UIElement* unlock = UISystem::Find("GrowthEaterUpgradeSkinUiRoot/_upgradeAndUnlockButton");
    EXPECT_FALSE(unlock->Get<Button>()->IsInteractable()) << "the frog costs 120 coins";
}

TEST(GrowthEaterGame, AStackThatFallsIsEaten)
{
    EaterTest game{2, LargeEnoughForCrates};
    game.Tap(Gobbler::Start);
    const Node& stack = FindInScenes<GrowthEaterEdibleStack>(Search::Active)->GetNode();
    // The limit of six bites ends the loop even if a crate is never eaten, and the last check then
    // fails.
    for (int bite = 0; bite < 6 && stack.ChildCount() > 0; ++bite)
    {
        // A crate that has been eaten leaves the stack, so the first child is another one each
        // time.
        const Ref<GrowthEaterEdibleBlock> crate = stack.Child(0).Get<GrowthEaterEdibleBlock>();
        EXPECT_GT(crate->GetNode().Position().y, -0.3f) << "the ground must hold the crate";
        game.WalkTo(crate->GetNode(), {.Distance = 0.05f, .Until = [&] { return crate->IsEaten(); }});
        // Lets the crates above come down before the next one is chosen.
        game.Stand(0.5);
    }
    EXPECT_EQ(stack.ChildCount(), 0);
}

TEST(GrowthEaterGame, AGiftLendsASkinThatAnAdvertisementKeeps)
{
    // Five of the six skins are owned, which leaves the shark as the only one that the gift can
    // lend.
    EaterTest game{2, R"("SkinStates": [{"ID": "avatar", "Level": 1}, {"ID": "frog", "Level": 1},
        {"ID": "hippo", "Level": 1}, {"ID": "piglet", "Level": 1}, {"ID": "dragon", "Level": 1}])"};
    game.Tap(Gobbler::Start);
    game.WalkTo(Gift);
    game.AwaitShown(Gobbler::NoMoreTime, 30);
    game.Tap(Gobbler::NoMoreTime);
    Shared::WatchRewardedAd(game, "GrowthEaterGiftSkinUnlockUiRoot/_advertisementButton");
    game.Advance(0.5);
    // The advertisement both keeps the skin and leaves it selected.
    EXPECT_EQ(game.SavedRecord().SelectedSkinId, "shark");
    EXPECT_EQ(game.SavedRecord().FindSkinState("shark")->Level, 1) << "he owns it";
}

TEST(GrowthEaterGame, ABlockThatFallsWhileTheEaterGrowsComesDown)
{
    EaterTest game{2, LargeEnoughForCrates};
    const Node& stack = FindInScenes<GrowthEaterEdibleStack>(Search::Active)->GetNode();
    // The last child is the top crate, which has the longest way to fall.
    GrowthEaterEdibleBlock& top = *stack.Children().back()->Get<GrowthEaterEdibleBlock>();
    // The order matters: the block must already be falling when the change of size reaches it.
    top.Release(0);
    top.OnPlayerSizeChange(1); // now the eater is larger than the block
    game.Advance(1);
    // A height near 0 means that it has reached the ground and didn't stop in the air.
    EXPECT_NEAR(top.GetNode().Position().y, 0, 0.1f);
}

TEST(GrowthEaterGame, AFingerThatStillSteersWhenTheBossComesDoesNotSpit)
{
    EaterTest game{1};
    GrowthEaterLevelState& state = game.LevelState();
    game.Tap(Gobbler::Start);
    game.Eater.Eat(4);
    // This finger stays down through the change to the fight, and nothing lifts it until the
    // second one presses.
    game.Steer(1, 0);
    state.TotalExperienceCollected = 1000; // beats the boss, and so ends a level without a clock
    game.AwaitShown(Gobbler::Fire);
    // Taken once the button is visible, so that the three seconds after it measure the steering
    // finger alone.
    const int ammunition = state.PlayerAmmunition.Get();
    game.Advance(3);
    EXPECT_EQ(state.PlayerAmmunition.Get(), ammunition);

    // Another finger spits, and the first one may be lifted meanwhile.
    game.Press(Gobbler::Fire);
    game.Steer(0, 0);
    game.Advance(0.2);
    // Shows that the fight does react to a press, so the unchanged number above wasn't due to a
    // dead button.
    EXPECT_LT(state.PlayerAmmunition.Get(), ammunition);
}

TEST(GrowthEaterGame, ANewLookHasTheSizeOfTheOldOneAndIsNoLevelUp)
{
    EaterTest game{2, R"("SizeLevel": 3)"};
    // Looks the avatar up on each call, because a new look may replace the object.
    const auto size = []
    { return FindInScenes<GrowthEaterAvatarCharacterVisual>(Search::Active)->Avatar()->GameObject()->WorldScale().y; };
    const auto countPrompts = []
    { return std::ranges::count(FindAllInScenes<WorldText>(Search::Active), "LEVEL UP!", &WorldText::Text); };
    game.Advance(2); // until the prompt for the first size has gone
    const float before = size();
    // An assertion, because a prompt that is still there would make the next count meaningless.
    ASSERT_EQ(countPrompts(), 0);

    Shared::PutOnNewAvatar(game, "chef");
    // Checked before any more time passes, since a prompt goes away by itself.
    EXPECT_EQ(countPrompts(), 0);
    game.Advance(0.5);
    EXPECT_NEAR(size(), before, 0.01f);
}

TEST(GrowthEaterGame, AFingerThatIsStillDownSpitsNothingBelowTheListOfGames)
{
    EaterTest game{1};
    game.Tap(Gobbler::Start);
    game.Eater.Eat();
    game.AwaitShown(Gobbler::Fire);
    // The finger isn't lifted again in this test, so it is down when the standstill begins.
    game.Press(Gobbler::Fire);
    game.Advance(0.2);

    // Lasts until the end of the test, so all later time passes during the standstill.
    const Standstill list;
    // A shot that is already on its way may still count, so the ammunition is read only after
    // this.
    game.Advance(0.1);
    const int ammunition = game.LevelState().PlayerAmmunition.Get();
    game.Advance(1);
    EXPECT_EQ(game.LevelState().PlayerAmmunition.Get(), ammunition);
}

TEST(GrowthEaterLoading, AMissingConfigurationEndsTheRunAsAnError)
{
    constexpr const char* error = "main configuration of GrowthEater";
    // Replaces the asset under the game's key with one that has no configuration in it.
    Application::ShellTest shell{
        {.Assets = R"({ "key": "GrowthEaterConfig" })", .ExpectedErrors = {error}, .RealGame = "GrowthEater"}};
    shell.Await([&] { return shell.CountLogged(error) > 0; }, "the shell has the error");
    // A game that tried again, or reported again, would log the error a second time in these
    // seconds.
    shell.Advance(3);
    EXPECT_EQ(shell.CountLogged(error), 1) << "the game waits until the player has been told";
}

TEST(GrowthEaterLoading, ABeltWithoutSpacingIsRefused)
{
    // Takes over a working theme and changes only the belts, so the spacing of 0 is the one thing
    // that can be refused.
    Application::ShellTest shell{{.Assets = R"({ "key": "Broken", "template": { "base": "GrowthEater/Themes/Picnic",
        "TownLayout": { "belts": [ { "Spacing": 0 } ] } } })",
                                  .ExpectedErrors = {"spacing of a belt"}}};
    const AssetHandle broken = Assets::Current().Load("Broken");
    shell.Advance(0.1);
    EXPECT_TRUE(broken.HasFailed());
}

TEST(GrowthEaterTutorials, EndWithTheMenu)
{
    const struct
    {
        const char* Name;
        int Level;
        // Further members of the game's record that bring the tutorial about. One boss fight on
        // the same level stands for a loss.
        const char* Record;
    } cases[] = {{"free upgrades after a loss", 2, R"("LevelBossFights": 1)"}, {"boost tokens", 3, NoCoins}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        EaterTest game{c.Level, c.Record};
        game.Await(IsAnythingHighlighted, "a button is highlighted");
        // Clicks directly, because the highlight lies over the start button and a tap wouldn't
        // reach it.
        Click(Gobbler::Start);
        game.Advance(2);
        EXPECT_FALSE(IsAnythingHighlighted());
        // The run is past the tutorial, and so past its block of advertisements.
        game.Eater.Eat(2);
        // Experience only comes from eating, so the level has really started.
        EXPECT_GT(game.LevelState().TotalExperienceCollected.Get(), 0);
    }
}

TEST(GrowthEaterTutorials, GiveNoUpgradesOnALevelWithoutThem)
{
    // The saved record is the one that brings free upgrades in the test above, so their absence
    // here comes from DisableUpgrades.
    Application::ShellTest shell{{.Assets = R"({ "key": "GrowthEaterConfig", "GrowthEaterConfig": {
        "BossRoomPrefab": "GrowthEater/Arena",
        "SkinAvatarConfigs": [{ "ID": "avatar", "CharacterVisuals": "GrowthEater/Skins/Avatar" }],
        "LevelConfigs": [{ "SceneID": "GrowthEater/Level1", "BossPrefab": null, "DisableUpgrades": true,
                           "SizeUpgradeCap": 3, "LevelDuration": 20 }] } })",
                                  .RealGame = "GrowthEater",
                                  .Files = {{"growtheater.json", R"({"Level": 2, "LevelBossFights": 1})"}}}};
    Gobbler{shell}.AwaitMenu(2);
    // Leaves time for a highlight that would come late.
    shell.Advance(2);
    EXPECT_FALSE(IsAnythingHighlighted());
    EXPECT_TRUE(Application::GameService<GrowthEaterSession>().Record().AvailableFreeUpgrades.empty());
}

TEST(GrowthEaterBoosts, NothingIsSpentInVain)
{
    EaterTest game{3};
    game.Tap(Gobbler::SizeBoost); // as the tutorial asks
    game.Advance(1);
    // Counted after the size boost has been paid, so it is the number that must not change from
    // here on.
    const int tokens = game.Tokens();

    // The refusal has to come back as false, for the button would mark itself complete on true.
    EXPECT_FALSE(game.Finish(Application::GameService<GrowthEaterUpgrades>().UseBoostToken(MenuBoostType::Coins, {})));
    // The boost was paid with a token, but the button for the advertisement must be disabled too.
    for (const char* sizeBoost : {"GrowthEaterLevelUiRoot/SizeAd", "GrowthEaterLevelUiRoot/SizeToken"})
    {
        EXPECT_FALSE(UISystem::Find(sizeBoost)->Get<Button>()->IsInteractable()) << sizeBoost;
    }
    EXPECT_EQ(game.Tokens(), tokens);

    // Without tokens the request lasts: packs are offered.
    game.Finish(
        game.Get<Application::IBoostTokensController>().TryUseTokens(tokens, {}, "test", /*isForcedUsage=*/false, {}));
    Click("GrowthEaterLevelUiRoot/SpeedToken");
    // Comes while the first purchase still waits for the offer of packs, so the button drops it.
    Click("GrowthEaterLevelUiRoot/SpeedToken");
    game.Advance(2);
    EXPECT_EQ(game.CountLogged("boost_tokens_upsell"), 1) << "for two taps";
}

TEST(GrowthEaterBoosts, FromTheMenuHelpAtOnce)
{
    EaterTest game{3, NoCoins, KnowsBoosts};
    Shared::WatchRewardedAd(game, "GrowthEaterLevelUiRoot/CoinsAd");
    Shared::WatchRewardedAd(game, "GrowthEaterLevelUiRoot/SpeedAd");
    game.Tap(Gobbler::SizeBoost);
    game.Advance(0.5);
    // The record began with 0 coins, so all 60 come from the advertisement.
    EXPECT_EQ(game.SavedRecord().Coins, 60) << "the gift of one advertisement";
    EXPECT_EQ(FindInScenes<GrowthEaterPlayerEngine>(Search::Active)->SpeedAddonMultiplier, 0.3f);
    EXPECT_EQ(game.LevelState().SizeBonus.Get(), 1);
    // One of the three tokens paid for the size boost; the two advertisements cost none.
    EXPECT_EQ(game.Tokens(), 2);
}

TEST(GrowthEaterLeaving, TheMapAndTheArenaGoWithTheGame)
{
    // Each entry has a name for the failure message and a function that brings a fresh game to
    // that moment.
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
             // Posts only the touch and no release, so the game restarts while the boss is being
             // shot at.
             game.GetEngine().Get<Input>().Post(FingerDown{0, Spot(Gobbler::Fire).Look().Pixel});
             game.Advance(0.2);
         }},
        {"reward", [](EaterTest& game) { game.Eater.Play(); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        EaterTest game{1};
        reach(game);
        // The games button is out of reach in focus mode, but the application may end at any time.
        game.Restart();
        game.AwaitShown(Gobbler::Start);
        // Inactive nodes count too, so a map left over from the first run would make this 2.
        EXPECT_EQ(FindAllInScenes<GrowthEaterPlayerVisual>(Search::All).size(), 1u);
    }

    // The second game has to be unlocked in the shell's record before the player can change to it.
    EaterTest game{1, NoCoins, R"("UnlockedGames": ["growtheater", "examplegame"])"};
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    // Searches inactive nodes as well, so a map that was merely hidden would be found.
    EXPECT_TRUE(FindAllInScenes<GrowthEaterEdibleBlock>(Search::All).empty());
}
