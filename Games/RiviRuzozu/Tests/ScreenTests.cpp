/*
 * Checks the game's screens without a raft, except for the last test, whose markers need a real
 * lagoon. A screen is opened with properties that the test keeps, so setting one plays the part of
 * the game and the screen has to follow. Opening a screen and tapping let time pass, which the
 * expected times take into account. PanelTest also receives the requests of the boost panel and
 * leaves them open until a test answers.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUpgradeUI.h"
#include "Games/RiviRuzozu/Tests/LagoonTest.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"

namespace Corvalenta::RiviRuzozu
{
using namespace Application;

namespace
{
// The boost panel, before a game that answers when the test says so.
struct PanelTest final : ScreenTest, IUpgradeCallbacks
{
    static constexpr float BoostSeconds = 10;

    Task<bool> Upgrade(UpgradeType) override { co_return true; }
    // Not a coroutine itself, so the request is counted at the moment of the call. Emplacing
    // destroys the previous Completion, to which the earlier coroutine holds a reference, so one
    // request has to be answered before the next is made.
    Task<bool> Boost(UpgradeType) override
    {
        ++Requests;
        return Await(Answer.emplace(), {});
    }
    float GetBoostDuration(UpgradeType) const override { return BoostSeconds; }

    static Task<bool> Await(Completion<bool>& answer, CancellationToken) { co_return co_await answer.Wait(); }

    void ShowPanel()
    {
        Open(Panel);
        Advance(1);
    }
    bool Shows(std::string_view part) const { return IsShown(fmt::format("RiviRuzozuUpgradeUIRoot/{}", part)); }

    int Requests = 0;
    std::optional<Completion<bool>> Answer; // to the last request: whether the player has paid
    Property<bool> IsInBattle{false};
    Property<bool> IsAdLoaded{false};
    Property<int> Tokens{0};
    RiviRuzozuSaveState Record;
    // Declared last because members are initialised in order and destroyed in reverse: the panel
    // is handed the properties and the record above it.
    std::shared_ptr<RiviRuzozuUpgradeUIHandle> Panel =
        std::make_shared<RiviRuzozuUpgradeUIHandle>(IsInBattle, IsAdLoaded, Tokens, Record, *this);
};
}

TEST(RiviRuzozuScreens, ABoostButtonIgnoresPressesWhileItIsBeingPaidAndWhileItRuns)
{
    PanelTest test;
    test.ShowPanel();
    // The first tap makes request 1 and the second falls into the wait. The refused payment frees
    // the button, so the third makes request 2; once that is paid the boost runs, and the fourth
    // does nothing.
    test.Tap(Skipper::SpeedBoost);
    test.Tap(Skipper::SpeedBoost);
    EXPECT_EQ(test.Requests, 1);

    test.Answer->SetResult(false);
    test.Tap(Skipper::SpeedBoost);
    test.Answer->SetResult(true);
    test.Tap(Skipper::SpeedBoost);
    EXPECT_EQ(test.Requests, 2);

    EXPECT_TRUE(test.Shows("Speed/_loadingIndicator"));
    // 9.5 seconds and the one of the tap make 10.5, just past the end of the boost at 10.
    test.Advance(PanelTest::BoostSeconds - 0.5); // the last tap took a second of the boost
    EXPECT_FALSE(test.Shows("Speed/_loadingIndicator"));
}

TEST(RiviRuzozuScreens, ThePriceFollowsTheTokensAndTheHandPointsAtTheFirstUntriedBoost)
{
    PanelTest test;
    // The speed boost has been used once and the fire boost never, so the hand belongs to Fire.
    // Without tokens the price is an advertisement, marked as loading until IsAdLoaded is set;
    // with tokens their icon replaces it, even though an advertisement is ready.
    test.Record = {.CurrentLevelIndex = 1, .MoveSpeedBoostCount = 1, .Unknown = {}};
    test.ShowPanel();
    EXPECT_TRUE(test.Shows("Fire/_adFillIcon") && test.Shows("Fire/_adLoadingIndicator"));
    EXPECT_FALSE(test.Shows("Fire/_tutorialHand")) << "he has no token to try it with";

    test.IsAdLoaded.Set(true);
    test.Tokens.Set(2);
    EXPECT_FALSE(test.Shows("Fire/_adFillIcon") || test.Shows("Fire/_adLoadingIndicator"));
    EXPECT_TRUE(test.Shows("Fire/_boostTokenUseIcon") && test.Shows("Fire/_tutorialHand"));
    EXPECT_FALSE(test.Shows("Speed/_tutorialHand"));

    test.Tap("Fire/_tutorialHand");
    EXPECT_EQ(test.Requests, 1) << "the hand looks like a button";
}

TEST(RiviRuzozuScreens, ANewPanelShowsWhatIsLeftOfABoost)
{
    PanelTest test;
    // Set before the panel opens, as if the boost had been started from an earlier one. Of the 5
    // seconds 4 are left once it is open, which fills 0.4 of the ring for a boost of 10.
    test.Panel->BoostEndTime = test.Game.GetClock().UtcNow() + TimeSpan::FromSeconds(5);
    test.ShowPanel(); // takes a second
    EXPECT_NEAR(UISystem::Find("RiviRuzozuUpgradeUIRoot/Speed/_loadingIndicatorImage")->Get<Image>()->GetFill(),
                4 / PanelTest::BoostSeconds, 0.02);
    EXPECT_FALSE(test.Shows("Fire/_loadingIndicator"));
}

TEST(RiviRuzozuScreens, ThePanelCanHintUpgradeAndHideItsButtons)
{
    PanelTest test;
    test.Panel->ShowUseTutorial = true;
    test.ShowPanel();
    // Four seconds would be enough for the hint if waiting counted outside battle; its absence
    // shows that it does not.
    test.Advance(4);
    EXPECT_FALSE(test.Shows("_tutorialAnimation"));
    test.IsInBattle.Set(true);
    test.Advance(3.1);
    EXPECT_TRUE(test.Shows("_tutorialAnimation")) << "it is due after three seconds of battle";

    auto& button = *UISystem::Find(Skipper::SpeedBoost)->Get<RiviRuzozuUpgradeButton>();
    // Asks the root directly for an upgrade and not a boost. Upgrade answers at once, so the task
    // can be dropped and the new level read on the next line.
    button.GetNode()
        .GetAbove<RiviRuzozuUpgradeUIRoot>(Search::Active)
        ->OnButtonClick(UpgradeType::MoveSpeed, /*isBoost=*/false)
        .Forget();
    EXPECT_EQ(button.Level(), 2);
    EXPECT_FALSE(test.Shows("_tutorialAnimation"));

    button.Hide();
    test.Advance(0.5);
    EXPECT_EQ(button.GetNode().LocalScale().x, 0);
    button.Show();
    test.Advance(0.5);
    EXPECT_EQ(button.GetNode().LocalScale().x, 1);
}

TEST(RiviRuzozuScreens, TheVictoryScreenOffersToDoubleOnlyIfAnAdvertisementWasReadyAsItOpened)
{
    using enum RiviRuzozuLevelCompletedUIHandle::ResultType;
    constexpr int stars = 7;
    ScreenTest screens;
    Property<bool> isAdLoaded{false};

    const auto withoutAd = screens.Show<RiviRuzozuLevelCompletedUIHandle>(stars, isAdLoaded);
    // Set only after the screen has opened, so the button must stay away. The second screen is
    // opened with the same property already true and offers it.
    isAdLoaded.Set(true);
    screens.Advance(1);
    EXPECT_FALSE(screens.IsShown(Skipper::DoubleStars));
    screens.PressBack();
    EXPECT_EQ(withoutAd->State(), UIState::Done);
    EXPECT_EQ(withoutAd->Result, Skipped);

    const auto withAd = screens.Show<RiviRuzozuLevelCompletedUIHandle>(stars, isAdLoaded);
    screens.Advance(1);
    screens.Tap(Skipper::DoubleStars);
    EXPECT_EQ(withAd->Result, Watched);
}

TEST(RiviRuzozuScreens, TheBackKeyRestartsButDoesNotCloseTheMessage)
{
    ScreenTest screens;
    const auto failed = screens.Show<RiviRuzozuLevelFailedUIHandle>();
    screens.PressBack();
    EXPECT_EQ(failed->State(), UIState::Done);

    Property<bool> canBeClosed{false};
    const auto message = screens.Show<RiviRuzozuMessageUIHandle>(canBeClosed);
    // Back finishes the failure screen but leaves the message idle. That one closes by itself when
    // canBeClosed turns true, without another press.
    screens.PressBack();
    EXPECT_EQ(message->State(), UIState::Idle);
    canBeClosed.Set(true);
    screens.Advance(1);
    EXPECT_EQ(message->State(), UIState::Done);
}

TEST(RiviRuzozuScreens, TheProgressCountsOnlyThoseAboard)
{
    ScreenTest screens;
    Property<int> aboard{2};
    // Two aboard and five delivered are 7 of 10, yet the text says 2, as it leaves out the
    // delivered. With five aboard the sum reaches the goal and the text changes.
    const ReadOnlyProperty<int> goal{10}, delivered{5};
    const ReadOnlyProperty<bool> mustArriveAgain{false};
    screens.Show<LevelProgressBarUIHandle>(aboard, goal, delivered, mustArriveAgain);
    EXPECT_EQ(screens.TextOf("LevelProgressBarUI/_objectiveText"), "2/10 people rescued.");
    aboard.Set(5);
    EXPECT_EQ(screens.TextOf("LevelProgressBarUI/_objectiveText"), "Bring everyone Home!");
}

TEST(RiviRuzozuScreens, MarkersOfOneKindMergeIntoTheNearestAndThoseOfTwoKindsMakeRoom)
{
    // All lie out of sight at the left, where their markers would cover each other.
    LagoonTest test{{.Enemies = {BarePiece}}};
    test.Put(*test.Enemies().front(), test.AtStart - Vector2{25, 0});
    // The nearest swimmer is spawned second, so neither the first nor the last marker can win by
    // its order alone. Its 19.5 is rounded up to the "20m" used as a key below.
    for (const float distance : {22.0f, 19.5f, 21.0f})
    {
        test.Spawn(ResourceType::Character, test.AtStart - Vector2{distance, 0});
    }
    test.Advance(1.5);

    std::map<std::string, Vector2> shown; // the places of the markers on the screen, by the distance that each tells
    for (const auto* marker : FindAllInScenes<Shared::WaypointGuideCompassUITarget>(Search::Active))
    {
        // A marker can be active and yet faded or shrunk to nothing, so the product of opacity and
        // scale decides whether it is seen.
        if (marker->Get<UIGroup>()->Opacity() * marker->GetNode().LocalScale().x > 0.01f)
        {
            shown[marker->GetNode().GetBelow<Text>(Search::Active)->Value()] = marker->Get<UIElement>()->ScreenCenter();
        }
    }
    constexpr float widthOfMarker = 104;
    // ASSERT ends the test here if a marker is missing, before at() could throw for its key.
    ASSERT_EQ(shown.size(), 2u) << "one for the nearest swimmer, one for the enemy";
    // The enemy is a little more than 25 units from the middle of the picture, and distances are rounded up.
    EXPECT_GE(glm::distance(shown.at("20m"), shown.at("26m")), widthOfMarker);
}
}
