#include "Engine/Content/Assets.h"
#include "Engine/Testing/GameTest.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Tests/ColossusTest.h"

#include <gtest/gtest.h>

namespace Corvalenta::DedozIvozir
{
TEST(DedozIvozirLevels, TheHandMadeOnesAndTheFirstGeneratedOnesCanBeWon)
{
    ColossusTest game{"", R"({"Level": 4})"};
    for (int level = 5; level <= 15; ++level)
    {
        game.WinLevel();
        ASSERT_EQ(game.SavedRecord().Level, level);
    }
}

TEST(DedozIvozirChunks, FitTogetherForHundredsOfLevels)
{
    GameTest game;
    const auto config = Assets::Current().Load<DedozIvozirConfig>("DedozIvozirConfig");
    game.Advance(0.1);
    for (int level = 12; level < 500; ++level)
    {
        // One that does not fit logs an error.
        EXPECT_GE(config->GetGeneratedChunkVisuals(level, config->GetLevelConfig(level)).size(), 5u);
    }
}
}
