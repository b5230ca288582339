#pragma once

#include "Application/Scripts/UserConsent/IUserConsentPages.h"
#include "Application/Scripts/UserConsent/IUserConsentUIController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class IUIController;
class IUserConsentController;
struct ServiceSettings;

// Shows the screens that ask for consent, and saves the player's answers. A screen that was cancelled or could not be
// shown changes nothing, but answers to older terms are cleared before it opens.
class UserConsentUIController final : public Service, public IUserConsentUIController, public IUserConsentPages
{
public:
    UserConsentUIController(IUIController& ui, IUserConsentController& userConsent, IPlatform& platform,
                            const ServiceSettings& settings)
        : _ui(ui), _userConsent(userConsent), _platform(platform), _settings(settings)
    {
    }

    Task<> TryShowConsentUI(CancellationToken ct) override;
    Task<> ShowEditGivenConsentUI(CancellationToken ct) override;
    void OpenPrivacyPolicy() override;

private:
    void OnTermsOfServiceButtonClick() override;
    void OnPrivacyPolicyButtonClick() override { OpenPrivacyPolicy(); }
    Task<> AskForConsent(CancellationToken ct);

    IUIController& _ui;
    IUserConsentController& _userConsent;
    IPlatform& _platform;
    const ServiceSettings& _settings;
};
}
