/*
 * Checks that a highlight darkens the screen, lets only the chosen elements be touched, and goes
 * away again when it should. Each test loads a small scene from JSON, asks a HighlightController
 * to highlight elements by id or by reference, and lets time pass for the fades. Whether an
 * element can be reached is tested by tapping it, as Tap throws when the element cannot be
 * touched. The last test looks at the pixels of the screen instead.
 */
#include "Application/Scripts/Highlight/HighlightController.h"
#include "Application/Scripts/Highlight/HighlightTapIndicator.h"
#include "Application/Scripts/UI/Popups/NoticeUI.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
// The button "_other" has no id, so no highlight by id can include it, and the tests use it to see
// whether the rest of the screen is blocked. The pet names its own object to show, which is
// inactive at first.
constexpr const char* Menu = R"([ { "key": "Menu", "scene": [ { "name": "Menu", "base": "Screen", "children": [
    { "name": "_play", "base": "PrimaryButton", "UIElement": { "anchors": "TopLeft" }, "UIElementIdentifier": { "id": "play" } },
    { "name": "_shop", "base": "AccentButton", "UIElement": { "anchors": "BottomRight" }, "UIElementIdentifier": { "id": "shop" } },
    { "name": "_other", "base": "Button" },
    { "name": "_pet", "UIElementIdentifier": { "id": "pet" }, "EnableHighlightsBehaviour": { "highlightObjects": [ "Glow" ] },
      "children": [ { "name": "Glow", "active": false, "UIElement": {} } ] } ] } ] } ])";

// The assets have to be there before the scene is loaded, and the short wait lets the loading
// finish. The controller works with the frame rates and UI of `screens`, so `screens` must outlive
// it; the tests declare it first for that reason.
Owned<HighlightController> ShowMenu(ScreenTest& screens)
{
    screens.AddAssets(Menu);
    Start(*screens.Services, [](CancellationToken) -> Task<> { co_await LoadScene("Menu", SceneRole::Active); });
    screens.Advance(0.1);
    return MakeOwned<HighlightController>(screens.FrameRates, screens.UI);
}

TEST(Highlights, LetOnlyWhatTheyShowBeTouched)
{
    ScreenTest screens;
    const auto highlights = ShowMenu(screens);

    // An id that no element has must do no harm to the highlight that follows.
    highlights->HighlightFromIds({}, {"nothing"}).Forget();
    highlights->HighlightFromIds({}, {"pet", "play"}).Forget();
    // There is no Advance before these two checks, so the pet's object has to appear within the
    // call itself.
    EXPECT_TRUE(screens.IsShown("Menu/Glow"));
    EXPECT_FALSE(screens.UI.HasBlockingUIRoots()) << "the pet's own highlight needs no overlay";

    highlights->HighlightFromIds({}, {"play", "shop"}).Forget();
    screens.Advance(0.2);
    EXPECT_TRUE(screens.IsShown("HighlightUtilityUI/_background")) << "while it fades in";
    screens.Advance(2);
    screens.SavePicture("Highlight");
    // Going back must not end a highlight: the taps below still find the two buttons open and the
    // rest blocked.
    screens.PressBack();
    screens.Tap("Menu/_play");
    screens.Tap("Menu/_shop");
    EXPECT_THROW(screens.Tap("Menu/_other"), std::runtime_error);

    // Other elements take the place of the first ones.
    highlights->HighlightFromIds({}, {"shop"}).Forget();
    screens.Advance(1);
    EXPECT_THROW(screens.Tap("Menu/_play"), std::runtime_error);
    screens.Tap("Menu/_shop");
    highlights->RemoveHighlight();
    screens.Advance(1);
    screens.Tap("Menu/_other");

    UIElement& play = *UISystem::Find("Menu/_play");
    // The last argument is an element that may be touched as well but is not pointed at. Two
    // elements are open here, with one tap indicator between them.
    highlights->Highlight({}, {play}, *UISystem::Find("Menu/_shop")).Forget();
    screens.Advance(1);
    EXPECT_EQ(FindAllInScenes<HighlightTapIndicator>(Search::Active).size(), 1u) << "none for the way out";
    screens.Tap("Menu/_shop");
    highlights->RemoveHighlight();
    screens.Advance(1);
    // The controller must have given back whatever it held of the frame rate once the final
    // highlight is gone.
    EXPECT_TRUE(screens.FrameRates.Held.empty());
}

// A highlight below a covering screen is kept but not drawn, neither while it lasts nor while it
// fades out. It appears by itself once the covering screen closes, without being asked for again.
TEST(Highlights, WaitUnseenBelowAScreenThatCoversTheirElement)
{
    ScreenTest screens;
    const auto highlights = ShowMenu(screens);
    screens.IsInGame = true;
    const auto isDark = [&] { return screens.IsShown("HighlightUtilityUI/_background"); };

    screens.Show<NoticeUIHandle>("Application/CelebrationUI", /*isBlockingLowerUI=*/true);
    highlights->HighlightFromIds({}, {"play"}).Forget();
    screens.Advance(1);
    EXPECT_FALSE(isDark());
    highlights->RemoveHighlight();
    screens.Advance(0.1);
    EXPECT_FALSE(isDark()) << "while it fades out";

    highlights->HighlightFromIds({}, {"play"}).Forget();
    screens.Advance(1);
    screens.PressBack();
    screens.Advance(1);
    EXPECT_TRUE(isDark());
    EXPECT_THROW(screens.Tap("Menu/_other"), std::runtime_error);
    screens.Tap("Menu/_play");

    // Here a new highlight begins while the old one is still fading, and the old indicator must
    // not be seen beside the new one.
    highlights->RemoveHighlight();
    highlights->HighlightFromIds({}, {"shop"}).Forget();
    screens.Advance(0.2);
    EXPECT_EQ(FindAllInScenes<HighlightTapIndicator>(Search::Active).size(), 1u) << "while the first one fades out";
}

// Destroying one of two highlighted elements leaves the other one's highlight in force. Without
// any element left, nobody could tap their way out, so the screen must become free again.
TEST(Highlights, EndWithTheLastOfTheirElements)
{
    ScreenTest screens;
    const auto highlights = ShowMenu(screens);
    highlights->HighlightFromIds({}, {"play", "shop"}).Forget();
    screens.Advance(1);
    Destroy(UISystem::Find("Menu/_play")->GetNode());
    screens.Advance(1);
    EXPECT_THROW(screens.Tap("Menu/_other"), std::runtime_error);
    Destroy(UISystem::Find("Menu/_shop")->GetNode());
    screens.Advance(1);
    screens.Tap("Menu/_other");
}

// The squares cover -250 to 50 and -50 to 250 on both axes. The point (-180, 180) lies within the
// box around both but in neither square, so a highlight that merely opened that box would fail
// here.
TEST(Highlights, ThatOverlapLeaveTheCornersBetweenThemDark)
{
    ScreenTest screens;
    screens.AddAssets(R"([ { "key": "Pair", "scene": [ { "name": "Pair", "base": "Hud", "children": [
        { "UIElement": { "size": [3000, 3000] }, "Image": { "color": "#FFFFFF" } },
        { "position": [-100, -100, 0], "UIElement": { "size": [300, 300] }, "UIElementIdentifier": { "id": "a" } },
        { "position": [100, 100, 0], "UIElement": { "size": [300, 300] }, "UIElementIdentifier": { "id": "b" } } ] } ] } ])");
    Start(*screens.Services, [](CancellationToken) -> Task<> { co_await LoadScene("Pair", SceneRole::Active); });
    screens.Advance(0.1);
    auto highlights = MakeOwned<HighlightController>(screens.FrameRates, screens.UI);
    highlights->HighlightFromIds({}, {"a", "b"}).Forget();
    screens.Advance(1);
    screens.SavePicture("Overlap");

    const Picture picture = Drawing::Current().Capture();
    constexpr int screenWidth = 1080; // in the canvas's units, in which `x` and `y` count from the middle
    const auto redAt = [&](int x, int y)
    {
        // Turns canvas units into pixels from the middle of the picture: at a width of 540, -220
        // becomes -110. Multiplying before dividing matters, as 540 / 1080 alone would be 0 in
        // whole numbers.
        const Vector2Int pixel = picture.Size / 2 + Vector2Int(x, y) * picture.Size.x / screenWidth;
        // A pixel takes four bytes, of which red is the first, and the rows follow one another.
        // The background is white, so 255 means that nothing darkens it.
        return picture.Pixels[4 * (pixel.y * picture.Size.x + pixel.x)];
    };
    EXPECT_EQ(redAt(-220, -20), 255) << "in the first highlight";
    EXPECT_EQ(redAt(220, 20), 255) << "in the second";
    EXPECT_LT(redAt(-180, 180), 150) << "in the corner between them";
}
}
}
