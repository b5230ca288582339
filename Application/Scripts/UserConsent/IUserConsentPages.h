#pragma once

namespace Corvalenta::Application
{
// What the screens that ask for consent let the player read before.
class IUserConsentPages
{
public:
    virtual void OnTermsOfServiceButtonClick() = 0;
    virtual void OnPrivacyPolicyButtonClick() = 0;

protected:
    ~IUserConsentPages() = default;
};
}
