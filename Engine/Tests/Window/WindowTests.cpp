/*
 * Opens a hidden window while `SDL_VIDEODRIVER` names a driver that does not exist, and checks its
 * size.
 */
#include "Engine/Window/Window.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(Window, OpensHiddenWhateverDriverTheEnvironmentNames)
{
    setenv("SDL_VIDEODRIVER", "none of them", 1);
    const Window window({.Size = {30, 20}, .IsHidden = true});
    unsetenv("SDL_VIDEODRIVER");
    EXPECT_EQ(window.Size(), Vector2Int(30, 20));
}
}
}
