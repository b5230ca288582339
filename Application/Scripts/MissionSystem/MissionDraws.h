#pragma once

#include "Application/Scripts/MissionSystem/MissionCandidate.h"

#include <span>

namespace Corvalenta
{
class Random;
}

// The random decisions about missions. Draws by weight include their upper bound, which gives the first entry one
// chance more than its weight.
namespace Corvalenta::Application
{
class IRewardConfig;
class MissionSystemConfig;
class RewardsAndWeights;
struct MissionRoadSaveState;

// Draws up to `count` missions; fewer only if nothing is left to draw. About three of four belong to a game. Games that
// have given more stars are drawn more often, and none of these missions comes twice. The others are drawn among
// missions that belong to no game or ignore the weights of the games, and may repeat.
MissionCandidates DrawMissions(const MissionCandidates& candidates, int count, const MissionSystemConfig& config,
                               const MissionRoadSaveState& road, Random& random);

// `pool` must not be empty.
MissionCandidate DrawAnyMission(MissionCandidates pool, Random& random);

// Returns null if the table is empty.
const IRewardConfig* DrawReward(std::span<const RewardsAndWeights> table, Random& random);
}
