#include "Engine/Content/Assets.h"
#include "Engine/Testing/GameTest.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Tests/ColossusTest.h"

#include <gtest/gtest.h>

#include <vector>

namespace Corvalenta::DedozIvozir
{
TEST(DedozIvozirLevels, EachOneAndEachChunkCanBeWonWithoutRage)
{
    // The levels before the fifth hold nothing deadly. The fourth is only here because it is loaded before rage can be
    // switched off.
    ColossusTest game{"", R"({"Level": 3})"};
    const auto config = Assets::Current().Load<DedozIvozirConfig>("DedozIvozirConfig");
    game.Advance(0.1);
    auto unseen = config->ChunkPrefabs;
    for (const auto& levels : {config->LevelConfigs, config->GeneratedLevelConfigs})
    {
        for (const auto& level : levels)
        {
            const_cast<DedozIvozirLevelConfig&>(*level).MaxRageScore = 1000; // more figures than any road has
        }
    }
    game.WinLevel();
    const int rages = game.CountReports("gr_enter_rage_mode");
    for (int level = 4; !unseen.empty(); ++level)
    {
        for (const auto& chunk : config->GetGeneratedChunkVisuals(level, config->GetLevelConfig(level)))
        {
            std::erase(unseen, chunk);
        }
        game.WinLevel();
        ASSERT_EQ(game.SavedRecord().Level, level + 1);
    }
    EXPECT_EQ(game.CountReports("gr_enter_rage_mode"), rages);
}

TEST(DedozIvozirChunks, FitTogetherForHundredsOfLevels)
{
    GameTest game;
    const auto config = Assets::Current().Load<DedozIvozirConfig>("DedozIvozirConfig");
    game.Advance(0.1);
    for (int level = static_cast<int>(config->LevelConfigs.size()); level < 500; ++level)
    {
        // The shortest road has a start, three middle chunks and an end. A chunk that does not fit logs an error.
        EXPECT_GE(config->GetGeneratedChunkVisuals(level, config->GetLevelConfig(level)).size(), 5u);
    }
    // One of the longest roads, which the benchmark imitates.
    EXPECT_EQ(config->GetGeneratedChunkVisuals(23, config->GetLevelConfig(23)).size(), 7u);
}
}
