/*
 * Runs the consent screens and passes their answers to the consent store. Outdated consent leads
 * to the short question first and, if the player wants to decide in detail, to the separate
 * switches. The screens receive this object as their pages, so their links come back here and open
 * the configured addresses.
 */
#include "Application/Scripts/UserConsent/UserConsentUIController.h"

#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Application/Scripts/UserConsent/UserConsentAcceptTermsUI.h"
#include "Application/Scripts/UserConsent/UserConsentCustomizeUI.h"
#include "Application/Scripts/UserConsent/UserConsentEditUI.h"
#include "Engine/Platform/IPlatform.h"

namespace Corvalenta::Application
{
Task<> UserConsentUIController::TryShowConsentUI(CancellationToken ct)
{
    if (!_userConsent.HasOutdatedConsent())
    {
        co_return;
    }
    // Checked before anything is stored, since SetConsent itself makes this true. A new player
    // skips the reset and stays outdated until an answer is saved.
    if (_userConsent.HasAgreedToTerms())
    {
        // Answers to older terms do not count. This call also means that the player is not asked again at the next
        // start.
        _userConsent.SetConsent(false, false, false);
    }
    co_await AskForConsent(ct);
}

Task<> UserConsentUIController::AskForConsent(CancellationToken ct)
{
    const auto terms = std::make_shared<UserConsentAcceptTermsUIHandle>(*this);
    co_await _ui.AwaitUI(terms, ct);
    // An empty result means the screen ended without an answer, so the stored consent stays as it
    // is. A false result goes on to the switches below.
    if (!terms->Result())
    {
        co_return;
    }
    if (*terms->Result())
    {
        // The question was about analytics, legal age and personalized advertisements in one.
        _userConsent.SetConsent(true, true, true);
        co_return;
    }

    // Each answer is stored before the condition is checked again, so an answer with legal age
    // ends the loop. For players with older terms the reset has just set the age to false, so the
    // switches do appear.
    while (!_userConsent.IsLegalAge())
    {
        const auto choice = std::make_shared<UserConsentCustomizeUIHandle>(*this);
        co_await _ui.AwaitUI(choice, ct);
        if (!choice->Result())
        {
            co_return;
        }
        _userConsent.SetConsent(choice->Result()->HasConsentForAnalytics, choice->Result()->IsLegalAge,
                                choice->Result()->HasConsentForPersonalizedAds);
    }
}

Task<> UserConsentUIController::ShowEditGivenConsentUI(CancellationToken ct)
{
    const auto edit = std::make_shared<UserConsentEditUIHandle>(
        UserConsentEdit{.HasConsentForAnalytics = _userConsent.HasConsentForAnalytics(),
                        .HasConsentForPersonalizedAds = _userConsent.HasConsentForPersonalizedAds()});
    co_await _ui.AwaitUI(edit, ct);
    if (const auto& answer = edit->Result())
    {
        // SetConsent overwrites every answer, so the stored age is passed through unchanged.
        _userConsent.SetConsent(answer->HasConsentForAnalytics, _userConsent.IsLegalAge(),
                                answer->HasConsentForPersonalizedAds);
    }
}

void UserConsentUIController::OpenPrivacyPolicy()
{
    _platform.OpenUrl(_settings.PrivacyPolicyUrl);
}

void UserConsentUIController::OnTermsOfServiceButtonClick()
{
    _platform.OpenUrl(_settings.TermsOfServiceUrl);
}
}
