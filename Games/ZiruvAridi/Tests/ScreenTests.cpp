/*
 * Checks the boost, start, glider, game-over, name tag and result screens by what their nodes
 * show. The first five tests each show one screen alone and feed it with properties, clicks or the
 * back key; the last two race in the whole game through SlideTest, because tags and result rows
 * need racers. Payments, fades and closings take game time, so how far a test advances before an
 * expectation matters as much as what it sets.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"
#include "Games/ZiruvAridi/Scripts/UI/BoostUI.h"
#include "Games/ZiruvAridi/Scripts/UI/NameTagUI.h"
#include "Games/ZiruvAridi/Scripts/UI/RaceUIs.h"
#include "Games/ZiruvAridi/Tests/SlideTest.h"

namespace Corvalenta::ZiruvAridi
{
using namespace Application;

namespace
{
constexpr double BoostSeconds = 6.6; // for which the button cools down
constexpr double PaymentSeconds = 1.5;

// Plays the payer of a boost. A request counts as soon as it comes, but IsPaid is read only after
// the wait, so a test may still change the outcome while a payment is under way.
struct Till final : ZiruvAridiBoostUIHandle::ICallbacks
{
    Task<bool> UseBoost(BoostType) override
    {
        ++Payments;
        co_await Delay(PaymentSeconds);
        co_return IsPaid;
    }

    int Payments = 0;
    bool IsPaid = false; // whether payments succeed
};

// Holds the boost screen together with everything it watches. Show runs in the constructor's body,
// when all members exist, and the handle is declared last, so it is released before the properties
// and the payment that the screen refers to.
struct BoostScreen : ScreenTest
{
    explicit BoostScreen(int tokens) : Tokens(tokens)
    {
        IsInGame = true;
        Handle = Show<ZiruvAridiBoostUIHandle>(IsLevelActive, IsAdLoaded, Tokens, IsAdLoaded, Speed,
                                               /*showUseTutorial=*/true, Payment);
    }
    static ZiruvAridiBoostButton& Boost() { return *FindInScenes<ZiruvAridiBoostButton>(Search::All); }

    Property<bool> IsLevelActive{true};
    Property<bool> IsAdLoaded{true};
    Property<int> Tokens;
    Property<float> Speed;
    Till Payment;
    std::shared_ptr<ZiruvAridiBoostUIHandle> Handle;
};

// Counts the active groups below the results' parent. This equals the number of rows only as long
// as each row holds exactly one UIGroup.
int RowsShown()
{
    return static_cast<int>(FindNode("_resultsParent")->GetAllBelow<UIGroup>(Search::Active).size());
}
}

TEST(ZiruvAridiScreens, TheBoostButtonTakesOnePaymentAtATimeAndNoneWhileItCoolsDown)
{
    BoostScreen screen{1};
    Button& button = *BoostScreen::Boost().Get<Button>();
    EXPECT_TRUE(screen.IsShown("ZiruvAridiBoostUIRoot/_tutorialHand"));
    button.Click();
    // This click falls into the payment that the first one started, so it must not start another.
    // The 2 s outlast the payment's 1.5 s; it fails, and the button is free again without a
    // cooldown.
    button.Click();
    screen.Advance(2);
    EXPECT_EQ(screen.Payment.Payments, 1);
    EXPECT_TRUE(button.IsInteractable());

    screen.Payment.IsPaid = true;
    button.Click();
    // 1.5 s of payment and 3.3 s of cooldown, 4.8 s together, leave the indicator half full.
    // Neither the click nor Show may then start a third payment or free the button early.
    screen.Advance(PaymentSeconds + BoostSeconds / 2);
    button.Click();
    BoostScreen::Boost().Show();
    EXPECT_EQ(screen.Payment.Payments, 2);
    EXPECT_FALSE(button.IsInteractable());
    EXPECT_FALSE(screen.IsShown("ZiruvAridiBoostUIRoot/_tutorialHand"));
    EXPECT_NEAR(FindNode("_loadingIndicator")->Get<Image>()->GetFill(), 0.5, 0.02);

    // 3.3 s of the cooldown are left, so this passes its end.
    screen.Advance(3.5);
    EXPECT_TRUE(button.IsInteractable());
    BoostScreen::Boost().Hide();
    screen.Advance(0.5);
    EXPECT_FALSE(button.IsInteractable());
    EXPECT_EQ(button.GetNode().LocalScale().x, 0);

    screen.IsLevelActive.Set(false);
    screen.Advance(0.2);
    EXPECT_EQ(screen.Handle->State(), UIState::Done);
}

TEST(ZiruvAridiScreens, SpeedLinesGrowWithTheSpeedAndTheAdFlagCountsOnlyWithTokens)
{
    BoostScreen screen{0};
    const ParticleEmitter& lines = *FindNode("_speedParticleSystem")->Get<ParticleEmitter>();
    screen.Speed.Set(35);
    EXPECT_FALSE(lines.IsActive());
    screen.Speed.Set(90);
    // 90 is beyond the speed of the densest lines, so this is the maximum. At 40 the share is (40
    // - 35) / (60 - 35) = 1/5.
    const float fullRate = lines.Rate();
    screen.Speed.Set(40);
    EXPECT_TRUE(lines.IsPlaying());
    EXPECT_FLOAT_EQ(lines.Rate(), fullRate / 5) << "they begin above 35 units per second, and are densest from 60 on";

    const Image& adIcon = *FindNode("_adFillIcon")->Get<Image>();
    screen.IsAdLoaded.Set(false);
    EXPECT_EQ(adIcon.GetColor(), Color::White);
    EXPECT_TRUE(screen.IsShown("ZiruvAridiBoostUIRoot/_adLoadingIcon"));
    screen.Tokens.Set(2);
    // The flag was false before as well. Notifying makes the screen weigh it again, now that there
    // are tokens.
    screen.IsAdLoaded.SetAndNotify(false);
    EXPECT_EQ(adIcon.GetColor().R, 0.5f);
    EXPECT_TRUE(screen.IsShown("ZiruvAridiBoostUIRoot/_boostTokenUseIcon"));
}

TEST(ZiruvAridiScreens, TheHiddenUpgradeFollowsTokensAndAdvertisements)
{
    ScreenTest screen;
    Property<bool> isAdLoaded;
    Property<int> tokens;
    const ReadOnlyProperty<bool> isStartInteractable{false};
    screen.Show<ZiruvAridiUIHandle>(isStartInteractable, /*gliderLevel=*/3, isAdLoaded, tokens);
    EXPECT_EQ(screen.TextOf("ZiruvAridiUIRoot/_gliderLevelText"), "Lv. 3");
    EXPECT_FALSE(FindNode("_startButton")->Get<Button>()->IsInteractable());
    EXPECT_FALSE(FindNode("_gliderUpgradeCanvasGroup")->IsActive());
    // Only the first row spells out its type, because the list's element type is deduced from it;
    // the plain braces after it are converted. Either a token or an ad is enough for the upgrade.
    for (const auto& [count, hasAd, isAvailable] : {std::tuple{0, false, false}, {0, true, true}, {2, false, true}})
    {
        tokens.Set(count);
        isAdLoaded.Set(hasAd);
        EXPECT_EQ(FindNode("_gliderUpgradeCanvasGroup")->Get<UIGroup>()->IsInteractable(), isAvailable);
        EXPECT_EQ(FindNode("_adLoadingIndicator")->IsSelfActive(), !isAvailable);
        EXPECT_EQ(FindNode("_gliderBoostTokenUpgradeIcon")->IsSelfActive(), count > 0);
    }
}

TEST(ZiruvAridiScreens, TheGlidersBarRunsOutAndCloses)
{
    ScreenTest screen;
    Property<float> timeLeft{3};
    const ReadOnlyProperty<bool> isFlying{true};
    const auto handle = screen.Show<ZiruvAridiGliderUIHandle>(timeLeft, isFlying);
    // The 3 s at the time of showing count as the full bar, so 1.5 s fill half of it.
    timeLeft.Set(1.5f);
    EXPECT_EQ(FindNode("_timerSlider")->Get<Image>()->GetFill(), 0.5f);
    // The flying flag stays true, so the empty timer alone has to close the screen.
    timeLeft.Set(0);
    screen.Advance(0.2);
    EXPECT_EQ(handle->State(), UIState::Done);
}

TEST(ZiruvAridiScreens, TheBackKeyContinuesAfterAGameOver)
{
    ScreenTest screen;
    const auto handle = screen.Show<GameOverUIHandle>();
    screen.PressBack();
    screen.Advance(1);
    EXPECT_EQ(handle->State(), UIState::Done);
}

TEST(ZiruvAridiScreens, TagsTellThePlaceAndFadeForRivalsFarAway)
{
    EXPECT_EQ(PlacementText(1) + PlacementText(2) + PlacementText(3) + PlacementText(12) + PlacementText(21),
              "1st2nd3rd12th21th");
    SlideTest game{{.Assets = Straight(1000)}};
    game.StartRace();
    // 1.7 s at CenterLineSpeed are about 53 units, so rival 1 stays far ahead, while rival 0, who
    // started right in front of the player, is still near.
    SlideTest::Put(SlideTest::Rival(1), 200);
    game.Advance(1.7);
    EXPECT_EQ(game.TextOf("NameTagUI/PlayerNameTag"), PlacementText(Rider::Me().CurrentRank()));

    // The tags are drawn from that of rival 6 to that of rival 0, and the player's last, on top.
    constexpr int playersTag = SlideTest::Rivals;
    // With seven rivals, child 7 is the player's tag, child 6 that of rival 0 and child 5 that of
    // rival 1.
    const auto opacityOf = [](int tag) { return FindNode("_nameTagContainer")->Child(tag).Get<UIGroup>()->Opacity(); };
    EXPECT_EQ(opacityOf(playersTag), 1);
    EXPECT_EQ(opacityOf(playersTag - 1), 1) << "rival 0 is near";
    EXPECT_EQ(opacityOf(playersTag - 2), 0) << "rival 1 is far away";
}

TEST(ZiruvAridiScreens, RowsComePodiumFirstAndLatecomersJoinThem)
{
    SlideTest game{{}, SlideTest::At(2, 3)}; // the last track of a world
    game.StartRace();
    // One rival is knocked out, five finish ahead of the player, and rival 5 remains on the track,
    // so the player comes sixth.
    SlideTest::Rival(6).DieFromBlow(Rider::Right);
    for (int i = 0; i < 5; ++i)
    {
        SlideTest::Rival(i).TeleportToRaceProgress(1);
    }
    // Lets the five finishes take effect before the player's own, so that he ranks behind them
    // all.
    game.Advance(0.1);
    Rider::Me().TeleportToRaceProgress(1);
    game.AwaitShown("ResultsUI/_scoreText");
    Slider& latecomer = SlideTest::Rival(5);
    SlideTest::Put(latecomer, 100);

    game.Await([] { return RowsShown() == 1; }, "the winner's row is shown");
    const Clock& clock = game.GetEngine().GetClock();
    // Times count from the first row. Three gaps of 0.35 s lead to 1.05 s and two of 0.125 s to
    // 1.3 s, which makes six rows: five rivals and the player.
    const double start = clock.Now();
    int rows = 1;
    for (const double seconds : {0.35, 0.7, 1.05, 1.175, 1.3}) // a longer wait after each of the first three
    {
        ++rows;
        game.Await([&] { return RowsShown() == rows; }, "the next row is shown");
        EXPECT_NEAR(clock.Now() - start, seconds, 0.03);
    }
    EXPECT_EQ(game.TextOf("ResultsUI/PlayerResultRow/Place/_otherPlace"), "6th");

    // He finishes while the results are already open and must still get a row. That makes seven
    // rows for eight racers, as the rival who was knocked out gets none.
    latecomer.TeleportToRaceProgress(1);
    game.Await([] { return FindNode("_nextWorldParticles")->Get<ParticleEmitter>()->ParticleCount() == 100; },
               "the world is complete");
    const UIGroup& buttons = *FindNode("_bottomButtonsCanvasGroup")->Get<UIGroup>();
    game.Await([&] { return buttons.Opacity() > 0; }, "the buttons fade in");
    EXPECT_FALSE(buttons.IsInteractable()) << "they would click, and do nothing";
    game.AwaitResults();
    EXPECT_EQ(RowsShown(), 7);
    EXPECT_FALSE(game.IsShown(Rider::DoubleStars)) << "the sixth place gives no stars to double";
    game.ContinueFromResults();
}
}
