/*
 * Shows toasts of different lengths on a test screen and checks their text, their line and when
 * they go, while the clock is moved forward. The times add up across the whole test, so a changed
 * step shifts the checks after it.
 */
#include "Application/Scripts/Toasts/ToastsController.h"
#include "Application/Scripts/Toasts/ToastsUI.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
TEST(Toasts, AreReadOneBelowTheOtherAndGoByThemselves)
{
    ScreenTest screens;
    const auto toasts = MakeOwned<ToastsController>(screens.UI);
    toasts->ShowToast("No available villagers", TimeSpan::FromSeconds(2), {}).Forget();
    toasts->ShowToast("No more available products", TimeSpan::FromSeconds(5), {}).Forget();
    screens.Advance(1);
    screens.SavePicture("Toasts");
    EXPECT_FALSE(screens.UI.HasBlockingUIRoots());
    EXPECT_FALSE(screens.Game.Get<UISystem>().HitTest({540, 1700})) << "touches reach what is below";
    // Both toasts are up, and the lookup gives the first. Once its two seconds are over, the same
    // path leads to the second.
    EXPECT_EQ(screens.TextOf("ToastUI/_toast"), "No available villagers");
    screens.Advance(2);
    EXPECT_EQ(screens.TextOf("ToastUI/_toast"), "No more available products");

    // A repeated message covers its first toast.
    toasts->ShowToast("No more available products", TimeSpan::FromSeconds(5), {}).Forget();
    screens.Advance(1);
    screens.SavePicture("RepeatedToast");
    std::vector<int> lines;
    for (const ToastsUIRoot* toast : FindAllInScenes<ToastsUIRoot>(Search::Active))
    {
        lines.push_back(dynamic_cast<const ToastsUIHandle&>(*toast->ShownHandle()).Line);
    }
    EXPECT_EQ(lines, (std::vector{1, 1}));
    // Seven seconds in, the toast from the start is gone, and the text is that of the repeated
    // one, which began at three.
    screens.Advance(3);
    EXPECT_EQ(screens.TextOf("ToastUI/_toast"), "No more available products");

    // Toasts also disappear above a screen that has stopped the game's time.
    screens.Game.GetClock().SetTimeScale(0);
    screens.Advance(3);
    EXPECT_FALSE(screens.IsShown("ToastUI/_toast"));
}
}
}
