#pragma once

#include <cstdint>

namespace Corvalenta
{
// What a camera shows. Normals and depth are those of the opaque solids alone.
enum class CameraPicture : std::uint8_t
{
    Colors,
    Normals, // as the camera sees them, n / 2 + 0.5; black where there is nothing
    Depth,   // from black at the near plane to white at the far one
};

// What a camera draws besides its picture.
enum class DepthTextureMode : std::uint8_t
{
    None,
    Depth,
};
}
