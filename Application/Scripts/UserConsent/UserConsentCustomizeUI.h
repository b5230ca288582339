/*
 * Declares the screen for detailed answers and the type of its result. The handle carries the
 * pages for the links in and the choice out, and the UI root fills in the choice from its
 * switches.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Toggle;
}

namespace Corvalenta::Application
{
class IUserConsentPages;

// Every answer defaults to false, so one that is not set counts as a refusal.
struct UserConsentChoice
{
    bool HasConsentForAnalytics = false;
    // The consent flow shows the screen again until this is true or no result comes back.
    bool IsLegalAge = false;
    bool HasConsentForPersonalizedAds = false;
};

// Lets the player decide on each question separately. Only players of legal age can continue.
class UserConsentCustomizeUIHandle final : public UIHandleWithResult<UserConsentChoice>
{
public:
    explicit UserConsentCustomizeUIHandle(IUserConsentPages& pages) : Pages(pages) {}

    std::string_view AddressableKey() const override { return "UserConsentCustomizeUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    IUserConsentPages& Pages;
};

class UserConsentCustomizeUIRoot final : public UIRootWithResult<UserConsentCustomizeUIHandle, UserConsentChoice>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<UserConsentChoice> IdleWithResult(CancellationToken ct) override;

    Ref<Toggle> _personalizedAdsToggle;
    Ref<Toggle> _analyticsToggle;
    Ref<Toggle> _legalAgeToggle;
    Ref<Button> _privacyPolicyButton;
    Ref<Button> _termsOfServicesButton;
    Ref<Button> _continueButton;
};
}
