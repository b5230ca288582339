/*
 * Shows the mission road's screen and its popups with plain test data in place of the rules behind
 * them. The fixture implements the interfaces that the screen calls, and feeds it steps and
 * observable properties which the tests change while the screen is open. A test opens the road,
 * gives names to the rows it needs, taps or changes a property, and then reads the elements, the
 * played sounds and the recorded claims. Rows can be named only once the road is open, because the
 * names are set on its live nodes.
 */
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadStep.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadPopups.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIHandle.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsInstaller.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
// A road of ten steps, three of them complete, without the rules behind it.
class MissionRoadUI : public testing::Test,
                      public ScreenTest,
                      public MissionRoadUIHandle::ICallbacks,
                      public MissionRoadPurchasePromptUIHandle::ICallbacks,
                      public IGameInfoProvider,
                      public IHighlightController
{
protected:
    MissionRoadUI()
    {
        // The container must be built before OpenRoad resolves the icons controller from it.
        Icons->Install<TweenedIconsInstaller>();
        Icons->Build();
        for (int index = 0; index < StepCount; ++index)
        {
            ValidatedMissionRoadReward rewards;
            // The two reward types differ, so one branch is cast to their common interface;
            // without the cast the conditional has no common type.
            rewards.Low = index == StepWithGame ? static_cast<const IRewardConfig*>(&Game) : &Gems;
            rewards.Mid = &Stars;
            Steps.push_back(std::make_shared<MissionRoadStep>(index, rewards));
            // With three steps complete, indices 0 to 2 are marked here and index 3 is the
            // player's current step.
            if (index < Completed)
            {
                Steps.back()->SetComplete();
            }
        }
    }

    // The properties stay connected to the open screen: tests assign to Completed, Claimable or
    // IsMidUnlocked afterwards and expect it to follow without being opened again.
    std::shared_ptr<MissionRoadUIHandle> OpenRoad(bool leadsToGame = false)
    {
        return Show<MissionRoadUIHandle>(
            MissionRoadUIData{.Road = {Steps.begin(), Steps.end()},
                              .CompletedStepCount = Completed,
                              .ClaimableRewardsCount = Claimable,
                              .IsMidTierUnlocked = IsMidUnlocked,
                              .IsHighTierUnlocked = IsHighUnlocked,
                              .PremiumCurrencyAmount = ReadOnlyProperty<int>{0},
                              .BoostTokensAmount = ReadOnlyProperty<int>{0},
                              .GameInfoProvider = *this,
                              .HighlightController = *this,
                              .TweenedIconsController = Icons->Resolve<ITweenedIconsController>(),
                              .PremiumCurrencyTargetKey = Target,
                              .PremiumCurrencySourceKey = Source,
                              .BoostTokensTargetKey = Target,
                              .BoostTokensSourceKey = Source,
                              .MidTierPriceText = "Buy",
                              .HighTierPriceText = "Buy",
                              .IsHighlightOfFirstGameUnlockRequired = leadsToGame,
                              .Callbacks = *this});
    }

    static UIElement& Element(const std::string& path) { return *UISystem::Find("MissionRoadUIRoot/" + path); }
    // Gives a step's row a name that paths can use. The first step's row comes last, and after it only the shadow over
    // the steps to come.
    static void NameRow(int step, std::string name)
    {
        const Node& rows = Element("_stepElementContainer").GetNode();
        // With ten rows and the shadow there are eleven children, so step 0 is child 9 and step 3
        // is child 6.
        rows.Child(rows.ChildCount() - 2 - step).SetName(std::move(name));
    }

    void OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier) override
    {
        // Only records the tap, with the index counted from 0. The step is not marked as claimed;
        // a test that needs this calls SetRewardClaimed itself.
        Claims.emplace_back(step->Index(), tier);
    }
    void OnClaimAllRewards() override {}
    // Stands for a purchase that succeeds at once. The screen learns of it through the property it
    // observes.
    void OnMidTierUnlock() override { IsMidUnlocked = true; }
    void OnHighTierUnlock() override {}
    void OnTutorialOverlayRequested() override { Open(std::make_shared<MissionRoadTutorialOverlayUIHandle>()); }
    Task<bool> OnTryClosePopup(CancellationToken ct) override
    {
        // The road waits for the popup's answer, so the result of the confirmation decides whether
        // the road closes.
        return UI.ShowUIWithResult(std::make_shared<MissionRoadCloseConfirmationUIHandle>(), ct);
    }
    void OnMidTierPurchaseButton() override {}
    void OnHighTierPurchaseButton() override {}

    // No game is known here, so the road has to show a game reward without any information about
    // the game.
    const IGameInfo* GetGameInfo(const GameId& id) const override { return nullptr; }
    std::vector<const IGameInfo*> AllGameInfos() const override { return {}; }

    Task<> HighlightFromIds(CancellationToken ct, std::vector<std::string> ids) override { return {}; }
    Task<> Highlight(CancellationToken ct, std::vector<Ref<UIElement>> areas, Ref<UIElement> wayOut) override
    {
        // Keeps the first area for the test to compare. An empty list would throw here.
        Highlighted = areas.at(0);
        return {};
    }
    void RemoveHighlight() override {}

    static constexpr int StepCount = 10;
    static constexpr int StepWithGame = 1; // counted from 0

    const AmountRewardConfig<IPremiumCurrencyRewardConfig> Gems{1500};
    const AmountRewardConfig<IMissionRoadPointsRewardConfig> Stars{5};
    const GameUnlockRewardConfig Game{};
    const TweenedIconsTargetKey Target{"test"};
    const TweenedIconsSourceKey Source{"test"};
    ContainerPtr Icons = Container::Create(Services.get());

    std::vector<std::shared_ptr<MissionRoadStep>> Steps;
    // The number of completed steps is also the index of the step the player is on.
    Property<int> Completed{3};
    Property<int> Claimable{0};
    Property<bool> IsMidUnlocked{false};
    Property<bool> IsHighUnlocked{false};
    std::vector<std::pair<int, MissionRoadTier>> Claims;
    Ref<UIElement> Highlighted;
};

TEST_F(MissionRoadUI, OpensAtThePlayerAndShadesTheStepsAfterHis)
{
    OpenRoad();
    NameRow(3, "Current");
    NameRow(4, "Next");
    // A step's scroll position is 1 minus its index divided by the step count. Index 2 gives 0.8,
    // so the road opens one step before the current one, which has index 3.
    constexpr float atThirdStep = 1 - 2.0f / StepCount;
    EXPECT_NEAR(Element("_scrollRect").Get<ScrollView>()->Position()->y, atThirdStep, 0.001f);
    // Levels are shown counted from 1, so index 3 reads as 4.
    EXPECT_EQ(TextOf("MissionRoadUIRoot/_nextLevelIndicatorText"), "4");
    EXPECT_EQ(TextOf("Current/_levelNumberText"), "4");
    EXPECT_EQ(TextOf("Current/_lowTierReward/_label"), "1.5K");
    EXPECT_TRUE(IsShown("Current/_midTierReward/_chest")) << "stars have no look here";
    EXPECT_EQ(TextOf("Current/_midTierReward/_label"), "");

    // A lambda, because the shadow moves with Completed and has to be measured anew for each
    // check.
    const auto shadowBegins = [] { return Element("_lockedElementsOverlay").ScreenRect().Max().y; };
    EXPECT_NEAR(shadowBegins(), Element("Current").ScreenRect().Min.y, 0.5f);
    // The shadow reaches beyond the end of the content, not just to the last row.
    EXPECT_LT(Element("_lockedElementsOverlay").ScreenRect().Min.y, Element("_content").ScreenRect().Min.y);
    Completed = 4;
    EXPECT_NEAR(shadowBegins(), Element("Next").ScreenRect().Min.y, 0.5f);
    // With every step complete there is nothing left to shade, so the shadow is hidden altogether.
    Completed = StepCount;
    EXPECT_FALSE(IsShown("MissionRoadUIRoot/_lockedElementsOverlay"));
}

TEST_F(MissionRoadUI, OnlyARewardThatLacksStarsSaysSo)
{
    OpenRoad();
    NameRow(2, "Reached");
    NameRow(4, "Shaded");
    const auto isToastSeen = [] { return Element("_toasterNotificationAnimator").Get<UIGroup>()->Opacity() > 0; };
    Tap("Reached/_lowTierReward");
    EXPECT_EQ(Sounds.Played.back(), "Sounds/Sparkle");

    // The step is complete but the middle tier is locked, so the tap is denied without the toast
    // about stars.
    Tap("Reached/_midTierReward");
    EXPECT_EQ(Sounds.Played.back(), "Sounds/Denied");
    EXPECT_FALSE(isToastSeen()) << "only the tier is missing, and no stars";
    Tap("Shaded/_lowTierReward");
    EXPECT_TRUE(isToastSeen());
    SavePicture("road-toast");

    // The step is changed behind the open screen, which must notice it at the next tap.
    Steps[2]->SetRewardClaimed(MissionRoadTier::Low);
    Tap("Reached/_lowTierReward");
    using enum MissionRoadTier;
    // The screen reports denied taps too and leaves the decision to its owner; only the claimed
    // reward reports nothing. The parentheses keep the commas within the braces from splitting the
    // macro's arguments.
    EXPECT_EQ(Claims, (decltype(Claims){{2, Low}, {2, Mid}, {4, Low}})) << "the last tap was on a claimed reward";
}

TEST_F(MissionRoadUI, FollowsWhatCanBeClaimedAndCelebratesOnlyANewPurchase)
{
    // Set before the road opens, so that this tier counts as an old purchase and must stay silent.
    IsHighUnlocked = true;
    OpenRoad();
    const Node& claimAll = Element("_claimAllContainer").GetNode();
    // The button for claiming everything is hidden by a scale of 0 while nothing can be claimed.
    EXPECT_EQ(claimAll.LocalScale().x, 0);
    EXPECT_TRUE(IsShown("_highTierHeader/_unlockedLook"));
    EXPECT_EQ(std::ranges::count(Sounds.Played, "Sounds/Unlock"), 0) << "the tier was bought before";
    EXPECT_EQ(TextOf("_midTierHeader/_priceLabel"), "Activate\nBuy");

    Claimable = 1;
    // The tap reaches OnMidTierUnlock, which changes the property; that change, seen while the
    // road is open, plays the one unlock sound.
    Tap("_midTierHeader/_unlockButton");
    EXPECT_EQ(claimAll.LocalScale().x, 1);
    EXPECT_EQ(std::ranges::count(Sounds.Played, "Sounds/Unlock"), 1);
}

TEST_F(MissionRoadUI, LeadsToTheFirstGamePastHigherRewards)
{
    OpenRoad(/*leadsToGame=*/true);
    NameRow(StepWithGame, "Game");
    EXPECT_EQ(Highlighted.Get(), &Element("Game/_lowTierReward"));
    EXPECT_TRUE(IsShown("Game/_lowTierReward/_gameUnlock"));
    // Three steps are complete, which alone would open the road at 0.8. The lead to the game wins
    // and gives 1 - 1/10 = 0.9, the place of index 1.
    constexpr float atSecondStep = 1 - 1.0f / StepCount;
    EXPECT_NEAR(Element("_scrollRect").Get<ScrollView>()->Position()->y, atSecondStep, 0.001f);
}

TEST_F(MissionRoadUI, TheBackKeyAsksToCloseStaysAndLeavesTheExplanationAlone)
{
    const auto road = OpenRoad();
    Tap("MissionRoadUIRoot/_infoButton");
    SavePicture("road-explanation");
    // While the explanation is open, the back key must neither close it nor bring up the road's
    // question below it; the button afterwards still has to be there to tap.
    PressBack();
    EXPECT_FALSE(IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    Tap("MissionRoadTutorialOverlayUI/_continueButton");

    PressBack();
    EXPECT_TRUE(IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    // A second press answers the question with staying, so the road is idle and not done.
    PressBack();
    EXPECT_FALSE(IsShown("MissionRoadCloseConfirmationUI/_stayButton"));
    EXPECT_EQ(road->State(), UIState::Idle);
}

TEST_F(MissionRoadUI, TheBackKeyEndsThePromptAndTheCelebration)
{
    // The prompt receives the tier properties themselves, so it can react to a purchase made while
    // it is open.
    const auto offer = [this](MissionRoadTier tier)
    {
        const std::vector<const IRewardConfig*> noLooks;
        return Show<MissionRoadPurchasePromptUIHandle>(tier == MissionRoadTier::Mid, "Buy", "Buy", IsMidUnlocked,
                                                       IsHighUnlocked, noLooks, *this);
    };
    const auto highTier = offer(MissionRoadTier::High);
    IsMidUnlocked = true;
    EXPECT_TRUE(IsShown("PurchasePromptUI/_highTierContent")) << "only the other tier was bought";
    SavePicture("road-prompt-high");
    PressBack();
    // Leaving by the back key counts as not having bought.
    EXPECT_EQ(highTier->Result(), false);
    // The middle tier was unlocked above, so this prompt has its result without any input.
    const auto midTier = offer(MissionRoadTier::Mid);
    EXPECT_EQ(midTier->Result(), true) << "it closes at once";

    const auto celebration = Show<MissionRoadCompletionCelebrationUIHandle>();
    EXPECT_EQ(Sounds.Played.back(), "Application/Sounds/Celebration");
    PressBack();
    EXPECT_EQ(celebration->State(), UIState::Done);
}
}
}
