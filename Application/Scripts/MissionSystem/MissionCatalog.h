#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/MissionSystem/MissionCandidate.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameUnlockingController;
class ISaveStateProvider;
class MissionListConfig;

// Finds missions in the lists that the games and the application bring. A list that is missing is no fault.
class MissionCatalog final : public Service
{
public:
    MissionCatalog(IAddressableResourcesProvider<MissionListConfig>& lists, IGameUnlockingController& gameUnlocking,
                   IGameInfoProvider& gameInfos, ISaveStateProvider& saveState);

    // The valid missions of the unlocked games in their order, then those of no game.
    Task<MissionCandidates> GetAvailable(CancellationToken ct);
    // Those that still exist, valid or not, and whether or not their games are unlocked.
    Task<MissionCandidates> Find(std::vector<MissionConfigId> ids, CancellationToken ct);
    bool IsValid(const MissionCandidate& mission) const;

private:
    Task<MissionCandidates> GetList(std::optional<GameId> game, CancellationToken ct);

    IAddressableResourcesProvider<MissionListConfig>& _lists;
    IGameUnlockingController& _gameUnlocking;
    IGameInfoProvider& _gameInfos;
    ISaveStateProvider& _saveState;
};
}
