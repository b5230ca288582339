#pragma once

#include "Engine/Scene/Component.h"
#include "Games/DedozIvozir/Scripts/Config/RoadGenerator.h"

namespace Corvalenta::DedozIvozir
{
// On the root of a piece of road that generated levels are made of.
class LevelChunkVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ChunkFit Fit() const { return {_chunkType, _startColor, _endColor}; }
    // Half of what a perfect pass gives: the boss is as big as the sum over the road's chunks.
    int SizeIncreaseInChunk() const { return _sizeIncreaseInChunk; }

private:
    DedozIvozirStatic::Chunk _chunkType{};
    DedozIvozirStatic::Color _startColor{};
    DedozIvozirStatic::Color _endColor{};
    int _sizeIncreaseInChunk = 0;
};
}
