/*
 * Runs the engine's shared checks of assets and pictures as two tests of this game.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta::ZuzadAdide
{
TEST(ZuzadAdideContent, AllAssetsWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ZuzadAdideContent, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
