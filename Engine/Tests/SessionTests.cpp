/*
 * Runs a session on the real clock and checks that unscaled time stands still while the window is
 * paused, and goes on after either a resume or a focus event.
 */
#include "Engine/Input/Input.h"
#include "Engine/Testing/TestSession.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(Session, LetsNoTimePassWhileTheWindowIsMinimized)
{
    TestSession game({.Clock = {.IsRealTime = true}}, "Empty");
    Engine& engine = game.GetSession().GetEngine();
    const auto runFrame = [&]
    {
        game.GetSession().RunFrame();
        return engine.GetClock().Now(TimeBase::Unscaled);
    };
    // Not every desktop tells when a window comes back, but all give it the focus.
    for (const InputEvent& comeBack :
         {InputEvent{PauseChange{.IsPaused = false}}, InputEvent{FocusChange{.HasFocus = true}}})
    {
        engine.Get<Input>().Post(PauseChange{.IsPaused = true});
        const double pausedAt = runFrame();
        EXPECT_EQ(runFrame(), pausedAt);
        engine.Get<Input>().Post(comeBack);
        // This frame takes in the event; only the frame after it has to show a later time.
        runFrame();
        EXPECT_GT(runFrame(), pausedAt);
    }
}
}
}
