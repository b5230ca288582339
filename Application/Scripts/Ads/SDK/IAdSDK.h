#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Task.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Corvalenta::Application
{
enum class AdKind
{
    Rewarded,
    Interstitial
};

enum class AdPaidPrecision
{
    Unknown = 0,
    Estimated = 1,
    PublisherProvided = 2,
    Precise = 3
};

// What one impression has earned.
struct AdPaidValue
{
    AdPaidPrecision Precision = AdPaidPrecision::Unknown;
    std::int64_t MicroUnits = 0; // a million make one unit of the currency
    std::string CurrencyCode;
};

// One loaded advertisement, to be shown at most once.
class IAd
{
public:
    virtual ~IAd() = default;

    // May change at any time.
    virtual bool CanShow() const = 0;
    virtual void Show() = 0;
    // Takes it off the screen, too. No event comes afterwards.
    virtual void Destroy() = 0;

    Event<> Clicked;
    Event<AdPaidValue> Paid;
    Event<> ImpressionRecorded;
    Event<> Opened;
    Event<> Closed;
    Event<std::string> Failed; // with the error
    Event<std::string, double> RewardEarned;
};

struct LoadedAd
{
    std::shared_ptr<IAd> Ad; // null where there is none
    std::string Error;
};

struct AdFormError
{
    int Code = 0;
    std::string Message;
};

enum class AdConsentStatus
{
    Unknown,
    NotRequired,
    Required,
    Obtained
};

// Networks that the service hands requests on to. Each has its own settings for consent.
enum class AdNetwork
{
    First,
    Second,
    Third
};

struct AdRequestConfiguration
{
    bool IsUnderAgeOfConsent = false;
    bool IsSameAppKeyEnabled = false;
};

// The outside service that advertisements come from. It answers every call.
class IAdSDK
{
public:
    virtual void SetNetworkConsent(AdNetwork network, std::string key, std::string value) = 0;
    virtual void SetRequestConfiguration(AdRequestConfiguration configuration) = 0;

    // The service's own question for consent.
    virtual Task<std::optional<AdFormError>> UpdateConsentInformation(bool isUnderAgeOfConsent,
                                                                      CancellationToken ct) = 0;
    virtual bool IsConsentFormAvailable() const = 0;
    virtual AdConsentStatus ConsentStatus() const = 0;
    virtual Task<std::optional<AdFormError>> LoadConsentForm(CancellationToken ct) = 0;
    // Until the player dismisses it.
    virtual Task<std::optional<AdFormError>> ShowConsentForm(CancellationToken ct) = 0;

    virtual Task<> Initialize(CancellationToken ct) = 0;
    virtual Task<LoadedAd> Load(AdKind kind, std::string unitId, CancellationToken ct) = 0;

protected:
    ~IAdSDK() = default;
};
}
