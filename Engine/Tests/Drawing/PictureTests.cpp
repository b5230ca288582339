/*
 * Runs `CheckPictures` and shows the text it returns as the failure unless that is empty.
 */
#include "Engine/Testing/CheckPictures.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(Pictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}
}
