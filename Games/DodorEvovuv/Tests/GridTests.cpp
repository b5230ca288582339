/*
 * Tests the grid editor on a small field seen from above: finding cells, loading a field,
 * stacking, dragging and animating items. The fixture builds the grid from the JSON below and
 * edits it on every frame, so presses and drags sent to `_game` reach it as a player's would. Grid
 * coordinates are x and y, while positions in the world use x and z.
 */
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Testing/FindNode.h"
#include "Games/DodorEvovuv/Scripts/Grid/GridManager.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
// Cells of size 1 seen from above, whose middles lie at height 0.
constexpr const char* Editor = R"([
  { "key": "Test/Editor", "template": { "children": [
    { "name": "View", "position": [3.5, 14, 4.5], "rotation": [90, 0, 0], "Camera": { "order": -100 } },
    { "name": "Grid", "GridManager": { "gridOffset": [0, -0.5, 0], "cellPrefab": "Test/Cell", "groundPrefab": "Test/Ground",
      "placementIndicatorPrefab": "Test/Yes", "placementIndicatorNegativePrefab": "Test/No", "placeItemEffectPrefab": "Test/Puff",
      "pallette": "Test/Items" } } ] } },
  { "key": "Test/Cell", "template": { "Cell": {} } },
  { "key": "Test/Ground", "template": { "Ground": { "anim": "." }, "children": [ { "name": "graphic", "scale": 0.5 } ],
    "ClipPlayer": { "clips": { "Grid Appear": "Test/Appear", "Grid Disappear": "Test/Disappear" } } } },
  { "key": "Test/Appear", "AnimationClip": { "length": 0.1, "tracks": [ { "path": "graphic", "property": "Scale", "values": [[0, 1]] } ] } },
  { "key": "Test/Disappear", "AnimationClip": { "length": 0.1, "tracks": [ { "path": "graphic", "property": "Scale", "values": [[0, 0.5]] } ] } },
  { "key": "Test/Yes", "template": {} }, { "key": "Test/No", "template": {} }, { "key": "Test/Puff", "template": {} },
  { "key": "Test/Items", "GridPallette": { "Items": ["Test/Bed", "Test/Box"] } },
  { "key": "Test/Bed", "template": { "CharacterItem": { "itemSize": [2, 2] } } },
  { "key": "Test/Box", "template": { "base": "DodorEvovuv/Blocks/Crate", "Block": { "stackable": true } } } ])";

class DodorEvovuvGrid : public testing::Test
{
protected:
    // `_game` is declared first, so its assets are in place when this body loads the editor.
    DodorEvovuvGrid()
    {
        const auto editor = Assets::Current().Load<Node>("Test/Editor");
        _game.Advance(0.1);
        _grid = Template{editor}.Instantiate().GetBelow<GridManager>(Search::Active);
        _grid->CreateGrid();
        // Set last, so that no frame edits a grid that does not exist yet.
        _game.OnFrame = [this] { _grid->EditGrid(); };
    }

    // The cells run from 0, 0 to 6, 8.
    static constexpr std::size_t AllCells = 7 * 9;

    // The cell must exist, as the result of the lookup is dereferenced unchecked.
    Cell& At(int x, int y) const { return *_grid->GetCell({x, y, 0}); }
    // A bed covers two by two cells, of which this is the lowest.
    Item& PutBed(int x, int y) const { return _grid->CreateItem(_grid->pallette->Items[0], At(x, y)); }
    // Boxes cover one cell, and can be stacked.
    Item& PutBox(int x, int y) const { return _grid->CreateItem(_grid->pallette->Items[1], At(x, y)); }
    // Takes up what stands at `from`, and drops it with its middle at `to`.
    void Drag(Vector3 from, Vector3 to)
    {
        _game.Drag(from, to);
        // Gives the item time to reach its place, or to return, before the test looks at it.
        _game.Advance(0.7);
    }

    // The third entry leaves out y, and the second repeats the first.
    // `AFileReplacesTheFieldUnlessItIsMissing` loads this file.
    Application::ShellTest _game{{.Assets = Editor, .Files = {{"field.json", R"({ "gridData": [
        { "coordinates": { "x": 1, "y": 2 } }, { "coordinates": { "x": 1, "y": 2 } }, { "coordinates": { "x": 4 } } ] })"}}}};
    Ref<GridManager> _grid;
};

TEST_F(DodorEvovuvGrid, CellsAreFoundByPlaceAndDirection)
{
    EXPECT_EQ(_grid->cells.size(), AllCells);
    // The middle of a cell is its index plus a half.
    EXPECT_EQ(At(6, 8).GetNode().Position(), Vector3(6.5f, 0, 8.5f));
    EXPECT_EQ(At(6, 8).ground->GetNode().Name(), "Ground 6, 8");
    _grid->CreateCell({2, 3, 5}, /*createGround=*/false);
    // The z of 5 does not count: the cell found has z 0.
    EXPECT_EQ(_grid->GetCell({2, 3, 5})->coordinates, Vector3Int(2, 3, 0));
    // Vectors are compared in order, so the neighbour above must come before the one to the right.
    EXPECT_EQ(_grid->GetNeighbours(At(0, 0)), (std::vector<Ref<Cell>>{At(0, 1), At(1, 0)}));
    EXPECT_EQ(_grid->GetNeighboursAllDirections(At(3, 3)).size(), 8u);
    // A corner has three neighbours when diagonals count. Without 1, 1 there remain 0, 1 and 1, 0.
    _grid->ClearCell(&At(1, 1));
    EXPECT_EQ(_grid->GetNeighboursAllDirections(At(0, 0)).size(), 2u);
}

TEST_F(DodorEvovuvGrid, AFileReplacesTheFieldUnlessItIsMissing)
{
    constexpr bool progress = true; // from the player's files
    _grid->CreateLevelFromData("nowhere", progress);
    // A file that cannot be found leaves the 63 cells as they were.
    EXPECT_EQ(_grid->cells.size(), AllCells);
    _grid->CreateLevelFromData("field", progress);
    EXPECT_EQ(_grid->GetNode().ChildCount(), 2) << "the file lists one of its two cells twice";
    EXPECT_EQ(_game.CountLogged("Cell already exists: "), 1);
}

TEST_F(DodorEvovuvGrid, ItemsStackOrReplaceEachOtherAndABlockLeavesItsCellWhenItFalls)
{
    const Ref<Item> boxes[] = {PutBox(0, 0), PutBox(0, 0), PutBox(0, 0)};
    EXPECT_EQ(boxes[2]->parentItem, boxes[1]);
    EXPECT_EQ(boxes[2]->GetNode().Name(), "Box3");
    // No frame passes between this blow and the checks, so the cell must pass to the next box at
    // once. The top box is still two boxes high then.
    boxes[0]->Get<Block>()->TakeDamage(99);
    EXPECT_FALSE(boxes[0]);
    EXPECT_EQ(At(0, 0).item, boxes[1]);
    EXPECT_EQ(boxes[2]->GetNode().Position().y, 2);

    const Ref<Item> first = PutBed(3, 3);
    const Ref<Item> second = PutBed(3, 3);
    EXPECT_FALSE(first);
    // The far corner of the bed knows it too, so an item is entered in the cells it covers and not
    // just in its lowest one. Its middle is at 3 + 2 / 2 = 4.
    EXPECT_EQ(At(4, 4).item, second);
    EXPECT_EQ(second->GetNode().Position(), Vector3(4, 0, 4));
}

TEST_F(DodorEvovuvGrid, ADraggedItemLandsWhereAllOfItFitsAndElseGoesBack)
{
    Item& bed = PutBed(2, 2);
    Drag({2.5f, 0, 2.5f}, {4, 0, 3});
    // A middle at x 4 and z 3, less half the bed's size of 2, gives the lowest cell 3, 2.
    EXPECT_EQ(bed.parentCell, &At(3, 2));
    EXPECT_EQ(FindNode("Puff")->LocalScale(), Vector3(2, 1, 2));

    // Over its own cells.
    Drag({4.5f, 0, 3.5f}, {4, 0, 4});
    // The new place shares two cells with the old one, and the bed must not block itself.
    EXPECT_EQ(bed.parentCell, &At(3, 3));
    EXPECT_FALSE(At(3, 2).item);

    PutBox(1, 1);
    At(3, 7).locked = true;
    // Over the edge, another item, and a locked cell.
    for (const Vector3& refused : {Vector3{7, 0, 4}, {2, 0, 2}, {4, 0, 7}})
    {
        // The bed would need column 7, which is past the last one, then the box's cell 1, 1, then
        // the locked cell 3, 7.
        Drag({3.5f, 0, 3.5f}, refused);
        EXPECT_LT(glm::distance(bed.GetNode().Position(), {4, 0, 4}), 0.001f);
    }

    bed.immovable = true;
    // The cells from 4, 4 to 5, 5 are free, so `immovable` alone holds the bed back.
    Drag({3.5f, 0, 3.5f}, {5, 0, 5});
    EXPECT_EQ(bed.parentCell, &At(3, 3));
}

TEST_F(DodorEvovuvGrid, GroundAndIndicatorsShowOnlyDuringADrag)
{
    PutBed(2, 2);
    At(0, 0).ground = nullptr; // a cell may have none
    _game.Press(Vector3{2.5f, 0, 2.5f});
    // Longer than the clips of 0.1, so the ground has reached its final scale: 1 while dragging,
    // 0.5 afterwards.
    _game.Advance(0.3);
    EXPECT_EQ(At(5, 5).ground->graphic->LocalScale().x, 1);
    // One indicator for each of the bed's two by two cells.
    ASSERT_EQ(_grid->placementIndicators.size(), 4u);
    EXPECT_EQ(_grid->placementIndicators[0]->Name(), "Yes");
    _game.Lift();
    _game.Advance(0.3);
    EXPECT_EQ(At(5, 5).ground->graphic->LocalScale().x, 0.5f);
    EXPECT_EQ(FindNode("Yes"), nullptr);
}

TEST_F(DodorEvovuvGrid, ItemsHopInOneAfterTheOtherAndCanBeMoved)
{
    const std::vector<Ref<Node>> items{Node::Create("A"), Node::Create("B")};
    items[1]->SetActive(false);
    // Not awaited, so that the test can look at the items halfway: the first is in the air while
    // the second is still hidden.
    _grid->AnimateItems(items).Forget();
    _game.Advance(0.3);
    EXPECT_GT(items[0]->Position().y, 0.3f);
    EXPECT_FALSE(items[1]->IsActive());
    _game.Advance(1);
    EXPECT_TRUE(items[1]->IsActive());
    _game.Finish(_grid->TweenItemPosition(items[1], {1, 0, 0}, {5, 0, 0}), 0.25);
    EXPECT_EQ(items[1]->Position(), Vector3(5, 0, 0));
}
}
}
