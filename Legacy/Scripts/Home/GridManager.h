#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Grid.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"
#include "Legacy/Scripts/Home/HomeData.h"
#include "Legacy/Scripts/Home/Item.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class ClipPlayer;
class UIGroup;
}

namespace Corvalenta::Legacy::Home
{
class GroundSegment;
class Item;
struct GridPallette;

// The visible tile of a cell. Shown while the player drags an item.
class Ground final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Hide() { _graphic->SetActive(false); }
    void Appear();
    void Disappear();

private:
    Ref<Node> _graphic;
    Ref<ClipPlayer> _anim;
};

class Cell final : public Component
{
public:
    Vector3Int Coordinates{0};
    Ref<Ground> Tile;
    Ref<Item> Occupant; // the item on this cell; set for every cell that the item covers
    bool Locked = false;
    std::string UnlockID; // id of the area that must be bought first; empty if the cell is always open
};

// The player's plot: its cells, the items on them and in the inventory, and the areas that have been bought. The plot
// is loaded when the scene starts. It is saved whenever something is placed or bought, and when the scene ends. The
// scene's `ItemPlacer`, `ControlModes` and `Travel` must be on the same node.
class GridManager final : public SingletonBehaviour<GridManager>
{
public:
    // Starts before the other components, which need the loaded plot.
    static constexpr int UpdateOrder = -3;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    // Raised at each press on the world while items can be moved, before the object under the pointer is looked for.
    Event<> TapDown;

    // ---- Cells ----
    const std::vector<Ref<Cell>>& Cells() const { return _cells; }
    // If the cell exists already, it gets the new id and is returned. The id "editor" is replaced by `_cellUnlockID`.
    Cell& CreateCell(Vector3Int coodinates, const std::string& id = "editor", bool createGround = true);
    void CreateGrid();
    void ClearGrid();
    void ClearCell(Cell* cell);
    // Null if there is no such cell.
    Cell* GetCell(Vector3Int coordinates) const;
    Vector3Int CoordinatesAt(Vector3 point) const;
    // The existing cells below an item of that size whose parent cell has those coordinates.
    std::vector<Cell*> GetItemCells(Vector3Int coordinates, Vector2Int size) const;
    std::vector<Cell*> GetNeighboursAllDirections(const Cell& cell) const;
    // The existing neighbours in six directions, as if the cells were hexagons in an even row.
    std::vector<Cell*> GetNeighbours(const Cell& cell) const;
    Cell* GetCellByDirection(const Cell& cell, CellDirection direction) const;
    static Vector3Int GetCoodinatesByDirection(const Cell& cell, CellDirection direction);

    // ---- Items ----
    const std::vector<Template<Item>>& Pallette() const { return _pallette->Items; }
    // Empty if no item has that name.
    Template<Item> FindItem(std::string_view itemID) const;
    // Replaces an item that stands on `parentCell` already.
    Item& CreateItem(const Template<Item>& item, Cell& parentCell, int rotationIndex = 0);
    void ClearItem(Cell& cell);
    // The offset from an item's parent cell to the item's middle.
    Vector3 ItemOffset(const Item* item) const;
    // Of the items with a storage within two cells of `cellsToCheck`, the one nearest to the booster, or null.
    Item* GetNearesItemToBoost(const Item& booster, const std::vector<Cell*>& cellsToCheck) const;
    const Template<Node>& PlaceItemEffect() const { return _placeItemEffect; }
    std::vector<HomeData::ItemInventory>& ItemInventory() { return _itemInventory; }
    static Tween TweenItemPosition(Node& obj, Vector3 startposition, Vector3 endposition);

    // ---- Areas ----
    void CheckUnlockableSegments();
    void UnlockSegment(const std::string& id);

    // ---- Files ----
    // With `progress`, `CreateLevelFromData` and `SaveLevel` use the player's own state, otherwise a layout from the
    // game's content.
    void CreateLevelFromData(std::string_view levelName, bool progress);
    void SaveLevel(std::string_view levelname, bool progress) const;
    // Also saves the manager's gems, supply and companions.
    void SaveHomeState() const;
    bool HasLoadedLevel() const { return _loadedLevel; }

    // A faded canvas lets touches through.
    void FadeOffCanvas(double time = 1) { FadeCanvas(false, time); }
    void FadeInCanvas(double time = 1) { FadeCanvas(true, time); }

private:
    Grid Layout() const { return {.CellSize = _cellSize, .Axes = GridAxes::XZY}; }
    void CreateGround(Cell& cell);
    void LoadItem(const HomeData::CellData& record, double secondsAway);
    void InitializeAllItems();
    void CheckLockedCells();
    Task<> AnimateItems(std::vector<Ref<Node>> itemsToAnimate);
    HomeData ToData() const;
    void SaveAtTheEnd();
    void FadeCanvas(bool isShown, double time);

    Vector3 _cellSize{1};
    Vector2Int _gridSize{7, 9};    // in cells, for `CreateGrid`
    Vector3 _gridOffset{0, -1, 0}; // added to the middle of each cell
    Vector3 _randomOffset{0};      // how far a ground tile may lie off its place, along each axis
    Template<Cell> _cell;
    Template<Ground> _ground;
    bool _createLockedCell = false; // whether `CreateCell` locks the cell
    std::string _cellUnlockID;
    Asset<GridPallette> _pallette;
    Template<Node> _placeItemEffect;
    std::vector<Ref<GroundSegment>> _groundSegments;
    std::vector<HomeData::ItemInventory> _itemInventory; // one entry for each button of the inventory bar
    std::vector<std::string> _unlockedIDs;
    Ref<UIGroup> _canvas;

    std::vector<Ref<Cell>> _cells;
    DateTime _lastPlayTime;   // set only when the scene ends
    bool _loadedLevel = true; // false once a level could not be loaded
    TweenSlot _canvasFade;
};

// Builds the plot of a new player from maps of characters. Runs before the `GridManager` on its node starts.
class PlotLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    std::vector<std::string> _areas; // 'o' is a cell that is always open; other characters are ids of areas
    std::map<std::string, Template<Item>> _legend;
    std::vector<std::string> _items; // each character is at the item's parent cell
};
}
