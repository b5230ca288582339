/*
 * Runs the engine's checks of assets and of pictures as two separate tests.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(GrowthEaterAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(GrowthEaterPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
