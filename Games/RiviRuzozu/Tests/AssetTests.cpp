#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

using namespace Corvalenta;

TEST(RiviRuzozuAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RiviRuzozuPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
