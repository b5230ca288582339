/*
 * Builds a road as a list of indices into the given chunks. The level number seeds the random
 * generator, so equal input leads to equal roads. For each section, `Append` collects the indices
 * of one type in a pool, draws from those that fit the current color, and then carries the picked
 * chunk's end color over to the next draw, also across sections.
 */
#include "Games/DedozIvozir/Scripts/Config/RoadGenerator.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Random/SubtractiveRandom.h"

#include <algorithm>
#include <iterator>

namespace Corvalenta::DedozIvozir
{
namespace
{
using DedozIvozirStatic::Chunk;
using DedozIvozirStatic::Color;

// Don't change the order of the random draws, one for the length and then one for each chunk: the levels that players
// already know would change.
class RoadBuilder
{
public:
    RoadBuilder(int level, Color color, std::span<const ChunkFit> chunks)
        : _random(level), _color(color), _chunks(chunks)
    {
    }

    std::vector<int> Build(int midCount, int variation)
    {
        // The upper bound is exclusive, hence the + 1: a variation of 2 gives -2 to 2, and with a
        // `midCount` of 5 the road gets 3 to 7 middle chunks.
        const int deviation = _random.Int(-variation, variation + 1);
        Append(Chunk::Start, 1);
        Append(Chunk::Mid, midCount + deviation);
        Append(Chunk::End, 1);
        return _road;
    }

private:
    void Append(Chunk type, int count)
    {
        std::vector<int> pool = PoolOf(type);
        for (; count > 0 && !pool.empty(); --count)
        {
            const int picked = GetChunkFromPoolByColor(pool);
            _road.push_back(picked);
            // This must follow each pick, because `Fits` compares the next chunk with it. After
            // `NoColor`, any chunk fits.
            _color = _chunks[picked].EndColor;
            std::erase(pool, picked);
        }
        // What is left of the count is the number of missing chunks: 5 wanted from a pool of 3
        // leaves 2.
        if (count > 0)
        {
            LogError("Error generating level, {} chunks of type {} are missing", count, EnumName(type));
        }
    }

    std::vector<int> PoolOf(Chunk type) const
    {
        std::vector<int> pool;
        for (int index = 0; index < std::ssize(_chunks); ++index)
        {
            if (_chunks[index].ChunkType == type)
            {
                pool.push_back(index);
            }
        }
        return pool;
    }

    int GetChunkFromPoolByColor(const std::vector<int>& pool)
    {
        std::vector<int> candidates;
        std::ranges::copy_if(pool, std::back_inserter(candidates), [this](int index) { return Fits(_chunks[index]); });
        if (candidates.empty())
        {
            // `pool.front()` is valid here, because `Append` stops before it passes an empty pool.
            LogError("Error generating level, couldn't find chunk that satisfies requirements, color {}, type {}, "
                     "possible reason: not enough of this type of chunks in config",
                     EnumName(_color), EnumName(_chunks[pool.front()].ChunkType));
            candidates = pool;
        }
        return candidates[_random.Int(0, static_cast<int>(candidates.size()))];
    }

    bool Fits(const ChunkFit& chunk) const
    {
        return _color == Color::NoColor || chunk.StartColor == Color::NoColor || chunk.StartColor == _color;
    }

    SubtractiveRandom _random;
    Color _color;
    std::span<const ChunkFit> _chunks;
    std::vector<int> _road;
};
}

std::vector<int> GenerateRoad(int level, const RoadRecipe& recipe, std::span<const ChunkFit> chunks)
{
    return RoadBuilder{level, recipe.StartingColor, chunks}.Build(recipe.MidChunkCount, recipe.MidChunkVariation);
}
}
