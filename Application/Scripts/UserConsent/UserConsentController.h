#pragma once

#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Preferences;
}

namespace Corvalenta::Application
{
// Keeps the player's answers apart from the saved progress, so that they are not lost with it.
class UserConsentController final : public Service, public IUserConsentController
{
public:
    explicit UserConsentController(Preferences& preferences) : _preferences(preferences) {}

    void SetConsent(bool hasConsentForAnalytics, bool isLegalAge, bool hasConsentForPersonalizedAds) override;
    bool HasConsentForAnalytics() const override;
    bool IsLegalAge() const override;
    bool HasConsentForPersonalizedAds() const override;
    bool HasOutdatedConsent() const override;
    bool HasAgreedToTerms() const override;

private:
    Preferences& _preferences;
};
}
