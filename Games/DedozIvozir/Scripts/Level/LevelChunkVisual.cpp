/*
 * Lists the four values of a chunk as fields of the component.
 */
#include "Games/DedozIvozir/Scripts/Level/LevelChunkVisual.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::DedozIvozir
{
COMPONENT(LevelChunkVisual, Component, _chunkType, _startColor, _endColor, _sizeIncreaseInChunk)
}
