/*
 * Checks the levels from their data to whole runs. The first tests examine the shipped layouts and
 * the order in which they come. The next ones stage small levels and look at the track and the
 * walls that the game builds. The last two play every shipped level with the upgrades that the
 * levels before it can pay for, so a change to prices, rewards, layouts or the pace of the squad
 * can fail them.
 */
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
// The number of levels that come once, in a fixed order. This is also the first index after them.
constexpr int SequenceLength = 12;
// Must equal the size of `EndLevelPool`. Adding a level to the pool means changing this too.
constexpr int PoolSize = 8;

template <class T>
Asset<T> LoadNow(const std::string& key)
{
    const Asset<T> asset = Assets::Current().Load<T>(key);
    // Runs one frame after asking for the asset, so an `Engine` must exist before the call.
    Engine::Current().RunFrame();
    return asset;
}

// The power of a squad that has collected everybody and passed every level-up gate. If it does not shoot blocks, it
// misses the runners behind them.
int BestPower(const LevelLayout& layout, bool shootsBlocks = true)
{
    int power = 1;
    for (const auto& entry : layout.Segments)
    {
        const Node& segment = entry.Segment->GetNode();
        // An entry with health 0 counts as having no blocks in the way of its runners.
        const bool isInReach = shootsBlocks || entry.Health == 0;
        power += isInReach ? static_cast<int>(segment.GetAllBelow<RunnerCharacter>(Search::All).size()) : 0;
        // Doubling comes after the segment's runners are added: a power of 1 and four runners make
        // 5, then 10. Several gates in one segment still double once.
        power *= segment.GetBelow<LevelUpGate>(Search::All) ? 2 : 1;
    }
    return power;
}

TEST(DodorEvovuvLevels, EveryLayoutHasPowerToSpareAndTwoMonstersForEveryWall)
{
    Engine engine;
    const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
    const auto wall = LoadNow<FinalBlockMonster>("DodorEvovuv/FinalRun/Wall");
    ASSERT_EQ(std::ssize(config->LevelSequence), SequenceLength);
    ASSERT_EQ(std::ssize(config->EndLevelPool), PoolSize);
    for (const auto* list : {&config->LevelSequence, &config->EndLevelPool})
    {
        for (const AssetKey<LevelLayout>& key : *list)
        {
            SCOPED_TRACE(key.Key);
            const auto layout = LoadNow<LevelLayout>(key.Key);
            // Leaves a quarter to spare, rounded down: a best power of 10 allows 7.
            EXPECT_LE(layout->CharactersRequiredAtEnd, BestPower(*layout) * 3 / 4);
            // Some thousand levels on, the blocks of the endless pool outgrow every fire power that can be paid for.
            EXPECT_TRUE(list == &config->LevelSequence ||
                        layout->CharactersRequiredAtEnd <= BestPower(*layout, /*shootsBlocks=*/false));
            // Two candidates for each wall let neighbouring walls show different monsters, which
            // the test of the final run expects.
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
    // A copy, because the pool is emptied below and the loaded asset must stay whole.
    LevelConfig config = *LoadNow<LevelConfig>(LevelConfig::Key);
    EXPECT_EQ(config.LayoutOf(SequenceLength - 1).Key, "DodorEvovuv/Levels/12");
    std::set<std::string> seen;
    // Reaches far enough past the sequence for each level of the pool to turn up, as the count
    // below demands.
    for (int index = SequenceLength; index < 300; ++index)
    {
        seen.insert(config.LayoutOf(index).Key);
        EXPECT_NE(config.LayoutOf(index).Key, config.LayoutOf(index + 1).Key);
    }
    EXPECT_EQ(std::ssize(seen), PoolSize);

    config.EndLevelPool.clear();
    // Index 13 is one past a full round of 12, so it gives the second level.
    EXPECT_EQ(config.LayoutOf(SequenceLength + 1).Key, "DodorEvovuv/Levels/2") << "the sequence begins again";
}

TEST(DodorEvovuvLevels, SegmentsLieEndToEndAndScaleTheirBlocksUnlessTheySayOtherwise)
{
    // The middle segment turns scaling off and keeps its 5. The first has no length and the next
    // block lies at 10, so 10 is the default; the third starts at 10 + 25 = 35. The crate of the
    // third has a range of its own, which wins over the entry's 50.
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
    // `ScaleWithDifficulty` makes 29 of the first block's 5 at level index 25. The last block draws its own health.
    EXPECT_EQ(blocks, (decltype(blocks){{0, "29"}, {10, "5"}, {35, "3"}}));
}

TEST(DodorEvovuvLevels, WallsAddUpToTheTotalInAscendingOrder)
{
    // The totals are small enough to check by hand, and the smallest still gives four walls. Equal
    // neighbours are allowed, so the order is ascending but not strictly.
    EXPECT_EQ(FinalRun::CalculateWalls(5), (std::vector{1, 1, 1, 2}));
    EXPECT_EQ(FinalRun::CalculateWalls(10), (std::vector{1, 1, 1, 2, 2, 3}));
    EXPECT_EQ(FinalRun::CalculateWalls(12), (std::vector{1, 1, 2, 2, 3, 3}));
}

TEST(DodorEvovuvLevels, TheFinalRunHasAtLeastFourWallsWithEverLargerAndChangingMonsters)
{
    // With no usable total, the four walls of the minimum must still appear, the last with 2
    // health, just as for a total of 5.
    constexpr int notSet = -1;
    constexpr float groundLength = 8;
    constexpr float growthPerWall = 0.12f;
    SquadTest game{OnlyLevel({.Length = 5, .WallsHealth = notSet})};
    const float start = FindNode("_runContainer")->Position().z;
    const std::vector<Block*> walls = FindAllInScenes<Block>(Search::Active);
    ASSERT_EQ(walls.size(), 4u);
    EXPECT_EQ(walls[3]->GetNode().Name(), "3 - Wall: 2hp");
    EXPECT_FLOAT_EQ(FindNode("_end")->Position().z - start, 4 * groundLength);
    std::string last;
    for (int i = 0; i < 4; ++i)
    {
        const Node& wall = walls[i]->GetNode();
        const Node& monsterRoot = *wall.FindBelow("_monsterRoot");
        // Each wall stands in the middle of its own piece of ground, at 4, 12, 20 and 28 from the
        // start.
        EXPECT_FLOAT_EQ(wall.Position().z - start, groundLength * (i + 0.5f));
        EXPECT_EQ(wall.FindBelow("Banner")->IsActive(), i == 3);
        // The scales are 1, 1.12, 1.24 and 1.36.
        EXPECT_FLOAT_EQ(monsterRoot.LocalScale().x, 1 + growthPerWall * i);
        // `exchange` returns the name from the wall before and stores this one. The first wall is
        // compared with an empty text, so it passes.
        EXPECT_NE(std::exchange(last, monsterRoot.Child(0).Name()), monsterRoot.Child(0).Name());
        EXPECT_LE(wall.FindBelow("Text")->Position().y, 3) << "no higher, however tall the monster is";
    }
}

TEST(DodorEvovuvLevels, AWinBlockTakesABossAndAWallThatSuitsNobodyStandsAlone)
{
    SquadTest game{OnlyLevel({.Things = {Thing("FinalRun/Wall", 0, 20, R"("Block": { "health": 1, "winBlock": true })"),
                                         Thing("FinalRun/Wall", 0, 30, R"("Block": { "health": 500 })")}})};
    const std::vector<Block*> walls = FindAllInScenes<Block>(Search::Active);
    // Relies on the two staged walls being found before those of the final run, in the order in
    // which they were listed.
    const Block &winBlock = *walls[0], &tooStrong = *walls[1];
    const std::string boss = winBlock.GetNode().FindBelow("_monsterRoot")->Child(0).Name();
    EXPECT_TRUE(boss == "IronKing" || boss == "Dragon") << boss;
    // No monster fits a health of 500, so the root stays empty, and the text needs a height that
    // does not depend on a monster.
    EXPECT_EQ(tooStrong.GetNode().FindBelow("_monsterRoot")->ChildCount(), 0);
    EXPECT_EQ(tooStrong.GetNode().FindBelow("Text")->Position(), Vector3(0, 3, 30 - 1))
        << "3 above the wall and 1 before it";

    game.Start();
    game.Advance(3.5);
    // With a health of 1, a single pellet that counted would show.
    EXPECT_EQ(winBlock.health, 1) << "walls are immune to pellets";
}

// The upgrades of a player who has won the first `levelCount` levels at the first try, without advertisements and
// without shooting a single block, and has always bought the cheaper upgrade.
Attributes UpgradesPaidBy(int levelCount)
{
    const auto prices = LoadNow<UpgradesDataConfig>("DodorEvovuv/Upgrades");
    const auto rewards = LoadNow<RewardsDataConfig>("DodorEvovuv/Rewards");
    const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
    // All coins are added up before any are spent. This buys the same as shopping after each
    // level, since the cheapest next upgrade does not depend on when it is bought.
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
        // The price is taken off first, and a negative rest means that this upgrade was not
        // affordable and is not counted. With 150 coins and prices of 100 and 120, the first is
        // bought and 50 remain. The loop ends only because prices are above zero.
        if ((coins -= std::min(power, rate)) < 0)
        {
            return bought;
        }
        // At equal prices, damage comes first.
        ++(power <= rate ? bought.DamageLevel : bought.FireRateLevel);
    }
}

// Plays each level of the list at the first index at which it comes.
void ExpectWinnable(std::vector<AssetKey<LevelLayout>> LevelConfig::* list)
{
    // Gathered in an engine of its own, which is gone before the first `SquadTest` starts the
    // game.
    std::vector<std::pair<int, Attributes>> levels;
    {
        Engine engine;
        const auto config = LoadNow<LevelConfig>(LevelConfig::Key);
        const std::size_t count = ((*config).*list).size();
        const bool isPool = list == &LevelConfig::EndLevelPool;
        std::set<std::string> seen;
        // Runs until as many different levels have come as the list holds, so no key may stand in
        // the list twice. The pool may need more than eight steps, as its levels can repeat before
        // all have been seen.
        for (int index = isPool ? SequenceLength : 0; seen.size() < count; ++index)
        {
            if (seen.insert(config->LayoutOf(index).Key).second)
            {
                // The index is also the number of levels won before this one, so level index 0 is
                // played without any earned upgrades.
                levels.emplace_back(index, UpgradesPaidBy(index));
            }
        }
    }
    for (const auto& [index, bought] : levels)
    {
        const std::string record =
            fmt::format(R"("LevelIndex": {}, "BaseAttributes": {{ "DamageLevel": {}, "FireRateLevel": {} }})", index,
                        bought.DamageLevel, bought.FireRateLevel);
        SquadTest game{RealLevels, record};
        game.Drive();
        // Taken when the driving ends, before the final run, to follow this one runner to the
        // stage.
        const Ref<RunnerCharacter> winner = game.SquadEngine().Squad().Middle();
        // A lost level ends the whole function, so the levels after it are not played.
        ASSERT_TRUE(game.AwaitResult()) << record;
        const Vector3 place = winner->GetNode().Position();
        game.Advance(0.5);
        EXPECT_EQ(winner->GetNode().Position(), place) << "he stands on the stage: " << record;
    }
}

TEST(DodorEvovuvSequence, EveryLevelIsWonAtAPersonsPaceWithWhatThoseBeforeItPay)
{
    ExpectWinnable(&LevelConfig::LevelSequence);
}

// The first of these comes at index 12, so each is played with the earnings of at least the whole
// sequence.
TEST(DodorEvovuvPool, EveryLevelIsWonAtAPersonsPaceWithWhatThoseBeforeItPay)
{
    ExpectWinnable(&LevelConfig::EndLevelPool);
}
}
}
