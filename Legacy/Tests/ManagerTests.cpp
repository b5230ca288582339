/*
 * Checks the manager that keeps gems and companions while scenes change. The fixture adds it to an
 * empty scene, as `Game.Restart` alone does not bring it back: a test that restarts has to call
 * `Start` before it uses the manager again. Files that a new game should find are written before
 * that restart.
 */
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

// Loads the empty scene once more, which ends whatever belongs to the current one and leaves what
// outlives a scene.
Task<> ChangeScene(CancellationToken token)
{
    co_await LoadSingle("Empty");
}

class ManagerTest : public testing::Test
{
protected:
    ManagerTest() { Start(); }

    // Adds a manager, as the start of a scene does.
    void Start()
    {
        // The loading is only started here, and `GetManager` dereferences the instance unchecked,
        // so time has to pass before it is used.
        AddManager({}).Forget();
        Game.Advance(0.1);
    }

    Manager& GetManager() { return *Manager::Instance(); }

    GameTest Game{"Empty"};
};

TEST_F(ManagerTest, GemsFlyToTheCounterOneByOneAndASaveHoldsThemAll)
{
    constexpr double delay = 0.5;
    GetManager().AddGemsAnimated(3, delay);
    // Saves while no gem has reached the counter. The file must hold all three, or a game that
    // ends during the flight would lose them.
    GetManager().SaveGameData();
    EXPECT_EQ(Game.Record<GameData>("GameData.json").gems, 3);

    // After the delay, the gems start 0.2 seconds apart, and each flies for 0.6 seconds.
    const struct
    {
        double Seconds;
        int Gems;
    } steps[] = {{1.05, 0}, {0.1, 1}, {0.2, 2}, {0.2, 3}, {1, 3}};
    // The gems arrive 1.1, 1.3 and 1.5 seconds after the start. The steps look at 1.05, 1.15, 1.35
    // and 1.55, shortly before the first and after each arrival, and once more later to see that
    // none is added.
    for (const auto& step : steps)
    {
        Game.Advance(step.Seconds);
        EXPECT_EQ(GetManager().Gems().Get(), step.Gems);
    }
    EXPECT_EQ(Game.TextOf("Gems/Amount"), "3");

    Game.Restart();
    Start();
    EXPECT_EQ(GetManager().Gems().Get(), 3);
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
    // `Start` has already used 0.1 s, so this looks at 0.95 s, just before the first companion is
    // due. The next checks fall at 1.05 and 1.65 s.
    Game.Advance(0.85);
    EXPECT_EQ(pets(), 0u) << "the first one comes a second after the start";
    Game.Advance(0.1);
    EXPECT_EQ(pets(), 1u);
    Game.Advance(0.6);
    EXPECT_EQ(pets(), 2u);

    ChangeScene({}).Forget();
    Game.Advance(0.1);
    EXPECT_EQ(pets(), 0u);
    // The former player went with his scene, and the companions need a new one to come to.
    Node::Create("Player").Add<PlayerController>();
    Game.Advance(1.7);
    EXPECT_EQ(pets(), 2u);
    GetManager().SaveGameData();
    EXPECT_EQ(Game.Record<GameData>("GameData.json").companions.size(), 3u) << "the one without an asset is kept too";
}

// A refused payment takes nothing, not even the 9 gems that are there. With the 100 from the offer
// there are 109, and paying exactly all of them is allowed.
TEST_F(ManagerTest, WhoHasTooFewGemsIsOfferedMore)
{
    GetManager().AddGems(9);
    EXPECT_FALSE(GetManager().SubtractGems(10));
    EXPECT_EQ(GetManager().Gems().Get(), 9);
    Game.Tap("Manager/_getGemsButton"); // gives 100
    EXPECT_TRUE(GetManager().SubtractGems(109));
    EXPECT_EQ(GetManager().Gems().Get(), 0);

    EXPECT_FALSE(GetManager().SubtractGems(10));
    Game.AwaitShown("Manager/_getGemsButton");
    ChangeScene({}).Forget();
    Game.Advance(0.5);
    EXPECT_FALSE(Game.IsShown("Manager/_getGemsButton")) << "what he wanted stayed in the last scene";
}

TEST_F(ManagerTest, ADamagedFileIsKeptAndBegunAnew)
{
    // The closing brace is missing, so the text cannot be read and the count begins at 0. Saving
    // the new game must leave the kept copy as it is.
    const std::string damaged = "{\"gems\": 12";
    Game.GetEngine().GetFiles().Write("GameData.json", damaged);
    Game.ExpectError("GameData.json is kept as");
    Game.Restart();
    Start();
    EXPECT_EQ(GetManager().Gems().Get(), 0);
    GetManager().SaveGameData();
    EXPECT_EQ(Game.SavedFiles().at("GameData.json.bad"), damaged);
}

TEST_F(ManagerTest, TheFirstOneStaysThroughChangesOfSceneAndAnotherGoesWithAllItHas)
{
    const Ref<Manager> first = GetManager();
    first->AddGems(5);
    ChangeScene({}).Forget();
    Game.Advance(0.1);
    // Adds a second manager, which has to give way to the one that came through the change of
    // scene.
    Start();
    EXPECT_EQ(Manager::Instance(), first.Get());
    EXPECT_EQ(FindAllInScenes<Manager>(Search::All).size(), 1u);
}
}
}
