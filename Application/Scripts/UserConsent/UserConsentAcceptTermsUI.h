#pragma once

#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class IUserConsentPages;

// Asks for the player's consent. The result is true if the player accepts everything, and false if they want to decide
// in detail.
class UserConsentAcceptTermsUIHandle final : public UIHandleWithResult<bool>
{
public:
    explicit UserConsentAcceptTermsUIHandle(IUserConsentPages& pages) : Pages(pages) {}

    std::string_view AddressableKey() const override { return "UserConsentAcceptTermsUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    IUserConsentPages& Pages;
};

class UserConsentAcceptTermsUIRoot final : public UIRootWithResult<UserConsentAcceptTermsUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<bool> IdleWithResult(CancellationToken ct) override;

    Ref<Button> _tosButton;
    Ref<Button> _privacyPolicyButton;
    Ref<Button> _acceptAllButton;
    Ref<Button> _customizeButton;
};
}
