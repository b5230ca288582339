/*
 * Checks the game's content and how its level code copes with bad data. Some tests start the real
 * game, wait for a level and then ask its LevelEngine for levels by index, which the helpers
 * inspect for crews, supplies and a clear way home. Others complete a level at once to read the
 * victory text, or add small broken templates and expect a fallback and a single log entry.
 */
#include "Application/Testing/GameService.h"
#include "Engine/Content/Loading.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelController.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelEngine.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Resource/CharacterResourceBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"
#include "Games/RiviRuzozu/Tests/LagoonTest.h"

#include <algorithm>
#include <gmock/gmock.h>
#include <set>

namespace Corvalenta::RiviRuzozu
{
namespace
{
// The first levels are listed in the order of play. All further ones are drawn from the pool.
constexpr int ListedLevels = 10;
// Raise this when the pool grows, or the loop over the levels won't reach the new ones.
constexpr int PoolLevels = 8;

// Everybody and each cannon must have a piece to themselves.
void ExpectSound(const RaftPreset& preset)
{
    // The set merges equal indexes, so a piece used twice makes it smaller than both lists
    // together: cannons 0 and 4 with people on 4 and 5 give 3 pieces, not 4.
    std::set<int> used{preset.CannonIndexes.begin(), preset.CannonIndexes.end()};
    used.insert(preset.CharacterIndexes.begin(), preset.CharacterIndexes.end());
    EXPECT_EQ(used.size(), preset.CannonIndexes.size() + preset.CharacterIndexes.size());
    EXPECT_THAT(used, testing::Each(testing::AllOf(testing::Ge(0), testing::Lt(preset.Size))));
}

void ExpectNoDeadEnd(const LevelBehaviour& level)
{
    const Node& root = level.GetNode();
    ExpectSound(root.GetBelow<PlayerSpawnPoint>(Search::All)->Preset());
    int crews = 0;
    for (const EnemySpawner* const enemy : root.GetAllBelow<EnemySpawner>(Search::All))
    {
        ExpectSound(enemy->Preset());
        crews += static_cast<int>(enemy->Preset().CharacterIndexes.size());
    }
    // Enemies with crews of 2, 2 and 1 allow a goal of at most 5.
    EXPECT_GE(crews, level.CharacterDeliveryGoal) << "only the enemies' crews can be rescued";

    std::set<ResourceType> stocked;
    for (const ResourceSpawnerArea* const area : root.GetAllBelow<ResourceSpawnerArea>(Search::All))
    {
        EXPECT_GT(area->InitialSpawnAmount(), 0);
        stocked.insert(area->GetResourceType());
    }
    // The set is sorted by the enum's values, so the order here must follow them. It also fails if
    // an area stocks a third type.
    EXPECT_THAT(stocked, testing::ElementsAre(ResourceType::Wood, ResourceType::Metal));
}

// The arrow that leads home points straight there. No rock may lie on that line from where the pirates' crews swim.
void ExpectFreeWayHome(const LevelBehaviour& level)
{
    constexpr float halfOfRaft = 2.5f;
    const Node& root = level.GetNode();
    const Vector2 home = ToSea(root.GetBelow<HomeIsland>(Search::All)->GetNode().Position());
    for (const NoSwimZone* const shore : root.GetAllBelow<NoSwimZone>(Search::All))
    {
        const Vector2 place = ToSea(shore->GetNode().Position());
        const float radius = shore->GetNode().FindBelow("Solid")->Get<CapsuleCollider>()->Shape().Radius;
        for (const EnemySpawner* const enemy : root.GetAllBelow<EnemySpawner>(Search::All))
        {
            const Vector2 way = enemy->Position() - home;
            // Finds the point of the way that is nearest to the rock, as a share from 0 at home to
            // 1 at the enemy. With home at (0, 0), an enemy at (0, 20) and a rock at (3, 5), the
            // share is 100 / 400 = 0.25 and the point (0, 5). The rock is 3 away, so with a radius
            // of 1 it fails, as more than 3.5 is needed.
            const float share = std::clamp(glm::dot(place - home, way) / glm::dot(way, way), 0.0f, 1.0f);
            // A shore at home itself is exempt, because each way starts there and its distance
            // would be 0.
            EXPECT_TRUE(place == home || glm::distance(place, home + share * way) > radius + halfOfRaft)
                << shore->GetNode().Name() << " at " << place.x << " " << place.y;
        }
    }
}

// Needs a running game with an active engine, so the tests wait for a level before they call this.
const LevelEngine& Levels()
{
    return *FindInScenes<LevelEngine>(Search::Active);
}

std::string NameOfLevel(int index)
{
    // The cast turns -1 into the largest 32-bit number, which lies far beyond the list.
    return (*Levels().ChooseLevel(static_cast<std::uint32_t>(index)))->GetNode().Name();
}
}

TEST(RiviRuzozuAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RiviRuzozuPictures, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RiviRuzozuLevels, AllArePlayedAndNoneIsADeadEnd)
{
    GameTest game{"RiviRuzozu"};
    Skipper{game}.AwaitLevel();
    std::set<std::string> played;
    for (int index = 0; index < ListedLevels + PoolLevels; ++index)
    {
        SCOPED_TRACE(NameOfLevel(index));
        played.insert(NameOfLevel(index));
        ExpectNoDeadEnd(**Levels().ChooseLevel(index));
        ExpectFreeWayHome(**Levels().ChooseLevel(index));
    }
    EXPECT_EQ(played.size(), ListedLevels + PoolLevels) << "the first draws give each level of the pool once";
    EXPECT_EQ(NameOfLevel(ListedLevels - 1), "Level10");
    EXPECT_EQ(NameOfLevel(ListedLevels), "Pool5") << "the pool's first draw is the same for everybody";
    EXPECT_THAT(NameOfLevel(-1), testing::StartsWith("Pool")) << "a damaged record may hold such an index";
}

TEST(RiviRuzozuLevels, NewWatersAreAlwaysAheadAndThoseInTheListBringABiggerRaft)
{
    GameTest game{"RiviRuzozu"};
    Skipper{game}.AwaitLevel();
    // Goes far past the 18 levels checked above, so that repeated draws from the pool are covered
    // too.
    for (int index = 0; index < 100; ++index)
    {
        SCOPED_TRACE(index);
        const std::optional<NewWaters> next = Levels().FindNewWaters(index);
        // Stops the test here if there are none, since the next line reads the result.
        ASSERT_TRUE(next);
        EXPECT_TRUE(next->HasBiggerRaft || next->LevelIndex >= ListedLevels);
    }
}

TEST(RiviRuzozuLevels, LeadToNewWatersAndTheVictoryScreenNamesThem)
{
    // The index in the record counts from 0 and the text from 1. With index 3, level 4 is complete
    // and levels 5 to 7 still lie before Pirates' Cove, hence 3 more.
    const struct
    {
        const char* Record;
        const char* Prospect;
    } cases[] = {
        {"{}", "Level 1 complete!\n1 more level to Morning Bay\nand a bigger raft"},
        {R"({ "CurrentLevelIndex": 1 })", "Level 2 complete!\nNext stop: Morning Bay,\nwith a bigger raft!"},
        {R"({ "CurrentLevelIndex": 3 })", "Level 4 complete!\n3 more levels to Pirates' Cove\nand a bigger raft"},
        {R"({ "CurrentLevelIndex": 8 })", "Level 9 complete!\n2 more levels to Golden Reef"},
        {R"({ "CurrentLevelIndex": 10 })", "Level 11 complete!\nNext stop: Golden Reef!"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Record);
        GameTest game{"RiviRuzozu", {}, {{"riviruzozu.json", c.Record}}};
        Skipper{game}.AwaitLevel();
        // Wins at once, without playing, so that only the record decides the text.
        Application::GameService<LevelState>().Complete();
        game.AwaitShown(Skipper::Victory);
        EXPECT_EQ(game.TextOf("RiviRuzozuLevelCompletedUI/_prospectLabel"), c.Prospect);
    }
}

TEST(RiviRuzozuLevels, BordersStandOnTheEdgesOfTheSeaAndHoldARaft)
{
    LagoonTest game;
    EXPECT_EQ(FindNode("Border Top")->Position(), Vector3(0, 0, 0));
    EXPECT_EQ(FindNode("Border Bottom")->Position(), Vector3(0, 0, 60));
    EXPECT_EQ(FindNode("Border Left")->Position(), Vector3(-30, 0, 30));

    game.Put(*game.Raft(), {26, 55});
    // Steers diagonally to meet both borders in one go. The raft has 3.2 to cover on each axis
    // before it is stopped, and 4 seconds leave it time to get there.
    game.Steer(0.7, 0.7);
    game.Advance(4);
    EXPECT_LT(glm::distance(game.Raft()->Position(), Vector2(29.2, 58.2)), 0.2) << "its pieces touch both borders";
}

TEST(RiviRuzozuLevels, TellRewardsThatTheGameDoesNotPay)
{
    LagoonTest game;
    const auto& levels = Application::GameService<ILevelController>();
    EXPECT_EQ(levels.GetExperienceReward(), 20);
    EXPECT_EQ(levels.GetRewardsPerXLevel(), 0);
}

TEST(RiviRuzozuLevels, ARaftWithoutColoursKeepsItsOwnAndBallsWithoutSpeedGetOne)
{
    LagoonTest game{{.Assets = R"(, { "key": "Test/Raft", "template": { "base": "RiviRuzozu/Raft",
        "RaftBehaviour": { "characterMaterials": [] },
        "children": [ { "base": "RiviRuzozu/Cannon", "Cannon": { "enemyProjectileUnitsPerSecond": 0 } } ] } })"}};
    // The list of materials is empty, so no index can be valid and the raft must keep its own.
    constexpr int anyIndex = 7;
    // A second copy is needed to show that the message isn't logged again.
    for (int copy = 0; copy < 2; ++copy)
    {
        RaftBehaviour& raft = game.Finish(InstantiateAsync<RaftBehaviour>("Test/Raft").Run({}));
        raft.SetCharacterMaterialFromList(anyIndex);
        EXPECT_EQ(raft.CharacterMaterial(), game.Raft()->CharacterMaterial());
    }
    EXPECT_EQ(game.CountLogged("must be above 0"), 1) << "once for both copies";
}

TEST(RiviRuzozuLevels, SceneryWithoutSpacingComesToAnEnd)
{
    LagoonTest game{{.Assets = R"(, { "key": "Test/Reef", "template": {
        "LevelBehaviour": { "LevelArea": { "min": [0, 0], "size": [3, 3] } },
        "LagoonScenery": { "bands": [ { "Things": ["RiviRuzozu/Models/Coral"], "Spacing": 0 } ] } } })"}};
    // A step of 0 would never get across the area. With a step of 1, an area of 3 by 3 holds 9
    // things.
    EXPECT_EQ(game.Finish(InstantiateAsync<Node>("Test/Reef").Run({})).ChildCount(), 3 * 3)
        << "the spacing counts as 1";
    EXPECT_EQ(game.CountLogged("must be above 0"), 1);
}

TEST(RiviRuzozuLevels, WithoutAPoolTheListBeginsAnew)
{
    LagoonTest game{
        {.Assets = R"(, { "key": "Test/Levels", "template": { "LevelEngine": { "borderPrefab": "RiviRuzozu/Border",
        "levels": ["RiviRuzozu/Level2", "RiviRuzozu/Level3"] } } })"}};
    const LevelEngine& engine = game.Finish(InstantiateAsync<LevelEngine>("Test/Levels").Run({}));
    // The list has two levels, so index 5 wraps to 5 % 2 = 1, the second one.
    EXPECT_EQ((*engine.ChooseLevel(5))->GetNode().Name(), "Level3");
    EXPECT_EQ(game.CountLogged("no pool to draw from"), 1);
}
}
