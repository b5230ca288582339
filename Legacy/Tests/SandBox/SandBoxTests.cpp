#include "Engine/Animation/Animator.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Object.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Ray.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Spot.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/BlockSimulation.h"
#include "Legacy/Scripts/SandBox/Construction.h"
#include "Legacy/Scripts/SandBox/Digger.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"
#include "Legacy/Scripts/SandBox/StorageArray.h"
#include "Legacy/Scripts/SandBox/Units.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <string>

namespace Corvalenta::Legacy::SandBox
{
namespace
{
// The yard without blocks and monsters, and a player who does not mine.
class Yard : public PrototypeTest
{
public:
    Yard() : PrototypeTest("SandBox")
    {
        Destroy(*FindNode("Monsters"));
        World.ClearGrid();
        Game.ToggleMining();
        Configure(Simulation, R"({"_delayBeforeNavMeshBuild": 1000})");
    }

    Ref<Block> Put(const std::string& kind, Vector3Int cell)
    {
        return World.AddBlock(World.GetBlockByName("Block " + kind), cell);
    }

    void Settle()
    {
        Simulation.Simulate(0).Forget();
        Await([this] { return !Simulation.IsBusy(); }, "all has settled");
    }

    std::string KindAt(Vector3Int cell) const
    {
        const Block* block = World.GetBlock(cell);
        return block ? block->Name().substr(6) : "";
    }

    // Nine stones around a cell of the floor, on which nothing slides.
    void PutFloor(Vector3Int middle)
    {
        for (const Vector3Int& cell : GetBlockSubCoordinates(middle - Vector3Int(1, 1, 0), {3, 3, 1}))
        {
            if (!World.GetBlock(cell))
            {
                Put("Stone", cell);
            }
        }
    }

    void Give(const std::string& kind, int amount)
    {
        for (int i = 0; i < amount; ++i)
        {
            Game.AddBlockToInventory("Block " + kind, {}, 1);
        }
        Advance(0.1);
    }

    static int Owned(const std::string& kind)
    {
        const InventoryButton* button = ItemInventoryMenu::Instance()->GetBlockInvetoryButton("Block " + kind);
        return button ? button->Amount() : 0;
    }

    static StorageArray& Storage(const char* name) { return *FindNode(name)->Get<StorageArray>(); }

    // Out of the bar, to the middle of the screen, where it is still held.
    void Carry(const std::string& kind)
    {
        Press("Bar/Button Block " + kind);
        GetEngine().Get<Input>().Post(FingerMove{GetEngine().Get<Input>().Fingers().at(0).Id, {540, 1000}});
        Advance(0.1);
    }

    GridManager& World = *GridManager::Instance();
    BlockSimulation& Simulation = World.Simulation();
    GameManager& Game = *GameManager::Instance();
};

constexpr Vector3Int CrystalPlace{7, 19, 0};

void PutAroundCrystal(const std::vector<Vector3Int>& wall)
{
    GridManager& world = *GridManager::Instance();
    for (const Vector3Int& cell : wall)
    {
        world.CreateBlock(world.GetBlockByName("Block Wood"), CrystalPlace + cell, false, false);
    }
}

// Gives the player all that the site still needs, and puts him there.
void Build(PrototypeTest& game, const Construction& site)
{
    for (const Ref<ConstructionRequirement>& required : site.Requirements())
    {
        for (int i = 0; i < required->Amount(); ++i)
        {
            GameManager::Instance()->AddBlockToInventory(required->BlockID(), {}, 1);
        }
    }
    game.PutHero(site.GetNode().Position());
    game.Await([&] { return site.IsComplete(); }, "the building stands");
}
}

TEST(SandBoxPlay, ThePlayThroughComesToItsEnd)
{
    GameTest game{"SandBox"};
    PlayThrough::Find("SandBox")->Play(game);
    EXPECT_EQ(GridManager::Instance()->CheckIfBlocksInSameCoordinates(), 0);
}

TEST(SandBoxPlay, OnlyAWallSavesTheCrystalFromTheMonsters)
{
    const auto survives = [](const std::vector<Vector3Int>& wall)
    {
        PrototypeTest game{"SandBox"};
        const Ref<Block> crystal = GridManager::Instance()->GetBlock(CrystalPlace);
        PutAroundCrystal(wall);
        const auto isGone = [&] { return !crystal || crystal->IsDead(); };
        game.Await([&] { return isGone() || !FindInScenes<NPC>(Search::Active); }, "the end of the fight", 240);
        return !isGone();
    };
    EXPECT_FALSE(survives({}));
    EXPECT_TRUE(survives(GetBlockSubCoordinates({-1, -1, 0}, {3, 3, 1})));
}

TEST(SandBoxPlay, EachYardHasAllThatItsBuildingsNeedAndLeadsToTheNext)
{
    PrototypeTest game{"SandBox"};
    for (const std::string yard : {"SandBox", "SandBox Second Yard", "SandBox Third Yard"})
    {
        SCOPED_TRACE(yard);
        ASSERT_EQ(Scene::Active().Name(), yard);
        std::map<std::string, int> left;
        for (const Ref<Block>& block : GridManager::Instance()->Blocks())
        {
            ++left[block->Name()];
        }
        Destroy(*FindNode("Monsters"));
        GameManager::Instance()->ToggleMining();
        for (const Ref<Construction> site : FindAllInScenes<Construction>(Search::Active))
        {
            for (const Ref<ConstructionRequirement>& required : site->Requirements())
            {
                const bool isBaked = required->BlockID() == "Block Brick";
                left[isBaked ? "Block Sand" : required->BlockID()] -= required->Amount() * (isBaked ? 2 : 1);
            }
            Build(game, *site);
        }
        EXPECT_GE(std::ranges::min(left | std::views::values), 0);
        game.Tap("Prototype/_nextButton");
        game.Advance(1); // until the question can have been read
        game.Tap("Prototype/_nextButton");
        game.Advance(0.5);
    }
    EXPECT_EQ(Scene::Active().Name(), "SandBox");
}

TEST(SandBoxGrid, BlocksLandOnTheLowestFreeLevel)
{
    Yard yard;
    EXPECT_EQ(GetBlockSubCoordinates({3, 4, 0}, {2, 1, 2}),
              (std::vector<Vector3Int>{{3, 4, 0}, {3, 4, 1}, {4, 4, 0}, {4, 4, 1}}));
    const Ref<Block> boulder = yard.Put("Boulder", {3, 3, 0});
    EXPECT_EQ(boulder->GetNode().Position(), Vector3(4, 1, 4));
    const Template<Block> wood = yard.World.GetBlockByName("Block Wood");
    EXPECT_FALSE(yard.World.CreateBlock(wood, {4, 4, 1}, false, false));
    EXPECT_EQ(yard.World.CreateBlock(wood, {4, 4, 0}, true, false)->Coordinates(), Vector3Int(4, 4, 2));
    EXPECT_EQ(yard.World.GetFreeVerticalPosition({4, 4, 0}, *wood, 30), Vector3Int(4, 4, 1));
    EXPECT_EQ(yard.TimesLogged("Overload!"), 1);
    EXPECT_EQ(yard.World.GetBlockByRay({4, 4, 2}), yard.World.GetTopmostBlock({4, 4, 0}));
    EXPECT_FALSE(yard.World.GetBlockWithMatchingCoodinatesByRay({4, 3, 1}));

    yard.World.ClearBlock({4, 4, 0});
    EXPECT_EQ(yard.World.GetTopmostBlock({4, 4, 0}), boulder.Get());
    yard.Simulation.Simulate(0).Forget();
    EXPECT_FALSE(yard.World.CreateBlock(wood, {9, 9, 0}, false, false));
}

TEST(SandBoxGrid, WhatLiesOnWhatDecidesHowItSettles)
{
    const struct
    {
        const char* Lower;
        const char* Upper;
        const char* ThenLower;
        const char* ThenUpper;
    } cases[] = {
        {"Sand", "Sand", "Sand", "Sand"},     {"Sand", "Water", "Soil", ""},      {"Water", "Sand", "Soil", ""},
        {"Water", "Stone", "Stone", "Water"}, {"Water", "Soil", "Soil", "Water"}, {"Water", "Wood", "Water", "Wood"},
    };
    Yard yard;
    for (const auto& c : cases)
    {
        SCOPED_TRACE(std::string(c.Upper) + " on " + c.Lower);
        yard.World.ClearGrid();
        yard.Put(c.Lower, {5, 15, 0});
        yard.PutFloor({5, 15, 0});
        yard.Put(c.Upper, {5, 15, 3});
        yard.Settle();
        yard.Advance(0.1);
        EXPECT_EQ(yard.KindAt({5, 15, 0}), c.ThenLower);
        EXPECT_EQ(yard.KindAt({5, 15, 1}), c.ThenUpper);
    }
}

TEST(SandBoxGrid, SandSlidesWaterFindsADropAndLargeBlocksRestOnAnyCell)
{
    Yard yard;
    yard.Put("Wood", {2, 15, 0});
    const Ref<Block> sand = yard.Put("Sand", {2, 15, 1});
    yard.Put("Water", {8, 15, 0});
    yard.PutFloor({8, 15, 0});
    const Ref<Block> water = yard.Put("Water", {8, 15, 1});
    yard.Put("Wood", {15, 15, 0});
    const Ref<Block> boulder = yard.Put("Boulder", {14, 14, 3});
    yard.Settle();
    yard.Advance(1);
    EXPECT_EQ(sand->Coordinates().z, 0);
    const Vector3Int way = glm::abs(water->Coordinates() - Vector3Int(8, 15, 0));
    EXPECT_EQ(Vector2Int(std::max(way.x, way.y), way.z), Vector2Int(2, 0));
    EXPECT_EQ(boulder->GetNode().Position(), Vector3(15, 2, 15));
}

TEST(SandBoxGrid, OnlyBlocksNearThePlayerFallWhereTheSceneSaysSo)
{
    Yard yard;
    yard.Configure(yard.Simulation, R"({"_simulateAroundPlayer": true})");
    const Ref<Block> inside = yard.Put("Wood", {12, 9, 2});
    const Ref<Block> outside = yard.Put("Wood", {12, 10, 2});
    yard.Settle();
    EXPECT_EQ(inside->Coordinates().z, 0);
    EXPECT_EQ(outside->Coordinates().z, 2);
}

TEST(SandBoxGrid, GrassGoesUnderACoverAndComesBackWhenThatIsCrushed)
{
    Yard yard;
    const Ref<Block> soil = yard.Put("Soil", {5, 15, 0});
    const Node& grass = *soil->GetNode().FindBelow("Green");
    yard.Settle();
    yard.Advance(0.1);
    EXPECT_TRUE(grass.IsActive());
    const Ref<Block> cover = yard.Put("Wood", {5, 15, 1});
    const Ref<Block> top = yard.Put("Soil", {5, 15, 2});
    yard.Settle();
    yard.Advance(2.1);
    EXPECT_FALSE(grass.IsActive());
    top->BlockGrassGrowth = false;
    yard.Simulation.CrushBlockBelow(top, cover).Forget();
    yard.Advance(1.5);
    EXPECT_FALSE(cover);
    EXPECT_TRUE(grass.IsActive());
}

TEST(SandBoxGrid, NothingMergesWithABlockThatWasMinedMeanwhile)
{
    Yard yard;
    const Ref<Block> sand = yard.Put("Sand", {5, 15, 0});
    const Ref<Block> water = yard.Put("Water", {5, 15, 1});
    yard.Simulation.Simulate(0).Forget();
    ASSERT_TRUE(sand->SetForRemoval);
    water->TakeDamage(1, nullptr, true);
    yard.Advance(0.4);
    EXPECT_FALSE(sand->SetForRemoval);
    yard.Advance(3);
    EXPECT_EQ(yard.KindAt({5, 15, 0}), "Sand");
    EXPECT_EQ(yard.Owned("Water"), 1);
}

TEST(SandBoxMining, BlowsHitTheNearestBlockThatCanBeMined)
{
    Yard yard;
    yard.PutHero({12.4f, 0, 4.6f});
    const Ref<Block> crystal = yard.Put("Crystal", {13, 4, 0}); // which the player must guard
    const float health = crystal->Health();
    const Ref<Block> boost = yard.Put("Boost", {12, 5, 0});
    const Ref<Block> wood = yard.Put("Wood", {11, 5, 0});
    yard.Game.ToggleMining();
    yard.Await([&] { return yard.Owned("Boost") == 1; }, "the boost is mined");
    EXPECT_EQ(wood->Health(), 3);
    EXPECT_EQ(Digger::Instance()->Speed(), 2);
    // Three blows, twice as fast.
    EXPECT_TRUE(yard.AdvanceUntil([&] { return yard.Owned("Wood") == 1; }, 1.2));
    yard.Advance(2);
    EXPECT_EQ(crystal->Health(), health);

    yard.Put("Boulder", {5, 15, 0})->TakeDamage(6, &yard.Hero(), true);
    yard.Advance(0.5);
    EXPECT_EQ(yard.Owned("Stone"), 8);
    EXPECT_EQ(yard.Game.BackPack()->ResourceCount(), 10);
}

TEST(SandBoxMining, ATouchedBlockIsMinedWhereverThePlayerFaces)
{
    Yard yard;
    yard.Game.ToggleMining();
    yard.PutHero({12.5f, 0, 4.6f});
    for (int mined = 1; mined <= 4; ++mined)
    {
        yard.Hero().SetRotation(FromEuler(0, 90.0f * static_cast<float>(mined), 0));
        yard.Put("Wood", {12, 5, 0});
        yard.Await([&] { return yard.Owned("Wood") == mined; }, "the wood is mined");
    }
}

TEST(SandBoxMining, ThePackClosesItsGapsAndThePaletteOnlyCountsUp)
{
    Yard yard;
    yard.Give("Wood", 1);
    yard.Give("Soil", 6);
    const auto& stack = yard.Game.BackPack()->Resources();
    const Vector3 first = stack[0]->Position();
    EXPECT_NEAR(stack[6]->Position().y - first.y, 0.26f, 1e-3f);

    ItemInventoryMenu& bar = *ItemInventoryMenu::Instance();
    bar.DecreaseAmount(*bar.GetBlockInvetoryButton("Block Wood"), true);
    EXPECT_LT(glm::distance(stack[0]->Position(), first), 1e-3f);
    EXPECT_EQ(stack.size(), 6u);
    EXPECT_EQ(yard.TextOf("Bar/Button Block Soil/_amountText"), "6");
    EXPECT_FALSE(yard.IsShown("Bar/Button Block Wood"));
    EXPECT_EQ(yard.TextOf("_scrollContent/Block Wood/_amountText"), "1");
    EXPECT_EQ(yard.TextOf("_scrollContent/Block Wood/_nameText"), "Wood");
}

TEST(SandBoxMining, TheKilnWaitsForTwoSandAndForRoomInItsOutput)
{
    Yard yard;
    StorageArray& input = yard.Storage("_inputStorage");
    StorageArray& output = yard.Storage("_outputStorage");
    yard.Configure(output, R"({"_maxResourceCount": 1})");
    yard.Give("Sand", 5);
    yard.PutHero({17.6f, 0, 4.5f});
    yard.Advance(6);
    EXPECT_EQ(input.ResourceCount(), 3);
    EXPECT_EQ(output.ResourceCount(), 1);
    yard.PutHero({22.6f, 0, 3.5f});
    yard.Advance(6);
    EXPECT_EQ(input.ResourceCount(), 1);
    EXPECT_EQ(yard.Owned("Brick"), 2);
}

TEST(SandBoxMining, ASiteIsBuiltOverSeveralVisitsAndEachMemberIsPaidOnce)
{
    Yard yard;
    const Construction& site = *FindNode("Hut")->Get<Construction>();
    yard.Put("Stone", {14, 4, 0}); // where the hut will stand
    yard.Give("Wood", 12);
    for (int visit = 0; visit < 8; ++visit)
    {
        yard.PutHero({15, 0, 2.8f});
        yard.PutHero({12, 0, 2.8f});
    }
    yard.PutHero({15, 0, 2.8f});
    EXPECT_TRUE(site.GetNode().FindBelow("_light")->IsActive());
    yard.Advance(2);
    yard.PutHero({12, 0, 2.8f});
    EXPECT_FALSE(site.GetNode().FindBelow("_light")->IsActive());
    yard.PutHero({15, 0, 2.8f});
    yard.Advance(2);
    EXPECT_EQ(yard.Owned("Wood"), 4);
    ASSERT_EQ(site.Requirements().size(), 1u);
    EXPECT_EQ(site.Requirements()[0]->Amount(), 4);
    EXPECT_NEAR(site.Requirements()[0]->GetNode().Position().x, 15, 1e-3f);

    yard.Give("Soil", 5);
    for (int visit = 0; visit < 3; ++visit)
    {
        yard.PutHero({12, 0, 2.8f});
        yard.PutHero({15, 0, 2.8f});
        yard.Advance(0.8);
    }
    EXPECT_EQ(yard.Owned("Soil"), 1);
    ASSERT_EQ(yard.World.Blocks().size(), 1u);
    EXPECT_EQ(yard.KindAt({15, 5, 2}), "Hut");
    EXPECT_EQ(yard.Owned("Stone"), 1);
}

TEST(SandBoxEditing, ACarriedBlockCannotBeMinedAndIsPlacedOnlyIfTheBarStillHasIt)
{
    Yard yard;
    yard.Game.ToggleMining();
    yard.Give("Sand", 1);
    yard.Carry("Sand");
    ASSERT_TRUE(yard.World.Editor().IsDragging());
    yard.Advance(3);
    EXPECT_EQ(yard.Owned("Sand"), 1);

    yard.PutHero({17.6f, 0, 4.5f});
    EXPECT_EQ(yard.Owned("Sand"), 0);
    yard.Lift();
    yard.Advance(0.1);
    EXPECT_FALSE(yard.World.Editor().IsDragging());
    EXPECT_TRUE(yard.World.Blocks().empty());
}

TEST(SandBoxEditing, ATapOnTheBarLeavesTheFingerOnTheJoystickAlone)
{
    Yard yard;
    yard.Give("Wood", 1);
    yard.Steer(0, 1);
    const Vector2 wood = UISystem::Find("Bar/Button Block Wood")->ScreenCenter();
    yard.GetEngine().Get<Input>().Post(FingerDown{5, wood});
    yard.Advance(0.1);
    yard.GetEngine().Get<Input>().Post(FingerUp{5, wood});
    yard.Advance(0.1);
    EXPECT_FALSE(yard.World.Editor().IsDragging());
}

TEST(SandBoxEditing, ABlockThatFindsNoRoomIsNotPaid)
{
    Yard yard;
    for (int z = 0; z <= GridManager::HighestClimb; ++z)
    {
        yard.Put("Wood", {10, 6, z});
    }
    yard.Give("Soil", 2);
    yard.Drag("Bar/Button Block Soil", Vector3(10.5f, 0, 6.5f));
    EXPECT_EQ(yard.Owned("Soil"), 2);
    yard.Put("Wood", {14, 7, 0});
    yard.Drag("Bar/Button Block Soil", Vector3(14.5f, 0, 7.5f));
    yard.Advance(0.1);
    EXPECT_EQ(yard.Owned("Soil"), 1);
    EXPECT_EQ(yard.KindAt({14, 7, 1}), "Soil");
    EXPECT_EQ(yard.Game.BackPack()->ResourceCount(), 1);
}

TEST(SandBoxEditing, ErasingSparesWhatIsBehindItsButtonAndCanBeChosenAgain)
{
    Yard yard;
    yard.Give("Wood", 1);
    yard.Tap(Spot::MiddleOfScreen());
    const Ray ray = Camera::Main()->ScreenToRay(UISystem::Find("Screen/Erase")->ScreenCenter());
    const Ref<Block> behind = yard.Put("Wood", yard.World.CellAt(ray.At(*Plane{{0, 0.5f, 0}}.Hit(ray))));
    yard.Tap("Screen/Erase");
    yard.Advance(1);
    EXPECT_TRUE(behind);
    yard.Tap("Bar/_toggleButton"); // the palette is behind the bar
    yard.Tap("_scrollContent/Block Wood");
    EXPECT_FALSE(yard.World.Editor().IsErasing());
    yard.Tap("Screen/Erase");
    EXPECT_TRUE(yard.World.Editor().IsErasing());
    yard.Tap("Screen/Build");
    EXPECT_FALSE(yard.World.Editor().IsErasing());
}

TEST(SandBoxEditing, MinimizingTheWindowErasesNothing)
{
    Yard yard;
    const Ref<Block> wood = yard.Put("Wood", {14, 7, 0});
    yard.Tap("Screen/Erase");
    Input& input = yard.GetEngine().Get<Input>();
    input.Post(FingerDown{0, Spot(wood->GetNode().Position()).Look().Pixel});
    yard.Advance(0.1);
    input.Post(PauseChange{true});
    yard.Advance(1);
    EXPECT_TRUE(wood);
    input.Post(PauseChange{false});
    yard.Tap(wood->GetNode().Position());
    yard.Advance(1);
    EXPECT_FALSE(wood);
}

TEST(SandBoxEditing, OneHintIsShownAtATime)
{
    Yard yard;
    yard.Tap("Screen/Erase");
    EXPECT_TRUE(yard.IsShown("Screen/_erasingHint"));
    EXPECT_FALSE(yard.IsShown("Screen/_openingHint"));
    yard.Tap("Screen/Build");
    EXPECT_FALSE(yard.IsShown("Screen/_erasingHint"));
    EXPECT_TRUE(yard.IsShown("Screen/_openingHint"));
    yard.Advance(10);
    yard.Tap("Screen/Erase");
    EXPECT_TRUE(yard.IsShown("Screen/_erasingHint"));
}

TEST(SandBoxEditing, ATurretWithoutProjectilesSkipsItsShot)
{
    Yard yard;
    for (int shot = 0; shot < 205; ++shot)
    {
        yard.The<Turret>().Shoot();
    }
    EXPECT_EQ(FindAllInScenes<Projectile>(Search::Active).size(), 200u);
}

TEST(SandBoxEditing, AUnitWithoutAGoalWandersToThePlayerAndTurretsSpareACompanion)
{
    Yard yard;
    yard.World.Surface()->Rebuild();
    const Asset<NPC> kind = Assets::Current().Load<NPC>("SandBox/Monster");
    yard.Advance(0.1);
    NPC& unit = Template<NPC>(kind).Instantiate(nullptr, {{12, 0, 17}});
    yard.Configure(unit, R"({"_type": "Companion"})");
    EXPECT_TRUE(
        yard.AdvanceUntil([&] { return glm::distance(unit.GetNode().Position(), yard.Hero().Position()) < 4.6f; }, 15));
    EXPECT_EQ(unit.Health(), unit.OriginalHealth());
}

TEST(SandBoxEditing, TheCursorStandsOnTopOfTheColumnAndAnIconIsABareModel)
{
    Yard yard;
    const Ref<Block> boulder = yard.Put("Boulder", {13, 6, 0});
    yard.Press(Vector3(13.5f, 0, 6.5f));
    yard.World.Editor().SetCursor();
    EXPECT_EQ(FindNode("Cursor")->Position(), Vector3(13.5f, 2.5f, 6.5f));
    yard.Lift();
    EXPECT_FALSE(FindNode("Cursor")->IsActive());

    const Node& icon = boulder->GetNode();
    boulder->TurnIntoIcon();
    EXPECT_TRUE(icon.Components().empty());
    EXPECT_EQ(icon.LocalScale(), Vector3(0.5f));
    EXPECT_FALSE(yard.World.GetBlock({13, 6, 0}));
}

TEST(SandBoxEditing, NobodyCrossesTheFenceNotEvenOverBlocks)
{
    Yard yard;
    yard.Put("Wood", {12, 1, 0});
    yard.Put("Wood", {12, 0, 0});
    yard.Put("Wood", {12, 0, 1});
    yard.PutHero({12.5f, 0, 3});
    yard.Steer(0, -1);
    yard.Advance(3);
    EXPECT_GT(yard.Hero().Position().y, 1.9f);
    EXPECT_GT(yard.Hero().Position().z, 0);

    // The player's finger reaches over the fence.
    const Ref<Block> block = yard.Put("Wood", {14, 0, 0});
    yard.Steer(0, 0);
    yard.Tap("Screen/Erase");
    yard.Tap(Vector3(14.5f, 1, 0.5f));
    yard.Await([&] { return !block; }, "the block is erased");
}

TEST(SandBoxMoves, WhoStopsOnTheEdgeOfABlockStandsStill)
{
    Yard yard;
    yard.Put("Wood", {12, 5, 0});
    for (const float beyond : {0.06f, 0.14f, 0.22f})
    {
        SCOPED_TRACE(beyond);
        yard.PutHero({12.5f, 1, 5 - beyond});
        yard.Advance(0.3);
        const Vector3 place = yard.Hero().Position();
        EXPECT_GT(place.y, 0.9f);
        EXPECT_FALSE(yard.AdvanceUntil([&] { return glm::distance(yard.Hero().Position(), place) > 0.005f; }, 3));
    }
}

// As when the upper one of two blocks has been mined.
TEST(SandBoxMoves, ABlockIsClimbedAlsoByWhoStandsRightBeforeIt)
{
    Yard yard;
    yard.PutHero({12.5f, 0, 4.7f});
    yard.Put("Wood", {12, 5, 0});
    yard.Steer(0, 1);
    yard.Advance(0.2);
    EXPECT_GT(yard.Hero().Position().y, 0.9f);
}

TEST(SandBoxMoves, NoMonsterGlidesThroughABrokenWall)
{
    PrototypeTest game{"SandBox"};
    PutAroundCrystal(GetBlockSubCoordinates({-1, -1, 0}, {3, 3, 1}));
    const auto glides = [](const NPC* unit)
    {
        return glm::length(unit->Get<NavigationAgent>()->Velocity()) > 0.5f &&
               unit->GetNode().FindBelow("Model")->Get<Animator>()->State() == "Idle";
    };
    int frames = 0;
    const auto isOver = [&]
    {
        const auto monsters = FindAllInScenes<NPC>(Search::Active);
        frames += std::ranges::any_of(monsters, glides) ? 1 : 0;
        return monsters.empty();
    };
    game.Await(isOver, "the end of the fight", 240);
    EXPECT_LT(frames, 10);
}

TEST(SandBoxEditing, AFallEndsWhereThePlayerLastStood)
{
    Yard yard;
    yard.Advance(1);
    yard.PutHero({60, 0, 4});
    yard.Advance(1.2);
    EXPECT_LT(glm::distance(yard.Hero().Position(), Vector3(12, 0, 4)), 0.2f);
}
}
