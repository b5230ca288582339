#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(ExampleGameAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(ExampleGameAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
