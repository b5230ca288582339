/*
 * Checks the sandbox by running its real scenes and then reading the grid, the inventory and the
 * nodes. Most tests work in a cleared yard, with the monsters gone, mining off and the navigation
 * rebuild put off, so that little besides what a test puts there can act; the others keep the
 * scene's own blocks. A test puts blocks, starts the simulation or sends touches, lets time pass
 * and then compares. Some read the state before time has passed, to catch the simulation while it
 * is busy.
 */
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
#include "Legacy/Scripts/Foundation/Utilities.h"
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
// Cells of the yard are one unit wide. Their last number is the height, which is the second one in world positions.
constexpr Vector3Int FreeCell{5, 15, 0}; // away from the player and all buildings
// Where the scene itself has the crystal; walls are put round this cell.
constexpr Vector3Int CrystalCell{7, 19, 0};

constexpr Vector3 Start{12, 0, 4};
constexpr Vector3 HutSite{15, 0, 2.8f};
constexpr Vector3 BesideHutSite{12, 0, 2.8f};
constexpr Vector3 KilnsInput{17.6f, 0, 4.5f};
constexpr Vector3 KilnsOutput{22.6f, 0, 3.5f};

// The eight neighbours on the same level, corners included. For {7, 19, 0} the square runs from
// {6, 18, 0} to {8, 20, 0}, and the middle is then taken out.
std::vector<Vector3Int> CellsAround(Vector3Int middle)
{
    std::vector<Vector3Int> cells = GetBlockSubCoordinates(middle - Vector3Int(1, 1, 0), {3, 3, 1});
    std::erase(cells, middle);
    return cells;
}

// The yard without blocks and monsters. The player climbs blocks instead of mining them. Kinds of blocks are named
// without the "Block " of their templates.
class Yard : public PrototypeTest
{
public:
    Yard() : PrototypeTest("SandBox")
    {
        Destroy(*FindNode("Monsters"));
        World.ClearGrid();
        // Mining is on after the start, so one toggle turns it off. Tests of mining toggle it
        // again.
        Game.ToggleMining();
        Configure(Simulation, R"({"_delayBeforeNavMeshBuild": 1000})"); // later than any test ends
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

    // An empty cell gives an empty text, which tests can compare like any kind. "Block Sand" gives
    // "Sand".
    std::string KindAt(Vector3Int cell) const
    {
        const Block* block = World.GetBlock(cell);
        return block ? Utilities::Without(block->Name(), "Block ") : "";
    }

    // What lies on a block with stones all around it cannot slide down.
    void PutStonesAround(Vector3Int middle)
    {
        for (const Vector3Int& cell : CellsAround(middle))
        {
            Put("Stone", cell);
        }
    }

    // The middle of the cell's lower side.
    Vector3 FloorOf(Vector3Int cell) const { return World.CoodinatesToWorldPosition(cell) - Axis::Up * 0.5f; }

    void Give(const std::string& kind, int amount)
    {
        for (int i = 0; i < amount; ++i)
        {
            Game.AddBlockToInventory("Block " + kind, {}, 1);
        }
        Advance(0.1);
    }

    // As if the last of the player's blows had just hit the block.
    static void Mine(Block& block) { block.TakeDamage(block.Health(), &Hero(), /*collect=*/true); }

    static int Owned(const std::string& kind)
    {
        const InventoryButton* button = ItemInventoryMenu::Instance()->GetBlockInvetoryButton("Block " + kind);
        return button ? button->Amount() : 0;
    }

    static StorageArray& Storage(const char* name) { return *FindNode(name)->Get<StorageArray>(); }

    // Drags a block from the bar to about the middle of the screen, without letting it go.
    void Carry(const std::string& kind)
    {
        // The finger stays down after this, and the move must carry its id. A test ends the drag
        // with `Lift`.
        Press("Bar/Button Block " + kind);
        GetEngine().Get<Input>().Post(FingerMove{GetEngine().Get<Input>().Fingers().at(0).Id, {540, 1000}});
        Advance(0.1);
    }

    // These are set in the order of their declaration, after the base class has loaded the scene.
    // The singletons exist by then, and `Simulation` is taken from `World`, which must therefore
    // stay first.
    GridManager& World = *GridManager::Instance();
    BlockSimulation& Simulation = World.Simulation();
    GameManager& Game = *GameManager::Instance();
};

// Works on the current grid rather than on a `Yard`, for tests that need the monsters, which a
// yard removes.
void PutWood(const std::vector<Vector3Int>& cells)
{
    GridManager& world = *GridManager::Instance();
    for (const Vector3Int& cell : cells)
    {
        world.AddBlock(world.GetBlockByName("Block Wood"), cell);
    }
}

// Gives the player all that the site still needs, and puts him there.
void Build(PrototypeTest& game, const Construction& site)
{
    // All is given before he goes there, because paid requirements leave the list that this loop
    // walks over. For the hut that is 8 wood and 4 soil.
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
    // Each wall gets a fresh scene, so the second fight starts with all its monsters and an unhurt
    // crystal.
    const auto survives = [](const std::vector<Vector3Int>& wall)
    {
        PrototypeTest game{"SandBox"};
        const Ref<Block> crystal = GridManager::Instance()->GetBlock(CrystalCell);
        PutWood(wall);
        // The reference turns empty when the crystal is destroyed, so that is asked before
        // `IsDead`.
        const auto isGone = [&] { return !crystal || crystal->IsDead(); };
        // Either outcome ends the wait, the loss of the crystal or of the last monster. Whether
        // the crystal is left then tells which it was.
        game.Await([&] { return isGone() || !FindInScenes<NPC>(Search::Active); }, "the end of the fight", 240);
        return !isGone();
    };
    const std::vector<Vector3Int> noWall;
    EXPECT_FALSE(survives(noWall));
    EXPECT_TRUE(survives(CellsAround(CrystalCell)));
}

TEST(SandBoxPlay, EachYardHasAllThatItsBuildingsNeedAndLeadsToTheNext)
{
    constexpr int sandPerBrick = 2;
    PrototypeTest game{"SandBox"};
    for (const std::string yard : {"SandBox", "SandBox Second Yard", "SandBox Third Yard"})
    {
        SCOPED_TRACE(yard);
        ASSERT_EQ(Scene::Active().Name(), yard);
        std::map<std::string, int> left; // the blocks to mine, less those that the buildings need
        for (const Ref<Block>& block : GridManager::Instance()->Blocks())
        {
            // Counted before anything is built, because a finished building takes the place of its
            // blocks.
            ++left[block->Name()];
        }
        Destroy(*FindNode("Monsters"));
        GameManager::Instance()->ToggleMining();
        for (const Ref<Construction> site : FindAllInScenes<Construction>(Search::Active))
        {
            for (const Ref<ConstructionRequirement>& required : site->Requirements())
            {
                EXPECT_NE(required->BlockID(), "Block Sand") << "the kiln may have baked all of it";
                const bool isBaked = required->BlockID() == "Block Brick";
                // Four bricks, for example, take 8 from the sand. A kind that the yard lacks
                // starts at 0 and so ends below it, which fails the check after the loop.
                left[isBaked ? "Block Sand" : required->BlockID()] -= required->Amount() * (isBaked ? sandPerBrick : 1);
            }
            Build(game, *site);
        }
        EXPECT_GE(std::ranges::min(left | std::views::values), 0);

        // The first tap only brings up a question, and the second one confirms it.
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
    const Template<Block> wood = yard.World.GetBlockByName("Block Wood");
    constexpr bool findFreeVerticalPosition = true;
    constexpr bool ignoreBusy = false;
    const auto createIn = [&](Vector3Int cell)
    { return yard.World.CreateBlock(wood, cell, !findFreeVerticalPosition, ignoreBusy); };
    const auto createOnTopOf = [&](Vector3Int cell)
    { return yard.World.CreateBlock(wood, cell, findFreeVerticalPosition, ignoreBusy); };
    // A boulder is two cells wide, long and high.
    const Ref<Block> boulder = yard.Put("Boulder", {3, 3, 0});
    // The first two are inside the boulder, which fills 3 to 4 in both directions and levels 0 to
    // 1. The third is right above it.
    constexpr Vector3Int lowerCell{4, 4, 0}, upperCell{4, 4, 1}, cellOnTop{4, 4, 2};
    // The middle of two cells from 3 on is 3 + 1 = 4. The height, 0 + 1 = 1, comes second in world
    // positions.
    EXPECT_EQ(boulder->GetNode().Position(), Vector3(4, 1, 4));

    EXPECT_FALSE(createIn(upperCell));
    EXPECT_EQ(createOnTopOf(lowerCell)->Coordinates(), cellOnTop);
    EXPECT_EQ(yard.World.GetBlockByRay(cellOnTop), yard.World.GetTopmostBlock(lowerCell));
    EXPECT_FALSE(yard.World.GetBlockWithMatchingCoodinatesByRay({4, 3, 1})) << "only its first cell counts";

    // The last argument is the number of levels already climbed. One step up from level 0 leads to
    // level 1, which is returned although the boulder fills it, and the overload is logged.
    EXPECT_EQ(yard.World.GetFreeVerticalPosition(lowerCell, *wood, GridManager::HighestClimb - 1), upperCell)
        << "only one level is left to try";
    EXPECT_EQ(yard.TimesLogged("Overload!"), 1);

    // Clearing takes the topmost block of the column, so the wood goes and the boulder, which
    // fills this very cell, stays.
    yard.World.ClearBlock(lowerCell);
    EXPECT_EQ(yard.World.GetTopmostBlock(lowerCell), boulder.Get());

    // No time passes after this call, so the simulation is still busy and the cell is refused
    // although it is empty.
    yard.Simulation.Simulate(0).Forget();
    EXPECT_FALSE(createIn(FreeCell)) << "blocks may be falling";
}

TEST(SandBoxGrid, TheCellsOfALargeBlockAreSortedByXThenYThenHeight)
{
    // Two wide, one long and two high: x takes 3 and 4, and both levels come before the next x.
    EXPECT_EQ(GetBlockSubCoordinates({3, 4, 0}, {2, 1, 2}),
              (std::vector<Vector3Int>{{3, 4, 0}, {3, 4, 1}, {4, 4, 0}, {4, 4, 1}}));
}

TEST(SandBoxGrid, WhatLiesOnWhatDecidesHowItSettles)
{
    constexpr Vector3Int upperCell = FreeCell + CellUp;
    // In either order, sand and water become one soil in the lower cell. Stone and soil sink in
    // water and change places with it, while wood floats.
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
        yard.Put(c.Lower, FreeCell);
        yard.PutStonesAround(FreeCell);
        yard.Put(c.Upper, upperCell + 2 * CellUp); // falls from there

        yard.Settle();
        yard.Advance(0.1); // sand and water become soil when all has settled
        EXPECT_EQ(yard.KindAt(FreeCell), c.ThenLower);
        EXPECT_EQ(yard.KindAt(upperCell), c.ThenUpper);
    }
}

TEST(SandBoxGrid, SandSlidesWaterFindsADropAndLargeBlocksRestOnAnyCell)
{
    Yard yard;
    yard.Put("Wood", {2, 15, 0});
    const Ref<Block> sand = yard.Put("Sand", {2, 15, 1});

    constexpr Vector3Int puddle{8, 15, 0};
    yard.Put("Water", puddle);
    yard.PutStonesAround(puddle);
    // The puddle and its stones fill the ground here, so this water has to run over the stones,
    // one cell away, and reaches the ground at two.
    const Ref<Block> water = yard.Put("Water", puddle + CellUp);

    // The boulder covers two cells each way. The wood is below the last of them.
    yard.Put("Wood", {15, 15, 0});
    // Comes to rest with its lower half on level 1, right above the wood. It is two levels high,
    // so its middle is at 1 + 1 = 2.
    const Ref<Block> boulder = yard.Put("Boulder", {14, 14, 3});

    yard.Settle();
    yard.Advance(1);
    EXPECT_EQ(sand->Coordinates().z, 0);
    const Vector3Int way = glm::abs(water->Coordinates() - puddle);
    // The larger of both ways counts, since the water may leave straight or over a corner.
    EXPECT_EQ(std::max(way.x, way.y), 2) << "just beyond the stones";
    EXPECT_EQ(way.z, 0);
    EXPECT_EQ(boulder->GetNode().Position(), Vector3(15, 2, 15)) << "its middle is one unit above the wood";
}

TEST(SandBoxGrid, OnlyBlocksNearThePlayerFallWhereTheSceneSaysSo)
{
    Yard yard;
    yard.Configure(yard.Simulation, R"({"_simulateAroundPlayer": true, "_simulationRadius": 6})");
    // The player stands in cell (12, 4).
    const Ref<Block> inside = yard.Put("Wood", {12, 9, 2});
    // Five cells from the player are within the radius of 6, and six are not. Both blocks hang
    // over empty cells, so only the radius keeps this one up.
    const Ref<Block> outside = yard.Put("Wood", {12, 10, 2});
    yard.Settle();
    EXPECT_EQ(inside->Coordinates().z, 0);
    EXPECT_EQ(outside->Coordinates().z, 2);
}

TEST(SandBoxGrid, GrassGoesUnderACoverAndComesBackWhenThatIsCrushed)
{
    Yard yard;
    const Ref<Block> soil = yard.Put("Soil", FreeCell);
    const Node& grass = *soil->GetNode().FindBelow("Green");
    yard.Settle();
    yard.Advance(0.1);
    EXPECT_TRUE(grass.IsActive());

    const Ref<Block> cover = yard.Put("Wood", FreeCell + CellUp);
    const Ref<Block> top = yard.Put("Soil", FreeCell + 2 * CellUp);
    yard.Settle();
    yard.Advance(2.1); // grass takes two seconds to go
    EXPECT_FALSE(grass.IsActive());

    top->BlockGrassGrowth = false; // otherwise it would keep the grass down, like the cover
    yard.Simulation.CrushBlockBelow(top, cover).Forget();
    yard.Advance(1.5);
    EXPECT_FALSE(cover);
    EXPECT_TRUE(grass.IsActive());
}

TEST(SandBoxGrid, NothingMergesWithABlockThatWasMinedMeanwhile)
{
    Yard yard;
    const Ref<Block> sand = yard.Put("Sand", FreeCell);
    const Ref<Block> water = yard.Put("Water", FreeCell + CellUp);
    yard.Simulation.Simulate(0).Forget();
    // The simulation marks the sand before any time passes. Without this mark the rest would prove
    // nothing.
    ASSERT_TRUE(sand->SetForRemoval);

    // Takes the partner away during the merger, so the mark has to be withdrawn, or the sand would
    // vanish with nothing to merge with.
    yard.Mine(*water);
    yard.Advance(0.4);
    EXPECT_FALSE(sand->SetForRemoval);
    yard.Advance(3);
    EXPECT_EQ(yard.KindAt(FreeCell), "Sand");
    EXPECT_EQ(yard.Owned("Water"), 1);
}

TEST(SandBoxMining, BlowsHitTheNearestBlockThatCanBeMined)
{
    Yard yard;
    // From here the middle of the boost is about 0.9 away on the ground, that of the crystal 1.1
    // and that of the wood 1.3. So the boost goes first, and the crystal, though nearer than the
    // wood, must be passed over.
    yard.PutHero({12.4f, 0, 4.6f});
    // All three blocks are within reach.
    const Ref<Block> crystal = yard.Put("Crystal", {13, 4, 0}); // cannot be mined, because the player must guard it
    const float crystalsHealth = crystal->Health();
    const Ref<Block> boost = yard.Put("Boost", {12, 5, 0});
    const Ref<Block> wood = yard.Put("Wood", {11, 5, 0});
    const float woodsHealth = wood->Health();

    yard.Game.ToggleMining();
    yard.Await([&] { return yard.Owned("Boost") == 1; }, "the boost is mined");
    EXPECT_EQ(wood->Health(), woodsHealth);
    EXPECT_EQ(Digger::Instance()->Speed(), 2);
    // Three blows, twice as fast.
    EXPECT_TRUE(yard.AdvanceUntil([&] { return yard.Owned("Wood") == 1; }, 1.2));
    yard.Advance(2);
    EXPECT_EQ(crystal->Health(), crystalsHealth);
    EXPECT_EQ(yard.Game.BackPack()->ResourceCount(), 2) << "the boost and the wood";
}

TEST(SandBoxMining, ABoulderGivesAStoneForEachOfItsCells)
{
    Yard yard;
    // One blow with the boulder's whole health breaks it, and it is collected as eight stones, not
    // as one boulder.
    yard.Mine(*yard.Put("Boulder", FreeCell));
    yard.Advance(0.5);
    EXPECT_EQ(yard.Owned("Stone"), 2 * 2 * 2);
    EXPECT_EQ(yard.Game.BackPack()->ResourceCount(), 2 * 2 * 2);
}

TEST(SandBoxMining, ATouchedBlockIsMinedWhereverThePlayerFaces)
{
    Yard yard;
    yard.Game.ToggleMining();
    constexpr Vector3Int cell{12, 5, 0};
    yard.PutHero({12.5f, 0, 4.6f}); // close to the cell
    for (int mined = 1; mined <= 4; ++mined)
    {
        // Turns him to 90, 180, 270 and 360 degrees, so the block is once before him, once behind
        // him and once on either side.
        yard.Hero().SetRotation(FromEuler(0, 90.0f * static_cast<float>(mined), 0));
        yard.Put("Wood", cell);
        yard.Await([&] { return yard.Owned("Wood") == mined; }, "the wood is mined");
    }
}

TEST(SandBoxMining, ThePackClosesItsGapsAndThePaletteOnlyCountsUp)
{
    Yard yard;
    constexpr int perLayer = 6;
    constexpr float layerHeight = 0.26f;
    yard.Give("Wood", 1);
    // With the one wood these are seven pieces: indices 0 to 5 fill the first layer, and index 6
    // starts the second.
    yard.Give("Soil", perLayer);
    // A reference to the live list, so after the removal below index 0 is a piece of soil.
    const auto& stack = yard.Game.BackPack()->Resources();
    const Vector3 firstPlace = stack[0]->Position();
    EXPECT_NEAR(stack[perLayer]->Position().y - firstPlace.y, layerHeight, 1e-3f);

    ItemInventoryMenu& bar = *ItemInventoryMenu::Instance();
    bar.DecreaseAmount(*bar.GetBlockInvetoryButton("Block Wood"), /*removeFromPack=*/true);
    EXPECT_LT(glm::distance(stack[0]->Position(), firstPlace), 1e-3f);
    EXPECT_EQ(std::ssize(stack), perLayer);
    EXPECT_EQ(yard.TextOf("Bar/Button Block Soil/_amountText"), "6");
    EXPECT_FALSE(yard.IsShown("Bar/Button Block Wood"));
    EXPECT_EQ(yard.TextOf("_scrollContent/Block Wood/_amountText"), "1") << "one has been collected";
    EXPECT_EQ(yard.TextOf("_scrollContent/Block Wood/_nameText"), "Wood");
}

TEST(SandBoxMining, TheKilnWaitsForTwoSandAndForRoomInItsOutput)
{
    Yard yard;
    StorageArray& input = yard.Storage("_inputStorage");
    StorageArray& output = yard.Storage("_outputStorage");
    yard.Configure(output, R"({"_maxResourceCount": 1})");
    yard.Give("Sand", 5);
    yard.PutHero(KilnsInput);
    yard.Advance(6); // long enough for two bricks
    // 5 - 2 = 3: the second brick has not taken its sand, because the first still fills the
    // output.
    EXPECT_EQ(input.ResourceCount(), 3);
    EXPECT_EQ(output.ResourceCount(), 1);

    yard.PutHero(KilnsOutput);
    // He takes the first brick, which makes room for the second, and takes that too: 3 - 2 = 1.
    yard.Advance(6);
    EXPECT_EQ(input.ResourceCount(), 1) << "not enough for another brick";
    EXPECT_EQ(yard.Owned("Brick"), 2);
}

TEST(SandBoxMining, ASiteIsBuiltOverSeveralVisitsAndEachMemberIsPaidOnce)
{
    Yard yard;
    const Construction& site = *FindNode("Hut")->Get<Construction>();
    const Node& light = *site.GetNode().FindBelow("_light");
    constexpr int woodOfHut = 8, soilOfHut = 4;
    yard.Put("Stone", {14, 4, 0}); // where the hut will stand

    // Four more than the hut needs, to see that the site takes no more than its share.
    yard.Give("Wood", woodOfHut + 4);
    // Each stay lasts only 0.05 seconds, so he leaves again and again soon after arriving. If a
    // member were paid twice, fewer than 4 wood would be left at the end.
    for (int visit = 0; visit < 8; ++visit)
    {
        yard.PutHero(HutSite);
        yard.PutHero(BesideHutSite);
    }
    yard.PutHero(HutSite);
    EXPECT_TRUE(light.IsActive());
    yard.Advance(2);
    yard.PutHero(BesideHutSite);
    EXPECT_FALSE(light.IsActive());
    yard.PutHero(HutSite);
    yard.Advance(2);
    EXPECT_EQ(yard.Owned("Wood"), 4);
    ASSERT_EQ(site.Requirements().size(), 1u) << "only soil is missing";
    EXPECT_EQ(site.Requirements()[0]->Amount(), soilOfHut);
    EXPECT_NEAR(site.Requirements()[0]->GetNode().Position().x, HutSite.x, 1e-3f) << "the last sign is in the middle";

    yard.Give("Soil", soilOfHut + 1);
    for (int visit = 0; visit < 3; ++visit)
    {
        yard.PutHero(BesideHutSite);
        yard.PutHero(HutSite);
        yard.Advance(0.8);
    }
    EXPECT_EQ(yard.Owned("Soil"), 1);
    ASSERT_EQ(yard.World.Blocks().size(), 1u) << "the hut replaces its blocks";
    EXPECT_EQ(yard.KindAt({15, 5, 2}), "Hut");
    EXPECT_EQ(yard.Owned("Stone"), 1) << "what was in the way goes to the player";
}

TEST(SandBoxEditing, ACarriedBlockCannotBeMinedAndIsPlacedOnlyIfTheBarStillHasIt)
{
    Yard yard;
    yard.Game.ToggleMining();
    yard.Give("Sand", 1);
    yard.Carry("Sand"); // next to the player
    ASSERT_TRUE(yard.World.Editor().IsDragging());
    yard.Advance(3);
    EXPECT_EQ(yard.Owned("Sand"), 1);

    // The kiln takes his only sand while the finger still holds the block, so nothing is left to
    // pay for it when it is dropped.
    yard.PutHero(KilnsInput);
    EXPECT_EQ(yard.Owned("Sand"), 0);
    yard.Lift();
    yard.Advance(0.1);
    EXPECT_FALSE(yard.World.Editor().IsDragging());
    EXPECT_TRUE(yard.World.Blocks().empty());
}

TEST(SandBoxEditing, ATapOnTheBarLeavesTheFingerOnTheJoystickAlone)
{
    constexpr int secondFinger = 5;
    Yard yard;
    yard.Give("Wood", 1);
    yard.Steer(0, 1);
    const Vector2 button = UISystem::Find("Bar/Button Block Wood")->ScreenCenter();
    // Posted directly, because the second finger needs its own id while the first stays down on
    // the joystick.
    yard.GetEngine().Get<Input>().Post(FingerDown{secondFinger, button});
    yard.Advance(0.1);
    yard.GetEngine().Get<Input>().Post(FingerUp{secondFinger, button});
    yard.Advance(0.1);
    // The drag has ended with its own finger, and the editor has not gone on to follow the one
    // that steers.
    EXPECT_FALSE(yard.World.Editor().IsDragging());
}

TEST(SandBoxEditing, ABlockThatFindsNoRoomIsNotPaid)
{
    Yard yard;
    constexpr Vector3Int tooHigh{10, 6, 0}, low{14, 7, 0};
    // With `<=` the level `HighestClimb` is filled too, the last one that a block may climb to, so
    // none is left free.
    for (int level = 0; level <= GridManager::HighestClimb; ++level)
    {
        yard.Put("Wood", tooHigh + level * CellUp);
    }
    yard.Put("Wood", low);

    yard.Give("Soil", 2);
    yard.Drag("Bar/Button Block Soil", yard.FloorOf(tooHigh));
    EXPECT_EQ(yard.Owned("Soil"), 2);

    yard.Drag("Bar/Button Block Soil", yard.FloorOf(low));
    yard.Advance(0.1);
    EXPECT_EQ(yard.Owned("Soil"), 1);
    EXPECT_EQ(yard.KindAt(low + CellUp), "Soil");
    EXPECT_EQ(yard.Game.BackPack()->ResourceCount(), 1);
}

TEST(SandBoxEditing, ErasingSparesWhatIsBehindItsButtonAndCanBeChosenAgain)
{
    Yard yard;
    yard.Give("Wood", 1);
    yard.Tap(Spot::MiddleOfScreen()); // after a touch of the world, the editor follows the next one even on a button
    // The ray through the button meets the plane at half a block's height, which is the middle of
    // blocks on the ground. A block put there is right behind the button on the screen.
    const Ray ray = Camera::Main()->ScreenToRay(UISystem::Find("Screen/Erase")->ScreenCenter());
    constexpr Plane throughBlocks{{0, 0.5f, 0}};
    const Ref<Block> behind = yard.Put("Wood", yard.World.CellAt(ray.At(*throughBlocks.Hit(ray))));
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
    // Comes while the finger is still down, in place of the event that would lift it.
    input.Post(PauseChange{true});
    yard.Advance(1);
    EXPECT_TRUE(wood);

    input.Post(PauseChange{false});
    // The same block can be erased now, so erasing was still on and only the pause had spared it.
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
    // The opening hint was only put aside, so it comes back while its time lasts.
    EXPECT_TRUE(yard.IsShown("Screen/_openingHint"));

    yard.Advance(10); // the opening hint has gone by itself
    yard.Tap("Screen/Erase");
    EXPECT_TRUE(yard.IsShown("Screen/_erasingHint"));
}

TEST(SandBoxEditing, TheCursorStandsOnTopOfTheColumn)
{
    Yard yard;
    constexpr Vector3Int column{13, 6, 0};
    yard.Put("Boulder", column);
    yard.Press(yard.FloorOf(column));
    // The finger points at the floor of the column, but the boulder fills levels 0 and 1, so the
    // cursor goes to level 2.
    yard.World.Editor().SetCursor();
    EXPECT_EQ(FindNode("Cursor")->Position(), yard.World.CoodinatesToWorldPosition(column + 2 * CellUp))
        << "a boulder is two cells high";
    yard.Lift();
    EXPECT_FALSE(FindNode("Cursor")->IsActive());
}

TEST(SandBoxEditing, AnIconIsABareModel)
{
    Yard yard;
    const Ref<Block> boulder = yard.Put("Boulder", FreeCell);
    const Node& icon = boulder->GetNode();
    boulder->TurnIntoIcon();
    EXPECT_TRUE(icon.Components().empty());
    EXPECT_EQ(icon.LocalScale(), Vector3(0.5f)) << "as on buttons";
    EXPECT_FALSE(yard.World.GetBlock(FreeCell));
}

TEST(SandBoxMoves, WhoStopsOnTheEdgeOfABlockStandsStill)
{
    Yard yard;
    yard.Put("Wood", {12, 5, 0});
    constexpr float frontEdge = 5;
    // How far his middle is in front of the block, whose face is at z = 5. At 0.22 he is at 4.78,
    // and only the rim of his body is still on it.
    for (const float beyond : {0.06f, 0.14f, 0.22f})
    {
        SCOPED_TRACE(beyond);
        yard.PutHero({12.5f, 1, frontEdge - beyond});
        yard.Advance(0.3);
        const Vector3 place = yard.Hero().Position();
        EXPECT_GT(place.y, 0.9f);
        // This waits out all 3 seconds when he stands still, which is the result that passes.
        EXPECT_FALSE(yard.AdvanceUntil([&] { return glm::distance(yard.Hero().Position(), place) > 0.005f; }, 3));
    }
}

// The player stands like that when he has mined the upper one of two blocks, and then puts his pick away.
TEST(SandBoxMoves, ABlockIsClimbedAlsoByWhoStandsRightBeforeIt)
{
    Yard yard;
    yard.PutHero({12.5f, 0, 4.7f});
    yard.Put("Wood", {12, 5, 0});
    yard.Steer(0, 1);
    yard.Advance(0.2);
    EXPECT_GT(yard.Hero().Position().y, 0.9f);
}

TEST(SandBoxMoves, NobodyCrossesTheFenceNotEvenOverBlocks)
{
    Yard yard;
    // Stairs up to the fence.
    yard.Put("Wood", {12, 1, 0});
    // The second step is two blocks high and right at the fence, which runs along z = 0.
    yard.Put("Wood", {12, 0, 0});
    yard.Put("Wood", {12, 0, 1});
    yard.PutHero({12.5f, 0, 3});
    yard.Steer(0, -1);
    yard.Advance(3);
    EXPECT_GT(yard.Hero().Position().y, 1.9f) << "he is on top of the stairs";
    EXPECT_GT(yard.Hero().Position().z, 0);

    // The player's finger reaches over the fence.
    const Ref<Block> block = yard.Put("Wood", {14, 0, 0});
    yard.Steer(0, 0);
    yard.Tap("Screen/Erase");
    yard.Tap(Vector3(14.5f, 1, 0.5f));
    yard.Await([&] { return !block; }, "the block is erased");
}

TEST(SandBoxMoves, AFallEndsWhereThePlayerLastStood)
{
    Yard yard;
    // The game has to have seen him stand somewhere before it can bring him back.
    yard.Advance(1);
    yard.PutHero({60, 0, 4}); // far outside of the yard
    yard.Advance(1.2);
    EXPECT_LT(glm::distance(yard.Hero().Position(), Start), 0.2f);
}

TEST(SandBoxUnits, ATurretWithoutProjectilesSkipsItsShot)
{
    constexpr std::size_t mostProjectiles = 200; // that the turrets' pool holds
    Yard yard;
    // No time passes between the shots, so no projectile comes back to the pool. Of 205 shots the
    // last 5 find it empty and must do nothing.
    for (std::size_t shot = 0; shot < mostProjectiles + 5; ++shot)
    {
        yard.The<Turret>().Shoot();
    }
    EXPECT_EQ(FindAllInScenes<Projectile>(Search::Active).size(), mostProjectiles);
}

TEST(SandBoxUnits, AUnitWithoutAGoalWandersToThePlayerAndTurretsSpareACompanion)
{
    Yard yard;
    yard.World.Surface()->Rebuild(); // so that ways lead over the places of the removed blocks
    const Asset<NPC> kind = Assets::Current().Load<NPC>("SandBox/Monster");
    yard.Advance(0.1);
    constexpr Vector3 nearTurrets{12, 0, 17};
    NPC& unit = Template<NPC>(kind).Instantiate(nullptr, {nearTurrets});
    // Made a companion before any time passes, so that no turret ever takes it for a monster.
    yard.Configure(unit, R"({"_type": "Companion"})");
    // The unit's next goal is at most 4 units from the player, and it stops half a unit before that.
    const auto isNearPlayer = [&] { return glm::distance(unit.GetNode().Position(), yard.Hero().Position()) < 4.6f; };
    // It starts at z = 17 and the player stands at z = 4, so it is 13 units away, far outside the
    // limit, and has to walk.
    EXPECT_TRUE(yard.AdvanceUntil(isNearPlayer, 15));
    EXPECT_EQ(unit.Health(), unit.OriginalHealth());
}

TEST(SandBoxUnits, NoMonsterGlidesThroughABrokenWall)
{
    PrototypeTest game{"SandBox"};
    PutWood(CellsAround(CrystalCell));
    const auto glides = [](const NPC* unit)
    {
        return glm::length(unit->Get<NavigationAgent>()->Velocity()) > 0.5f &&
               unit->GetNode().FindBelow("Model")->Get<Animator>()->State() == "Idle";
    };
    int glidingFrames = 0;
    // The condition also counts: each time it is asked it adds one if any monster glides, however
    // many do.
    const auto isOver = [&]
    {
        const auto monsters = FindAllInScenes<NPC>(Search::Active);
        glidingFrames += std::ranges::any_of(monsters, glides) ? 1 : 0;
        return monsters.empty();
    };
    game.Await(isOver, "the end of the fight", 240);
    EXPECT_LT(glidingFrames, 10) << "an animation may follow the movement a few frames late";
}
}
