#include "Application/Scripts/AttributionSDK/AttributionSDKController.h"

#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Application
{
namespace
{
// The key of the link, both in the data of a deep link ("UDL" in errors) and in the conversion data ("OCD").
constexpr std::string_view LinkKey = "deep_link_value";
}

void AttributionSDKController::Setup()
{
    try
    {
        _sdk.Initialize(_settings.AttributionDeveloperKey, *this);
        _sdk.SubscribeForDeepLinks();
        if (_userConsent.HasConsentForAnalytics())
        {
            _sdk.Start();
        }
    }
    // The game also works without the attribution service.
    catch (const std::exception&)
    {
        LogException(std::current_exception(), "starting the attribution service");
    }
}

Task<DeferredDeepLink> AttributionSDKController::GetDeferredDeepLink(CancellationToken ct)
{
    co_await WaitUntil([this] { return _deepLinkData || _deepLinkError; });
    const Json* const link = _deepLinkData ? _deepLinkData->Find(LinkKey) : nullptr;
    if (link && !link->IsNull())
    {
        co_return link->IsText() ? DeferredDeepLink{.Link = link->AsText()}
                                 : DeferredDeepLink{.Error = "UDL Not a string"};
    }

    if (_deepLinkError)
    {
        LogWarning("Unable to fetch deep link with UDL: {}", *_deepLinkError);
    }
    // The link may still be in the conversion data.
    co_await WaitUntil([this] { return _conversionData || _conversionDataError; });
    co_return LinkOfConversionData();
}

DeferredDeepLink AttributionSDKController::LinkOfConversionData() const
{
    if (!_conversionData)
    {
        return {.Error = _conversionDataError};
    }
    const Json* const link = _conversionData->Find(LinkKey);
    if (!link)
    {
        return {.Error = "No deep link value"};
    }
    return link->IsText() ? DeferredDeepLink{link->AsText(), _conversionDataError}
                          : DeferredDeepLink{.Error = "OCD Not a string"};
}

void AttributionSDKController::SendEvent(std::string name, std::map<std::string, std::string> parameters)
{
    // The player may have withdrawn his consent since the start.
    if (_userConsent.HasConsentForAnalytics())
    {
        _sdk.SendEvent(std::move(name), std::move(parameters));
    }
}

// `text` comes from outside the program. If it is no JSON object, it counts as an empty one.
void AttributionSDKController::OnConversionDataSuccess(const std::string& text)
{
    _conversionData = Json(Json::Object{});
    try
    {
        if (Json data = Json::Parse(text); data.IsObject())
        {
            _conversionData = std::move(data);
        }
    }
    catch (const JsonError& error)
    {
        LogWarning("The conversion data cannot be read: {}", error.what());
    }
}

void AttributionSDKController::OnDeepLinking(DeepLinkStatus status, const Json* data)
{
    if (status == DeepLinkStatus::Found && data && data->IsObject())
    {
        _deepLinkData = *data;
    }
    else
    {
        _deepLinkError = status == DeepLinkStatus::Found      ? "Deep link params is null"
                         : status == DeepLinkStatus::NotFound ? "Deep link not found"
                                                              : "Deep link error";
    }
}
}
