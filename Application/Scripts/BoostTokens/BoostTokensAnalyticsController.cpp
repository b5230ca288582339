/*
 * Turns what happens to boost tokens into analytics events and sends them through `_analytics`.
 * Each public method builds its event with `TokensEvent`, which puts the game, the amount and the
 * total first and appends what is special to the event, such as its source or result. No balance
 * is kept here, so the caller has to pass the total.
 */
#include "Application/Scripts/BoostTokens/BoostTokensAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"

namespace Corvalenta::Application
{
namespace
{
using namespace AnalyticsParameters;

// All events of boost tokens start with the same three parameters.
template <class... More>
AnalyticsEvent TokensEvent(const char* name, const std::optional<GameId>& game, int amount, int total, More... more)
{
    // Without a game, the id is reported as "application". Received, used and wanted amounts all
    // go out under the same metric, so only the event's name tells them apart.
    return {name,
            {Dimensions::GameId(game ? game->ToString() : "application"), Metrics::CurrencyCost(amount),
             Metrics::BoostTokens(total), std::move(more)...}};
}

// Shortens the source, because a breadcrumb can be longer than a parameter's value may be.
AnalyticsParameter Source(const Utils::BreadCrumb& source)
{
    return Dimensions::Source(TruncateParameterValue(source));
}
}

void BoostTokensAnalyticsController::SendGetFreeTutorialTokens(const GameId& game, int received, int total)
{
    // `game` is not optional here, so this event always carries a real game id.
    _analytics.SendEvent(TokensEvent("boost_tokens_free", game, received, total));
}

void BoostTokensAnalyticsController::SendGetBoostTokens(const std::optional<GameId>& game, int received, int total,
                                                        std::string source)
{
    _analytics.SendEvent(TokensEvent("boost_tokens_get", game, received, total, Dimensions::Source(std::move(source))));
}

void BoostTokensAnalyticsController::SendUseBoostTokens(const std::optional<GameId>& game, int used, int total,
                                                        const Utils::BreadCrumb& source, bool hasTriggeredPurchase)
{
    // The result tells whether the use led to a purchase or was paid from tokens the player
    // already had.
    _analytics.SendEvent(TokensEvent("boost_tokens_use", game, used, total, Source(source),
                                     Dimensions::Result(hasTriggeredPurchase ? "purchase" : "inventory")));
}

void BoostTokensAnalyticsController::SendUpsellBoostTokensOnUse(const std::optional<GameId>& game, int wanted,
                                                                int total, const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(TokensEvent("boost_tokens_upsell", game, wanted, total, Source(source)));
}

// Repeats the parameters of the upsell event and adds its outcome, so that offers and results can
// be compared by game, amount and source.
void BoostTokensAnalyticsController::SendUpsellBoostTokensOnUseResult(const std::optional<GameId>& game, int wanted,
                                                                      int total, const Utils::BreadCrumb& source,
                                                                      bool hasPurchased)
{
    _analytics.SendEvent(TokensEvent("boost_tokens_upsell_result", game, wanted, total, Source(source),
                                     Dimensions::Result(hasPurchased ? "purchase" : "cancel")));
}
}
