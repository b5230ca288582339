#pragma once

#include "Engine/Math/Vector.h"

#include <optional>

// Names in lower case are sent as they are written, to analytics or as the placement of an advertisement.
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
enum class ResourceAddSource
{
    gr_level_complete,
    gr_win_screen_ad
};
enum class PurchaseSource
{
    in_game_currency,
    advertisement_watch
};
enum class ScoreWallHitState
{
    none,
    soft_wall_hit,
    hard_wall_hit
};

// The grid of collectables, along the road and across it.
inline constexpr float DEFAULT_Z_DISTANCE = 2.5f;
inline constexpr float DEFAULT_X_DISTANCE = 0.75f;
// How far a fighter of scale 1 stands from the fighting position.
inline constexpr float CHARACTER_REACH_PER_SCALE = 0.5f;

// Only what can be run on lies on this layer.
inline constexpr int RoadLayer = 3;

// Of the road below or above the position; nothing beside it.
std::optional<float> GetRoadHeightOnPosition(Vector3 position);
}

namespace Corvalenta::DedozIvozir
{
using DedozIvozirStatic::CollectableType;
using DedozIvozirStatic::DeathSource;
using DedozIvozirStatic::ScoreWallHitState;
// `Color` alone is the engine's.
using PlayColor = DedozIvozirStatic::Color;
}
