#pragma once

#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <span>
#include <vector>

namespace Corvalenta::DedozIvozir
{
// What a chunk of road needs before it and leaves after it.
struct ChunkFit
{
    DedozIvozirStatic::Chunk ChunkType{};
    DedozIvozirStatic::Color StartColor{}; // `NoColor` fits a giant of any color
    DedozIvozirStatic::Color EndColor{};
};

// How long a generated road is, and the color that the giant has at its start.
struct RoadRecipe
{
    DedozIvozirStatic::Color StartingColor{};
    int MidChunkCount = 0;
    int MidChunkVariation = 0; // how many chunks more or fewer the road may have
};

// Chooses the chunks of a generated road, and returns their indices in the order of the road: a start, middle chunks
// without repetition, and an end. Each must fit the color that the chunk before it leaves. The same level always gets
// the same road. If no chunk of a type fits, any of that type is taken; if there are none left, the road is shorter.
// Either case is logged as an error.
std::vector<int> GenerateRoad(int level, const RoadRecipe& recipe, std::span<const ChunkFit> chunks);
}
