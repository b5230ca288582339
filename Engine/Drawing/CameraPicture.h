#pragma once

#include <cstdint>

namespace Corvalenta
{
// What a camera's picture shows. `Normals` and `Depth` contain opaque solids only, not see-through things or texts.
enum class CameraPicture : std::uint8_t
{
    Colors,
    Normals, // in camera space, as n / 2 + 0.5; black where there is no solid
    Depth,   // from black at the near plane to white at the far one
};

// What a camera draws besides its picture.
enum class DepthTextureMode : std::uint8_t
{
    None,
    Depth,
};
}
