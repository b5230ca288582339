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

// What the application has earned by showing one advertisement.
struct AdPaidValue
{
    AdPaidPrecision Precision = AdPaidPrecision::Unknown;
    std::int64_t MicroUnits = 0; // millionths of the currency's unit
    std::string CurrencyCode;
};

// One loaded advertisement, to be shown at most once.
class IAd
{
public:
    virtual ~IAd() = default;

    // Can turn false at any time, even without a show.
    virtual bool CanShow() const = 0;
    virtual void Show() = 0;
    // Ends the advertisement, and takes it off the screen if it is shown. It raises no event afterwards.
    virtual void Destroy() = 0;

    Event<> Clicked;
    Event<AdPaidValue> Paid;
    Event<> ImpressionRecorded;
    Event<> Opened;
    Event<> Closed;
    Event<std::string> Failed;               // the error's text
    Event<std::string, double> RewardEarned; // what the reward consists of, and how much of it
};

struct LoadedAd
{
    std::shared_ptr<IAd> Ad; // null if the load failed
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

// Advertising networks that the service passes requests on to. Each has its own keys for the player's consent.
enum class AdNetwork
{
    First,
    Second,
    Third
};

struct AdRequestConfiguration
{
    bool IsUnderAgeOfConsent = false;
    // Lets the service recognize the player within this application. Needs the consent to personalized advertisements.
    bool IsSameAppKeyEnabled = false;
};

// The outside service that advertisements come from. Every call ends, with a result or an error.
class IAdSDK
{
public:
    virtual void SetNetworkConsent(AdNetwork network, std::string key, std::string value) = 0;
    virtual void SetRequestConfiguration(AdRequestConfiguration configuration) = 0;

    // Asks the service whether its own consent form must be shown. Returns the error, if there was one.
    virtual Task<std::optional<AdFormError>> UpdateConsentInformation(bool isUnderAgeOfConsent,
                                                                      CancellationToken ct) = 0;
    virtual bool IsConsentFormAvailable() const = 0;
    virtual AdConsentStatus ConsentStatus() const = 0;
    virtual Task<std::optional<AdFormError>> LoadConsentForm(CancellationToken ct) = 0;
    // Returns once the player has closed the form, or with the error that kept it from being shown.
    virtual Task<std::optional<AdFormError>> ShowConsentForm(CancellationToken ct) = 0;

    virtual Task<> Initialize(CancellationToken ct) = 0;
    virtual Task<LoadedAd> Load(AdKind kind, std::string unitId, CancellationToken ct) = 0;

protected:
    ~IAdSDK() = default;
};
}
