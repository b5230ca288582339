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
// The screen by itself, without the bottom bar above it.
class MetaScreenTest : public testing::Test,
                       public UniversalMetaUIHandle::ICallbacks,
                       public UniversalMetaPassDisplay::ICallbacks,
                       public IGameInfoProvider
{
protected:
    void Open()
    {
        const ReadOnlyProperty<bool> no(false), yes(true);
        const ReadOnlyProperty<int> none(0), most(999900);
        Screens.Show<UniversalMetaUIHandle>(UniversalMetaUIInputs{.IsGameSelectionAvailable = true,
                                                                  .MissionState = _mission,
                                                                  .CurrentBoostPassStep = BoostStep,
                                                                  .CurrentBoostPassPoints = none,
                                                                  .CurrentMissionRoadStep = _step,
                                                                  .ClaimableMissionRoadRewardsCount = none,
                                                                  .IsMissionRoadHighlightRequired = no,
                                                                  .IsBoostPassHighlightRequired = no,
                                                                  .IsGameSelectionHighlightRequired = no,
                                                                  .BoostTokenAmount = most,
                                                                  .PremiumCurrencyAmount = most,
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
    const IGameInfo* GetGameInfo(const GameId&) const override { return nullptr; }
    std::vector<const IGameInfo*> AllGameInfos() const override { return {}; }

    std::vector<std::string> Heard;
    Property<bool> IsInFocusMode, HasNewGames, HasFreeReward, HasNewLooks, IsLocked;
    Property<UniversalMetaBoostPassDisplay::Step> BoostStep;
    TweenedIconsSourceKey Source{"source"};
    TweenedIconsTargetKey Pass{"pass"};

private:
    TweenedIconsTargetKey _other{"other"};
    Property<std::shared_ptr<const IMissionState>> _mission;
    Property<std::shared_ptr<const IMissionRoadStep>> _step;

protected:
    ScreenTest Screens;
    Owned<TweenedIconsController> Icons = MakeOwned<TweenedIconsController>(Screens.UI);
    Owned<HighlightController> Highlights = MakeOwned<HighlightController>(Screens.FrameRates, Screens.UI);
};

Rect PlaceOf(const char* name)
{
    return UISystem::Find(fmt::format("UniversalMetaUI/{}", name))->ScreenRect();
}
}

TEST_F(MetaScreenTest, KeepsToItsPlacesAndLeavesAPhonesScreenInFocusMode)
{
    Open();
    const Rect column{{1080 - 48 - 150, 1920 - 760}, {151, 561}};
    for (const char* const button :
         {"_gameSelectionButton", "_firstPurchaseBundleButton", "_noAdsPurchaseBundleButton"})
    {
        EXPECT_TRUE(column.Contains(PlaceOf(button).Min) && column.Contains(PlaceOf(button).Max())) << button;
        Screens.Tap(fmt::format("UniversalMetaUI/{}", button));
    }
    // The largest amounts keep clear of a `Shared/CounterPlace`.
    EXPECT_GT(PlaceOf("BoostTokens").Min.x, 1080 - 48 - 592);
    Screens.PressBack();
    EXPECT_EQ(UISystem::Current().HitTest({540, 960}), nullptr);

    // Games stop their clock below it.
    Screens.Game.GetClock().SetTimeScale(0);
    IsInFocusMode.Set(true);
    Screens.Advance(0.6);
    Screens.PressBack();
    EXPECT_GE(PlaceOf("_gameSelectionButton").Min.x, 1080);
    EXPECT_GE(PlaceOf("_settingsButton").Min.y, 1920);
    EXPECT_THAT(Heard, testing::ElementsAre("games", "offer", "no ads", "back"));
    EXPECT_EQ(RunningTweenCount(), 0);
}

TEST_F(MetaScreenTest, QuickChangesOfFocusLeadNoButtonIntoThePicture)
{
    Open();
    const Rect games = PlaceOf("_gameSelectionButton"), settings = PlaceOf("_settingsButton");
    for (int change = 0; change < 40; ++change)
    {
        IsInFocusMode.Set(!IsInFocusMode);
        Screens.Advance(0.125);
        EXPECT_GT(PlaceOf("_gameSelectionButton").Min.x, games.Min.x - 22);
        EXPECT_GT(PlaceOf("_settingsButton").Min.y, settings.Min.y - 22);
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
    for (const auto& c : cases)
    {
        HasNewGames.Set(c.NewGames);
        IsLocked.Set(c.Locked);
        HasFreeReward.Set(c.Shop);
        HasNewLooks.Set(c.Looks);
        EXPECT_EQ(Screens.IsShown("UniversalMetaUI/_gameSelectionNotification"), c.Dot) << &c - cases;
    }

    IsLocked.Set(true);
    Screens.Advance(3.1);
    EXPECT_FALSE(Screens.IsShown("_gameSelectionLock/_notification"));
    Screens.Tap("_gameSelectionLock/_tapArea");
    Screens.SavePicture("MetaLocked");
    EXPECT_TRUE(Screens.IsShown("_gameSelectionLock/_notification"));
    EXPECT_TRUE(Heard.empty());
}

TEST_F(MetaScreenTest, TheBoostPassCounterWaitsForItsIcons)
{
    Screens.AddAssets(R"({ "key": "Steps", "BoostPassRewardConfig": { "rewardSteps": [
        { "requiredPoints": 10, "freeTierReward": "Application/Rewards/Gems5", "premiumTierReward": "Application/Rewards/Gems5" } ] } })");
    const auto steps = Assets::Current().Load<BoostPassRewardConfig>("Steps");
    Screens.Advance(0.1);
    Property<int> points{12};
    BoostStep.Set(std::make_shared<BoostPassStep>(1, 20, steps->RewardSteps().front(), false, false));
    Node& canvas = Node::Create("Counter").Add<Canvas>().GetNode();
    InstantiateAsync<Node>("Shared/UniversalMeta/BoostPassCounter", &canvas).Run({}).Forget();
    Screens.Advance(0.1);
    const ReadOnlyProperty<bool> no(false);
    canvas.GetBelow<UniversalMetaBoostPassDisplay>(Search::All)
        ->Setup(BoostStep, points, {ReadOnlyProperty<int>(0), no, no, *Highlights, *Icons, Pass, *this});
    ScreenCenterTweenedIconsSource center;
    const Utils::Scope source = Icons->RegisterSource(Source, center);

    points.Set(15);
    Icons->PlayAnimation(Source, Pass, 3, {}).Forget();
    Screens.Advance(0.5);
    EXPECT_EQ(Screens.TextOf("Counter/_progressLabel"), "2/10");
    Screens.Advance(3);
    EXPECT_EQ(Screens.TextOf("Counter/_progressLabel"), "5/10");
    EXPECT_EQ(Screens.TextOf("Counter/_levelLabel"), "Lv.2");
    EXPECT_TRUE(Screens.IsShown("Counter/_progressLabel"));
    Destroy(canvas);
    Screens.Advance(0.1);
}
}
