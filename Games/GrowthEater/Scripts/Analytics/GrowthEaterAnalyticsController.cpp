/*
 * Turns what happens in the game into named events with lists of parameters, and hands each one to
 * the analytics controller at once. The methods keep no record of earlier calls, so the caller
 * supplies the level, the attempt and all balances. General parameters are shared between events
 * and change their meaning with them: `Count` is the level of a skin in some and the number of
 * time extensions in others, and `Result` is an outcome or a list of upgrade levels. Whoever reads
 * a value must therefore look at the name of its event first.
 */
#include "Games/GrowthEater/Scripts/Analytics/GrowthEaterAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

#include <fmt/format.h>

namespace Corvalenta::GrowthEater
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;

namespace
{
// Whatever is neither `Size` nor `Time` is reported as "exp", so a new type would be counted there
// until it gets a name.
std::string NameOf(UpgradeType type)
{
    return type == UpgradeType::Size ? "size" : type == UpgradeType::Time ? "time" : "exp";
}

// Here "speed" is the name for whatever is left over.
std::string NameOf(MenuBoostType type)
{
    return type == MenuBoostType::Size ? "size" : type == MenuBoostType::Coins ? "coins" : "speed";
}

Application::AnalyticsParameter Outcome(bool isWin)
{
    return Result(isWin ? "win" : "lose");
}

// Appends the price, the balance before the payment and the kind of payment to a copy of the
// event. For 50 soft coins out of 200 these are 50, 200 and "soft_currency". Only the fields of
// `payment` that belong to its `PaidWith` are read.
Application::AnalyticsEvent WithPayment(Application::AnalyticsEvent event, const SkinPayment& payment)
{
    auto& all = event.Parameters;
    // There is no default, so a kind of purchase without a case would be reported without any
    // payment parameters.
    switch (payment.PaidWith)
    {
    case PurchaseType::soft_currency:
        all.insert(all.end(), {CurrencyCost(payment.GameCurrencyCost), GameCurrency(payment.GameCurrencyBefore),
                               Source("soft_currency")});
        break;
    case PurchaseType::premium_currency:
        all.insert(all.end(), {CurrencyCost(payment.PremiumCurrencyCost),
                               PremiumCurrency(payment.PremiumCurrencyBefore), Source("premium_currency")});
        break;
    case PurchaseType::advertisement:
        // The zeros keep the number of parameters the same as for the other kinds. The balance of
        // 0 does not say that the player had no coins.
        all.insert(all.end(), {CurrencyCost(0), GameCurrency(0), Source("advertisement")});
        break;
    }
    return event;
}
}

void GrowthEaterAnalyticsController::SendLoadLevel(int level, int attempt)
{
    _analytics.SendEvent({"ge_level_load", {Level(level), Attempt(attempt)}});
}

void GrowthEaterAnalyticsController::SendStartLevel(int level, int attempt, const std::string& skinId, int skinLevel,
                                                    const std::vector<MenuBoostType>& activeBoosts, int sizeLevel,
                                                    int timeLevel, int expLevel)
{
    std::string boosts;
    for (const MenuBoostType boost : activeBoosts)
    {
        // Puts a comma before each name but the first: size and speed give "size,speed". Without
        // boosts the text stays empty and is sent like that.
        boosts += (boosts.empty() ? "" : ",") + NameOf(boost);
    }
    // `Count` is the level of the skin here. `Result` holds the size, time and experience levels
    // in this fixed order, so 9, 10 and 1 become "9,10,1".
    _analytics.SendEvent({"ge_level_start",
                          {Level(level), Attempt(attempt), Id(skinId), Count(skinLevel), Type(boosts),
                           Result(fmt::format("{},{},{}", sizeLevel, timeLevel, expLevel))}});
}

void GrowthEaterAnalyticsController::SendShowTimeExtensionPopup(int level, int attempt, int extendCount)
{
    _analytics.SendEvent({"ge_level_time_extension", {Level(level), Attempt(attempt), Count(extendCount)}});
}

// Carries the same parameters as the event for the popup, so the two can be matched by level,
// attempt and number of extensions.
void GrowthEaterAnalyticsController::SendContinueLevel(int level, int attempt, int extendCount)
{
    _analytics.SendEvent({"ge_level_continue", {Level(level), Attempt(attempt), Count(extendCount)}});
}

void GrowthEaterAnalyticsController::SendStartBossFight(int level, int attempt, int extendCount)
{
    _analytics.SendEvent({"ge_boss_start", {Level(level), Attempt(attempt), Count(extendCount)}});
}

void GrowthEaterAnalyticsController::SendFinishBossFight(int level, int attempt, int extendCount, bool isWin,
                                                         TimeSpan duration)
{
    // `Outcome` writes "win" or "lose" into `Result`, the same parameter that holds upgrade levels
    // when a level starts.
    _analytics.SendEvent(
        {"ge_boss_end", {Level(level), Attempt(attempt), Count(extendCount), Outcome(isWin), Duration(duration)}});
}

void GrowthEaterAnalyticsController::SendShowRewardScreen(int level, int attempt, int extendCount, bool isWin,
                                                          int coins)
{
    _analytics.SendEvent({"ge_level_reward_show",
                          {Level(level), Attempt(attempt), Count(extendCount), Outcome(isWin), GameCurrency(coins)}});
}

void GrowthEaterAnalyticsController::SendMultiplyRewards(int level, int attempt, int extendCount, bool isWin,
                                                         int extraCoins, int multiplier)
{
    // `GameCurrency` is the extra coins here, while the events for showing and discarding the
    // screen put `coins` there. The multiplier is a whole number in the game and is converted
    // because the parameter takes a float.
    _analytics.SendEvent({"ge_level_reward_multiply",
                          {Level(level), Attempt(attempt), Count(extendCount), Outcome(isWin), GameCurrency(extraCoins),
                           Multiplier(static_cast<float>(multiplier))}});
}

void GrowthEaterAnalyticsController::SendDiscardRewardScreen(int level, int attempt, int extendCount, bool isWin,
                                                             int coins)
{
    _analytics.SendEvent({"ge_level_reward_discard",
                          {Level(level), Attempt(attempt), Count(extendCount), Outcome(isWin), GameCurrency(coins)}});
}

void GrowthEaterAnalyticsController::SendOpenSkins(int level)
{
    _analytics.SendEvent({"ge_skins_open", {Level(level)}});
}

void GrowthEaterAnalyticsController::SendSelectSkin(int level, const std::string& skinId)
{
    _analytics.SendEvent({"ge_skins_select", {Level(level), Id(skinId)}});
}

void GrowthEaterAnalyticsController::SendPurchaseSkin(int level, const std::string& skinId, const SkinPayment& payment)
{
    _analytics.SendEvent(WithPayment({"ge_skins_purchase", {Level(level), Id(skinId)}}, payment));
}

void GrowthEaterAnalyticsController::SendPurchaseSkinUpgrade(int level, const std::string& skinId, int skinLevelBefore,
                                                             const SkinPayment& payment)
{
    // `Count` is the level before the upgrade, so a step from 2 to 3 is reported as 2. The payment
    // follows after it, as for a purchase.
    _analytics.SendEvent(
        WithPayment({"ge_skins_upgrade", {Level(level), Id(skinId), Count(skinLevelBefore)}}, payment));
}

void GrowthEaterAnalyticsController::SendUseUpgrade(int level, int attempt, UpgradeType type, const std::string& source,
                                                    int cost, int coinsBefore)
{
    // The source is the caller's own text, unlike for skins, where `WithPayment` derives it from
    // the kind of purchase. The balance is the one before the cost is taken off.
    _analytics.SendEvent({"ge_upgrade",
                          {Level(level), Attempt(attempt), Type(NameOf(type)), Source(source), CurrencyCost(cost),
                           GameCurrency(coinsBefore)}});
}

void GrowthEaterAnalyticsController::SendUseBoost(int level, int attempt, MenuBoostType type, const std::string& source,
                                                  int cost, int tokensBefore)
{
    // Follows the pattern of the upgrade event, but gives the balance in `BoostTokens`, since
    // `tokensBefore` must not be mixed with the coins in `GameCurrency`.
    _analytics.SendEvent({"ge_boost",
                          {Level(level), Attempt(attempt), Type(NameOf(type)), Source(source), CurrencyCost(cost),
                           BoostTokens(tokensBefore)}});
}
}
