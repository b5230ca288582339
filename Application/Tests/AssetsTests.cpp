/*
 * Compares the text from CheckAssets with an empty one, so a failure prints that text.
 */
#include "Engine/Testing/CheckAssets.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(ApplicationAssets, AllOfThemWork)
{
    EXPECT_EQ(CheckAssets(), "");
}
}
