/*
 * Answers the listener from within `Start` itself, and logs each event as its name followed by its
 * parameters as JSON.
 */
#include "Application/Scripts/AttributionSDK/LocalAttributionSDK.h"

#include "Application/Scripts/OutsideServices/ServiceLog.h"
#include "Engine/Json/Json.h"

namespace Corvalenta::Application
{
void LocalAttributionSDK::Start()
{
    // Set before the listener is called, so events that it sends from these calls are logged too.
    _isStarted = true;
    // `Initialize` has to come before `Start`, because `_listener` is null until then.
    _listener->OnDeepLinking(DeepLinkStatus::NotFound, nullptr);
    _listener->OnConversionDataSuccess("{}");
}

void LocalAttributionSDK::SendEvent(std::string name, std::map<std::string, std::string> parameters)
{
    if (_isStarted)
    {
        Json::Object json;
        for (const auto& [key, value] : parameters)
        {
            json.push_back({key, value});
        }
        _log.Write("Attribution", name + " " + Json(std::move(json)).ToText());
    }
}
}
