#pragma once

#include <map>
#include <string>

namespace Corvalenta
{
class Json;
}

namespace Corvalenta::Application
{
enum class DeepLinkStatus
{
    Found = 0,
    NotFound = 1,
    Error = 2
};

// Receives what the service finds out about the installation, at any time after `Start`.
class IAttributionListener
{
public:
    // Conversion data tells which campaign has led to the installation. `text` is a JSON object.
    virtual void OnConversionDataSuccess(const std::string& text) = 0;
    virtual void OnConversionDataFail(const std::string& error) = 0;
    // `data` is null unless a link was found.
    virtual void OnDeepLinking(DeepLinkStatus status, const Json* data) = 0;

protected:
    ~IAttributionListener() = default;
};

// The outside service that knows which campaign or link an installation came from. It drops events until it is started.
class IAttributionSDK
{
public:
    virtual void Initialize(const std::string& developerKey, IAttributionListener& listener) = 0;
    virtual void SubscribeForDeepLinks() = 0;
    virtual void Start() = 0;
    virtual void SendEvent(std::string name, std::map<std::string, std::string> parameters) = 0;

protected:
    ~IAttributionSDK() = default;
};
}
