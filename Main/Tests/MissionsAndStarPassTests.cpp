/*
 * Takes one new player through the first missions, the rolls, the star pass and a restart, up to
 * the second road. The stages are methods of the fixture and work on the same player, so each
 * starts from the gems, stars and screens that the one before it left. Gems go from 10 to 9 to 19,
 * and the 15 stars earned for a mission also fill the road. The stages must keep their order, and
 * an amount changed in one shifts what later ones expect. Taps drive the screens, while
 * controllers and the save state are read directly to check the results.
 */
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/MissionSystemCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Random/Random.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/MetaPlay.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Main
{
namespace
{
using namespace Application;

constexpr const char* Game = "ZazerOrivuv";
constexpr const char* MissionButton = "UniversalMetaUI/_missionSystemDisplay/_button";
constexpr const char* Roll = "MissionSystemUI/_rollButton";
constexpr const char* CloseRoad = "MissionRoadUIRoot/_closeButton";

// A new player with the missions and roads that are shipped. He touches everything. Only his stars are handed to him,
// because their numbers matter here and a road takes half an hour of play.
class MissionsAndStarPass : public testing::Test, public ShellTest
{
protected:
    MissionsAndStarPass() : ShellTest({.Games = {}, .RealGame = Game}) {}

    // These are looked up on each call, so that no reference is kept across the restart in
    // ComeBack().
    IMissionSystemController& Missions() const { return Get<IMissionSystemController>(); }
    IMissionRoadController& Road() const { return Get<IMissionRoadController>(); }
    // Needs a current mission, as the pointer is followed without a check.
    const IMissionState& Mission() const { return *Missions().CurrentMission().Get(); }
    const MissionRoadSaveState& RoadRecord() const { return *State().MissionRoadSaveState; }

    // The stars count for the road and also for a current mission that asks for stars, as
    // FinishThePresets() relies on.
    void EarnStars(int amount) { Road().GainPoints(amount, GameId{Game}, "level"); }

    void Look(const std::string& name)
    {
        Advance(1);
        SavePicture(name);
    }

    // `step` is the number that the row shows. The first step's row comes last, and after it only a shadow.
    static const Node& Reward(int step, const char* tier)
    {
        // Counts from the end. With 17 children, the last one, 16, is the shadow, step 1 is child
        // 15 and step 15 is child 1. So `step` starts at 1.
        const Node& rows = UISystem::Find("MissionRoadUIRoot/_stepElementContainer")->GetNode();
        return *rows.Child(rows.ChildCount() - 1 - step).FindBelow(tier);
    }

    void ComeBack()
    {
        // Waits for the level again, because the stages that follow need the game on screen.
        RestartApplication();
        ZazerOrivuv::Driller{*this}.AwaitLevel();
    }

    void ClaimMissionForGems()
    {
        ASSERT_TRUE(Missions().HasClaimeableReward()) << Mission().GetMissionText();
        // Kept for comparison, so that the wait below works whatever the player already owns. The
        // exact sums are checked by the callers.
        const int gems = State().PremiumCurrency;
        // The reward is drawn when he taps. 0 draws the first one of the list, which is gems.
        OnTouch = [this] { Get<Random>().QueueInts({0}); };
        Tap(MissionButton);
        // Cleared so that later taps, such as those on the roll button, no longer queue a fixed
        // number.
        OnTouch = nullptr;
        Await([&] { return State().PremiumCurrency > gems && !Missions().HasClaimeableReward(); }, "he is paid");
    }

    void OpenMissions()
    {
        Tap("UniversalMetaUI/_premiumCurrencyButton");
        Tap("UniversalBottomMetaBar/_progressButton");
        Tap("UniversalBottomMetaBar/_missionsButton");
        // Without this wait, the next taps could still meet the star pass instead of the missions.
        Await([&] { return !IsShown(CloseRoad); }, "the star pass has gone, though it pointed at a reward");
    }

    void AwaitRolls(int count)
    {
        // `count` is the total for the day, not the rolls since the last call.
        Await([&] { return State().MissionSystemSaveState->RerollCountForToday == count; }, "he has rolled");
        Look(fmt::format("missions-rolled-{}", count));
        EXPECT_EQ(TextOf("_currentMission/_missionDescription"), Mission().GetMissionText());
    }

    void FinishThePresets()
    {
        Advance(60); // all that the first mission asks for
        ClaimMissionForGems();
        // The 15 stars are earned in two parts, 7 and then 8, so that the missions screen can be
        // seen with a mission half done.
        EarnStars(7);
        OpenMissions();
        Look("missions-preset");
        EXPECT_EQ(TextOf("_currentMission/_missionProgress"), "7 / 15");
        Tap("UniversalBottomMetaBar/_continueButton");
        EarnStars(8);
        ClaimMissionForGems();
        EXPECT_EQ(State().PremiumCurrency, 10) << "five for each of the two missions";
        // The other preset missions lead through other games.
        Get<ISaveStateController>().ModifyState(MarkPresetMissionsFinishedSaveStateCommand{});
        // The command has changed only the save state, so the application is started again from
        // it.
        ComeBack();
    }

    // The button shows the price of the next roll, so each price is checked after the roll before
    // it: the first is free, the second takes an ad, and the third costs one gem, which leaves 9
    // of the 10.
    void RollAtEveryPrice()
    {
        OpenMissions();
        Tap(Roll);
        AwaitRolls(1);
        EXPECT_TRUE(IsShown("_rollButton/_adButtonGraphics"));
        Shared::WatchRewardedAd(*this, Roll);
        AwaitRolls(2);
        EXPECT_TRUE(IsShown("_rollButton/_premiumButtonGraphics"));
        EXPECT_EQ(TextOf("_rollButton/_premiumButtonGraphics/Price"), "1");
        Tap(Roll);
        AwaitRolls(3);
        EXPECT_EQ(State().PremiumCurrency, 9) << "the third roll has cost one";
    }

    void TakeTheFirstRewardAndBuyATier()
    {
        Tap("UniversalBottomMetaBar/_starPassButton");
        AwaitShown("HighlightUtilityUI/_background");
        Look("road-first");
        Tap(Reward(1, "_lowTierReward"));
        // The 9 gems left after the rolls and the 10 of this step make 19.
        Await([&] { return State().PremiumCurrency == 19; }, "he is paid the ten gems of the first step");
        // This tier is not bought yet, so the tap brings up the purchase prompt instead of a
        // payment.
        Tap(Reward(1, "_midTierReward"));
        Look("road-prompt");
        Tap("PurchasePromptUI/_midTierPurchaseButton");
        Look("road-bought");
    }

    void FindEverythingAfterARestart()
    {
        // Comes before the save state is read, so that the values noted here are those the restart
        // should bring back.
        Missions().FlushMissionState();
        const auto previews = State().MissionSystemSaveState->OtherRolledMissionIds();
        const MissionConfigId mission = Mission().ConfigId();
        // Kept as a plain number, so that nothing of the old mission is needed after the restart.
        const int stars = Mission().IntValue();
        ComeBack();

        EXPECT_EQ(Mission().ConfigId(), mission);
        EXPECT_EQ(Mission().IntValue().Get(), stars);
        EXPECT_EQ(State().MissionSystemSaveState->OtherRolledMissionIds(), previews);
        // The index counts from 0, unlike the row numbers that Reward() takes, so 1 is the second
        // step.
        EXPECT_EQ(Road().CurrentStep().Get()->Index(), 1);
        EXPECT_EQ(Road().CurrentStep().Get()->CollectedPoints().Get(), 10) << "of 15 stars the first step took five";
        EXPECT_TRUE(RoadRecord().IsMidTierUnlocked);
        // The reward of the low tier was claimed before the restart, which leaves that of the
        // middle tier for the first step.
        EXPECT_EQ(Road().ClaimableRewardsCount().Get(), 1) << "only that of the tier he bought";
    }

    void WalkToTheSecondRoad()
    {
        EarnStars(500); // more than the first road takes
        Tap("UniversalMetaUI/_starPassDisplay/_button");
        AwaitShown("HighlightUtilityUI/_background");
        Look("road-game");
        // The highlight leads the player to the last reward that unlocks a game.
        Tap(Reward(15, "_lowTierReward"));
        // Takes the rewards that are still open in one go, among them the one left from the first
        // step.
        Tap("MissionRoadUIRoot/_claimAllButton");
        Await([&] { return Road().ClaimableRewardsCount() == 0; }, "all is claimed");
        Advance(1);
        AwaitShown(CloseRoad, 200);
        // Drags the list by the distance between two neighbouring rows before the picture is
        // taken.
        Drag(Reward(14, "_highTierReward"), Reward(15, "_highTierReward"), 1);
        Look("road-claimed");

        Tap(CloseRoad);
        Look("road-question");
        // Both answers to the question are tried. Staying keeps the road open, so its close button
        // can be tapped a second time, and only leaving leads on to the celebration.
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
    ZazerOrivuv::Driller{*this}.AwaitLevel();
    FinishThePresets();
    RollAtEveryPrice();
    TakeTheFirstRewardAndBuyATier();
    FindEverythingAfterARestart();
    WalkToTheSecondRoad();

    EXPECT_EQ(RoadRecord().CompletedRoadsCount, 1);
    // The tier was bought for the first road only and has to be bought anew.
    EXPECT_FALSE(RoadRecord().IsMidTierUnlocked);
    // The stars beyond what the first road took are not carried over, although 500 were more than
    // it needed.
    EXPECT_EQ(Road().CurrentPointsAmount().Get(), 0);
    EXPECT_EQ(Road().CurrentStep().Get()->Config().RequiredPoints(), 25) << "as the second road begins";
}
}
}
