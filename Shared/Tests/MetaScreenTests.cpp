/*
 * Shows the meta screen with inputs that the fixture controls, and checks where its buttons stand,
 * what they call and how they follow those inputs. The fixture is also the screen's callbacks and
 * its source of games, so a press travels from the screen into `Heard`. A test typically changes a
 * property, lets time pass where something has to move, and reads positions, visibility or text.
 * The first three tests call `Open` first; the last one sets up the boost pass counter alone on a
 * canvas of its own.
 */
#include "Application/Scripts/BoostPass/BoostPassConfig.h"
#include "Application/Scripts/BoostPass/BoostPassStep.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/Highlight/HighlightController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Loading.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaBoostPassDisplay.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIHandle.h"

#include <gmock/gmock.h>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// A phone's screen, on which a unit is a pixel.
constexpr Vector2 ScreenSize{1080, 1920};
constexpr float HudMargin = 48; // at both sides

// The meta screen by itself, without the bottom bar above it.
class MetaScreenTest : public testing::Test,
                       public UniversalMetaUIHandle::ICallbacks,
                       public UniversalMetaPassDisplay::ICallbacks,
                       public IGameInfoProvider
{
protected:
    // Inputs that no test changes are constants or properties that stay empty, such as the
    // mission. The others are members of the fixture, so that a test can change them while the
    // screen is open.
    void Open()
    {
        const ReadOnlyProperty<bool> no(false), yes(true);
        // Goes to both currency counters, which makes the check of the room beside them a worst
        // case.
        const ReadOnlyProperty<int> none(0), widest(999900000); // shown as 999.9M
        Screens.Show<UniversalMetaUIHandle>(UniversalMetaUIInputs{.IsGameSelectionAvailable = true,
                                                                  .MissionState = _mission,
                                                                  .CurrentBoostPassStep = BoostStep,
                                                                  .CurrentBoostPassPoints = none,
                                                                  .CurrentMissionRoadStep = _step,
                                                                  .ClaimableMissionRoadRewardsCount = none,
                                                                  .IsMissionRoadHighlightRequired = no,
                                                                  .IsBoostPassHighlightRequired = no,
                                                                  .IsGameSelectionHighlightRequired = no,
                                                                  .BoostTokenAmount = widest,
                                                                  .PremiumCurrencyAmount = widest,
                                                                  .IsInFocusMode = IsInFocusMode,
                                                                  .IsGameSelectionNotificationRequired = HasNewGames,
                                                                  .IsShopNotificationRequired = HasFreeReward,
                                                                  .IsGameSelectionButtonLocked = IsLocked,
                                                                  .IsLeaderboardButtonLocked = no,
                                                                  .IsFirstPurchaseBundleButtonShown = yes,
                                                                  .IsNoAdsPurchaseButtonShown = yes,
                                                                  .IsCustomizationNotificationRequired = HasNewLooks,
                                                                  .Highlights = *Highlights,
                                                                  .GameInfos = *this,
                                                                  .TweenedIcons = *Icons,
                                                                  .PremiumCurrencyTargetKey = _other,
                                                                  .PremiumCurrencySourceKey = Source,
                                                                  .BoostTokensTargetKey = _other,
                                                                  .BoostTokensSourceKey = Source,
                                                                  .MissionRoadPointsTargetKey = _other,
                                                                  .BoostPassPointsTargetKey = Pass},
                                            *this);
    }

    // Only the callbacks that some test looks for write to `Heard`. The others do nothing, so an
    // empty list proves nothing about their buttons.
    void OnGameSelectionButton() override { Heard.emplace_back("games"); }
    void OnShopButton() override {}
    void OnSettingsButton() override {}
    void OnLeaderboardsButton() override {}
    void OnBoostTokensButton() override {}
    void OnPremiumCurrencyButton() override {}
    void OpenFirstPurchaseUpsell() override { Heard.emplace_back("offer"); }
    void OpenNoAdsPurchaseUpsell() override { Heard.emplace_back("no ads"); }
    void OnTapStarPass() override {}
    void OnBoostPassButton() override {}
    void OnTapMissionButton() override {}
    void OnBackButton() override { Heard.emplace_back("back"); }
    void OnTap() override {}
    // No game is known here, so the screen has to work without any game infos.
    const IGameInfo* GetGameInfo(const GameId&) const override { return nullptr; }
    std::vector<const IGameInfo*> AllGameInfos() const override { return {}; }

    std::vector<std::string> Heard;
    Property<bool> IsInFocusMode, HasNewGames, HasFreeReward, HasNewLooks, IsLocked;
    Property<UniversalMetaBoostPassDisplay::Step> BoostStep;
    TweenedIconsSourceKey Source{"source"};
    TweenedIconsTargetKey Pass{"pass"};

private:
    // Shared by the targets to which no test sends icons, which keeps them apart from `Pass`.
    TweenedIconsTargetKey _other{"other"};
    Property<std::shared_ptr<const IMissionState>> _mission;
    Property<std::shared_ptr<const IMissionRoadStep>> _step;

protected:
    // Must be declared before the two controllers below, which are made from its parts. They are
    // also destroyed before it.
    ScreenTest Screens;
    Owned<TweenedIconsController> Icons = MakeOwned<TweenedIconsController>(Screens.UI);
    Owned<HighlightController> Highlights = MakeOwned<HighlightController>(Screens.FrameRates, Screens.UI);
};

// The element must exist, since the result of the search is used unchecked. A unit is a pixel
// here, so the numbers compare directly with `ScreenSize`.
Rect PlaceOf(const char* name)
{
    return UISystem::Find(fmt::format("UniversalMetaUI/{}", name))->ScreenRect();
}
}

TEST_F(MetaScreenTest, KeepsToItsPlacesAndLeavesAPhonesScreenInFocusMode)
{
    Open();
    // At the right, below the top 200 units. One unit is left for rounding.
    constexpr Vector2 columnSize{150, 560};
    // Spans 1080 - 48 - 150 = 882 to 1032 across and 1920 - 200 - 560 = 1160 to 1720 upwards, plus
    // the unit for rounding.
    const Rect column{ScreenSize - Vector2{HudMargin, 200} - columnSize, columnSize + 1.0f};
    for (const char* const button :
         {"_gameSelectionButton", "_firstPurchaseBundleButton", "_noAdsPurchaseBundleButton"})
    {
        // Two opposite corners inside the column mean that the whole button is inside.
        EXPECT_TRUE(column.Contains(PlaceOf(button).Min) && column.Contains(PlaceOf(button).Max())) << button;
        // Each tap also leaves its word in `Heard`, so the order of this list is the order
        // expected at the end of the test.
        Screens.Tap(fmt::format("UniversalMetaUI/{}", button));
    }
    constexpr float counterPlaceMargin = 592; // at the right
    // The left edge of the counter must lie to the right of 1080 - 48 - 592 = 440.
    EXPECT_GT(PlaceOf("BoostTokens").Min.x, ScreenSize.x - HudMargin - counterPlaceMargin)
        << "even the widest amounts keep clear of a `Shared/CounterPlace`";
    // Outside focus mode the back key is passed on. This press accounts for the single "back" in
    // `Heard`; the one in focus mode must add nothing.
    Screens.PressBack();
    EXPECT_EQ(UISystem::Current().HitTest(ScreenSize / 2.0f), nullptr) << "touches in the middle are the game's";

    // Focus mode also works while the game's clock stands still.
    Screens.Game.GetClock().SetTimeScale(0);
    IsInFocusMode.Set(true);
    // Enough for the buttons to slide out, which the count of running tweens confirms below.
    Screens.Advance(0.6);
    Screens.PressBack();
    // These are the near edges, so the whole button is out of the picture: this one at the right,
    // the settings button at the top.
    EXPECT_GE(PlaceOf("_gameSelectionButton").Min.x, ScreenSize.x);
    EXPECT_GE(PlaceOf("_settingsButton").Min.y, ScreenSize.y);
    EXPECT_THAT(Heard, testing::ElementsAre("games", "offer", "no ads", "back")) << "focus mode ignores the back key";
    EXPECT_EQ(RunningTweenCount(), 0);
}

TEST_F(MetaScreenTest, QuickChangesOfFocusLeadNoButtonIntoThePicture)
{
    constexpr float swing = 22; // how far a slide may first go the other way
    Open();
    // Taken before the first change, while both buttons are at rest. All later places are measured
    // against these.
    const Rect games = PlaceOf("_gameSelectionButton"), settings = PlaceOf("_settingsButton");
    // The focus changes every 0.125 seconds, well within the 0.6 seconds that the test above
    // allows for a slide, so slides are turned round midway. With 40 changes, a small shift per
    // change would add up and become visible.
    for (int change = 0; change < 40; ++change)
    {
        IsInFocusMode.Set(!IsInFocusMode);
        Screens.Advance(0.125);
        // Bounded on one side only: a button may be anywhere on its way out, but no more than
        // `swing` further into the picture than its place at rest.
        EXPECT_GT(PlaceOf("_gameSelectionButton").Min.x, games.Min.x - swing);
        EXPECT_GT(PlaceOf("_settingsButton").Min.y, settings.Min.y - swing);
    }
}

TEST_F(MetaScreenTest, ALockHidesOnlyTheDotForNewGames)
{
    Open();
    const struct
    {
        bool NewGames, Locked, Shop, Looks, Dot;
    } cases[] = {{true, false, false, false, true},
                 {true, true, false, false, false},
                 {false, true, true, false, true},
                 {false, true, false, true, true},
                 {false, false, false, false, false}};
    // The dot is expected if there are new games and no lock, or a free reward, or new looks. In
    // the second case the lock hides the new games; in the third it is locked too, but the free
    // reward still shows the dot.
    for (const auto& c : cases)
    {
        HasNewGames.Set(c.NewGames);
        IsLocked.Set(c.Locked);
        HasFreeReward.Set(c.Shop);
        HasNewLooks.Set(c.Looks);
        // Read without any time passing, so the dot has to follow its inputs at once. A failure
        // prints the index of the case.
        EXPECT_EQ(Screens.IsShown("UniversalMetaUI/_gameSelectionNotification"), c.Dot) << &c - cases;
    }

    IsLocked.Set(true);
    Screens.Advance(3.1); // the lock's message goes by itself
    EXPECT_FALSE(Screens.IsShown("_gameSelectionLock/_notification"));
    // A tap on the lock has to bring the message back after it has gone.
    Screens.Tap("_gameSelectionLock/_tapArea");
    Screens.SavePicture("MetaLocked");
    EXPECT_TRUE(Screens.IsShown("_gameSelectionLock/_notification"));
    // The button under the lock must not have got the tap, which would have added "games".
    EXPECT_TRUE(Heard.empty());
}

TEST_F(MetaScreenTest, TheBoostPassCounterWaitsForItsIcons)
{
    // A single step that needs 10 points is enough, because the counter shows progress within one
    // step.
    Screens.AddAssets(R"({ "key": "Steps", "BoostPassRewardConfig": { "rewardSteps": [
        { "requiredPoints": 10, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems5" } ] } })");
    const auto steps = Assets::Current().Load<BoostPassRewardConfig>("Steps");
    Screens.Advance(0.1);
    // The second step of a pass, which takes the points from 10 to 20.
    Property<int> points{12};
    constexpr bool isFreeTierClaimed = false, isPremiumTierClaimed = false;
    // The index 1 is shown as "Lv.2". The step ends at 20 points and needs 10, so it begins at 10,
    // and 12 points read as "2/10".
    BoostStep.Set(
        std::make_shared<BoostPassStep>(1, 20, steps->RewardSteps().front(), isFreeTierClaimed, isPremiumTierClaimed));
    Node& canvas = Node::Create("Counter").Add<Canvas>().GetNode();
    // Loads in the background. Without the time that passes next, the search below could find no
    // display and the setup would go through a null pointer.
    InstantiateAsync<Node>("Shared/UniversalMeta/BoostPassCounter", &canvas).Run({}).Forget();
    Screens.Advance(0.1);
    const ReadOnlyProperty<bool> no(false);
    canvas.GetBelow<UniversalMetaBoostPassDisplay>(Search::All)
        ->Setup(BoostStep, points, {ReadOnlyProperty<int>(0), no, no, *Highlights, *Icons, Pass, *this});
    ScreenCenterTweenedIconsSource center;
    // Registers the source for as long as the scope lives, which must cover the whole flight.
    // `center` is declared first, so it outlasts the registration.
    const Utils::Scope source = Icons->RegisterSource(Source, center);

    // The points change before the icons start, as the counter must not show the new amount until
    // they arrive.
    points.Set(15);
    Icons->PlayAnimation(Source, Pass, 3, {}).Forget();
    Screens.Advance(0.5);
    EXPECT_EQ(Screens.TextOf("Counter/_progressLabel"), "2/10") << "the icons are still flying";
    Screens.Advance(3);
    // The flight is over and the label has caught up: 15 - 10 = 5 of the step's 10 points.
    EXPECT_EQ(Screens.TextOf("Counter/_progressLabel"), "5/10");
    EXPECT_EQ(Screens.TextOf("Counter/_levelLabel"), "Lv.2");
    EXPECT_TRUE(Screens.IsShown("Counter/_progressLabel"));
    // The counter was set up with `points`, a local of this test, so it has to go before that
    // does.
    Destroy(canvas);
    Screens.Advance(0.1);
}
}
