/*
 * Combines the configured upgrade lists with the saved levels to give the current effect, price
 * and triple offer of each track. `Setup` stores the lists and then publishes the state of both
 * groups. After that, whoever raises a saved level must call `UpdateLevelsFromSaveState`, or the
 * published properties stay behind. `Value` and the methods built on it read the record directly
 * and are current without that call.
 */
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"

#include "Engine/Math/Numbers.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

UpgradeController::UpgradeController(RestaurantRecord& record,
                                     IAddressableResourcesProvider<PlayerUpgradeConfig>& playerProvider,
                                     IAddressableResourcesProvider<WorkerUpgradeConfig>& staffProvider)
    : _record(record), _playerProvider(playerProvider), _staffProvider(staffProvider)
{
}

Task<> UpgradeController::Setup(CancellationToken ct)
{
    if (const auto* const player = co_await _playerProvider.Get(ct))
    {
        Configure(UpgradeGroup::Player, {player->MovementSpeed, player->CarryingCapacity, player->EarningMultiplier},
                  player->TripleUpgradePremiumCurrencyCost);
    }
    if (const auto* const staff = co_await _staffProvider.Get(ct))
    {
        Configure(UpgradeGroup::Staff, {staff->MovementSpeed, staff->CarryingCapacity, staff->EmployeeAmount},
                  staff->TripleUpgradePremiumCurrencyCost);
    }
    // Runs for groups without a configuration too, so their saved levels are published even though
    // they have no prices.
    for (const UpgradeGroup group : UpgradeGroups)
    {
        UpdateLevelsFromSaveState(group);
    }
}

void UpgradeController::UpdateLevelsFromSaveState(UpgradeGroup group)
{
    bool hasOffer = IsConfigured(group);
    // All levels of the group are published before any price, so that whoever reacts to a price
    // does not find a mix of old and new levels.
    for (const UpgradeTrack track : TracksOf(group))
    {
        _states[std::to_underlying(track)].Level.Set(SavedLevel(track));
    }
    for (const UpgradeTrack track : TracksOf(group))
    {
        if (const UpgradeAndCost* const entry = Entry(track))
        {
            _states[std::to_underlying(track)].Cost.Set(entry->Cost);
            _states[std::to_underlying(track)].PremiumCurrencyCost.Set(entry->PremiumCurrencyCost);
        }
        // With five entries the levels run from 0 to 4, so a track at level 4 has no step left.
        // One such track is enough to withdraw the offer for the whole group.
        hasOffer = hasOffer && SavedLevel(track) < LevelCount(track) - 1;
    }
    Group& offer = _groups[std::to_underlying(group)];
    offer.TripleOffer.Set(hasOffer ? offer.TriplePrice : std::nullopt);
}

float UpgradeController::Value(UpgradeTrack track) const
{
    const UpgradeAndCost* const entry = Entry(track);
    return entry ? entry->Value : InfoOf(track).Fallback;
}

int UpgradeController::WholeValue(UpgradeTrack track) const
{
    return FloorToInt(Value(track));
}

int UpgradeController::Earnings(int price) const
{
    // Fractions are dropped: a multiplier of 1.5 turns a price of 5 into 7.5, and so into 7.
    return FloorToInt(Value(UpgradeTrack::EarningMultiplier) * static_cast<float>(price));
}

void UpgradeController::Configure(UpgradeGroup group, const std::array<std::vector<UpgradeAndCost>, 3>& lists,
                                  int triplePrice)
{
    // Returns before anything is stored, so the group does not count as configured and its tracks
    // keep using their fallback values.
    if (std::ranges::any_of(lists, [](const auto& list) { return list.empty(); }))
    {
        return;
    }
    // The three lists go into neighbouring slots, starting at the group's first track. The callers
    // must therefore pass them in the order of the `UpgradeTrack` values, and the tracks of a
    // group must be consecutive.
    std::ranges::copy(lists, _entries.begin() + std::to_underlying(TracksOf(group).front()));
    _groups[std::to_underlying(group)].TriplePrice = triplePrice;
}

int UpgradeController::SavedLevel(UpgradeTrack track) const
{
    return _record.Level().Upgrades.*InfoOf(track).SavedLevel;
}

const UpgradeAndCost* UpgradeController::Entry(UpgradeTrack track) const
{
    // The count is checked first because `EntryAt` throws on an empty list. A saved level beyond
    // the list gives the last entry: level 7 of five entries reads index 4.
    return LevelCount(track) > 0 ? &EntryAt(_entries[std::to_underlying(track)], SavedLevel(track)) : nullptr;
}
}
