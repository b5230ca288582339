/*
 * Splits the candidates into a global pool and a pool of the games, then picks a pool at random
 * for each mission to draw. A mission from the game pool takes two steps: first a game by its
 * stars, then any mission of that game with equal chance. Rewards use the same weighted draw as
 * games.
 */
#include "Application/Scripts/MissionSystem/MissionDraws.h"

#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Engine/Random/Random.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::Application
{
namespace
{
// Of the draws from 0 to 99, those up to this one take a global mission (see `IsGlobal`).
constexpr int LastGlobalDraw = 25;

// `entries` must not be empty.
template <class Entries, class Weight>
const auto& DrawByWeight(const Entries& entries, Weight weight, Random& random)
{
    // Running sums turn weights into ranges: weights 2 and 3 give sums 2 and 5, so of the draws 0
    // to 5, 0 to 2 take the first entry and 3 to 5 the second. Negative weights count as 0, and
    // saturation keeps the sums ascending, as the binary search needs. If all weights are 0, the
    // first entry is taken.
    std::vector<int> sums;
    for (const auto& entry : entries)
    {
        sums.push_back(Utils::AddSaturated(sums.empty() ? 0 : sums.back(), std::max(std::invoke(weight, entry), 0)));
    }
    const auto reached = std::ranges::lower_bound(sums, random.IntInclusive(0, sums.back()));
    return entries[static_cast<std::size_t>(reached - sums.begin())];
}

bool IsGlobal(const MissionCandidate& mission)
{
    return !mission.Id.Game || mission.Config->IgnoreGameWeightDuringRoll();
}

MissionCandidate DrawByGame(MissionCandidates pool, const MissionSystemConfig& config, const MissionRoadSaveState& road,
                            Random& random)
{
    std::vector<GameId> games;
    for (const MissionCandidate& mission : pool)
    {
        // Each game is listed once, so a long mission list does not raise its chance. `pool` may
        // hold only missions with a game, which `IsGlobal` ensures.
        if (std::ranges::find(games, *mission.Id.Game) == games.end())
        {
            games.push_back(*mission.Id.Game);
        }
    }
    const auto weight = [&](const GameId& game)
    {
        const std::optional<int> stars = road.TryGetStarsGainedByGameId(game);
        // The maximum is applied last, so it wins if the two limits contradict each other.
        return stars ? std::min(config.MaximumStarWeight(), std::max(*stars, config.MinimumStarWeight()))
                     : config.MinimumStarWeight();
    };
    const GameId& game = DrawByWeight(games, weight, random);
    std::erase_if(pool, [&](const MissionCandidate& mission) { return mission.Id.Game != game; });
    return DrawAnyMission(std::move(pool), random);
}
}

MissionCandidates DrawMissions(const MissionCandidates& candidates, int count, const MissionSystemConfig& config,
                               const MissionRoadSaveState& road, Random& random)
{
    MissionCandidates globalPool;
    MissionCandidates gamePool;
    for (const MissionCandidate& mission : candidates)
    {
        (IsGlobal(mission) ? globalPool : gamePool).push_back(mission);
    }

    MissionCandidates selected;
    while (std::ssize(selected) < count && !(globalPool.empty() && gamePool.empty()))
    {
        // Draws 26 to 99 choose a game mission, 74 of 100. If the chosen pool is empty, nothing is
        // added and the loop draws again.
        const bool isByGame = random.Int(0, 100) > LastGlobalDraw;
        if (isByGame && !gamePool.empty())
        {
            selected.push_back(DrawByGame(gamePool, config, road, random));
            std::erase_if(gamePool, [&](const MissionCandidate& mission) { return mission.Id == selected.back().Id; });
        }
        else if (!isByGame && !globalPool.empty())
        {
            selected.push_back(DrawAnyMission(globalPool, random));
        }
    }
    return selected;
}

MissionCandidate DrawAnyMission(MissionCandidates pool, Random& random)
{
    random.Shuffle(pool);
    return pool.front();
}

const IRewardConfig* DrawReward(std::span<const RewardsAndWeights> table, Random& random)
{
    return table.empty() ? nullptr : DrawByWeight(table, &RewardsAndWeights::Weight, random).RewardConfig();
}
}
