#pragma once

#include "Engine/Math/Vector.h"

#include <optional>

// Enumerators in lower case are sent under exactly these names, to analytics or as the placement of an advertisement.
namespace Corvalenta::DedozIvozir::DedozIvozirStatic
{
enum class CollectableType
{
    Character,
    Gem,
    Shoe,
    Star
};
enum class Chunk
{
    Start,
    Mid,
    End
};
enum class Color
{
    NoColor,
    Green,
    Blue,
    Orange,
    Yellow
};
enum class AdPlacements
{
    gr_pregame_rage,
    gr_revive,
    gr_multiply_win_rewards,
    gr_kick_upgrade,
    gr_wall_distance_upgrade
};
enum class DeathSource
{
    boss,
    wall,
    wall_colored,
    trap_disc,
    trap_spike_stick,
    trap_spike_board,
    trap_spike_spinning_board
};
enum class CloseSource
{
    click,
    automatic
};
enum class ResourceAddSource // not used
{
    gr_level_complete,
    gr_win_screen_ad
};
enum class PurchaseSource
{
    in_game_currency,
    advertisement_watch
};
// The last wall of the multiplier road that the kicked boss has hit.
enum class ScoreWallHitState
{
    none,
    soft_wall_hit,
    hard_wall_hit
};

// The distances of the grid on which collectables stand, along the road and across it.
inline constexpr float DEFAULT_Z_DISTANCE = 2.5f;
inline constexpr float DEFAULT_X_DISTANCE = 0.75f;
// The distance of a fighter from the fighting position, for a scale of 1.
inline constexpr float CHARACTER_REACH_PER_SCALE = 0.5f;

// This physics layer contains only what the giant can run on.
inline constexpr int RoadLayer = 3;

// The height of the road below or above the position. Nothing if there is no road.
std::optional<float> GetRoadHeightOnPosition(Vector3 position);
}

namespace Corvalenta::DedozIvozir
{
using DedozIvozirStatic::CollectableType;
using DedozIvozirStatic::DeathSource;
using DedozIvozirStatic::ScoreWallHitState;
// A different name, because `Color` is the engine's type.
using PlayColor = DedozIvozirStatic::Color;
}
