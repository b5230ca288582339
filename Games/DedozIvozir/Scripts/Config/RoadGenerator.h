#pragma once

#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <span>
#include <vector>

namespace Corvalenta::DedozIvozir
{
// What decides where a chunk fits.
struct ChunkFit
{
    DedozIvozirStatic::Chunk ChunkType{};
    DedozIvozirStatic::Color StartColor{}; // `NoColor` accepts a giant of any color
    DedozIvozirStatic::Color EndColor{};
};

struct RoadRecipe
{
    DedozIvozirStatic::Color StartingColor{};
    int MidChunkCount = 0;
    int MidChunkVariation = 0; // either way
};

// Indices into `chunks`, in the order of the road: a start, middles that do not repeat, and an end, each accepting the
// color that the one before leaves. A level always gets the same road. Where no chunk fits any of its type is taken,
// and where there is none the road does without; both are logged as errors.
std::vector<int> GenerateRoad(int level, const RoadRecipe& recipe, std::span<const ChunkFit> chunks);
}
