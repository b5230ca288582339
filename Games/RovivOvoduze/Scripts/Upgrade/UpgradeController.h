#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"

#include <array>
#include <optional>
#include <vector>

namespace Corvalenta::RovivOvoduze
{
class RestaurantRecord;

// What screens show of an upgrade track. The values change only by `UpgradeController::UpdateLevelsFromSaveState`.
struct UpgradeTrackState
{
    Property<int> Level;
    Property<int> Cost;
    Property<int> PremiumCurrencyCost;
};

// The six upgrades of the player and the staff: their levels, effects and prices.
class UpgradeController final : public Service
{
public:
    UpgradeController(RestaurantRecord& record,
                      Application::IAddressableResourcesProvider<PlayerUpgradeConfig>& playerProvider,
                      Application::IAddressableResourcesProvider<WorkerUpgradeConfig>& staffProvider);

    Task<> Setup(CancellationToken ct);
    void UpdateLevelsFromSaveState(UpgradeGroup group);

    bool IsConfigured(UpgradeGroup group) const { return _groups[std::to_underlying(group)].TriplePrice.has_value(); }
    int LevelCount(UpgradeTrack track) const { return static_cast<int>(_entries[std::to_underlying(track)].size()); }
    const UpgradeTrackState& State(UpgradeTrack track) const { return _states[std::to_underlying(track)]; }
    // The price in gems for one step on all three tracks of the group. Empty unless each track has a step left.
    const ReadOnlyProperty<std::optional<int>>& TripleOffer(UpgradeGroup group) const
    {
        return _groups[std::to_underlying(group)].TripleOffer;
    }

    // The effect of the track's saved level.
    float Value(UpgradeTrack track) const;
    int WholeValue(UpgradeTrack track) const;
    // The money that goods of this price bring, with the upgrade of the earnings.
    int Earnings(int price) const;

private:
    struct Group
    {
        std::optional<int> TriplePrice;
        Property<std::optional<int>> TripleOffer;
    };

    // Ignores a configuration in which one of the lists is empty.
    void Configure(UpgradeGroup group, const std::array<std::vector<UpgradeAndCost>, 3>& lists, int triplePrice);
    int SavedLevel(UpgradeTrack track) const;
    const UpgradeAndCost* Entry(UpgradeTrack track) const;

    RestaurantRecord& _record;
    Application::IAddressableResourcesProvider<PlayerUpgradeConfig>& _playerProvider;
    Application::IAddressableResourcesProvider<WorkerUpgradeConfig>& _staffProvider;
    std::array<std::vector<UpgradeAndCost>, 6> _entries;
    std::array<UpgradeTrackState, 6> _states;
    std::array<Group, 2> _groups;
};
}
