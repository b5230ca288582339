/*
 * Runs the engine's checks of assets and pictures and compares their reports with the expected
 * text.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta::Legacy
{
TEST(LegacyAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(LegacyPictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
