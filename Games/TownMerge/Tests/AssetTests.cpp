/*
 * Runs the engine's checks of assets and pictures, whose text a failing test prints.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(TownMergeAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(TownMergeAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
