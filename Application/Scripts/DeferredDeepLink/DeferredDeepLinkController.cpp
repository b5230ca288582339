/*
 * Finds the link that led to the installation, once, and saves the outcome.
 * `TryFetchDeferredDeepLink` stops if a search has already ended; otherwise `Evaluate` asks two
 * services and picks one answer, with `Ask` turning slowness and failures into ordinary error
 * answers. Either outcome is stored by a command and then reported to analytics. Later reads come
 * from the saved state and ask no service.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkController.h"

#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Application/Scripts/AttributionSDK/IAttributionSDKController.h"
#include "Application/Scripts/DeferredDeepLink/DeferredDeeplinkSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
namespace
{
struct SaveDeepLinkURICommand
{
    std::string DeepLinkURI;

    void Execute(DeferredDeeplinkSaveState& record) const
    {
        // Both fields change in one command, so a link saved here never stands without the mark
        // that the search has ended.
        record.DeeplinkURI = DeepLinkURI;
        record.HasBeenEvaluated = true;
    }
};

struct SaveDeepLinkEvaluationFailedCommand
{
    // Leaves `DeeplinkURI` alone, so a record that had no link still has none.
    void Execute(DeferredDeeplinkSaveState& record) const { record.HasBeenEvaluated = true; }
};
}

Task<> DeferredDeepLinkController::TryFetchDeferredDeepLink(TimeSpan timeOut, CancellationToken ct)
{
    if (_saveState.GetCurrentState().DeferredDeeplinkSaveState->HasBeenEvaluated)
    {
        co_return;
    }
    _analytics.SendDeepLinkEvaluationStart();
    const Evaluation evaluation = co_await Evaluate(timeOut, ct);
    if (const auto& link = evaluation.Answer.Link)
    {
        _saveState.ModifyState(SaveDeepLinkURICommand{*link});
        _analytics.SendDeepLinkEvaluationSuccess(evaluation.Source, *link);
    }
    else
    {
        _saveState.ModifyState(SaveDeepLinkEvaluationFailedCommand{});
        // `Evaluate` gives an error whenever it gives no link, so "unknown" only guards against a
        // future path that sets neither.
        _analytics.SendDeepLinkEvaluationFail(evaluation.Source, evaluation.Answer.Error.value_or("unknown"));
    }
}

std::optional<std::string> DeferredDeepLinkController::GetFetchedDeepLink() const
{
    return _saveState.GetCurrentState().DeferredDeeplinkSaveState->DeeplinkURI;
}

Task<DeferredDeepLinkController::Evaluation> DeferredDeepLinkController::Evaluate(TimeSpan timeOut,
                                                                                  CancellationToken ct)
{
    // After a first start without network there is no second try. The link only chooses a new player's first game, so
    // at the next start it would come too late.
    if (!_platform.IsNetworkReachable())
    {
        // No service was asked, so the source is "none". The caller saves this as a finished
        // search like any other failure.
        co_return Evaluation{{.Error = "no connection"}, "none"};
    }

    // Both services are asked at the same time.
    Task<DeferredDeepLink> attribution = Ask(_attributionSDK, timeOut, ct);
    Task<DeferredDeepLink> social = Ask(_socialSDK, timeOut, ct);
    // The elements are awaited from left to right, but both requests are already running, so the
    // waits overlap. If the first takes 1 second and the second 4, the array is ready after about
    // 4 seconds and not 5. The second is awaited even if the first found a link.
    const Evaluation answers[] = {{co_await attribution, "AppsFlyer"}, {co_await social, "Facebook"}};
    // The order of the array decides: if both services return a link, the first one wins.
    for (const Evaluation& answer : answers)
    {
        if (answer.Answer.Link)
        {
            co_return answer;
        }
    }
    // Reached only when neither has a link. If the first answer is empty and the second says
    // "timeout", the result is "timeout" with the second service's name.
    for (const Evaluation& answer : answers)
    {
        if (answer.Answer.Error)
        {
            co_return answer;
        }
    }
    co_return Evaluation{{.Error = "no result"}, "none"};
}

// A template, because the two services have separate interfaces and all that is needed of them is
// `GetDeferredDeepLink`.
template <class TService>
Task<DeferredDeepLink> DeferredDeepLinkController::Ask(TService& service, TimeSpan timeOut, CancellationToken ct)
{
    try
    {
        co_return co_await Race([&service](CancellationToken run) { return service.GetDeferredDeepLink(run); },
                                [timeOut](CancellationToken) -> Task<DeferredDeepLink>
                                {
                                    // Unscaled time keeps the limit in real seconds, even while
                                    // the game's time is slowed or paused.
                                    co_await Delay(timeOut.TotalSeconds(), TimeBase::Unscaled);
                                    co_return DeferredDeepLink{.Error = "timeout"};
                                });
    }
    catch (const std::exception& error)
    {
        LogException(std::current_exception(), "asking for the link of the installation");
        // The failure becomes an answer, so that one broken service does not throw away the link
        // that the other may have found.
        co_return DeferredDeepLink{.Error = error.what()};
    }
}
}
