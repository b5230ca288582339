/*
 * Sells two upgrades for coins or for a rewarded advertisement, and keeps the coins in step with
 * the save state. One path serves both upgrades, since `UpgradeKind` holds their differences. A
 * tap starts `HandleUpgrade`, which reads the level from the saved record and the cost from the
 * scene's configuration, takes the payment, sends the save command and recomputes the offers.
 * `GameCoins::Initialize` must have run before that, or the prices would be compared with an
 * amount of 0.
 */
#include "Games/DodorEvovuv/Scripts/Gameplay/UpgradesController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Games/DodorEvovuv/Scripts/Analytics/IDodorEvovuvAnalyticsController.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/GameplayEngine.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::DodorEvovuv
{
using namespace Application;

// Everything in which the two upgrades differ.
struct UpgradeKind
{
    const char* AdToken;
    const char* AdPlacement;
    const char* ReportedType;
    // Pointers to members let the same code read `FireRateLevel` for one kind and `DamageLevel`
    // for the other.
    int Attributes::* Level;
    AttributeConfig UpgradesDataConfig::* Config;
    int (UpgradesDataConfig::*Cost)(int level) const;
    // A plain function that builds a new command for each purchase. The lambdas below capture
    // nothing, so they convert to it in a constant expression.
    SaveStateCommand (*Command)();
};

namespace
{
constexpr const char* AD_TOKEN_FIRERATE = "mr_firerate";
constexpr const char* AD_TOKEN_FIREPOWER = "mr_firepower";
constexpr int MostAdTokens = 1;
// With 1, the upgrades are hidden at level index 0 and shown from index 1 on.
constexpr int FirstLevelIndexWithUpgrades = 1;

constexpr UpgradeKind FireRate{.AdToken = AD_TOKEN_FIRERATE,
                               .AdPlacement = "mr_upgrade_fire_rate",
                               .ReportedType = "firerate",
                               .Level = &Attributes::FireRateLevel,
                               .Config = &UpgradesDataConfig::FireRate,
                               .Cost = &UpgradesDataConfig::CalculateCostForFireRateUpgrade,
                               .Command = [] { return SaveStateCommand{IncreaseFireRateCommand{}}; }};
// The attributes and the configuration call this upgrade damage, while the advertisements, the
// analytics and the save command call it fire power.
constexpr UpgradeKind FirePower{.AdToken = AD_TOKEN_FIREPOWER,
                                .AdPlacement = "mr_upgrade_fire_power",
                                .ReportedType = "firepower",
                                .Level = &Attributes::DamageLevel,
                                .Config = &UpgradesDataConfig::Damage,
                                .Cost = &UpgradesDataConfig::CalculateCostForDamageUpgrade,
                                .Command = [] { return SaveStateCommand{IncreaseFirePowerCommand{}}; }};
}

void GameCoins::Initialize()
{
    const auto takeSavedAmount = [this]
    { Amount.Set(GetDodorEvovuvSaveState(_saveState).DodorEvovuvData->IngameCurrency); };
    // The saved amount is loaded before the saving subscription below exists, so `Amount` no
    // longer holds its initial 0 when saving begins.
    takeSavedAmount();
    Amount.Subscribe(this, [this](int amount) { _saveState.ModifyState(SetGameCurrencyCommand{amount}); });
    // `AddCoinsCommand` changes the record without going through `Amount`, so the amount is read
    // again. Otherwise, with 100 coins here and 50 added to the record, a purchase for 30 would
    // save 70 instead of 120. The `Set` in turn sends a `SetGameCurrencyCommand`, which does not
    // lead back here.
    _saveState.SubscribeToChanges<AddCoinsCommand>(this, takeSavedAmount);
}

UpgradesController::UpgradesController(GameCoins& coins, ICharacterController& squad, ISaveStateController& saveState,
                                       IDodorEvovuvAnalyticsController& analytics,
                                       Shared::ISceneEnginesController& sceneEngines, IHapticsController& haptics,
                                       IAdsTokenController& adTokens, IAdsController& ads, ISoundsController& sounds,
                                       CancellationToken cancellationToken)
    : _gameCurrency(coins.Amount),
      _squad(squad),
      _saveState(saveState),
      _analytics(analytics),
      _sceneEngines(sceneEngines),
      _haptics(haptics),
      _adTokens(adTokens),
      _ads(ads),
      _sounds(sounds),
      _cancellationToken(std::move(cancellationToken)),
      _record(GetDodorEvovuvSaveState(saveState))
{
}

std::shared_ptr<PreGameUIHandle> UpgradesController::MakeOffers(ReadOnlyProperty<bool> hasStartedRunning)
{
    RefreshOffers();
    const int levelIndex = _record.DodorEvovuvData->LevelIndex;
    _hasUpgradeSectionEnabled.Set(levelIndex >= FirstLevelIndexWithUpgrades);
    // True at level index 1 while fire power is still at level 0. One upgrade of fire power, or
    // reaching index 2 without one, makes it false.
    _isInUpgradeFirePowerTutorial.Set(levelIndex == FirstLevelIndexWithUpgrades && LevelOf(FirePower) == 0);
    // The handle receives `*this` as its callbacks, which is how the taps on the screen reach the
    // two methods below.
    return std::make_shared<PreGameUIHandle>(std::move(hasStartedRunning), _hasUpgradeSectionEnabled,
                                             _isInUpgradeFirePowerTutorial, _gameCurrency, _fireRate, _firePower,
                                             *this);
}

void UpgradesController::OnUpgradeFireRateTapped(bool byAd, const Asset<AudioClip>& playOnSuccess)
{
    // The callback cannot wait, so the task runs on by itself. It takes the token that ends with
    // the game, not one of a single round.
    HandleUpgrade(FireRate, byAd, playOnSuccess, _cancellationToken).Forget();
}

void UpgradesController::OnUpgradeFirePowerTapped(bool byAd, const Asset<AudioClip>& playOnSuccess)
{
    HandleUpgrade(FirePower, byAd, playOnSuccess, _cancellationToken).Forget();
}

// `playOnSuccess` is taken by value because the caller's reference may be gone after the wait for
// an advertisement. `kind` can stay a reference, since it is one of the two constants above.
Task<> UpgradesController::HandleUpgrade(const UpgradeKind& kind, bool byAd, Asset<AudioClip> playOnSuccess,
                                         CancellationToken ct)
{
    _haptics.LightFeedback();
    const int level = LevelOf(kind);
    bool isWatched = false;
    // The token is checked here but used up in `Pay`, so an advertisement that fails does not cost
    // the player his token.
    if (byAd && _adTokens.GetTokenCountWithEnoughProgressFor(kind.AdToken) > 0)
    {
        isWatched = co_await _ads.ShowPreloadedRewardedAd(kind.AdPlacement, ct);
    }
    const std::optional<int> cost = CostOf(kind, level);
    // At a cost of 50, a player with 60 coins gets in, and one with 40 gets in only after watching
    // an advertisement. Without a cost nothing is sold.
    if (cost && (_gameCurrency.Get() >= *cost || isWatched))
    {
        // If an advertisement has failed, the player does not pay with coins instead.
        if (!byAd || isWatched)
        {
            Pay(kind, byAd, *cost);
            _squad.PlayUpgradeEffect();
            _sounds.Play(playOnSuccess);
            // The level must be saved before `RefreshOffers` runs below, because the offers take
            // their level and price from the record.
            _saveState.ModifyState(kind.Command());
            _analytics.SendUpgradeDone(kind.ReportedType, byAd);
        }
        // Comparing addresses works because the constants themselves are passed by reference. A
        // copy of `FirePower` would not match.
        if (&kind == &FirePower)
        {
            _isInUpgradeFirePowerTutorial.Set(false);
        }
    }
    // Also needed when nothing was bought, since an attempt to show an advertisement can change
    // whether one is preloaded.
    RefreshOffers();
}

void UpgradesController::Pay(const UpgradeKind& kind, bool byAd, int cost)
{
    if (byAd)
    {
        _adTokens.TryUseToken(kind.AdToken);
        // An upgrade by advertisement brings no new tokens, so one advertisement cannot lead to
        // the next. The player has to pay with coins again first.
        return;
    }
    // `Set` also saves the new amount, through the subscription made in `GameCoins::Initialize`.
    _gameCurrency.Set(_gameCurrency - cost);
    // Both kinds get a token, whichever of them was bought.
    _adTokens.TryAddToken(AD_TOKEN_FIRERATE, MostAdTokens);
    _adTokens.TryAddToken(AD_TOKEN_FIREPOWER, MostAdTokens);
}

void UpgradesController::RefreshOffers()
{
    for (const auto& [kind, offer] : {std::pair{&FireRate, &_fireRate}, {&FirePower, &_firePower}})
    {
        const int level = LevelOf(*kind);
        const std::optional<int> cost = CostOf(*kind, level);
        const bool canWatch =
            _adTokens.GetTokenCountWithEnoughProgressFor(kind->AdToken) > 0 && _ads.HasPreloadedRewardedAd().Get();
        // With a cost of 50, a token and a preloaded advertisement, 40 coins give an offer by
        // advertisement and 60 coins an offer for coins. At the highest level `cost` is empty, and
        // the `&&` stops before it is dereferenced.
        offer->Set({.Level = level, .Cost = cost, .IsByAd = cost && _gameCurrency.Get() < *cost && canWatch});
    }
}

int UpgradesController::LevelOf(const UpgradeKind& kind) const
{
    return _record.DodorEvovuvData->BaseAttributes.*kind.Level;
}

std::optional<int> UpgradesController::CostOf(const UpgradeKind& kind, int level) const
{
    const auto* const engine = _sceneEngines.GetEngineAtSceneRoot<GameplayEngine>();
    // `level` is the one already reached, and the cost is that of the next step. If `HighestLevel`
    // is 5, level 4 still has a price and level 5 has none.
    if (!engine || level >= (engine->UpgradesConfig().*kind.Config).HighestLevel)
    {
        return std::nullopt;
    }
    return (engine->UpgradesConfig().*kind.Cost)(level);
}
}
