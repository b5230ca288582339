/*
 * Runs the engine's checks of assets and pictures; an empty result is a pass.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ZazerOrivuvAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ZazerOrivuvAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
