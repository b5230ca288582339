/*
 * Collects the separate answers when the player presses Continue. That button follows the legal
 * age switch, while the other two switches are read only at the end and never hold the player
 * back.
 */
#include "Application/Scripts/UserConsent/UserConsentCustomizeUI.h"

#include "Application/Scripts/UserConsent/IUserConsentPages.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Toggle.h"

namespace Corvalenta::Application
{
COMPONENT(UserConsentCustomizeUIRoot, UIRootBase, _personalizedAdsToggle, _analyticsToggle, _legalAgeToggle,
          _privacyPolicyButton, _termsOfServicesButton, _continueButton)

void UserConsentCustomizeUIRoot::Init()
{
    _termsOfServicesButton->Clicked.Subscribe(this, [this] { Handle().Pages.OnTermsOfServiceButtonClick(); });
    _privacyPolicyButton->Clicked.Subscribe(this, [this] { Handle().Pages.OnPrivacyPolicyButtonClick(); });

    // The button starts disabled because the subscription below reacts to changes of the switch.
    _continueButton->SetInteractable(false);
    _legalAgeToggle->Changed.Subscribe(this, [this](bool isOn) { _continueButton->SetInteractable(isOn); });
}

Task<UserConsentChoice> UserConsentCustomizeUIRoot::IdleWithResult(CancellationToken ct)
{
    // The switches are read after the click, so changes made up to then count. The links do not
    // end this wait.
    co_await NextClick(_continueButton);
    co_return UserConsentChoice{.HasConsentForAnalytics = _analyticsToggle->Value(),
                                .IsLegalAge = _legalAgeToggle->Value(),
                                .HasConsentForPersonalizedAds = _personalizedAdsToggle->Value()};
}
}
