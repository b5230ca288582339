#pragma once

#include "Engine/Scene/Component.h"
#include "Games/DedozIvozir/Scripts/Config/RoadGenerator.h"

namespace Corvalenta::DedozIvozir
{
// Describes a piece of road that generated levels are built from. Belongs on the root of its template.
class LevelChunkVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ChunkFit Fit() const { return {_chunkType, _startColor, _endColor}; }
    // How much this chunk adds to the size of the boss: about half to three quarters of what a flawless run through it
    // gives the giant.
    int SizeIncreaseInChunk() const { return _sizeIncreaseInChunk; }

private:
    DedozIvozirStatic::Chunk _chunkType{};
    DedozIvozirStatic::Color _startColor{};
    DedozIvozirStatic::Color _endColor{};
    int _sizeIncreaseInChunk = 0;
};
}
