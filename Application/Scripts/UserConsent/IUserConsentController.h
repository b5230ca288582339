#pragma once

namespace Corvalenta::Application
{
// What the player has consented to: the terms, analytics, and personalized advertisements.
class IUserConsentController
{
public:
    virtual void SetConsent(bool hasConsentForAnalytics, bool isLegalAge, bool hasConsentForPersonalizedAds) = 0;
    virtual bool HasConsentForAnalytics() const = 0;
    virtual bool IsLegalAge() const = 0;
    virtual bool HasConsentForPersonalizedAds() const = 0;
    // Whether `SetConsent` has not been called since the terms last changed. The answers do not matter.
    virtual bool HasOutdatedConsent() const = 0;
    // Whether `SetConsent` has ever been called, for any version of the terms.
    virtual bool HasAgreedToTerms() const = 0;

protected:
    ~IUserConsentController() = default;
};
}
