/*
 * Shows the stored answers on two switches and returns their final positions. Nothing is saved
 * here; the code that opened the screen stores the result.
 */
#include "Application/Scripts/UserConsent/UserConsentEditUI.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Toggle.h"

namespace Corvalenta::Application
{
COMPONENT(UserConsentEditUIRoot, UIRootBase, _personalizedAdsToggle, _analyticsToggle, _continueButton, _closeButton)

void UserConsentEditUIRoot::Init()
{
    // The switches must start from the stored answers, because closing the screen at once returns
    // whatever they show.
    _personalizedAdsToggle->SetQuietly(Handle().Current.HasConsentForPersonalizedAds);
    _analyticsToggle->SetQuietly(Handle().Current.HasConsentForAnalytics);
    Services().Haptics.LightFeedback();
}

// Closing the screen keeps what the switches show, like "Continue".
Task<UserConsentEdit> UserConsentEditUIRoot::IdleWithResult(CancellationToken ct)
{
    // Which button was clicked does not matter, so the result is ignored.
    co_await FirstClick(_continueButton, _closeButton);
    co_return UserConsentEdit{.HasConsentForAnalytics = _analyticsToggle->Value(),
                              .HasConsentForPersonalizedAds = _personalizedAdsToggle->Value()};
}
}
