#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace Corvalenta
{
// Turns a picture's coverage (0..255) into distances to its outline: 128 on it, 255 inside and 0 outside if it is more
// than `reach` pixels away. Partly covered pixels place the outline between pixel centers. The field is half as wide
// and high as the picture, whose finer pixels keep slanted lines straight; `reach` counts pixels of the field.
std::vector<std::uint8_t> ToDistanceField(std::span<const std::uint8_t> coverage, int width, int height, int reach);
}
