/*
 * Turns the mission lists of the games and of the application into candidates whose ids are
 * positions in those lists. `GetAvailable` starts loading all lists before it waits, then keeps
 * only the valid missions. `Find` looks up given ids and leaves validity to its caller. Both go
 * through `GetList`, which must therefore return each list whole and in its order.
 */
#include "Application/Scripts/MissionSystem/MissionCatalog.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionValidation.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>
#include <iterator>

namespace Corvalenta::Application
{
MissionCatalog::MissionCatalog(IAddressableResourcesProvider<MissionListConfig>& lists,
                               IGameUnlockingController& gameUnlocking, IGameInfoProvider& gameInfos,
                               ISaveStateProvider& saveState)
    : _lists(lists), _gameUnlocking(gameUnlocking), _gameInfos(gameInfos), _saveState(saveState)
{
}

Task<MissionCandidates> MissionCatalog::GetAvailable(CancellationToken ct)
{
    std::vector<Task<MissionCandidates>> loads;
    for (const GameId& game : _gameUnlocking.GetUnlockedGames())
    {
        // Unlocked games without game info contribute no missions.
        if (_gameInfos.GetGameInfo(game))
        {
            loads.push_back(GetList(game, ct));
        }
    }
    // Added last, so that missions without a game end up behind those of the games.
    loads.push_back(GetList(std::nullopt, ct));

    const std::vector<MissionCandidates> lists = co_await WhenAll(std::move(loads));
    MissionCandidates available;
    for (const MissionCandidates& list : lists)
    {
        std::ranges::copy_if(list, std::back_inserter(available),
                             [this](const MissionCandidate& mission) { return IsValid(mission); });
    }
    co_return available;
}

Task<MissionCandidates> MissionCatalog::Find(std::vector<MissionConfigId> ids, CancellationToken ct)
{
    MissionCandidates found;
    for (const MissionConfigId& id : ids)
    {
        const MissionCandidates list = co_await GetList(id.Game, ct);
        // An index can lie past the end of its list, and a missing list counts as empty; either
        // way the id is skipped.
        if (id.MissionIndex >= 0 && id.MissionIndex < std::ssize(list))
        {
            found.push_back(list[static_cast<std::size_t>(id.MissionIndex)]);
        }
    }
    co_return found;
}

bool MissionCatalog::IsValid(const MissionCandidate& mission) const
{
    return IsValidMission(*mission.Config, mission.Id.Game, _saveState);
}

Task<MissionCandidates> MissionCatalog::GetList(std::optional<GameId> game, CancellationToken ct)
{
    const std::vector<std::string> labels{game ? game->ToString() : MissionConfigId::NoGame};
    MissionCandidates missions;
    if (const MissionListConfig* const list = co_await _lists.Get(labels, ct))
    {
        for (const MissionConfig& config : list->MissionConfigs())
        {
            // The size before the push is the index, so the third config gets 2. The candidate
            // points into the loaded list and does not copy the config.
            missions.push_back({{static_cast<int>(missions.size()), game}, &config});
        }
    }
    co_return missions;
}
}
