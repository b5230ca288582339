/*
 * Pins down which block wins when several are held at once. Blocks are claimed and released in a
 * chosen order, and each test compares the current type, the touches that get through or the
 * reported name. A block lasts as long as the pointer returned for it, so `reset` and the ends of
 * scopes are the steps under test.
 */
#include "Application/Scripts/UIBlocker/UIBlockerController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/UISystem.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

TEST(UIBlocker, LetsTheNewestBlockDecide)
{
    ScreenTest screens;
    std::vector<UIBlockType> told;
    const Subscription telling =
        screens.Blocker.CurrentBlockType().OnChange([&](UIBlockType type) { told.push_back(type); });
    const auto isBlocked = [&] { return screens.Game.Get<UISystem>().HitTest({500, 500}) != nullptr; };

    auto overlay = screens.Blocker.AddUIBlock(UIBlockType::Overlay);
    auto blocked = screens.Blocker.AddUIBlock(UIBlockType::Blocked);
    // The type is current at once, but touches get through until a later frame has brought the
    // blocker's screen.
    EXPECT_FALSE(isBlocked()) << "the blocker has not been loaded yet";
    screens.Advance(0.1);
    EXPECT_TRUE(isBlocked());
    EXPECT_FALSE(screens.IsShown("UIBlocker/_overlay"));
    auto free = screens.Blocker.AddUIBlock(UIBlockType::None);
    EXPECT_FALSE(isBlocked());
    // This block is not the newest one, so its release tells the observer nothing. `told` goes
    // from None straight to Overlay once `free` is released too.
    blocked.reset();
    free.reset();
    EXPECT_TRUE(screens.IsShown("UIBlocker/_overlay"));
    screens.Advance(1);
    screens.SavePicture("UIBlocker");
    overlay.reset();
    EXPECT_FALSE(isBlocked());
    EXPECT_THAT(told, ElementsAre(UIBlockType::Overlay, UIBlockType::Blocked, UIBlockType::None, UIBlockType::Overlay,
                                  UIBlockType::None));
}

TEST(UIBlocker, LetsNoGameBlockWhatTheShellShowsOverIt)
{
    ScreenTest screens;
    auto& blocker = screens.Services->Resolve<UIBlockerController>();
    // Every block of this test carries the same place, so the place cannot explain the differences
    // in the results.
    const auto place = std::source_location::current();
    const auto intro = blocker.AddUIBlockOfGame(UIBlockType::Blocked, place);
    EXPECT_EQ(blocker.CurrentBlockType(), UIBlockType::Blocked);
    {
        // A screen of the shell hides the game.
        const Standstill celebration;
        const auto buttons = blocker.AddUIBlock(UIBlockType::None, place);
        // This block is newer than `buttons` and still does not decide, because it belongs to the
        // game while the standstill lasts.
        const auto chest = blocker.AddUIBlockOfGame(UIBlockType::Overlay, place);
        EXPECT_EQ(blocker.CurrentBlockType(), UIBlockType::None);
    }
    // `intro` is still held with Blocked, so None can only come from this newer block. Without a
    // standstill a block of the game decides again.
    const auto free = blocker.AddUIBlockOfGame(UIBlockType::None, place);
    EXPECT_EQ(blocker.CurrentBlockType(), UIBlockType::None);
}

class ChestController
{
public:
    static std::unique_ptr<IUIBlock> Claim(IUIBlockerController& blocker)
    {
        return blocker.AddUIBlock(UIBlockType::Blocked);
    }
};

TEST(UIBlocker, NamesABlockAfterWhoeverHoldsIt)
{
    ScreenTest screens;
    // The block is a temporary that ends with this statement, so its name has to be taken in the
    // same expression.
    const std::string name = ChestController::Claim(screens.Blocker)->BlockName();
    EXPECT_THAT(name, testing::MatchesRegex("Claim in UIBlockerControllerTests.cpp:[0-9]+"));
}
}
}
