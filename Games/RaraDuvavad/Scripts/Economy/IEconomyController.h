#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"

namespace Corvalenta::RaraDuvavad
{
// The game's coins and its two upgrades. All values come from the saved record; the properties only follow it.
class IEconomyController
{
public:
    virtual const ReadOnlyProperty<int>& Coins() const = 0;
    virtual const ReadOnlyProperty<int>& StrengthLevelIndex() const = 0;
    virtual const ReadOnlyProperty<int>& StrengthUpgradeCost() const = 0;
    virtual const ReadOnlyProperty<int>& CapacityLevelIndex() const = 0;
    virtual const ReadOnlyProperty<int>& CapacityUpgradeCost() const = 0;
    virtual const ReadOnlyProperty<int>& CurrentLevelSoldLogs() const = 0;
    // True if the player has too few coins, and an advertisement can pay for the upgrade instead.
    virtual const ReadOnlyProperty<bool>& StrengthUpgradeByAd() const = 0;
    virtual const ReadOnlyProperty<bool>& CapacityUpgradeByAd() const = 0;
    // Must be called after any other class has changed the coins or upgrades in the record.
    virtual void UpdateFromSaveState() = 0;
    virtual void UpdateUpgradeCosts() = 0;
    virtual void SetupAfterSceneLoad() = 0;
    virtual void SetupAfterLevelLoad() = 0;
    // Adds the coins to the record and marks the level's reward as paid. The properties change only with
    // `UpdateFromSaveState`.
    virtual void GainLevelReward(int coins) = 0;
    // Sells the topmost log that the player carries. `coinReward` is its price in the first season; later seasons pay
    // more.
    virtual void SellWoodLog(int coinReward) = 0;
    // `UpgradeStrength` and `UpgradeCapacity` return false if the player has too few coins, or has not watched the
    // advertisement to its end.
    virtual Task<bool> UpgradeStrength(bool byAd, CancellationToken ct) = 0;
    virtual Task<bool> UpgradeCapacity(bool byAd, CancellationToken ct) = 0;
    // Nothing calls this. The returned handle adds `reward` times the increase that it is given to the displayed coins;
    // its user must add them to the saved record too.
    virtual Shared::BasicGameEconomyIncreaseHandle CreateEconomyHandle(int reward) = 0;

protected:
    ~IEconomyController() = default;
};
}
