/*
 * Opens the mission window on scripted data and checks what its cards, buttons and handle show.
 * The fixture hands itself to the window as IMissionSystemCallbacks, so a tap on the roll button
 * ends in OnRollClicked, which changes the same fields that the getters return. A test therefore
 * sets those fields, opens the window, taps, and compares the card lines and counters. Current and
 * Others are passed when the window opens, so tests that need other missions replace them before
 * OpenWindow.
 */
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionState.h"
#include "Application/Scripts/MissionSystem/UI/MissionSystemUI.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Input/Input.h"
#include "Engine/Json/Records.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
// Members left out of the JSON keep what FromJson gives them: Chop names no difficulty and no goal
// type, yet its cards read Easy and count in whole numbers.
MissionConfig Mission(std::string_view json)
{
    return FromJson<MissionConfig>(Json::Parse(json));
}

class MissionWindow : public testing::Test, public ScreenTest, public IMissionSystemCallbacks
{
protected:
    std::shared_ptr<MissionSystemUIHandle> OpenWindow()
    {
        return Show<MissionSystemUIHandle>(Current, Others, *this, IsRerollAllowed);
    }

    // A mission's card as one line: the game, what to do, the progress and the difficulty.
    std::string Card(const std::string& name) const
    {
        // The same paths serve the current mission and the numbered others. A card that is not
        // there gives empty texts, hence "|||" for Other4.
        return fmt::format("{}|{}|{}|{}", TextOf(name + "/_title"), TextOf(name + "/_missionDescription"),
                           TextOf(name + "/_missionProgress"), TextOf(name + "/_missionDifficulty"));
    }

    Task<bool> OnRollClicked(CancellationToken ct) override
    {
        // Counted before the wait and the possible throw, so a failed roll counts as well.
        ++Rolls;
        // The wait keeps a roll under way long enough for further taps to arrive during it.
        co_await Delay(1.5, TimeBase::Unscaled);
        if (IsRollFailing)
        {
            throw std::runtime_error{"no roll"};
        }
        // The new price and missions are in place before the result is returned, so whoever asks
        // the getters after the roll gets the new values.
        Price = RerollPrice::RewardedAd;
        Current = std::make_shared<MissionState>(MissionConfigId{}, Play);
        Others = {{{}, &Chop}};
        co_return true;
    }
    void OnShowGameClicked() override { ++GamesShown; }
    std::shared_ptr<const IMissionState> GetCurrentMission() const override { return Current; }
    Task<MissionCandidates> GetOtherMissions(CancellationToken ct) override { co_return Others; }
    RerollPrice GetRerollCost() const override { return Price; }
    std::string GetDisplayText(const MissionConfigId& id) const override { return id.Game ? "Woods" : "Global"; }

    // The missions come before Current and Others because members are initialised in the order of
    // declaration: Current is built from Chop, and Others points at all three.
    const MissionConfig Chop = Mission(R"({ "_displayText": "Chop", "_goal": { "_intValue": 20 } })");
    const MissionConfig Climb = Mission(
        R"({ "_displayText": "Climb", "_difficulty": "VeryHard", "_goal": { "_type": "Float", "_floatValue": 2.5 } })");
    const MissionConfig Play = Mission(
        R"({ "_displayText": "Play", "_difficulty": "Medium", "_goal": { "_type": "Time", "_timeInSeconds": 300 } })");

    std::shared_ptr<const IMissionState> Current =
        std::make_shared<MissionState>(MissionConfigId{0, GameId{"Woods"}}, Chop, 7);
    MissionCandidates Others{{{}, &Play}, {{}, &Climb}, {{}, &Chop}};
    // A property rather than a plain bool, since a test changes it while the window is already
    // open.
    Property<bool> IsRerollAllowed{true};
    RerollPrice Price = RerollPrice::Free;
    bool IsRollFailing = false;
    int Rolls = 0;
    int GamesShown = 0;
};

TEST_F(MissionWindow, ShowsTheMissionsAndFollowsARoll)
{
    OpenWindow();
    EXPECT_EQ(Card("_currentMission"), "Woods|Chop|7 / 20|Easy");
    EXPECT_EQ(Card("Other1"), "Global|Play|5m 00s|Medium");
    EXPECT_EQ(Card("Other2"), "Global|Climb|0/2.5|Very hard");
    EXPECT_EQ(Card("Other3"), "Global|Chop|0/20|Easy");
    EXPECT_EQ(Card("Other4"), "|||") << "there are only three other missions";
    EXPECT_TRUE(IsShown("MissionSystemUI/_freeButtonGraphics"));

    Tap("MissionSystemUI/_rollButton");
    // Arrives while the first roll is still waiting, so it must not start another: Rolls stays at
    // 1.
    Tap("MissionSystemUI/_rollButton");
    EXPECT_EQ(Rolls, 1);
    EXPECT_EQ(Card("_currentMission"), "Global|Play|0s / 5m|Medium");
    EXPECT_EQ(Card("Other1"), "Global|Chop|0/20|Easy");
    EXPECT_FALSE(IsShown("MissionSystemUI/_freeButtonGraphics"));
    EXPECT_TRUE(IsShown("MissionSystemUI/_adButtonGraphics"));
}

TEST_F(MissionWindow, QuickTapsStartNoAdvertisementAndTheButtonStaysInSight)
{
    OpenWindow();
    Tap("MissionSystemUI/_rollButton");
    // Runs single frames in order to stop at the first one with the advertisement graphics, the
    // moment when a hasty extra tap would hit the changed button.
    while (!IsShown("MissionSystemUI/_adButtonGraphics"))
    {
        Game.RunFrame();
    }
    const UIElement& button = *UISystem::Find("MissionSystemUI/_rollButton");
    EXPECT_EQ(LateControls::GrowthOf(button.GetNode()), 1) << "it does not grow into its place once more";
    // Eight taps 0.3 seconds apart cover 2.4 seconds. None of them may count as a wish to roll;
    // the separate tap after the loop does.
    for (int tap = 0; tap < 8; ++tap)
    {
        Game.Get<Input>().Post(FingerDown{0, button.ScreenCenter()});
        Game.Get<Input>().Post(FingerUp{0, button.ScreenCenter()});
        Advance(0.3);
    }
    EXPECT_EQ(Rolls, 1);
    Tap("MissionSystemUI/_rollButton");
    EXPECT_EQ(Rolls, 2);
    Advance(1);
}

TEST_F(MissionWindow, AFinishedMissionIsClaimedBeforeARollAndOneOfNoGameHasNoneToShow)
{
    // 23 of 20 is past the goal, and the text shows the surplus uncut. The empty id names no game,
    // so the button that leads to one is hidden.
    Current = std::make_shared<MissionState>(MissionConfigId{}, Chop, 23);
    OpenWindow();
    SavePicture("MissionFinished");
    EXPECT_EQ(Card("_currentMission"), "Global|Chop|23 / 20|Easy");
    EXPECT_TRUE(IsShown("_currentMission/_finishedLook"));
    EXPECT_FALSE(IsShown("MissionSystemUI/_showGameButton"));
    Tap("MissionSystemUI/_rollButton");
    EXPECT_EQ(Rolls, 0);
}

TEST_F(MissionWindow, TheRollButtonWaitsForItsPermissionAndSurvivesAFailure)
{
    IsRerollAllowed = false;
    IsRollFailing = true;
    OpenWindow();
    Tap("MissionSystemUI/_rollButton");
    EXPECT_EQ(Rolls, 0);

    // The open window has to follow the property, as it is not opened again before the next tap.
    IsRerollAllowed = true;
    Tap("MissionSystemUI/_rollButton");
    Advance(1);
    // Takes the expected error out and leaves the list empty, so it cannot be mixed up with one
    // from the next roll.
    EXPECT_EQ(std::exchange(Errors, {}).size(), 1u);
    IsRollFailing = false;
    Tap("MissionSystemUI/_rollButton");
    // The failed roll and the successful one make two; the tap without permission added none.
    EXPECT_EQ(Rolls, 2);
    Advance(1);
}

TEST_F(MissionWindow, ClosesByTheBackKeyAndForAnotherTabButNotForTheGame)
{
    auto window = OpenWindow();
    Tap("MissionSystemUI/_showGameButton");
    EXPECT_EQ(GamesShown, 1);
    // Showing the game leaves the window open, which the back key below relies on.
    EXPECT_EQ(window->State(), UIState::Idle);
    PressBack();
    EXPECT_EQ(window->State(), UIState::Done);

    window = OpenWindow();
    UI.SendQuery(CloseTabUIs{});
    Advance(1);
    EXPECT_EQ(window->State(), UIState::Done);
}
}
}
