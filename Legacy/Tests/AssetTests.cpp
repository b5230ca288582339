#include "Engine/Testing/CheckAssets.h"

#include <gtest/gtest.h>

namespace Corvalenta::Legacy
{
TEST(LegacyAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}
}
