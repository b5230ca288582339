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

// Finds missions in the lists of the games and of the application. A game does not need to have a list.
class MissionCatalog final : public Service
{
public:
    MissionCatalog(IAddressableResourcesProvider<MissionListConfig>& lists, IGameUnlockingController& gameUnlocking,
                   IGameInfoProvider& gameInfos, ISaveStateProvider& saveState);

    // The missions that can be offered now: those of the unlocked games, in the order of the games, then those of no
    // game.
    Task<MissionCandidates> GetAvailable(CancellationToken ct);
    // The missions with these ids, even if they are not valid now or their game is locked. Ids that no longer exist are
    // skipped.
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
