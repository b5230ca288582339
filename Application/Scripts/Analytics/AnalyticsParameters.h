#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/TimeSpan.h"

// Makes the parameters of events, so that all features report the same thing under the same name.
namespace Corvalenta::Application::AnalyticsParameters
{
inline AnalyticsParameter Text(std::string name, std::string value)
{
    return {.Name = std::move(name), .StringValue = std::move(value)};
}
inline AnalyticsParameter Number(std::string name, std::int64_t value)
{
    return {.Name = std::move(name), .LongValue = value};
}
inline AnalyticsParameter Fraction(std::string name, double value)
{
    return {.Name = std::move(name), .DoubleValue = value};
}

namespace Dimensions
{
// clang-format off
inline AnalyticsParameter CurrencyCode(std::string value) { return Text("currency_code", std::move(value)); }
inline AnalyticsParameter Error(std::string value) { return Text("error", std::move(value)); }
inline AnalyticsParameter GameId(std::string value) { return Text("game_id", std::move(value)); }
inline AnalyticsParameter GameId(const Application::GameId& value) { return GameId(value.ToString()); }
inline AnalyticsParameter Id(std::string value) { return Text("id", std::move(value)); }
inline AnalyticsParameter Rank(std::string value) { return Text("rank", std::move(value)); }
inline AnalyticsParameter Level(std::string value) { return Text("level", std::move(value)); }
inline AnalyticsParameter Level(std::int64_t value) { return Level(std::to_string(value)); }
inline AnalyticsParameter Result(std::string value) { return Text("result", std::move(value)); }
inline AnalyticsParameter Type(std::string value) { return Text("type", std::move(value)); }
inline AnalyticsParameter Url(std::string value) { return Text("url", std::move(value)); }
inline AnalyticsParameter Source(std::string value) { return Text("source", std::move(value)); }
}

namespace Metrics
{
inline AnalyticsParameter Multiplier(float value) { return Fraction("multiplier", value); }
inline AnalyticsParameter Attempt(std::int64_t value) { return Number("attempt", value); }
inline AnalyticsParameter BoostTokens(std::int64_t value) { return Number("bt", value); }
inline AnalyticsParameter ChestsOpened(std::int64_t value) { return Number("chests_opened", value); }
inline AnalyticsParameter CurrencyCost(std::int64_t value) { return Number("currency_cost", value); }
inline AnalyticsParameter Count(std::int64_t value) { return Number("count", value); }
inline AnalyticsParameter Duration(TimeSpan value) { return Fraction("duration", value.TotalSeconds()); }
// The amount of a currency that only one game has.
inline AnalyticsParameter GameCurrency(std::int64_t value) { return Number("gc", value); }
// In millionths of the currency that `CurrencyCode` names.
inline AnalyticsParameter PaidAdValue(std::int64_t value) { return Number("paid_ad_value", value); }
inline AnalyticsParameter PremiumCurrency(std::int64_t value) { return Number("pc", value); }
inline AnalyticsParameter Progress(double value) { return Fraction("progress", value); }
inline AnalyticsParameter Ratio(double value) { return Fraction("ratio", value); }
inline AnalyticsParameter Session(std::int64_t value) { return Number("session", value); }
inline AnalyticsParameter SoftCurrency(std::int64_t value) { return Number("sc", value); }
// clang-format on
}
}

namespace Corvalenta::Application::UserProperties
{
inline constexpr const char* GameId = "game_id";            // the game entered last
inline constexpr const char* FirstGameId = "first_game_id"; // the game entered first
inline constexpr const char* GameUnlockOrder = "game_unlock_order";
inline constexpr const char* GameUnlockTriggers = "game_unlock_triggers";
inline constexpr const char* Haptics = "haptics";
inline constexpr const char* Sounds = "sounds";
inline constexpr const char* PersonalizedAdsConsent = "personalized_ads_consent";
inline constexpr const char* PlayerLevelNumber = "player_level_number";
// The game that a new player finds unlocked. He may enter another one first.
inline constexpr const char* StartingGame = "starting_game";
inline constexpr const char* ForcedSecondGame = "forced_second_game";
// The program's version when the player was compensated for a saved file that was too old to be read.
inline constexpr const char* ResetConsolidation = "reset_consolidation";
inline constexpr const char* InterstitialsState = "interstitials_state";
inline constexpr const char* PromotedGamePath = "promoted_game_path"; // how the player came to a promoted game
}
