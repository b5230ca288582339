/*
 * Runs the engine's checks of assets and pictures, and fails with whatever text they return.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta::RaraDuvavad
{
TEST(RaraDuvavadAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RaraDuvavadPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
