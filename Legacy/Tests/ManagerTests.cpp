#include "Engine/Content/Loading.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Body.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Manager/GameData.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Units/NPC.h"

namespace Corvalenta::Legacy
{
namespace
{
Task<> AddManager(CancellationToken token)
{
    co_await InstantiateAsync<Manager>("Legacy/Manager");
}

Task<> ChangeScene(CancellationToken token)
{
    co_await LoadSingle("Empty");
}

class ManagerTest : public testing::Test
{
protected:
    ManagerTest() { Start(); }

    void Start()
    {
        AddManager({}).Forget();
        Game.Advance(0.1);
    }

    Manager& Player() { return *Manager::Instance(); }

    GameTest Game{"Empty"};
};

TEST_F(ManagerTest, GemsFlyToTheCounterOneByOneAndASaveHoldsThemAll)
{
    Player().AddGemsAnimated(3, 0.5);
    Player().SaveGameData();
    EXPECT_EQ(Game.Record<GameData>("GameData.json").gems, 3);

    const struct
    {
        double Seconds;
        int Gems;
    } steps[] = {{1.05, 0}, {0.1, 1}, {0.2, 2}, {0.2, 3}, {1, 3}};
    for (const auto& step : steps)
    {
        Game.Advance(step.Seconds);
        EXPECT_EQ(Player().Gems().Get(), step.Gems);
    }
    EXPECT_EQ(Game.TextOf("Gems/Amount"), "3");

    Game.Restart();
    Start();
    EXPECT_EQ(Player().Gems().Get(), 3);
}

TEST_F(ManagerTest, GemsDoNotFlyOnForLongInTheNextScene)
{
    Player().AddGemsAnimated(50, 0);
    Game.Advance(1);
    ChangeScene({}).Forget();
    Game.Advance(0.8);
    EXPECT_EQ(Player().Gems().Get(), 50);
    Player().AddGemsAnimated(1);
    Game.Advance(0.8);
    EXPECT_EQ(Player().Gems().Get(), 51);
    Player().SaveGameData();
    EXPECT_EQ(Game.Record<GameData>("GameData.json").gems, 51);
}

TEST_F(ManagerTest, CompanionsComeToThePlayerInEveryScene)
{
    const auto pets = [] { return FindAllInScenes<NPC>(Search::Active).size(); };
    Game.GetEngine().GetFiles().Write("GameData.json",
                                      R"({"companions":["Legacy/Companions/Cat","Gone","Legacy/Companions/Dog"]})");
    Game.ExpectError("There is no asset 'Gone'.");
    Game.Restart();
    Start();
    Node::Create("Player").Add<PlayerController>();
    Game.Advance(0.85);
    EXPECT_EQ(pets(), 0u);
    Game.Advance(0.1);
    EXPECT_EQ(pets(), 1u);
    Game.Advance(0.6);
    EXPECT_EQ(pets(), 2u);

    ChangeScene({}).Forget();
    Game.Advance(0.1);
    EXPECT_EQ(pets(), 0u);
    Node::Create("Player").Add<PlayerController>();
    Game.Advance(1.7);
    EXPECT_EQ(pets(), 2u);
    Player().SaveGameData();
    EXPECT_EQ(Game.Record<GameData>("GameData.json").companions.size(), 3u);
}

TEST_F(ManagerTest, WhoHasTooFewGemsIsOfferedMore)
{
    Player().AddGems(9);
    EXPECT_FALSE(Player().SubtractGems(10));
    EXPECT_EQ(Player().Gems().Get(), 9);
    Game.Tap("Manager/_getGemsButton");
    EXPECT_TRUE(Player().SubtractGems(109));
    EXPECT_EQ(Player().Gems().Get(), 0);

    EXPECT_FALSE(Player().SubtractGems(10));
    Game.AwaitShown("Manager/_getGemsButton");
    ChangeScene({}).Forget();
    Game.Advance(0.5);
    EXPECT_FALSE(Game.IsShown("Manager/_getGemsButton")) << "what he wanted stayed in the last scene";
}

TEST_F(ManagerTest, ADamagedFileIsKeptAndBegunAnew)
{
    const std::string damaged = "{\"gems\": 12";
    Game.GetEngine().GetFiles().Write("GameData.json", damaged);
    Game.ExpectError("GameData.json is kept as");
    Game.Restart();
    Start();
    EXPECT_EQ(Player().Gems().Get(), 0);
    Player().SaveGameData();
    EXPECT_EQ(Game.SavedFiles().at("GameData.json.bad"), damaged);
}

TEST_F(ManagerTest, TheFirstOneStaysThroughChangesOfSceneAndAnotherGoesWithAllItHas)
{
    const Ref<Manager> first = Player();
    first->AddGems(5);
    ChangeScene({}).Forget();
    Game.Advance(0.1);
    Start();
    EXPECT_EQ(Manager::Instance(), first.Get());
    EXPECT_EQ(FindAllInScenes<Manager>(Search::All).size(), 1u);
}
}
}
