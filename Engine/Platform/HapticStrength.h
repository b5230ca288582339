/*
 * Names the strengths of vibration that can be asked of `IPlatform::Vibrate`.
 */
#pragma once

#include <cstdint>

namespace Corvalenta
{
enum class HapticStrength : std::uint8_t
{
    Light,
    Medium,
    Heavy
};
}
