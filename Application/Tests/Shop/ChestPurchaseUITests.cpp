/*
 * Shows the chest screen once for each kind of chest and follows it from closed to open to gone,
 * by the state of its animator and the tilt of its lid. The game's clock stands still throughout,
 * so whatever moves here must run on the time of screens.
 */
#include "Application/Scripts/Shop/ChestPurchaseUI.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Application
{
TEST(ChestPurchaseUI, OpensItsKindOfChestAndGoesByItselfWhileTheGameIsPaused)
{
    using Kind = ChestPurchaseUIHandle::ChestAnimationType;
    const struct
    {
        Kind Chest;
        const char* Look;
        float HideChest; // the chest goes if this is above 0
    } cases[] = {{Kind::Common, "Common", 1},
                 {Kind::Epic, "Epic", 2},
                 {Kind::Legendary, "Legendary", 3},
                 {Kind{7}, "Common", 0}}; // an unknown kind

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Look);
        // Each kind gets screens of its own, so `Played` holds no sound of the chest before.
        ScreenTest screens;
        screens.Game.GetClock().SetTimeScale(0);
        screens.Advance(5); // the time of screens gets ahead of the game's, which stands still
        const auto handle = screens.Show<ChestPurchaseUIHandle>(c.Chest);
        const Animator& animator = *FindInScenes<ChestPurchaseUIRoot>(Search::All)->Get<Animator>();
        const Node& lid = *animator.GetNode().FindBelow("Lid");
        // The y of the lid's turned up axis is the cosine of its tilt: 1 when level, above 0.9 up
        // to about 25 degrees, and below 0 past 90.
        EXPECT_GT((lid.LocalRotation() * Axis::Up).y, 0.9f) << "It is still closed.";
        constexpr int layerOfLooks = 1;
        EXPECT_EQ(animator.State(layerOfLooks), c.Look);
        EXPECT_EQ(screens.Sounds.Played, std::vector<std::string>{"Application/Sounds/ChestOpen"});
        screens.SavePicture(fmt::format("Chest{}Closed", c.Look));

        screens.PressBack();
        // The advances add up: Idle after 0.3 seconds, Hide after 0.6 and Done after 1.1.
        screens.Advance(0.3); // just before the screen closes
        EXPECT_EQ(handle->State(), UIState::Idle);
        screens.SavePicture(fmt::format("Chest{}Open", c.Look));
        EXPECT_LT((lid.LocalRotation() * Axis::Up).y, 0) << "It has flown open.";

        screens.Advance(0.3);
        EXPECT_EQ(handle->State(), UIState::Hide);
        screens.SavePicture(fmt::format("Chest{}Going", c.Look));
        EXPECT_EQ(animator.GetValue("HideChest"), c.HideChest);
        screens.Advance(0.5);
        EXPECT_EQ(handle->State(), UIState::Done);
    }
}
}
