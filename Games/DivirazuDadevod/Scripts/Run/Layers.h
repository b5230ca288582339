#pragma once

#include "Engine/Physics/PhysicsTypes.h"

namespace Corvalenta::DivirazuDadevod
{
// The physics layers of this game. The templates use the same numbers.
namespace Layer
{
inline constexpr int Scenery = 0; // the ground and what can be climbed
inline constexpr int Fence = 22;
inline constexpr int Character = 23;
inline constexpr int Reach = 24; // the trigger with which the character collects crystals
inline constexpr int Enemy = 25;
inline constexpr int Dead = 26; // dead monsters, and the solid part of crystals
inline constexpr int Shot = 27;
inline constexpr int Pickup = 28;
inline constexpr int Bomb = 29;
inline constexpr int Car = 30;
}

// Filters for rays that look for something to stand on.
inline constexpr QueryFilter OnlyScenery{.Layers = 1u << Layer::Scenery};
inline constexpr QueryFilter SceneryAndCar{.Layers = 1u << Layer::Scenery | 1u << Layer::Car};
}
