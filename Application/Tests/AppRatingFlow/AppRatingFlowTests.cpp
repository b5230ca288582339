#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowAnalyticsController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowConfig.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/AppRatingFlowDevice/EditorPlayModeAppRatingFlowDeviceController.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/Time/TimeController.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Application/Testing/ScreenTest.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
class ScriptedStore final : public IAppRatingFlowDeviceController
{
public:
    Task<AppRatingFlowResult> ReviewApp(CancellationToken ct) override
    {
        co_return AppRatingFlowResult{.IsSuccess = IsSuccess};
    }
    // Read at every review, so a test can change the store's answer between two runs of the flow.
    bool IsSuccess = true;
};

// Never finds a config, so the flow has to manage with a null pointer. The limits that the tests
// expect are those that hold without a config.
struct NoConfig final : IAddressableResourcesProvider<AppRatingFlowConfig>
{
    Task<const AppRatingFlowConfig*> Get(std::vector<std::string> labels, CancellationToken ct) override
    {
        co_return nullptr;
    }
};

// Hands out an empty handler and lets claims do nothing. The flow must still reach its reward
// section with it.
class NoRewards final : public IRewardsController
{
public:
    Task<Owned<RewardHandler>> LoadRewardHandler(const IRewardConfig&, CancellationToken) override
    {
        co_return Owned<RewardHandler>();
    }
    Task<> ClaimReward(Owned<RewardHandler>, std::string, std::vector<SaveStateCommand>, CancellationToken) override
    {
        return {};
    }
    Task<> ClaimReward(const IRewardConfig&, std::string, std::vector<SaveStateCommand>, CancellationToken) override
    {
        return {};
    }
    Utils::Scope RegisterRewardHandlerProvider(IHandlerProvider&) override { return {}; }
};

struct CompleteMissions
{
    // Replaces the number in the record and does not add to it, so cases do not build on each
    // other.
    int Count;
    void Execute(MissionSystemSaveState& record) const { record.CompletedMissionsCount = Count; }
};
constexpr CompleteMissions EnoughMissions{5}; // to be asked for a rating

struct SetRating
{
    AppRatingFlowStatus Status;
    int Stars;
    DateTime LastShown;
    void Execute(AppRatingFlowSaveState& record) const
    {
        record.RatingFlowStatus = Status;
        record.StarsGiven = Stars;
        record.LastShown = LastShown;
    }
};

class AppRatingFlow : public testing::Test, protected ScreenTest
{
protected:
    AppRatingFlow()
    {
        Game.GetClock().SetUtcNow(Now);
        SaveState->GetCurrentState(); // Commands do nothing until the record has been read.
    }

    const AppRatingFlowSaveState& Saved() const { return *SaveState->GetCurrentState().AppRatingFlowSaveState; }
    // Starts the flow without waiting for its end, since that takes the player's answers, and
    // gives the popup a second to appear.
    void Ask()
    {
        Controller->TryShowAppRatingFlow({}).Forget();
        Advance(1);
    }
    // The popup opens with the question or directly with the stars, so either button counts.
    bool IsAsking() const { return IsShown("AppRatingFlow/_yesButton") || IsShown("AppRatingFlow/_sendButton"); }

    const DateTime Now{2024, 2, 29, 12};
    ScriptedStore Store;
    NoConfig Config;
    NoRewards Rewards;
    Owned<TimeController> Time = MakeOwned<TimeController>(Game.GetClock());
    Owned<SaveStateController> SaveState = MakeOwned<SaveStateController>(Game.GetFiles(), Game.GetPlatform());
    ISaveStateController& State = *SaveState;
    Owned<AnalyticsReports> Reports = MakeOwned<AnalyticsReports>();
    Owned<AppRatingFlowAnalyticsController> Analytics = MakeOwned<AppRatingFlowAnalyticsController>(*Reports);
    // Declared last, because it is built from the members above and has to be destroyed before
    // them.
    Owned<AppRatingFlowController> Controller = MakeOwned<AppRatingFlowController>(
        UI, *SaveState, *Time, CancellationToken(), Store, Config, Rewards, *Analytics);
};

// The pairs of cases mark the limits: 4 or 5 missions, 0.99 or 1 day after closing the popup, and
// 27.99 or 28 days after 3 stars. A player who said no, gave 4 stars or got the reward is not
// asked again even after 1000 days.
TEST_F(AppRatingFlow, ComesToThoseWhoLikeTheGameAndNotTooOften)
{
    using enum AppRatingFlowStatus;
    constexpr double longAgo = 1000;
    const struct
    {
        const char* Name;
        int Missions;
        AppRatingFlowStatus Status;
        int Stars;
        double DaysAgo;
        bool IsAsking;
    } cases[] = {
        {"new to the game", 4, NotShown, 0, longAgo, false},
        {"five missions", 5, NotShown, 0, longAgo, true},
        {"said no", 5, Declined, 0, longAgo, false},
        {"closed it today", 5, Accepted, 0, 0.99, false},
        {"closed it yesterday", 5, Accepted, 0, 1, true},
        {"gave 3 stars", 5, GivenRating, 3, 27.99, false},
        {"gave 3 stars long ago", 5, GivenRating, 3, 28, true},
        {"gave 4 stars", 5, GivenRating, 4, longAgo, false},
        {"got the reward", 5, Rewarded, 5, longAgo, false},
        {"clock was turned back", 5, Accepted, 0, -2, false},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        State.ModifyState(CompleteMissions{c.Missions});
        // Counted back from the current time, which moves on with every case. A negative number of
        // days puts the last popup into the future: -2 means that it was shown two days from now,
        // as after turning the clock back.
        State.ModifyState(SetRating{c.Status, c.Stars, Time->UtcNow() - TimeSpan::FromDays(c.DaysAgo)});
        Ask();
        EXPECT_EQ(IsAsking(), c.IsAsking);
        if (IsAsking())
        {
            // The popup can be closed once the player has answered the first question.
            if (IsShown("AppRatingFlow/_yesButton"))
            {
                Tap("AppRatingFlow/_yesButton");
            }
            Tap("AppRatingFlow/_closeButton");
            Ask(); // Some games ask in every frame, and the popup must not come back at once.
        }
        // Ends the whole test, because a popup left open would spoil the cases that follow.
        ASSERT_FALSE(IsAsking());
    }
}

// The cancelled run must neither leave its popup on the screen nor keep the next one from opening.
TEST_F(AppRatingFlow, ComesAgainAfterItWasCancelled)
{
    State.ModifyState(EnoughMissions);
    CancellationSource first;
    Controller->ShowAppRatingFlow(first.Token()).Forget();
    Advance(1);
    first.Cancel();
    Advance(1);
    ASSERT_FALSE(IsAsking());
    Ask();
    EXPECT_TRUE(IsAsking());
}

// Three stars are saved and get plain thanks. Five stars count only if the store succeeds:
// otherwise 0 is saved and the thanks are plain too, and with success 5 is saved and the reward
// section appears.
TEST_F(AppRatingFlow, SendsGoodRatingsToTheStore)
{
    State.ModifyState(EnoughMissions);
    const struct
    {
        int Star;
        bool IsStoreWorking;
        int Saved;
        const char* Section;
    } cases[] = {{3, true, 3, "_thankYouSection"},
                 {5, false, 0, "_thankYouSection"},
                 {5, true, 5, "_thankYouWithRewardSection"}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Section);
        // Undoes the answer of the previous case, after which the popup might not come again.
        State.ModifyState(SetRating{AppRatingFlowStatus::NotShown, 0, DateTime()});
        Store.IsSuccess = c.IsStoreWorking;
        Ask();
        SavePicture("AppRatingConsent");
        // The first question cannot be closed, only answered.
        EXPECT_FALSE(IsShown("AppRatingFlow/_closeButton"));
        Tap("AppRatingFlow/_yesButton");
        // Sending without a chosen star must have no effect, so the status remains what the yes
        // button made it.
        Tap("AppRatingFlow/_sendButton");
        EXPECT_EQ(Saved().RatingFlowStatus, AppRatingFlowStatus::Accepted) << "no star was chosen yet";
        Tap(fmt::format("AppRatingFlow/_star{}", c.Star));
        SavePicture("AppRatingStars");
        Tap("AppRatingFlow/_sendButton");
        EXPECT_EQ(Saved().StarsGiven, c.Saved);
        EXPECT_TRUE(IsShown(std::string("AppRatingFlow/") + c.Section));
        SavePicture(std::string("AppRating") + c.Section);
        Tap("AppRatingFlow/_closeButton");
        EXPECT_FALSE(IsShown("AppRatingFlow/_closeButton"));
    }
    // The events of all three cases are collected in one list, so the single claim belongs to the
    // last case, the only one with a reward.
    EXPECT_THAT(Reports->Events, testing::Contains("app_rating_flow_stars_selected count=3"));
    EXPECT_THAT(Reports->Events, testing::Contains("app_rating_flow_claimed_reward").Times(1));
}

TEST(AppRatingFlowDevice, APretendedReviewBlocksInputUntilItEnds)
{
    ScreenTest screens;
    const auto device = MakeOwned<EditorPlayModeAppRatingFlowDeviceController>(screens.Blocker);
    // The task is kept, so that its end can be checked below.
    const Task<AppRatingFlowResult> review = device->ReviewApp({});
    constexpr double reviewSeconds = 2.5;
    // Stops at 2.4 seconds, just before the end, and the next step goes to 2.6, just past it.
    screens.Advance(reviewSeconds - 0.1);
    EXPECT_EQ(screens.Blocker.CurrentBlockType().Get(), UIBlockType::Blocked);
    screens.Advance(0.2);
    EXPECT_TRUE(review.IsDone());
    EXPECT_EQ(screens.Blocker.CurrentBlockType().Get(), UIBlockType::None);
}
}
}
