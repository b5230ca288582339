#include "Engine/Content/Assets.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Testing/FindNode.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalBlockMonster.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Levels/Gates.h"
#include "Games/DodorEvovuv/Scripts/Levels/LevelController.h"
#include "Games/DodorEvovuv/Tests/SquadTest.h"

#include <algorithm>
#include <set>

namespace Corvalenta::DodorEvovuv
{
namespace
{
template <class T>
Asset<T> LoadNow(const std::string& key)
{
    const Asset<T> asset = Assets::Current().Load<T>(key);
    Engine::Current().RunFrame();
    return asset;
}

int BestPower(const LevelLayout& layout, bool shootsBlocks = true)
{
    int power = 1;
    for (const auto& entry : layout.Segments)
    {
        const Node& segment = entry.Segment->GetNode();
        const bool isInReach = shootsBlocks || entry.Health == 0;
        power += isInReach ? static_cast<int>(segment.GetAllBelow<RunnerCharacter>(Search::All).size()) : 0;
        power *= segment.GetBelow<LevelUpGate>(Search::All) ? 2 : 1;
    }
    return power;
}

TEST(DodorEvovuvLevels, EveryLayoutHasPowerToSpareAndTwoMonstersForEveryWall)
{
    Engine engine;
    const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
    const auto wall = LoadNow<FinalBlockMonster>("DodorEvovuv/FinalRun/Wall");
    ASSERT_EQ(std::pair(config->LevelSequence.size(), config->EndLevelPool.size()), std::pair(12uz, 8uz));
    for (const auto* list : {&config->LevelSequence, &config->EndLevelPool})
    {
        for (const AssetKey<LevelLayout>& key : *list)
        {
            SCOPED_TRACE(key.Key);
            const auto layout = LoadNow<LevelLayout>(key.Key);
            EXPECT_LE(layout->CharactersRequiredAtEnd * 4, BestPower(*layout) * 3);
            // Some thousand levels on, the blocks of the endless pool outgrow every fire power that can be paid for.
            EXPECT_TRUE(list == &config->LevelSequence || layout->CharactersRequiredAtEnd <= BestPower(*layout, false));
            for (const int health : FinalRun::CalculateWalls(layout->CharactersRequiredAtEnd))
            {
                EXPECT_GE(
                    std::ranges::count_if(wall->Monsters(), [health](const auto& one) { return one.Fits(health); }), 2);
            }
        }
    }
}

TEST(DodorEvovuvLevels, PastTheSequenceTheyComeFromThePoolAndNeverTwiceInARow)
{
    Engine engine;
    LevelConfig config = *LoadNow<LevelConfig>(LevelConfig::Key);
    EXPECT_EQ(config.LayoutOf(11).Key, "DodorEvovuv/Levels/12");
    std::set<std::string> seen;
    for (int index = 12; index < 300; ++index)
    {
        seen.insert(config.LayoutOf(index).Key);
        EXPECT_NE(config.LayoutOf(index).Key, config.LayoutOf(index + 1).Key);
    }
    EXPECT_EQ(seen.size(), 8u);

    config.EndLevelPool.clear();
    EXPECT_EQ(config.LayoutOf(13).Key, "DodorEvovuv/Levels/2");
}

TEST(DodorEvovuvLevels, SegmentsLieEndToEndAndScaleTheirBlocksUnlessTheySayOtherwise)
{
    const std::string assets =
        fmt::format(R"([
        {{ "key": "DodorEvovuv/LevelsConfig", "LevelConfig": {{ "EndLevelPool": ["Test/Three"] }} }},
        {{ "key": "Test/Three", "LevelLayout": {{ "UseDifficulty": true, "Segments": [ {{ "Segment": "Test/Scaled", "Health": 5 }},
            {{ "Segment": "Test/Plain", "Health": 5 }}, {{ "Segment": "Test/Drawn", "Health": 50 }} ] }} }},
        {{ "key": "Test/Scaled", "template": {{ "LevelSegment": {{}}, "children": [{0}] }} }},
        {{ "key": "Test/Plain", "template": {{ "LevelSegment": {{ "length": 25, "useDifficultyOverride": false }}, "children": [{0}] }} }},
        {{ "key": "Test/Drawn", "template": {{ "LevelSegment": {{}}, "children": [{1}] }} }} ])",
                    Thing("Blocks/Crate", 2, 0), Thing("Blocks/Crate", 2, 0, R"("Block": { "randomHealth": [3, 4] })"));
    SquadTest game{assets, R"("LevelIndex": 25)"};
    std::vector<std::pair<float, std::string>> blocks;
    for (const Block* block : FindNode("Level: Three")->GetAllBelow<Block>(Search::Active))
    {
        blocks.emplace_back(block->GetNode().Position().z, block->healthText->Text());
    }
    EXPECT_EQ(blocks, (decltype(blocks){{0, "29"}, {10, "5"}, {35, "3"}}));
}

TEST(DodorEvovuvLevels, WallsAddUpToTheTotalInAscendingOrder)
{
    EXPECT_EQ(FinalRun::CalculateWalls(5), (std::vector{1, 1, 1, 2}));
    EXPECT_EQ(FinalRun::CalculateWalls(10), (std::vector{1, 1, 1, 2, 2, 3}));
    EXPECT_EQ(FinalRun::CalculateWalls(12), (std::vector{1, 1, 2, 2, 3, 3}));
}

TEST(DodorEvovuvLevels, TheFinalRunHasAtLeastFourWallsWithEverLargerAndChangingMonsters)
{
    SquadTest game{OnlyLevel({}, 5, 1, -1)};
    const float start = FindNode("_runContainer")->Position().z;
    const std::vector<Block*> walls = FindAllInScenes<Block>(Search::Active);
    ASSERT_EQ(walls.size(), 4u);
    EXPECT_EQ(walls[3]->GetNode().Name(), "3 - Wall: 2hp");
    EXPECT_FLOAT_EQ(FindNode("_end")->Position().z - start, 32);
    std::string last;
    for (int i = 0; i < 4; ++i)
    {
        const Node& wall = walls[i]->GetNode();
        const Node& monsterRoot = *wall.FindBelow("_monsterRoot");
        EXPECT_FLOAT_EQ(wall.Position().z - start, 8.0f * i + 4);
        EXPECT_EQ(wall.FindBelow("Banner")->IsActive(), i == 3);
        EXPECT_FLOAT_EQ(monsterRoot.LocalScale().x, 1 + 0.12f * i);
        EXPECT_NE(std::exchange(last, monsterRoot.Child(0).Name()), monsterRoot.Child(0).Name());
        EXPECT_LE(wall.FindBelow("Text")->Position().y, 3);
    }
}

TEST(DodorEvovuvLevels, AWinBlockTakesABossAndAWallThatSuitsNobodyStandsAlone)
{
    SquadTest game{OnlyLevel({Thing("FinalRun/Wall", 0, 20, R"("Block": { "health": 1, "winBlock": true })"),
                              Thing("FinalRun/Wall", 0, 30, R"("Block": { "health": 500 })")})};
    const std::vector<Block*> walls = FindAllInScenes<Block>(Search::Active);
    const std::string boss = walls[0]->GetNode().FindBelow("_monsterRoot")->Child(0).Name();
    EXPECT_TRUE(boss == "IronKing" || boss == "Dragon") << boss;
    EXPECT_EQ(walls[1]->GetNode().FindBelow("_monsterRoot")->ChildCount(), 0);
    EXPECT_EQ(walls[1]->GetNode().FindBelow("Text")->Position(), Vector3(0, 3, 29));

    game.Start();
    game.Advance(3.5);
    EXPECT_EQ(walls[0]->health, 1) << "walls are immune to pellets";
}

// One who has won every level at the first try, without advertisements and without shooting a single block, and has
// always bought the cheaper upgrade.
Attributes UpgradesPaidBy(int levelCount)
{
    const auto prices = LoadNow<UpgradesDataConfig>("DodorEvovuv/Upgrades");
    const auto rewards = LoadNow<RewardsDataConfig>("DodorEvovuv/Rewards");
    const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
    int coins = 0;
    for (int index = 0; index < levelCount; ++index)
    {
        const int walls = LoadNow<LevelLayout>(config->LayoutOf(index).Key)->CharactersRequiredAtEnd;
        coins += rewards->CalculateRewardForLevel(index) + walls * rewards->EndOfRunEnemyMultiplier;
    }
    for (Attributes bought;;)
    {
        const int power = prices->CalculateCostForDamageUpgrade(bought.DamageLevel);
        const int rate = prices->CalculateCostForFireRateUpgrade(bought.FireRateLevel);
        if ((coins -= std::min(power, rate)) < 0)
        {
            return bought;
        }
        ++(power <= rate ? bought.DamageLevel : bought.FireRateLevel);
    }
}

// Plays each level of the pool, or else of the sequence, at the first index at which it comes.
void ExpectWinnable(bool isPool)
{
    std::vector<std::pair<int, Attributes>> levels;
    {
        Engine engine;
        const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
        std::set<std::string> seen;
        for (int index = isPool ? 12 : 0; seen.size() < (isPool ? config->EndLevelPool : config->LevelSequence).size();
             ++index)
        {
            if (seen.insert(config->LayoutOf(index).Key).second)
            {
                levels.emplace_back(index, UpgradesPaidBy(index));
            }
        }
    }
    for (const auto& [index, bought] : levels)
    {
        const std::string record =
            fmt::format(R"("LevelIndex": {}, "BaseAttributes": {{ "DamageLevel": {}, "FireRateLevel": {} }})", index,
                        bought.DamageLevel, bought.FireRateLevel);
        SquadTest game{"", record};
        game.Drive();
        const Ref<RunnerCharacter> winner = game.SquadEngine().Squad().Middle();
        ASSERT_TRUE(game.AwaitResult()) << record;
        const Vector3 place = winner->GetNode().Position();
        game.Advance(0.5);
        EXPECT_EQ(winner->GetNode().Position(), place) << "he stands on the stage: " << record;
    }
}

TEST(DodorEvovuvSequence, EveryLevelIsWonAtAPersonsPaceWithWhatThoseBeforeItPay)
{
    ExpectWinnable(false);
}

TEST(DodorEvovuvPool, EveryLevelIsWonAtAPersonsPaceWithWhatThoseBeforeItPay)
{
    ExpectWinnable(true);
}
}
}
