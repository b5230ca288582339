/*
 * Passes events on only while the SDK is initialized and the player consents to analytics. `Init`
 * brings about the first condition, and `MaySend` checks both anew for each event, so a changed
 * consent counts from the next call. Events that may not be sent are dropped, not kept for later.
 * A deferred link can be fetched only after `Init` has succeeded, and a missing one is described
 * by the error in the result.
 */
#include "Application/Scripts/SocialSDK/SocialSDKController.h"

#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/SocialSDK/ISocialSDK.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
// Without consent this ends at once, so it has to be called again when the player consents later.
// After a successful start a further call ends here too, which keeps the handler below from being
// subscribed twice.
Task<> SocialSDKController::Init(CancellationToken ct)
{
    if (!_userConsent.HasConsentForAnalytics() || _sdk.IsInitialized())
    {
        co_return;
    }
    try
    {
        co_await _sdk.Initialize(ct);
        // Reached only if initialization did not throw. A failure skips the subscription as well.
        _sdk.ActivateApp();
        // Also when the focus is lost.
        _pause.IsFocused().OnChange(this,
                                    [this]
                                    {
                                        // Consent may have been withdrawn since the subscription
                                        // was made.
                                        if (MaySend())
                                        {
                                            _sdk.ActivateApp();
                                        }
                                    });
    }
    // The game works without the social network too.
    catch (const std::exception&)
    {
        LogException(std::current_exception(), "starting the social network");
    }
}

bool SocialSDKController::MaySend() const
{
    return _sdk.IsInitialized() && _userConsent.HasConsentForAnalytics();
}

Task<DeferredDeepLink> SocialSDKController::GetDeferredDeepLink(CancellationToken ct)
{
    if (!_sdk.IsInitialized())
    {
        co_return DeferredDeepLink{.Error = "not initialized"};
    }
    SocialAppLink link = co_await _sdk.FetchDeferredAppLink(ct);
    if (!link.Error.empty())
    {
        LogError("{}", link.Error);
        co_return DeferredDeepLink{.Error = std::move(link.Error)};
    }
    // `IsCancelled` is only logged and does not affect the result.
    LogInfo("FB deeplink TUrl: {}, {}, {}, {}, {}", link.TargetUrl, link.Url, link.IsCancelled, link.RawResult,
            link.Referrer);
    // For an empty text and for one of nothing but white space the search finds no character, so
    // both count as missing.
    if (link.TargetUrl.find_first_not_of(" \t\r\n\v\f") == std::string::npos)
    {
        co_return DeferredDeepLink{.Error = "empty url"};
    }
    co_return DeferredDeepLink{.Link = std::move(link.TargetUrl)};
}

void SocialSDKController::SendEvent(std::string name, std::map<std::string, std::string> parameters)
{
    if (MaySend())
    {
        // The empty braces say that the event has no value, which is not the same as a value of 0.
        _sdk.LogEvent(std::move(name), {}, std::move(parameters));
    }
}

void SocialSDKController::SendPurchaseEvent(float value, std::string currency)
{
    if (MaySend())
    {
        _sdk.LogPurchase(value, std::move(currency));
    }
}

void SocialSDKController::SendAdPaidEvent(float value, std::string currency)
{
    if (MaySend())
    {
        // Earnings are an ordinary event, not a purchase: 0.02 and "USD" give `ad_paid` with the
        // value 0.02 and the parameter `fb_currency`.
        _sdk.LogEvent("ad_paid", value, {{"fb_currency", std::move(currency)}});
    }
}
}
