#include "Engine/Json/Json.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"

#include <gtest/gtest.h>

namespace Corvalenta::RoziRuriz
{
TEST(RoziRurizAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RoziRurizAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RoziRurizAssets, LevelsThatCannotBePlayedAreRefused)
{
    RoziRurizLevels levels;
    levels.OpponentNames = {"Pip"};
    EXPECT_THROW(levels.Check(), JsonError);
    for (const char* row : {"Oos", "ros", "Orr"})
    {
        levels.Levels = {{.Name = row, .Rows = {row}}};
        EXPECT_THROW(levels.Check(), JsonError) << row;
    }
    levels.Levels = {{.Name = "Sound", .Rows = {"Ors"}}};
    EXPECT_NO_THROW(levels.Check());
}
}
