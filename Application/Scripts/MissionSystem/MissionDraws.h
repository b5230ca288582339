#pragma once

#include "Application/Scripts/MissionSystem/MissionCandidate.h"

#include <span>

namespace Corvalenta
{
class Random;
}

// What chance decides about missions. A draw by weight includes its upper bound, which gives the first entry one chance
// more than its weight.
namespace Corvalenta::Application
{
class IRewardConfig;
class MissionSystemConfig;
class RewardsAndWeights;
struct MissionRoadSaveState;

// About three of four are missions of a game, the more often the more stars it has given, and none of them twice. The
// others are drawn among those of no game and those that ignore game weights, which may repeat. Fewer than `count` only
// where nothing is left to draw.
MissionCandidates DrawMissions(const MissionCandidates& candidates, int count, const MissionSystemConfig& config,
                               const MissionRoadSaveState& road, Random& random);

// `pool` is not empty.
MissionCandidate DrawAnyMission(MissionCandidates pool, Random& random);

// Null for an empty table.
const IRewardConfig* DrawReward(std::span<const RewardsAndWeights> table, Random& random);
}
