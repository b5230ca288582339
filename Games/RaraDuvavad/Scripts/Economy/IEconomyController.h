#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"

namespace Corvalenta::RaraDuvavad
{
// The game's coins and its two upgrades. The record is the truth, and the properties follow it.
class IEconomyController
{
public:
    virtual const ReadOnlyProperty<int>& Coins() const = 0;
    virtual const ReadOnlyProperty<int>& StrengthLevelIndex() const = 0;
    virtual const ReadOnlyProperty<int>& StrengthUpgradeCost() const = 0;
    virtual const ReadOnlyProperty<int>& CapacityLevelIndex() const = 0;
    virtual const ReadOnlyProperty<int>& CapacityUpgradeCost() const = 0;
    virtual const ReadOnlyProperty<int>& CurrentLevelSoldLogs() const = 0;
    // The coins do not suffice, and an advertisement may pay instead.
    virtual const ReadOnlyProperty<bool>& StrengthUpgradeByAd() const = 0;
    virtual const ReadOnlyProperty<bool>& CapacityUpgradeByAd() const = 0;
    // For whoever has changed the record.
    virtual void UpdateFromSaveState() = 0;
    virtual void UpdateUpgradeCosts() = 0;
    virtual void SetupAfterSceneLoad() = 0;
    virtual void SetupAfterLevelLoad() = 0;
    // Also marks the level's reward as paid. The properties follow with `UpdateFromSaveState`.
    virtual void GainLevelReward(int coins) = 0;
    // The topmost one of those that are carried. Later seasons pay more than `coinReward`.
    virtual void SellWoodLog(int coinReward) = 0;
    // False if the coins do not suffice, or the advertisement was not watched.
    virtual Task<bool> UpgradeStrength(bool byAd, CancellationToken ct) = 0;
    virtual Task<bool> UpgradeCapacity(bool byAd, CancellationToken ct) = 0;
    // It raises only the coins that are shown, not those of the record.
    virtual Shared::BasicGameEconomyIncreaseHandle CreateEconomyHandle(int reward) = 0;

protected:
    ~IEconomyController() = default;
};
}
