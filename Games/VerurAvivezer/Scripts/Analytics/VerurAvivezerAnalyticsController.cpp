/*
 * Turns what happens in the game into named events with parameters and hands them to the shared
 * analytics controller. The public methods pick the event's name and its parameters, the helpers
 * above them build the ids and the groups that several events have in common, and Send passes the
 * result on. Indices count from 0 in the game, but ages, upgrades and card levels are reported
 * from 1. Since parameter names are shared, the same one can mean different things in two events.
 */
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Engine/Fields/EnumType.h"
#include "Games/VerurAvivezer/Scripts/Config/CardConfig.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <fmt/format.h>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

using namespace AnalyticsParameters::Dimensions;
using namespace AnalyticsParameters::Metrics;

namespace
{
// All games share the names of the parameters, so some hold what their name does not suggest, such as `Url`.
using Parameters = std::vector<AnalyticsParameter>;

// In the order of the enum `Tutorial`.
constexpr struct
{
    // The value of a `Tutorial` is used as the index here without a check, so a new one needs its
    // row at the same position.
    const char* Start;
    const char* Complete;
} TutorialEvents[] = {
    {"td_tut_spawn_start", "td_tut_spawn_complete"},
    {"td_tut_food_start", "td_tut_food_complete"},
    {"td_tut_health_start", "td_tut_health_complete"},
    {"td_tut_evo_teaser_start", "td_tut_evo_teaser_complete"},
    {"td_tut_card_summon_start", "td_tut_card_summon_complete"},
    {"td_tut_card_upgrade_start", "td_tut_card_upgrade_complete"},
    {"td_tut_bt_start", "td_tut_bt_complete"},
    {"td_tut_airdrop_start", "td_tut_airdrop_complete"},
};

std::string GetAgeId(int ageIndex)
{
    // Age 0 becomes "age-1". The addition is done in long long, so even the greatest int does not
    // overflow.
    return fmt::format("age-{}", ageIndex + 1LL);
}

std::string GetUpgradeId(int upgradeIndex)
{
    return fmt::format("upgrade-{}", upgradeIndex + 1LL);
}

std::string GetCardId(int cardIndex)
{
    // Unlike the other ids this one keeps the index as it is: card 3 is "card-index-3", while
    // level 3 is "card-level-4".
    return fmt::format("card-index-{}", cardIndex);
}

std::string GetCardLevelId(int levelIndex)
{
    return fmt::format("card-level-{}", levelIndex + 1LL);
}

AnalyticsParameter Winner(Side side)
{
    // A battle without a winner is reported as "none", so the parameter is present in any case.
    return Result(side == Side::Player ? "player" : side == Side::Enemy ? "enemy" : "none");
}

AnalyticsParameter Rarity(const CardConfig& card)
{
    // The name of the enum's value is what gets sent, so renaming a rarity also changes the
    // reported data.
    return Type(std::string(EnumName(card.Rarity)));
}

AnalyticsParameter Origin(bool isTutorial)
{
    return Source(isTutorial ? "tutorial" : "organic");
}

Parameters OfUnit(const PurchaseReport& purchase)
{
    // Progress holds the relative amount of money the player has, and Ratio the relative cost of
    // what he buys.
    return {Id(GetAgeId(purchase.Player.AgeIndex)), Progress(purchase.RelativeCurrentGameCurrencyAmount),
            Ratio(purchase.RelativeGameCurrencyCost), Attempt(purchase.Player.AgeBattleCount)};
}

Parameters OfUpgrade(const PurchaseReport& purchase, int upgradeIndex)
{
    Parameters parameters = OfUnit(purchase);
    // Puts the upgrade right behind the age, which gives Id, Type, Progress, Ratio, Attempt.
    // OfUnit returns four parameters, so there is a second position to insert at.
    parameters.insert(parameters.begin() + 1, Type(GetUpgradeId(upgradeIndex)));
    return parameters;
}

Parameters OfBattle(const BattleProgress& battle)
{
    return {Id(GetAgeId(battle.Player.AgeIndex)), Attempt(battle.Player.AgeBattleCount), Progress(battle.Progress),
            Duration(battle.TimePassed)};
}

Parameters OfBoost(const BattleProgress& battle, bool isForced)
{
    Parameters parameters = OfBattle(battle);
    // Type is free for this, because OfBattle leaves it out. An event that also names the enemy's
    // age, which goes by Type too, cannot be built from here.
    parameters.push_back(Type(isForced ? "forced" : "organic"));
    return parameters;
}
}

AgeProgress AgeProgressOf(const VerurAvivezerSaveState& record)
{
    // The count is that of completed battles, so a battle still going on is not part of it.
    return {record.UnlockedPlayerAgeIndex, record.CurrentAgeCompletedBattlesCount};
}

void VerurAvivezerAnalyticsController::Send(const char* name, Parameters parameters)
{
    // The one way out for the events of this class. The list is taken by value and moved on, which
    // spares a copy of its strings.
    _analytics.SendEvent({name, std::move(parameters)});
}

void VerurAvivezerAnalyticsController::SendStartBattle(AgeProgress player, int enemyAgeIndex, float gameCurrencyRatio)
{
    // The number of battles goes by Count here, but by Attempt in the other events that have it.
    Send("td_start_battle", {Id(GetAgeId(player.AgeIndex)), Type(GetAgeId(enemyAgeIndex)), Ratio(gameCurrencyRatio),
                             Count(player.AgeBattleCount)});
}

void VerurAvivezerAnalyticsController::SendBattleCompleted(const BattleProgress& battle, const BattleSummary& summary)
{
    // Several names are borrowed: Source is the unit that struck the last blow, Level the number
    // of crates collected, Url the ad for food, Rank the speed-up and Count the player's units.
    // What was not used is sent as "none" rather than left out.
    Send("td_battle_completed",
         {Id(GetAgeId(battle.Player.AgeIndex)), Type(GetAgeId(battle.EnemyAgeIndex)), Winner(summary.WinningSide),
          Attempt(battle.Player.AgeBattleCount), Ratio(summary.RelativeGameCurrencyEarned), Progress(battle.Progress),
          Duration(battle.TimePassed), Source(summary.KillingBlowUnitId), BoostTokens(summary.BoostTokensUsed),
          Level(summary.AirDropsCollected), Url(summary.HasWatchedFoodAd ? "extra-food" : "none"),
          Rank(summary.HasActivatedSpeedUp ? "speed-up" : "none"), Count(summary.PlayerUnitsSpawned)});
}

void VerurAvivezerAnalyticsController::SendWatchedDoubleRewardAd(AgeProgress player, int enemyAgeIndex,
                                                                 Side winningSide, float relativeReward)
{
    Send("td_watched_double_reward_ad", {Id(GetAgeId(player.AgeIndex)), Type(GetAgeId(enemyAgeIndex)),
                                         Winner(winningSide), Ratio(relativeReward), Attempt(player.AgeBattleCount)});
}

void VerurAvivezerAnalyticsController::SendWatchedExtraFoodAd(const BattleProgress& battle, int foodGained)
{
    // Count is the food gained here, not a number of battles or units.
    Send("td_watched_extra_food_ad", {Id(GetAgeId(battle.Player.AgeIndex)), Type(GetAgeId(battle.EnemyAgeIndex)),
                                      Attempt(battle.Player.AgeBattleCount), Progress(battle.Progress),
                                      Duration(battle.TimePassed), Count(foodGained)});
}

void VerurAvivezerAnalyticsController::SendUpgradeFoodProduction(const PurchaseReport& purchase, int upgradeIndex)
{
    Send("td_upgrade_food", OfUpgrade(purchase, upgradeIndex));
}

void VerurAvivezerAnalyticsController::SendUpgradeBaseHealth(const PurchaseReport& purchase, int upgradeIndex)
{
    Send("td_upgrade_health", OfUpgrade(purchase, upgradeIndex));
}

void VerurAvivezerAnalyticsController::SendPurchaseSecondUnit(const PurchaseReport& purchase)
{
    Send("td_buy_second_unit", OfUnit(purchase));
}

void VerurAvivezerAnalyticsController::SendPurchaseThirdUnit(const PurchaseReport& purchase)
{
    Send("td_buy_third_unit", OfUnit(purchase));
}

void VerurAvivezerAnalyticsController::SendEvolveAge(AgeProgress player, float relativeCurrentGameCurrencyAmount)
{
    Send("td_evolve_age",
         {Id(GetAgeId(player.AgeIndex)), Progress(relativeCurrentGameCurrencyAmount), Attempt(player.AgeBattleCount)});
}

void VerurAvivezerAnalyticsController::SendPurchaseGameCurrency(AgeProgress player, const Utils::BreadCrumb& source)
{
    // A bread crumb can be of any length, so it is cut to what the analytics accept as a value.
    Send("td_buy_gc",
         {Id(GetAgeId(player.AgeIndex)), Source(TruncateParameterValue(source)), Attempt(player.AgeBattleCount)});
}

void VerurAvivezerAnalyticsController::SendSummonCard(AgeProgress player, bool isTutorial, bool isMultiSummon,
                                                      bool isNew, int cardIndex, const CardConfig& config)
{
    // Url tells a multiple summon from a single one, and Rank a new card from a duplicate.
    Send("td_summon_card", {Id(GetAgeId(player.AgeIndex)), Origin(isTutorial), Attempt(player.AgeBattleCount),
                            Url(isMultiSummon ? "multi" : "single"), Rank(isNew ? "new" : "duplicate"),
                            Result(GetCardId(cardIndex)), Rarity(config)});
}

void VerurAvivezerAnalyticsController::SendUpgradeCard(AgeProgress player, bool isTutorial, int cardIndex,
                                                       int cardLevelIndex, const CardConfig& config)
{
    // Rank holds the card's level here, so level index 0 goes out as "card-level-1". In the summon
    // event the same parameter says whether the card is new.
    Send("td_upgrade_card", {Id(GetAgeId(player.AgeIndex)), Origin(isTutorial), Attempt(player.AgeBattleCount),
                             Result(GetCardId(cardIndex)), Rank(GetCardLevelId(cardLevelIndex)), Rarity(config)});
}

void VerurAvivezerAnalyticsController::SendActivateTimeSpeedUp(const BattleProgress& battle)
{
    // Has no Type, unlike the three boosts below, which also tell whether they were forced.
    Send("td_activate_time_speed_up", OfBattle(battle));
}

void VerurAvivezerAnalyticsController::SendActivateReviveBoost(const BattleProgress& battle, bool isForced)
{
    Send("td_activate_revive_boost", OfBoost(battle, isForced));
}

void VerurAvivezerAnalyticsController::SendActivateSpeedBoost(const BattleProgress& battle, bool isForced)
{
    Send("td_activate_speed_boost", OfBoost(battle, isForced));
}

void VerurAvivezerAnalyticsController::SendActivateAttackBoost(const BattleProgress& battle, bool isForced)
{
    Send("td_activate_attack_boost", OfBoost(battle, isForced));
}

void VerurAvivezerAnalyticsController::SendTutorialStart(Tutorial tutorial)
{
    // Sends no parameters, so these events do not tell the player's age.
    Send(TutorialEvents[static_cast<int>(tutorial)].Start);
}

void VerurAvivezerAnalyticsController::SendTutorialComplete(Tutorial tutorial)
{
    Send(TutorialEvents[static_cast<int>(tutorial)].Complete);
}

void VerurAvivezerAnalyticsController::SendEvolutionTutorialStart(AgeProgress player)
{
    // The evolution tutorial has its own pair of methods instead of a row in TutorialEvents,
    // because it reports the age and the number of battles as well.
    Send("td_tut_evo_start", {Id(GetAgeId(player.AgeIndex)), Attempt(player.AgeBattleCount)});
}

void VerurAvivezerAnalyticsController::SendEvolutionTutorialComplete(AgeProgress player)
{
    Send("td_tut_evo_complete", {Id(GetAgeId(player.AgeIndex)), Attempt(player.AgeBattleCount)});
}
}
