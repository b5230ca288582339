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
class Simulation;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;
class BlockEditor;
class BlockSimulation;
struct GridPallette;

// Knows every block of the world and the cells that it covers. It stands at the origin, with the `BlockSimulation` that
// lets them fall and the `BlockEditor` by which the player places them.
class GridManager final : public SingletonBehaviour<GridManager>
{
public:
    // Building sites and units begin with its blocks.
    static constexpr int UpdateOrder = -1;
    static constexpr int HighestClimb = 31;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    BlockSimulation& Simulation() const;
    BlockEditor& Editor() const;
    const std::vector<Template<Block>>& Pallette() const { return _pallette->Blocks; }
    // Empty where the palette has none.
    Template<Block> GetBlockByName(std::string_view name) const;

    // Some may have been destroyed.
    const std::vector<Ref<Block>>& Blocks() const { return _blocks; }
    void Register(Block& block) { _blocks.push_back(block); }
    void Unregister(const Block& block);
    // Null while the simulation is busy, unless that is ignored, and where the cell is taken and no free one is looked
    // for.
    Block* CreateBlock(const Template<Block>& block, Vector3Int coordinates, bool findFreeVerticalPosition,
                       bool ignoreBusy);
    // Whatever is there already.
    Block& AddBlock(const Template<Block>& block, Vector3Int coordinates);
    void DeleteBlock(Block* block);
    // The topmost one of the column.
    void ClearBlock(Vector3Int coordinates);
    void ClearGrid();
    // Gives it the cells where it stands, and puts it exactly there.
    void SetUpBlockCoordinates(Block& block) const;

    // ---- Lookups: null where there is none ----
    Block* GetBlock(Vector3Int coordinates) const;
    Block* GetBlockByRay(Vector3Int coordinates) const;
    Block* GetBlockWithMatchingCoodinatesByRay(Vector3Int coordinates) const;
    Block* GetTopmostBlock(Vector3Int coordinates) const;
    static bool BlockOccupiesCoodinates(const Block& block, Vector3Int coordinates)
    {
        return block.Occupies(coordinates);
    }
    // The lowest level from there on at which it has room.
    Vector3Int GetFreeVerticalPosition(Vector3Int coordinates, const Block& blockToCheck, int pass = 0) const;
    bool ChecksWithRaycast() const { return _checkWithRaycast; }

    // ---- Places ----
    Vector3Int CellAt(Vector3 point) const { return Layout().WorldToCell(point); }
    Vector3 CoodinatesToWorldPosition(Vector3Int coordinates) const { return Layout().CellCenter(coordinates); }
    // Where the middle of that block is if it has those coordinates.
    Vector3 PositionOf(const Block& block, Vector3Int coordinates) const;
    // From the middle of its first cell to its own.
    Vector3 ItemOffset(const Block* item) const;
    Vector3 ItemOffsetWithoutVertical(const Block* item) const { return WithY(ItemOffset(item), 0); }
    Vector3 ItemVerticalOffset(const Block* item) const { return Axis::Up * ItemOffset(item).y; }

    // Soil grows grass unless something covers it that does not let it.
    void CheckGrowth(Block& block, float speed, bool instant) const;
    void InitializeContructions(bool onlyInitialize);
    // Logs them, and returns the number of pairs.
    int CheckIfBlocksInSameCoordinates() const;
    NavigationSurface* Surface() const { return _surface.Get(); }

    // Levels are read, but nothing is built from them, and none is written.
    void CreateLevelFromData(std::string_view levelName, bool progress);
    void SaveLevel(std::string_view levelname, bool progress) const {}
    bool HasLoadedLevel() const { return _loadedLevel; }

private:
    Grid Layout() const { return {.CellSize = _cellSize, .Axes = GridAxes::XZY}; }
    Block* FindListed(Vector3Int coordinates) const;
    Ray RayOnto(Vector3Int coordinates) const;

    Vector3 _cellSize{1};
    Vector3 _gridOffset{0};
    Asset<GridPallette> _pallette;
    std::vector<Ref<Block>> _blocks;
    bool _makeStonesInmovableAtStart = true;
    bool _checkWithRaycast = false;
    Ref<NavigationSurface> _surface;
    std::optional<LevelData> _savedData;
    bool _loadedLevel = true;
};

// Lays out blocks from maps of characters, one for each layer from the floor up, before the grid manager starts.
class BlockLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<GridManager> _grid;
    std::map<std::string, Template<Block>> _legend;
    std::vector<std::vector<std::string>> _layers; // their lower left cell is where the node is
    std::string _constructionID;
};
}
