/*
 * Touches buttons faster than the screens behind them can open or close, then lets time pass and
 * compares the list of open screens. `OpenScreens` puts a space after each name, and the whole
 * text is compared, so a screen too many fails a test just as a missing one does. The tests differ
 * in the moment of the hasty touch: during loading, right after a block has ended, during closing,
 * and while a game starts.
 */
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ShellTest.h"
#include "Application/Tests/Startup/StartupTest.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Shop = "UniversalBottomMetaBar/_shopButton";
constexpr const char* Progress = "UniversalBottomMetaBar/_progressButton";
}

TEST(HastyTaps, OpenNothingBesideWhatIsStillLoading)
{
    // Each row is a pair of taps of which just the first may have an effect. In the third row the
    // info button is followed by the shop's, and no ShopUI may appear in the result. The second
    // row taps one button twice, which must not open its overlay twice.
    const struct
    {
        std::vector<const char*> Way; // the taps that lead to the first button
        const char* First;            // the two buttons are tapped at once
        const char* Second;
        const char* Screens; // what is open afterwards
    } cases[] = {
        {{}, "UniversalBottomMetaBar/_avatarsButton", Shop, "PlayerCharacterCustomizationUI "},
        {{Progress},
         "MissionRoadUIRoot/_infoButton",
         "MissionRoadUIRoot/_infoButton",
         "MissionRoadUIRoot MissionRoadTutorialOverlayUI "},
        {{Progress}, "MissionRoadUIRoot/_infoButton", Shop, "MissionRoadUIRoot MissionRoadTutorialOverlayUI "},
        {{Shop, "ShopUI/LooksTab"}, "ShopUI/_facePack/_buyButton", Progress, "ShopUI ChestRewardsUI "},
        // The gift's advertisement is no screen of the shell.
        {{Shop}, "ShopUI/DailyGifts/SecondAd/Button", Progress, "ShopUI "},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} and {}", c.First, c.Second));
        // A new shell for each row keeps the screens of one row out of the next one's result.
        ShellTest test{{.SavedState = R"("PremiumCurrency": 200)"}};
        test.Get<IUniversalBottomMetaBarController>().ShowUI();
        test.AwaitShown(Shop);
        for (const char* const step : c.Way)
        {
            test.Tap(step);
            // The steps of the way are no hasty taps: each gets time to open its screen before the
            // next button is looked for.
            test.Advance(1.5);
        }
        test.TapHastily({c.First, c.Second});
        test.Advance(2);
        EXPECT_EQ(test.OpenScreens(), c.Screens);
    }
}

TEST(HastyTaps, CloseTheWardrobeForAnotherTabAsSoonAsTheTabsCanBeTouched)
{
    ShellTest test{{.SavedState = R"("AvatarsSaveState": { "Current": "default", "UnlockedAvatarExtensions": {
        "Hats": { "UnlockedExtensions": ["cap"], "Current": "cap" } } })"}};
    test.Get<IUniversalBottomMetaBarController>().ShowUI();
    test.Tap("UniversalBottomMetaBar/_avatarsButton");
    // Held by reference, so that the condition below sees the type change while time passes.
    const auto& block = test.Get<IUIBlockerController>().CurrentBlockType();
    // Waiting for the block to end, and not for a fixed time, puts the tap at the earliest moment
    // at which touches are let through.
    test.Await([&] { return block == UIBlockType::None; }, "the wardrobe is open");
    test.TapHastily({Shop});
    test.Advance(2);
    EXPECT_EQ(test.OpenScreens(), "ShopUI ");
}

TEST(HastyTaps, OpenNoSecondListOfGamesWhileTheFirstIsClosing)
{
    ShellTest test;
    auto& bar = test.Get<IUniversalBottomMetaBarController>();
    bar.ShowGameSelection({}).Forget();
    test.Advance(2);
    // No time passes between this call and the next request, so the second list is asked for while
    // the first is still on its way out.
    test.Get<IGameSelectionController>().ContinueCurrentGame();
    bar.ShowGameSelection({}).Forget();
    test.Advance(2);
    EXPECT_EQ(test.OpenScreens(), "CarouselGameSelectionUIRoot ");
    EXPECT_TRUE(test.IsShown(Shop));
}

TEST(HastyTaps, OpenNothingOverTheFirstGameThatANewcomerChooses)
{
    StartupTest newcomer;
    newcomer.Tap("_dailyMixContainer/examplegame");
    newcomer.AwaitShown("SingleGameUI/_playButton");
    newcomer.Advance(1);
    // The pixel is found while the shop's button can still be looked up. The loop below then
    // touches that place whatever lies there in a given frame.
    const Spot shop = Spot{Shop}.Look().Pixel;
    newcomer.TapHastily({"SingleGameUI/_playButton"});
    // One touch in every frame, because the bar can be touched again as soon as the game's page has closed.
    for (int frame = 0; frame < 30; ++frame)
    {
        newcomer.TapHastily({shop});
    }
    // The game has to have started before the check, or an empty list of screens could just mean
    // that nothing has happened yet.
    newcomer.AwaitRuns(1);
    EXPECT_EQ(newcomer.OpenScreens(), "");
}
}
