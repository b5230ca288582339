/*
 * Changes the coins and the two upgrades in the saved record, and mirrors the record in properties
 * that others can watch. Each change is a small command given to `ModifyState`;
 * `UpdateFromSaveState` then copies the record into the properties and derives the prices from
 * them. Both upgrades take the same path through `Buy`, which pays with coins or with an
 * advertisement. Prices need the config of the loaded scene, so they are not calculated before
 * `SetupAfterSceneLoad` has run.
 */
#include "Games/RaraDuvavad/Scripts/Economy/EconomyController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/RaraDuvavadConstants.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/AddSaturated.h"

#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Adds the coins and sets the paid mark in one command, so that the record never holds one without
// the other.
struct LevelRewardCoinsCommand
{
    int CoinReward = 0;

    void Execute(RaraDuvavadSaveState& record) const
    {
        record.CoinsAmount = Utils::AddSaturated(record.CoinsAmount, CoinReward);
        record.IsLevelRewardPaid = true;
    }
};

// Turns the last log of the list into coins. With logs {2, 0, 1}, 10 coins and a reward of 3, it
// leaves {2, 0} and 13 coins, and counts one more sold log.
struct SellLogRaraDuvavadCommand
{
    int CoinReward = 0;

    bool Execute(RaraDuvavadSaveState& record) const
    {
        // `pop_back` on an empty vector is undefined, so this check must come first. The record
        // then stays as it was.
        if (record.CollectedLogsTreeTypeIndexes->empty())
        {
            return false;
        }
        record.CollectedLogsTreeTypeIndexes.Edit().pop_back();
        record.CoinsAmount = Utils::AddSaturated(record.CoinsAmount, CoinReward);
        record.CurrentLevelSoldLogs = Utils::AddSaturated(record.CurrentLevelSoldLogs, 1);
        return true;
    }
};

// Raises the level of the upgrade that `LevelIndex` names. `Cost` is 0 if an advertisement has paid for it.
struct UpgradeRaraDuvavadCommand
{
    // A pointer to a member, so that one command serves both the strength and the capacity.
    int RaraDuvavadSaveState::* LevelIndex;
    int Cost = 0;

    bool Execute(RaraDuvavadSaveState& record) const
    {
        // Checked before anything changes, so a refused purchase leaves the record untouched and
        // the coins cannot fall below zero. With 50 coins and a cost of 30, 20 remain; with a cost
        // of 0, all 50 do.
        if (record.CoinsAmount < Cost)
        {
            return false;
        }
        record.CoinsAmount -= Cost;
        record.*LevelIndex = Utils::AddSaturated(record.*LevelIndex, 1);
        return true;
    }
};
}

EconomyController::EconomyController(ISaveStateController& saveState, Shared::ISceneEnginesController& sceneEngines,
                                     IAdsController& ads, IAdsTokenController& adsTokens,
                                     IMissionSystemController& missions, IRaraDuvavadAnalyticsController& analytics)
    : _saveState(saveState),
      _sceneEngines(sceneEngines),
      _ads(ads),
      _adsTokens(adsTokens),
      _missions(missions),
      _analytics(analytics),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void EconomyController::Initialize()
{
    // Fills the properties once at the start. While `_config` is unset, the costs stay at 0 and no
    // upgrade is offered for an advertisement.
    UpdateFromSaveState();
    // After each advertisement the next one takes a moment to load, while the player still stands at the workbench.
    _ads.HasPreloadedRewardedAd().OnChange(this, &EconomyController::UpdateUpgradeCosts);
}

void EconomyController::UpdateFromSaveState()
{
    _coins.Set(_record.CoinsAmount);
    _strength.LevelIndex.Set(_record.StrengthLevelIndex);
    _capacity.LevelIndex.Set(_record.CapacityLevelIndex);
    _currentLevelSoldLogs.Set(_record.CurrentLevelSoldLogs);
    // Must come last, because the prices are derived from the coins and level indexes set above,
    // not from the record.
    UpdateUpgradeCosts();
}

void EconomyController::UpdateUpgradeCosts()
{
    if (_config)
    {
        UpdateCost(_strength, _config->StrengthUpgradeCosts);
        UpdateCost(_capacity, _config->CapacityUpgradeCosts);
    }
}

void EconomyController::SetupAfterSceneLoad()
{
    // The config belongs to an engine at the root of the scene, so the scene must be loaded before
    // this call.
    _config = _sceneEngines.RequireEngineAtSceneRoot<EconomyEngine>().Config();
    UpdateUpgradeCosts();
}

void EconomyController::GainLevelReward(int coins)
{
    _saveState.ModifyState(LevelRewardCoinsCommand{coins});
}

void EconomyController::SellWoodLog(int coinReward)
{
    // Without a config, the log sells at its price of the first season.
    const int price = _config ? _config->GetLogPrice(coinReward, _record.LevelSeasonIndex) : coinReward;
    // Logs are sold one by one, so a sale changes the record but does not ask for it to be
    // serialized.
    _saveState.ModifyState(SellLogRaraDuvavadCommand{price}, SerializationTime::Never);
    UpdateFromSaveState();
    _missions.AdvanceMission(MissionTypeId{EARN_COINS_MISSION_ID}, MissionProgress{price}, SaveLater);
}

Task<bool> EconomyController::UpgradeStrength(bool byAd, CancellationToken ct)
{
    return Buy(_strength, byAd, std::move(ct));
}

Task<bool> EconomyController::UpgradeCapacity(bool byAd, CancellationToken ct)
{
    return Buy(_capacity, byAd, std::move(ct));
}

// Uses `_config` without a check; `UpdateUpgradeCosts` calls it only when the config is there.
void EconomyController::UpdateCost(Upgrade& upgrade, const std::vector<int>& costs)
{
    upgrade.Cost.Set(_config->GetUpgradeCost(upgrade.LevelIndex, costs));
    // Reads the cost set just above, so the order matters. With a cost of 50, a token and a loaded
    // advertisement, this is true at 40 coins and false at 50, when the player can pay himself.
    upgrade.IsByAd.Set(_coins.Get() < upgrade.Cost.Get() &&
                       _adsTokens.GetTokenCountWithEnoughProgressFor(upgrade.AdTokenKey) >= 1 &&
                       _ads.HasPreloadedRewardedAd().Get());
}

// `upgrade` is a reference that is used again after the wait. That works because the callers pass
// members of this controller, not temporary objects.
Task<bool> EconomyController::Buy(Upgrade& upgrade, bool byAd, CancellationToken ct)
{
    const bool isBought = byAd ? co_await BuyByAd(upgrade, ct) : BuyWithCoins(upgrade);
    if (isBought)
    {
        _analytics.SendUpgradeCompleted(_record.LevelNumber(), upgrade.Name, byAd);
    }
    // Also runs after a failed purchase, which brings the properties back in line with the record.
    UpdateFromSaveState();
    co_return isBought;
}

bool EconomyController::BuyWithCoins(const Upgrade& upgrade)
{
    // Charges the cost held in the property, the one that is on display, while the command
    // compares it with the coins in the record.
    if (!_saveState.ModifyState(UpgradeRaraDuvavadCommand{upgrade.SavedLevel, upgrade.Cost}))
    {
        LogWarning("Attempt to upgrade {} with insufficient coins", upgrade.Name);
        return false;
    }
    // After a purchase with coins, advertisements can pay for one upgrade of each kind. Unused tokens do not add up.
    constexpr int mostTokens = 1;
    _adsTokens.TryAddToken(_strength.AdTokenKey, mostTokens);
    _adsTokens.TryAddToken(_capacity.AdTokenKey, mostTokens);
    return true;
}

Task<bool> EconomyController::BuyByAd(const Upgrade& upgrade, CancellationToken ct)
{
    if (!co_await _ads.ShowPreloadedRewardedAd(upgrade.AdPlacement, ct))
    {
        co_return false;
    }
    // The token goes only after the advertisement has been watched, so a player who breaks it off
    // keeps it. No new token is added here, unlike after a purchase with coins.
    _adsTokens.TryUseToken(upgrade.AdTokenKey);
    co_return _saveState.ModifyState(UpgradeRaraDuvavadCommand{upgrade.SavedLevel, 0});
}
}
