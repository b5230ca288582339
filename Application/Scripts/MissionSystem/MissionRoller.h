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

// Decides which mission the player is on, and which other missions are shown beside it as previews. Without a
// configuration, no new missions are rolled.
class MissionRoller final : public Service
{
public:
    MissionRoller(IAddressableResourcesProvider<MissionSystemConfig>& configProvider, MissionCatalog& catalog,
                  ISaveStateController& saveState, MissionSystemAnalyticsController& analytics, Random& random);

    // Continues with the saved mission. Rolls a new one if the saved mission is no longer available or its reward has
    // been paid.
    Task<> Setup(CancellationToken ct);
    // Null before `Setup`, or if the configuration could not be loaded.
    const MissionSystemConfig* Config() const { return _config; }

    // `Current` and `CurrentMission` hold the same mission, or null while the player has none.
    const std::shared_ptr<MissionState>& Current() const { return _current; }
    const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const { return _currentMission; }
    Task<MissionCandidates> GetPreviews(CancellationToken ct);

    // Gives the player the next preset mission for new players, or any available mission if no preset is left.
    Task<> RollNewMission(Utils::BreadCrumb source, CancellationToken ct);

    // The missions that a roll can bring: one of the previews, or any available mission if there are none. They are
    // loaded before the player pays, so that no wait lies between paying and rolling, and one write to the saved state
    // holds both.
    struct RerollChoice
    {
        MissionCandidates Previews;
        MissionCandidates Available;

        bool IsEmpty() const { return Previews.empty() && Available.empty(); }
    };
    Task<RerollChoice> LoadRerollChoice(CancellationToken ct);
    // Replaces the current mission by one of `choice`.
    void Reroll(const RerollChoice& choice);

private:
    const MissionSystemSaveState& Record() const;
    Task<> Restore(CancellationToken ct);
    void RollFrom(const MissionCandidates& available, const Utils::BreadCrumb& source);
    bool TryTakePreset(const MissionCandidates& available, const Utils::BreadCrumb& source);
    void MakeCurrent(const MissionCandidate& mission, const Utils::BreadCrumb& source);
    void SetCurrent(std::shared_ptr<MissionState> mission);
    // Draws missions of other types than the current one as previews, and saves them.
    void RollPreviews(MissionCandidates available);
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
