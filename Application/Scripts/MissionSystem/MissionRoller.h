#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/MissionSystem/MissionCandidate.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class IMissionState;
class ISaveStateController;
class MissionCatalog;
class MissionState;
class MissionSystemAnalyticsController;
class MissionSystemConfig;
struct MissionSystemSaveState;

// Decides which mission the player is on, and which are shown beside it. Without a configuration it rolls none.
class MissionRoller final : public Service
{
public:
    MissionRoller(IAddressableResourcesProvider<MissionSystemConfig>& configProvider, MissionCatalog& catalog,
                  ISaveStateController& saveState, MissionSystemAnalyticsController& analytics, Random& random);

    // Goes on with the saved mission, or rolls one where that is gone or has been paid.
    Task<> Setup(CancellationToken ct);
    // Null before `Setup`, and where it could not be loaded.
    const MissionSystemConfig* Config() const { return _config; }

    // Both are the same object, and null while there is none.
    const std::shared_ptr<MissionState>& Current() const { return _current; }
    const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const { return _currentMission; }
    Task<MissionCandidates> GetPreviews(CancellationToken ct);

    // The next of a new player's missions, or after those any available one.
    Task<> RollNewMission(Utils::BreadCrumb source, CancellationToken ct);

    // Whether `Reroll` would find a mission.
    Task<bool> CanReroll(CancellationToken ct);
    // Throws the current mission away for one of the previews.
    Task<> Reroll(CancellationToken ct);

private:
    const MissionSystemSaveState& Record() const;
    Task<> Restore(CancellationToken ct);
    Task<> ReplaceLostPreviews(CancellationToken ct);
    bool TryTakePreset(const MissionCandidates& available, const Utils::BreadCrumb& source);
    void MakeCurrent(const MissionCandidate& mission, const Utils::BreadCrumb& source);
    void SetCurrent(std::shared_ptr<MissionState> mission);
    // Adds to `previews` missions of other types than the current one's, and records them.
    void RollPreviews(MissionCandidates available, MissionCandidates previews = {});
    void RecordPreviews(const MissionCandidates& previews);
    MissionCandidates Draw(const MissionCandidates& candidates, int count) const;

    IAddressableResourcesProvider<MissionSystemConfig>& _configProvider;
    MissionCatalog& _catalog;
    ISaveStateController& _saveState;
    MissionSystemAnalyticsController& _analytics;
    Random& _random;

    const MissionSystemConfig* _config = nullptr;
    std::shared_ptr<MissionState> _current;
    Property<std::shared_ptr<const IMissionState>> _currentMission;
};
}
