/*
 * Translates what happens in the application into named analytics events. Each method builds one
 * event, with its values wrapped as dimensions for texts and metrics for numbers, and passes it to
 * the shared analytics controller. Nothing is stored or counted here, so callers must supply the
 * current totals.
 */
#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

#include <algorithm>

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void ApplicationAnalyticsController::SendDeepLinkEvaluationStart()
{
    _analytics.SendEvent({"deeplink_evaluation_start"});
}

void ApplicationAnalyticsController::SendDeepLinkEvaluationSuccess(std::string source, std::string deeplinkUrl)
{
    // Both arguments are plain strings, so the compiler cannot notice if a caller swaps them. The
    // order in the event differs from the order of the parameters.
    _analytics.SendEvent({"deeplink_evaluation_success",
                          {Dimensions::Url(std::move(deeplinkUrl)), Dimensions::Source(std::move(source))}});
}

void ApplicationAnalyticsController::SendDeepLinkEvaluationFail(std::string source, std::string error)
{
    _analytics.SendEvent(
        {"deeplink_evaluation_fail", {Dimensions::Error(std::move(error)), Dimensions::Source(std::move(source))}});
}

void ApplicationAnalyticsController::SendRemoteConfigSetupStart()
{
    _analytics.SendEvent({"remote_config_setup_start"});
}

void ApplicationAnalyticsController::SendRemoteConfigSetupSuccessful()
{
    _analytics.SendEvent({"remote_config_setup_success"});
}

void ApplicationAnalyticsController::SendRemoteConfigFailed(std::string failureReason,
                                                            std::optional<std::string> additionalDetails)
{
    // The short reason is sent as the event's id, and the free text as its error.
    AnalyticsEvent event{"remote_config_setup_failed", {Dimensions::Id(std::move(failureReason))}};
    // Without details the event carries no error parameter at all, rather than an empty one.
    if (additionalDetails)
    {
        event.Parameters.push_back(Dimensions::Error(std::move(*additionalDetails)));
    }
    _analytics.SendEvent(event);
}

void ApplicationAnalyticsController::SendStartApplication(int sessionCount, int softCurrencyAmount,
                                                          int chestsOpenedCount)
{
    _analytics.SendEvent({"app_start",
                          {Metrics::Session(sessionCount), Metrics::SoftCurrency(softCurrencyAmount),
                           Metrics::ChestsOpened(chestsOpenedCount)}});
}

// Reports the game's id as it was written, in lower case. `GameId::ToString` would leave out hyphens and the like.
void ApplicationAnalyticsController::SendStartGame(const GameId& gameId, int count)
{
    // This is a copy, so the game's own id keeps its capitals. An id without a value is still
    // reported, under a fixed placeholder.
    std::string id = gameId.Value().value_or("<invalid_id>");
    // Changes only the letters A to Z, whatever the locale: "Chess-2" becomes "chess-2". Digits,
    // hyphens and the bytes of other characters stay as they are.
    std::ranges::transform(id, id.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; });
    _analytics.SendEvent({"start_game", {Dimensions::GameId(std::move(id)), Metrics::Count(count)}});
}

void ApplicationAnalyticsController::SendRemoteConfigNoInternetConnection()
{
    // The braces make an empty optional, so the event has only the id "no-connection".
    SendRemoteConfigFailed("no-connection", {});
}
}
