#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Grid.h"
#include "Engine/Math/Ray.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/Saves/LevelData.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class NavigationSurface;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;
class BlockEditor;
class BlockSimulation;
struct GridPallette;

// Knows all blocks of the sandbox and their cells. Its node must be at the origin, and also has the `BlockSimulation`,
// which lets blocks fall, and the `BlockEditor`, with which the player places them.
class GridManager final : public SingletonBehaviour<GridManager>
{
public:
    // Starts before building sites and units, which need the blocks.
    static constexpr int UpdateOrder = -1;
    static constexpr int HighestClimb = 31; // levels that `GetFreeVerticalPosition` goes up at most

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    BlockSimulation& Simulation() const;
    BlockEditor& Editor() const;
    const std::vector<Template<Block>>& Pallette() const { return _pallette->Blocks; }
    // Empty if the palette has no block of that name.
    Template<Block> GetBlockByName(std::string_view name) const;

    // Some of the references may be empty, because their blocks have been destroyed.
    const std::vector<Ref<Block>>& Blocks() const { return _blocks; }
    void Register(Block& block) { _blocks.push_back(block); }
    void Unregister(const Block& block);
    // Creates a block at `coordinates`. If the cell is taken, uses the next free cell above, or returns null if
    // `findFreeVerticalPosition` is false. Also returns null while the simulation is busy, unless `ignoreBusy` is true.
    Block* CreateBlock(const Template<Block>& block, Vector3Int coordinates, bool findFreeVerticalPosition,
                       bool ignoreBusy);
    // Creates a block even if the cells are taken.
    Block& AddBlock(const Template<Block>& block, Vector3Int coordinates);
    void DeleteBlock(Block* block);
    // Removes the block that `GetTopmostBlock` finds. Nothing in the game calls this.
    void ClearBlock(Vector3Int coordinates);
    void ClearGrid();
    // Gives the block the cells that match its position, and moves it exactly onto them.
    void SetUpBlockCoordinates(Block& block) const;

    // ---- Lookups: null where there is none ----
    Block* GetBlock(Vector3Int coordinates) const;
    // The block whose top is also the top of the cell.
    Block* GetBlockByRay(Vector3Int coordinates) const;
    // Finds a block only by its first cell, and only if it is one level high.
    Block* GetBlockWithMatchingCoodinatesByRay(Vector3Int coordinates) const;
    // The highest block of the pile that begins at `coordinates` and has no gap.
    Block* GetTopmostBlock(Vector3Int coordinates) const;
    // Nothing in the game calls this.
    static bool BlockOccupiesCoodinates(const Block& block, Vector3Int coordinates)
    {
        return block.Occupies(coordinates);
    }
    // The lowest free place for the block in its column, at or above `coordinates`. `pass` is how many levels have been
    // tried before. After `HighestClimb` levels, returns the next one even if it is taken.
    Vector3Int GetFreeVerticalPosition(Vector3Int coordinates, const Block& blockToCheck, int pass = 0) const;
    bool ChecksWithRaycast() const { return _checkWithRaycast; }

    // ---- Places ----
    Vector3Int CellAt(Vector3 point) const { return Layout().WorldToCell(point); }
    Vector3 CoodinatesToWorldPosition(Vector3Int coordinates) const { return Layout().CellCenter(coordinates); }
    // The position of the block's middle if the block had those coordinates.
    Vector3 PositionOf(const Block& block, Vector3Int coordinates) const;
    // The offset from the middle of the block's first cell to the middle of the block.
    Vector3 ItemOffset(const Block* item) const;
    Vector3 ItemOffsetWithoutVertical(const Block* item) const { return WithY(ItemOffset(item), 0); }
    // Nothing in the game calls this.
    Vector3 ItemVerticalOffset(const Block* item) const { return Axis::Up * ItemOffset(item).y; }

    // Lets grass grow on soil, or removes it if the block above does not allow grass. `Block::GrowGreen` explains
    // `speed`. With `instant`, the removal takes no time.
    void CheckGrowth(Block& block, float speed = 1, bool instant = false) const;
    // With `onlyInitialize`, leaves out building sites that have been initialized before.
    void InitializeContructions(bool onlyInitialize = false);
    // Logs each block that covers the first cell of another one, and returns how often that is the case.
    int CheckIfBlocksInSameCoordinates() const;
    NavigationSurface* Surface() const { return _surface.Get(); }

    // Loading a level removes all blocks, but creates none from the level. Saving does nothing. Nothing in the game
    // calls these methods.
    void CreateLevelFromData(std::string_view levelName, bool progress);
    void SaveLevel(std::string_view levelname, bool progress) const {}
    bool HasLoadedLevel() const { return _loadedLevel; }

private:
    Grid Layout() const { return {.CellSize = _cellSize, .Axes = GridAxes::XZY}; }
    Block* FindListed(Vector3Int coordinates) const;
    Ray RayOnto(Vector3Int coordinates) const;

    Vector3 _cellSize{1};
    Vector3 _gridOffset{0}; // added to the middle of each cell
    Asset<GridPallette> _pallette;
    std::vector<Ref<Block>> _blocks;
    bool _makeStonesInmovableAtStart = true; // for all `Solid` blocks of the scene
    bool _checkWithRaycast = false;          // whether `GetBlock` looks for colliders instead of searching `_blocks`
    Ref<NavigationSurface> _surface;
    std::optional<LevelData> _savedData; // the loaded level, which nothing reads
    bool _loadedLevel = true;            // false once a level could not be loaded
};

// Creates blocks from maps of characters, with one map for each layer, the lowest first. Runs before the `GridManager`
// starts.
class BlockLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<GridManager> _grid;
    std::map<std::string, Template<Block>> _legend;
    std::vector<std::vector<std::string>> _layers; // the lower left character is the cell at the node's position
    std::string _constructionID;
};
}
