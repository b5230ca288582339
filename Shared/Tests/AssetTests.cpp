/*
 * Passes when the engine's asset check and picture check both return an empty report.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta::Shared
{
TEST(SharedAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(SharedAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
