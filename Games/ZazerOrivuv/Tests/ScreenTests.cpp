/*
 * Screens are shown alone by a `ScreenTest`, or as part of a whole game by a `DrillTest`, and are
 * judged by what a player would see. Input comes from the back key, from a tap, or from properties
 * that the test keeps and changes after the screen has opened. Elements are found by paths of the
 * form "Screen/_field", so renaming a field in a screen breaks these tests.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZazerOrivuv/Scripts/UI/GameUI.h"
#include "Games/ZazerOrivuv/Scripts/UI/LevelProgressBarUI.h"
#include "Games/ZazerOrivuv/Scripts/UI/ResultUIs.h"
#include "Games/ZazerOrivuv/Tests/DrillTest.h"

namespace Corvalenta::ZazerOrivuv
{
using namespace Application;

TEST(ZazerOrivuvScreens, TheBackKeyDeclinesContinuesAndRestarts)
{
    ScreenTest screens;
    const auto offer = screens.Show<ExtraLifeUIHandle>(/*hasBoostTokens=*/true);
    screens.PressBack();
    EXPECT_EQ(offer->Result(), false);

    const auto victory = screens.Show<VictoryUIHandle>(3);
    screens.PressBack();
    EXPECT_EQ(victory->State(), UIState::Done);

    const auto gameOver = screens.Show<GameOverUIHandle>(7, 24);
    EXPECT_EQ(screens.TextOf("GameOverUI/_reachedText"), "You got to ring 7 of 24");
    screens.PressBack();
    EXPECT_EQ(gameOver->State(), UIState::Done);
}

TEST(ZazerOrivuvScreens, TheStartScreenStaysUntilTheFirstTouchAndSaysWhatToDoInTheFirstThreeLevels)
{
    // Levels are counted from 1 here, while the game takes an index from 0. Levels 3 and 4 lie on
    // either side of the limit: 3 still has instructions, 4 has none.
    for (const int level : {1, 3, 4})
    {
        SCOPED_TRACE(level);
        DrillTest game{{}, level - 1};
        EXPECT_TRUE(game.IsShown("StartUI/Content"));
        EXPECT_EQ(game.IsShown("StartUI/_instructions"), level < 4);
        game.Tap(Spot::TouchArea());
        game.Advance(0.5);
        EXPECT_FALSE(game.IsShown("StartUI/Content"));
    }
}

TEST(ZazerOrivuvScreens, TheGaugeShowsTheChargeThenTheBoostAndWarnsInItsSecondHalf)
{
    ScreenTest screens;
    screens.IsInGame = true;
    Property<bool> isCharging{true};
    Property<bool> isBoosting{false};
    Property<float> left{0};
    const ReadOnlyProperty isFinished{false};
    const ReadOnlyProperty charge{0.5f};
    screens.Show<GameUIHandle>(isFinished, isCharging, isBoosting, charge, left);
    EXPECT_TRUE(screens.IsShown("GameUI/_boostActivationFillImage"));
    EXPECT_FALSE(screens.IsShown("GameUI/_boostWarningIndicator"));

    isBoosting.Set(true);
    // Exactly half does not warn yet, but 0.49 does, so the limit itself belongs to the first
    // half.
    left.Set(0.5f);
    EXPECT_TRUE(screens.IsShown("GameUI/_boostTimerFillImage"));
    EXPECT_FALSE(screens.IsShown("GameUI/_boostWarningIndicator"));
    left.Set(0.49f);
    EXPECT_TRUE(screens.IsShown("GameUI/_boostWarningIndicator"));

    // The fill keeps up with an amount that changes in every frame.
    for (int frame = 0; frame < 20; ++frame)
    {
        left.Set(left.Get() - 0.01f);
        screens.Advance(1.0 / 60);
    }
    // After 20 frames `left` is about 0.29. It falls by 0.01 per frame, so a delay of six frames
    // makes a difference of 0.06, which is the tolerance.
    EXPECT_NEAR(UISystem::Find("GameUI/_boostTimerFillImage")->Get<Image>()->GetFill(), left.Get(), 0.06)
        << "it is a tenth of a second behind, which is six frames";
}

TEST(ZazerOrivuvScreens, TheBarNamesTheRingThatThePlayerIsOnAndStopsGlowingAtTheLast)
{
    ScreenTest screens;
    const ReadOnlyProperty isHidden{false};
    const ReadOnlyProperty isBoosting{true};
    // A player who presses at once breaks a ring before the bar opens.
    Property<int> progress{1};
    screens.Show<LevelProgressBarUIHandle>(progress, isHidden, isBoosting, /*stackHeight=*/3, /*currentLevel=*/6);
    // `currentLevel` is an index: 6 is the seventh level, and the next one is shown as 8.
    EXPECT_EQ(screens.TextOf("LevelProgressBarUI/_nextLevelText"), "8");
    EXPECT_EQ(screens.TextOf("LevelProgressBarUI/_ringsClearedText"), "Ring 2");
    EXPECT_TRUE(screens.IsShown("LevelProgressBarUI/_boostEffect"));
    // With two of three rings broken, the player is on the last one. The glow ends although
    // `isBoosting` is still true.
    progress.Set(2);
    EXPECT_EQ(screens.TextOf("LevelProgressBarUI/_ringsClearedText"), "Ring 3");
    EXPECT_FALSE(screens.IsShown("LevelProgressBarUI/_boostEffect"));
}
}
