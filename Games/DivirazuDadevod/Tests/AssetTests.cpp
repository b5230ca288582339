/*
 * Both tests hand the work to a shared engine check and compare the text it returns.
 */
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta::DivirazuDadevod
{
TEST(DivirazuDadevodAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(DivirazuDadevodAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
