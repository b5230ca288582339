#pragma once

#include "Games/TownMerge/Testing/Islander.h"

#include <vector>

namespace Corvalenta::TownMerge
{
// Cells are {x, layer, z}: x to the right, z away from the player. Land tiles, and crates in their slots, lie in layer
// 0. Items and houses stand above it, on land or over the water. Only in the intro do houses begin in layer 0. The land
// of the first level covers -1 to 1 in both directions.
constexpr Vector3Int FirstSlot{-2, 0, -4}, SecondSlot{0, 0, -4};
// A stone and the mason are hidden until the player raises these tiles, of the second and the third level.
constexpr Vector3Int StonesTile{2, 0, 0}, MasonsTile{-2, 0, 2};

// The levels of wood. In an `IsleTest` that brings no assets, three logs make a plank, and three planks a house.
enum WoodLevel
{
    Log,
    Plank,
    House
};

// An item or house in layer 1.
inline BlockData Wood(int x, int z, int level = Log, int stackCount = 0)
{
    return {.Coordinates = {x, 1, z}, .ID = "Wood", .Level = level, .StackCount = stackCount};
}

// Two logs, or two planks, that are one item already. With a third one, the item levels up.
inline BlockData WoodPair(int x, int z, int level = Log)
{
    return Wood(x, z, level, 1);
}

// The player has raised all land that his level unlocks, and the blocks stand on it or on the water.
inline TownMergeSaveData IslandAtLevel(int level, const std::vector<BlockData>& blocks = {})
{
    TownMergeSaveData board = SettledIsland(level);
    board.Blocks.insert(board.Blocks.end(), blocks.begin(), blocks.end());
    return board;
}

inline TownMergeSaveData IslandWith(const std::vector<BlockData>& blocks)
{
    return IslandAtLevel(1, blocks);
}

// The new level's land can be raised, but still lies below the water.
inline TownMergeSaveData JustReachedLevel(int level, const std::vector<BlockData>& blocks = {})
{
    TownMergeSaveData board = IslandAtLevel(level - 1, blocks);
    board.Playerlevel = level;
    return board;
}
}
