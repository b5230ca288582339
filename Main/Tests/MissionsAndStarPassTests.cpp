#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Random/Random.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Testing/MetaPlay.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Main
{
namespace
{
using namespace Application;

constexpr const char* Roll = "MissionSystemUI/_rollButton";
constexpr const char* CloseRoad = "MissionRoadUIRoot/_closeButton";

// A new player with the missions and roads that are shipped. His game gives no stars and has no buttons of the shell,
// so he asks the controllers for these; everything else he touches.
class MissionsAndStarPass : public testing::Test, public ShellTest
{
protected:
    // Enough games for all that the first road promises.
    MissionsAndStarPass() : ShellTest({.Games = {"ExampleGame", "Home", "GameHub", "TownMerge", "VarIvur"}}) {}

    IMissionSystemController& Missions() const { return Get<IMissionSystemController>(); }
    IMissionRoadController& Road() const { return Get<IMissionRoadController>(); }
    IUniversalBottomMetaBarController& Bar() const { return Get<IUniversalBottomMetaBarController>(); }
    const IMissionState& Mission() const { return *Missions().CurrentMission().Get(); }
    const MissionRoadSaveState& RoadRecord() const { return *State().MissionRoadSaveState; }

    void EarnStars(int amount) { Road().GainPoints(amount, GameId{"ExampleGame"}, "level"); }

    void Look(const std::string& name)
    {
        Advance(1);
        SavePicture(name);
    }

    // By the number that its row shows.
    static const Node& Reward(int step, const char* tier)
    {
        const Node& rows = UISystem::Find("MissionRoadUIRoot/_stepElementContainer")->GetNode();
        return *rows.Child(rows.ChildCount() - 1 - step).FindBelow(tier);
    }

    void ClaimMissionForGems()
    {
        ASSERT_TRUE(Missions().HasClaimeableReward()) << Mission().GetMissionText();
        Get<Random>().QueueInts({0});
        Finish(Missions().ClaimRewardAndRollNewMission("test", {}));
    }

    void AwaitRolls(int count)
    {
        Await([&] { return State().MissionSystemSaveState->RerollCountForToday == count; }, "he has rolled");
        Look(fmt::format("missions-rolled-{}", count));
        EXPECT_EQ(TextOf("_currentMission/_missionDescription"), Mission().GetMissionText());
    }

    void FinishThePresets()
    {
        Advance(60);
        ClaimMissionForGems();
        EarnStars(7);
        Bar().ShowMissions({}).Forget();
        Look("missions-preset");
        EXPECT_EQ(TextOf("_currentMission/_missionProgress"), "7 / 15");
        Tap("MissionSystemUI/_closeButton");
        EarnStars(8);
        ClaimMissionForGems();
        EXPECT_EQ(State().PremiumCurrency, 10);
    }

    void RollAtEveryPrice()
    {
        Bar().ShowMissions({}).Forget();
        Tap(Roll);
        AwaitRolls(1);
        EXPECT_TRUE(IsShown("_rollButton/_adButtonGraphics"));
        Shared::WatchRewardedAd(*this, Roll);
        AwaitRolls(2);
        EXPECT_TRUE(IsShown("_rollButton/_premiumButtonGraphics"));
        Tap(Roll);
        AwaitRolls(3);
        EXPECT_EQ(State().PremiumCurrency, 7);
    }

    void TakeTheFirstRewardAndBuyATier()
    {
        Tap("UniversalBottomMetaBar/_starPassButton");
        AwaitShown("HighlightUtilityUI/_background");
        Look("road-first");
        Tap(Reward(1, "_lowTierReward"));
        Await([&] { return State().PremiumCurrency == 17; }, "he is paid");
        Tap(Reward(1, "_midTierReward"));
        Look("road-prompt");
        Tap("PurchasePromptUI/_midTierPurchaseButton");
        Look("road-bought");
    }

    void FindEverythingAfterARestart()
    {
        Missions().FlushMissionState();
        const auto previews = State().MissionSystemSaveState->OtherRolledMissionIds();
        const MissionConfigId mission = Mission().ConfigId();
        const int stars = Mission().IntValue();
        RestartApplication();

        EXPECT_EQ(Mission().ConfigId(), mission);
        EXPECT_EQ(Mission().IntValue().Get(), stars);
        EXPECT_EQ(State().MissionSystemSaveState->OtherRolledMissionIds(), previews);
        EXPECT_EQ(Road().CurrentStep().Get()->Index(), 1);
        EXPECT_EQ(Road().CurrentStep().Get()->CollectedPoints().Get(), 10);
        EXPECT_TRUE(RoadRecord().IsMidTierUnlocked);
        EXPECT_EQ(Road().ClaimableRewardsCount().Get(), 1) << "only that of the tier he bought";
    }

    void WalkToTheSecondRoad()
    {
        EarnStars(500);
        Bar().ShowStarRoad({}).Forget();
        AwaitShown("HighlightUtilityUI/_background");
        Look("road-game");
        // He is led to the last of the games that wait.
        Tap(Reward(15, "_lowTierReward"));
        Tap("MissionRoadUIRoot/_claimAllButton");
        Await([&] { return Road().ClaimableRewardsCount() == 0; }, "all is claimed");
        Advance(1);
        AwaitShown(CloseRoad, 200);
        Drag(Reward(14, "_highTierReward"), Reward(15, "_highTierReward"), 1);
        Look("road-claimed");

        Tap(CloseRoad);
        Look("road-question");
        Tap("MissionRoadCloseConfirmationUI/_stayButton");
        Tap(CloseRoad);
        Tap("MissionRoadCloseConfirmationUI/_leaveButton");
        Advance(1);
        Look("road-celebration");
        Tap("MissionRoadCompletionCelebrationUI/_continueButton");
        AwaitShown(CloseRoad);
        Look("road-second");
    }
};

TEST_F(MissionsAndStarPass, LeadANewPlayerToTheSecondRoad)
{
    Shared::DealWithMetaLayer(*this);
    FinishThePresets();
    RollAtEveryPrice();
    TakeTheFirstRewardAndBuyATier();
    FindEverythingAfterARestart();
    WalkToTheSecondRoad();

    EXPECT_EQ(RoadRecord().CompletedRoadsCount, 1);
    EXPECT_FALSE(RoadRecord().IsMidTierUnlocked);
    EXPECT_EQ(Road().CurrentPointsAmount().Get(), 0);
    EXPECT_EQ(Road().CurrentStep().Get()->Config().RequiredPoints(), 25);
}
}
}
