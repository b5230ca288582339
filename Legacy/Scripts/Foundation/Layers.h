#pragma once

#include <cstdint>

// Numbers of the node layers that the components of this toolkit use.
namespace Corvalenta::Legacy
{
inline constexpr int UILayer = 5; // not used at present
inline constexpr int BirdScaringLayer = 7;
inline constexpr int GroundLayer = 8;

constexpr std::uint32_t MaskOf(int layer)
{
    return 1u << layer;
}
}
