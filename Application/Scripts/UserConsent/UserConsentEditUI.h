/*
 * Declares the screen for changing earlier answers. The same struct goes in as the starting state
 * and comes out as the result. It has no legal age, which the caller adds again from the stored
 * consent.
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
// The answers that the player can change at any time.
struct UserConsentEdit
{
    bool HasConsentForAnalytics = false;
    bool HasConsentForPersonalizedAds = false;
};

class UserConsentEditUIHandle final : public UIHandleWithResult<UserConsentEdit>
{
public:
    explicit UserConsentEditUIHandle(UserConsentEdit current) : Current(current) {}

    std::string_view AddressableKey() const override { return "UserConsentEditUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Holds the answers from before the screen opened; edits come back only in the result.
    const UserConsentEdit Current;
};

class UserConsentEditUIRoot final : public UIRootWithResult<UserConsentEditUIHandle, UserConsentEdit>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<UserConsentEdit> IdleWithResult(CancellationToken ct) override;

    Ref<Toggle> _personalizedAdsToggle;
    Ref<Toggle> _analyticsToggle;
    Ref<Button> _continueButton;
    Ref<Button> _closeButton;
};
}
