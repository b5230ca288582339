#pragma once

#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Stands in for the player's answers about consent. All of them are yes, unless a test changes them.
class FixedConsent final : public Service, public IUserConsentController
{
public:
    void SetConsent(bool hasConsentForAnalytics, bool isLegalAge, bool hasConsentForPersonalizedAds) override
    {
        Analytics = hasConsentForAnalytics;
        LegalAge = isLegalAge;
        PersonalizedAds = hasConsentForPersonalizedAds;
    }
    bool HasConsentForAnalytics() const override { return Analytics; }
    bool IsLegalAge() const override { return LegalAge; }
    bool HasConsentForPersonalizedAds() const override { return PersonalizedAds; }
    bool HasOutdatedConsent() const override { return false; }
    bool HasAgreedToTerms() const override { return true; }

    bool Analytics = true;
    bool LegalAge = true;
    bool PersonalizedAds = true;
};
}
