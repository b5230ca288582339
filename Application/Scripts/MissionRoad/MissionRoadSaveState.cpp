/*
 * Defines how the road's progress is saved, read back and queried. Star totals per game go through
 * SavedCountsByGame, and claimed rewards live in one flag list per tier, picked by ClaimsOf. In
 * finds the record within the application's save state.
 */
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Records.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BoolListToString.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::Application
{
namespace
{
// Like `SavedCount`, for each value of a map.
struct SavedCountsByGame
{
    using Counts = Lazy<std::map<std::string, int>>;

    // A map that does not exist is written as a default Json, not as an empty object, so that Read
    // can tell the two apart.
    static Json Write(const Counts& counts) { return counts.Exists() ? ToJson(*counts) : Json(); }

    static Counts Read(const Json& json)
    {
        Counts counts;
        if (!json.IsNull())
        {
            // Called before the loop, so that an empty object still gives an existing map.
            auto& byGame = counts.Edit();
            for (const auto& [game, count] : json.AsObject())
            {
                byGame[game] = Utils::SavedCount::Read(count);
            }
        }
        return counts;
    }
};

// The type of `record` is deduced, so one function serves both the const query and the method that
// marks a claim.
auto& ClaimsOf(auto& record, MissionRoadTier tier)
{
    return ByTier(tier, record.LowTierClaimedRewards, record.MidTierClaimedRewards, record.HighTierClaimedRewards);
}
}

FIELDS(MissionRoadSaveState, Unknown, As<SavedCountsByGame>(StarsGained), As<Utils::SavedCount>(StarCount),
       As<Utils::SavedCount>(CompletedStepsCount), As<Utils::SavedCount>(CompletedRoadsCount), IsMidTierUnlocked,
       IsHighTierUnlocked, As<Utils::BoolListToString>(LowTierClaimedRewards),
       As<Utils::BoolListToString>(MidTierClaimedRewards), As<Utils::BoolListToString>(HighTierClaimedRewards),
       HasCollectedFirstStepReward, HasCollectedFirstGameUnlockReward)

int MissionRoadSaveState::TotalStarsGained() const
{
    int total = 0;
    for (const auto& [game, stars] : *StarsGained)
    {
        // Stays at the limit of int instead of overflowing.
        total = Utils::AddSaturated(total, stars);
    }
    return total;
}

std::optional<int> MissionRoadSaveState::TryGetStarsGainedByGameId(const GameId& gameId) const
{
    const auto found = StarsGained->find(gameId.ToString());
    return found != StarsGained->end() ? std::optional{found->second} : std::nullopt;
}

bool MissionRoadSaveState::IsRewardClaimed(MissionRoadTier tier, int stepIndex) const
{
    return IsClaimed(ClaimsOf(*this, tier), stepIndex);
}

void MissionRoadSaveState::MarkRewardClaimed(MissionRoadTier tier, int stepIndex)
{
    MarkClaimed(ClaimsOf(*this, tier), stepIndex);
}

MissionRoadSaveState& MissionRoadSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.MissionRoadSaveState.Edit();
    // Makes sure that the map exists too, also when a save without one has been read.
    record.StarsGained.Edit();
    return record;
}
}
