#include "Engine/Json/Json.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"

#include <gtest/gtest.h>
#include <utility>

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

TEST(RoziRurizAssets, RivalsAreAStepStrongerInEachRoundUntilThereAreNoStrongerOnes)
{
    RoziRurizLevels levels;
    levels.Rivals.resize(3);
    for (const auto& [round, index] : {std::pair(1, 1u), std::pair(2, 2u), std::pair(9, 2u)})
    {
        EXPECT_EQ(&levels.RivalIn({.Strength = 1}, round), &levels.Rivals[index]) << round;
    }
}

TEST(RoziRurizAssets, LevelsThatCannotBePlayedAreRefused)
{
    RoziRurizLevels levels;
    levels.OpponentNames = {"Pip"};
    levels.Rivals.resize(1);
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
