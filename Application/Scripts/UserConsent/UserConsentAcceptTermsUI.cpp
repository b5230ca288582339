/*
 * Turns clicks on the consent question into one bool. The two links call the handle's pages and
 * leave the question open; only the other two buttons finish it.
 */
#include "Application/Scripts/UserConsent/UserConsentAcceptTermsUI.h"

#include "Application/Scripts/UserConsent/IUserConsentPages.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(UserConsentAcceptTermsUIRoot, UIRootBase, _tosButton, _privacyPolicyButton, _acceptAllButton,
          _customizeButton)

void UserConsentAcceptTermsUIRoot::Init()
{
    _tosButton->Clicked.Subscribe(this, [this] { Handle().Pages.OnTermsOfServiceButtonClick(); });
    _privacyPolicyButton->Clicked.Subscribe(this, [this] { Handle().Pages.OnPrivacyPolicyButtonClick(); });
}

Task<bool> UserConsentAcceptTermsUIRoot::IdleWithResult(CancellationToken ct)
{
    // The await binds tighter than the comparison, so the clicked button is what gets compared.
    co_return co_await FirstClick(_acceptAllButton, _customizeButton) == _acceptAllButton;
}
}
