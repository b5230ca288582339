/*
 * Declares the controller behind `IEconomyController`, which shows the saved coins and upgrades as
 * read-only properties. The record is the source and the properties are copies, refreshed by
 * `UpdateFromSaveState`. What differs between strength and capacity is data in two `Upgrade`
 * members, so the private purchase methods are written only once.
 */
#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/Economy/EconomyEngine.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"

#include <vector>

namespace Corvalenta::Application
{
class IAdsController;
class IAdsTokenController;
class IMissionSystemController;
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RaraDuvavad
{
class IRaraDuvavadAnalyticsController;

class EconomyController final : public Service, public IEconomyController, public IInitializable
{
public:
    EconomyController(Application::ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
                      Application::IAdsController& ads, Application::IAdsTokenController& adsTokens,
                      Application::IMissionSystemController& missions, IRaraDuvavadAnalyticsController& analytics);

    void Initialize() override;

    // The getters return references to members, so a watcher must not outlive this controller.
    const ReadOnlyProperty<int>& Coins() const override { return _coins; }
    const ReadOnlyProperty<int>& StrengthLevelIndex() const override { return _strength.LevelIndex; }
    const ReadOnlyProperty<int>& StrengthUpgradeCost() const override { return _strength.Cost; }
    const ReadOnlyProperty<int>& CapacityLevelIndex() const override { return _capacity.LevelIndex; }
    const ReadOnlyProperty<int>& CapacityUpgradeCost() const override { return _capacity.Cost; }
    const ReadOnlyProperty<int>& CurrentLevelSoldLogs() const override { return _currentLevelSoldLogs; }
    const ReadOnlyProperty<bool>& StrengthUpgradeByAd() const override { return _strength.IsByAd; }
    const ReadOnlyProperty<bool>& CapacityUpgradeByAd() const override { return _capacity.IsByAd; }

    void UpdateFromSaveState() override;
    void UpdateUpgradeCosts() override;
    void SetupAfterSceneLoad() override;
    // Loading a level may follow changes to the record, so everything is read again, prices
    // included.
    void SetupAfterLevelLoad() override { UpdateFromSaveState(); }
    void GainLevelReward(int coins) override;
    void SellWoodLog(int coinReward) override;
    Task<bool> UpgradeStrength(bool byAd, CancellationToken ct) override;
    Task<bool> UpgradeCapacity(bool byAd, CancellationToken ct) override;
    // The handle works on the displayed coins alone. The next `UpdateFromSaveState` replaces them
    // with the number in the record.
    Shared::BasicGameEconomyIncreaseHandle CreateEconomyHandle(int reward) override { return {reward, _coins}; }

private:
    // One upgrade: four fixed values that tell it from the other, then the properties that are
    // calculated for it.
    struct Upgrade
    {
        const char* Name;
        const char* AdTokenKey; // with this token, an advertisement can pay for one upgrade
        const char* AdPlacement;
        // The field of the record that holds this upgrade's level. It is read and raised there;
        // `LevelIndex` is the copy for display.
        int RaraDuvavadSaveState::* SavedLevel;
        Property<int> LevelIndex{0};
        // The price of the next step, not of the last one bought.
        Property<int> Cost{0};
        Property<bool> IsByAd{false};
    };

    void UpdateCost(Upgrade& upgrade, const std::vector<int>& costs);
    // Returns true only if the level was raised in the record.
    Task<bool> Buy(Upgrade& upgrade, bool byAd, CancellationToken ct);
    bool BuyWithCoins(const Upgrade& upgrade);
    Task<bool> BuyByAd(const Upgrade& upgrade, CancellationToken ct);

    Application::ISaveStateController& _saveState;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IAdsController& _ads;
    Application::IAdsTokenController& _adsTokens;
    Application::IMissionSystemController& _missions;
    IRaraDuvavadAnalyticsController& _analytics;
    // The live record, seen as const: this class reads it directly but changes it only by
    // commands.
    const RaraDuvavadSaveState& _record;
    // Unset until `SetupAfterSceneLoad`, so users must check it first.
    Asset<EconomyConfig> _config;
    Property<int> _coins{0};
    Property<int> _currentLevelSoldLogs{0};
    // The values follow the order of the fields in `Upgrade`. The first three have the same type,
    // so the compiler would not notice if two were swapped.
    Upgrade _strength{"strength", "wc_strength", "wc_upgrade_strength", &RaraDuvavadSaveState::StrengthLevelIndex};
    Upgrade _capacity{"capacity", "wc_capacity", "wc_upgrade_capacity", &RaraDuvavadSaveState::CapacityLevelIndex};
};
}
