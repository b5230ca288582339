/*
 * Opens two tabs of the bottom bar one after the other, closes them in one of three ways and
 * checks that the player gets back to something he can use. ForAllWalks runs a test's lambda for 5
 * x 5 x 3 = 75 combinations. The lambda calls VisitTabs and then leaves the remaining screens by
 * the buttons that WayOut finds, either until Obeys sees the character walk or until a game's card
 * can be touched. The walks share one player, so each begins where the last one ended.
 */
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/UI/UIElement.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Testing/ShellScreens.h"
#include "Shared/Tests/YardTest.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
constexpr const char* Tabs[] = {"_gamesButton", "_progressButton", "_rewardsButton", "_avatarsButton", "_shopButton"};
constexpr const char* Continue = "UniversalBottomMetaBar/_continueButton";
constexpr int MostTouches = 6;

enum class Closing
{
    CloseButton,
    BackKey,
    Continue,
};
constexpr Closing Closings[] = {Closing::CloseButton, Closing::BackKey, Closing::Continue};

// A Spot is made implicitly from a path or from a node, so both can be passed here.
bool CanTouch(const Spot& spot)
{
    return spot.Look().Obstacle.empty();
}

// The button that leads out of the topmost screen.
const Node* WayOut()
{
    const UIRootBase* const screen = TopShellScreen();
    // The close button is tried first and wins where a screen has both. Without a shell screen the
    // result is null.
    for (const char* const name : {"_closeButton", "_continueButton"})
    {
        const Node* const button = screen ? screen->GetNode().FindBelow(name) : nullptr;
        if (button && button->IsActive() && CanTouch(*button))
        {
            return button;
        }
    }
    return nullptr;
}

void VisitTabs(Player& player, const char* first, const char* second, Closing closing)
{
    for (const char* const tab : {first, second})
    {
        // Both names can be the same, so a tab is also tapped while it is already open.
        player.Tap(std::string{"UniversalBottomMetaBar/"} + tab);
        player.Advance(0.5);
    }
    // Looked up only now, because it depends on the screen that the second tab has left on top. If
    // that has no such button, nothing is touched.
    const Node* const button = closing == Closing::CloseButton ? WayOut() : nullptr;
    if (button)
    {
        player.Tap(*button);
    }
    else if (closing == Closing::BackKey)
    {
        player.Back();
    }
    else if (closing == Closing::Continue && CanTouch(Continue))
    {
        player.Tap(Continue);
    }
    player.Advance(1);
}

// The list of games stays open while a tab hides it, and then still keeps touches from the game.
bool IsHiddenListOnTop()
{
    const UIRootBase* const screen = TopShellScreen();
    const Node* const list = screen && IsSelectionReady() ? screen->GetNode().FindBelow("_rootObject") : nullptr;
    return list && !list->IsActive();
}

// Whether the character walks when he is steered. He goes to and fro, so that no wall ever stops him.
bool Obeys(YardTest& yard)
{
    // The answer is no without any steering while something covers the game, so no touch goes to a
    // screen by mistake.
    if (TopShellScreen() || !CanTouch(Spot::TouchArea()))
    {
        return false;
    }
    const Vector3 start = YardTest::Place();
    // From z = 1 he is steered by (0.3, -1) and from z = -1 by (-0.3, 1), each time back towards
    // zero.
    yard.Steer(start.z > 0 ? 0.3f : -0.3f, start.z > 0 ? -1 : 1);
    yard.Advance(0.3);
    // Let go before the result is used, so that no finger is still down when the next button is
    // tapped.
    yard.Steer(0, 0);
    return glm::distance(start, YardTest::Place()) > 0.1f;
}

// Leaves the shell's screens, and returns how many touches that took: more than `MostTouches` if the player never gets
// back to his game.
int PlayOn(YardTest& yard)
{
    int touches = 0;
    // Obeys is asked before each touch, so a game that obeys at once gives 0. Six touches that
    // suffice give 6, and a seventh ends the loop with 7.
    for (; touches <= MostTouches && !Obeys(yard); ++touches)
    {
        const Node* const wayOut = WayOut();
        // Continue is preferred to the topmost screen's own button. A turn in which neither can be
        // touched still counts, which keeps the loop finite.
        if (CanTouch(Continue))
        {
            yard.Tap(Continue);
        }
        else if (wayOut)
        {
            yard.Tap(*wayOut);
        }
        yard.Advance(1);
    }
    return touches;
}

// Calls `walk` for every way to open one tab, then another, and to close them.
template <class Walk>
void ForAllWalks(const Walk& walk)
{
    for (const char* const first : Tabs)
    {
        for (const char* const second : Tabs)
        {
            for (const Closing closing : Closings)
            {
                SCOPED_TRACE(fmt::format("{}, {}, closing {}", first, second, static_cast<int>(closing)));
                walk(first, second, closing);
                // The next walk would start from a broken state. HasFailure covers the whole test,
                // so a later call of ForAllWalks also stops after its first walk.
                if (testing::Test::HasFailure())
                {
                    return;
                }
            }
        }
    }
}
}

TEST(Tabs, LeadFromARunningGameBackToOneThatObeys)
{
    YardTest yard{{.SavedState = R"("UnlockedGames": ["examplegame", "home"])"}};
    for (const char* const entrance : {"_gameSelectionButton", "_premiumCurrencyButton"})
    {
        ForAllWalks(
            [&](const char* first, const char* second, Closing closing)
            {
                yard.Tap(std::string{"UniversalMetaUI/"} + entrance);
                yard.Advance(0.5);
                VisitTabs(yard, first, second, closing);
                EXPECT_FALSE(IsHiddenListOnTop());
                EXPECT_LE(PlayOn(yard), MostTouches) << entrance;
            });
    }
}

TEST(Tabs, LeadANewcomerBackToTheGamesThatHeCanChooseFrom)
{
    ShellTest newcomer{{.Games = {}}};
    YardController::AddAssets();
    newcomer.Await(IsSelectionReady, "the first choice", 20);
    ForAllWalks(
        [&](const char* first, const char* second, Closing closing)
        {
            VisitTabs(newcomer, first, second, closing);
            // A newcomer has no character to steer, so a card that can be touched takes the place
            // of Obeys.
            for (int touches = 0; touches < MostTouches && !CanTouch("_dailyMixContainer/examplegame"); ++touches)
            {
                const Node* const wayOut = WayOut();
                // This leaves only the lambda; ForAllWalks then sees the failure and ends the
                // remaining walks.
                ASSERT_TRUE(wayOut) << "there is nothing to touch";
                newcomer.Tap(*wayOut);
                newcomer.Advance(1);
            }
            EXPECT_TRUE(CanTouch("_dailyMixContainer/examplegame"));
        });
}
}
