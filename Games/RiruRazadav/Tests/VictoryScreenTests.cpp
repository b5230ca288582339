/*
 * Closes the victory screen in each possible way and checks the result it reports, the buttons it
 * offers and the reward it shows last. A fake stands in for the ad, so that a case decides whether
 * one is ready and whether it is watched to the end. One `ScreenTest` serves all cases, so each
 * screen must be done before the next is shown.
 */
#include "Application/Testing/ScreenTest.h"
#include "Games/RiruRazadav/Scripts/UI/RiruRazadavVictoryUI.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"

namespace Corvalenta::RiruRazadav
{
namespace
{
using enum RiruRazadavVictoryUIHandle::ResultType;

struct FakeDoubling final : Shared::IExtraRewardsByAdsHandler
{
    FakeDoubling(bool isReady, bool isWatched) : IsReady(isReady), IsWatched(isWatched) {}

    bool IsReadyToShow() const override { return IsReady; }
    Task<bool> HandleRewards(std::string, CancellationToken) override { co_return IsWatched; }

    bool IsReady;
    bool IsWatched;
};
}

TEST(RiruRazadavVictory, EveryWayOutGivesItsResult)
{
    const struct
    {
        const char* Button; // null: the back key
        bool IsAdReady;
        bool IsWatched;
        RiruRazadavVictoryUIHandle::ResultType Result;
    } cases[] = {
        {"VictoryUI/_continueButtonWithoutAds", false, false, Skipped},
        {"VictoryUI/_continueButtonWithAds", true, true, Skipped},
        {nullptr, true, true, Skipped},
        {"VictoryUI/_doubleRewardsButton", true, false, WatchError},
        {"VictoryUI/_doubleRewardsButton", true, true, Watched},
    };
    Application::ScreenTest screens;
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Button ? c.Button : "back key");
        const auto victory =
            screens.Show<RiruRazadavVictoryUIHandle>(40, std::make_shared<FakeDoubling>(c.IsAdReady, c.IsWatched));
        screens.Advance(1.5);
        EXPECT_EQ(screens.IsShown("VictoryUI/_doubleRewardsButton"), c.IsAdReady);
        // The plain button to continue is there exactly when no ad can be offered.
        EXPECT_NE(screens.IsShown("VictoryUI/_continueButtonWithoutAds"), c.IsAdReady);
        std::string lastShown;
        const Subscription closing = victory->State().Subscribe(
            [&](Application::UIState state)
            {
                // Read at the moment the screen begins to hide, when a raised reward must already
                // be on it.
                if (state == Application::UIState::Hide)
                {
                    lastShown = screens.TextOf("VictoryUI/_softCurrencyRewardText");
                }
            });
        c.Button ? screens.Tap(c.Button) : screens.PressBack();
        screens.Advance(1.5);
        // The reward of 40 may change only if the ad was watched; an ad that was broken off leaves
        // it as it was.
        EXPECT_EQ(lastShown != "40", c.Result == Watched) << "the reward shown last: " << lastShown;
        EXPECT_EQ(victory->Result.Get(), c.Result);
        EXPECT_EQ(victory->State(), Application::UIState::Done);
    }
}
}
