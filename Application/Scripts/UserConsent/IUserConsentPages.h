#pragma once

namespace Corvalenta::Application
{
// Opens the texts that players can read before they give their consent.
class IUserConsentPages
{
public:
    virtual void OnTermsOfServiceButtonClick() = 0;
    virtual void OnPrivacyPolicyButtonClick() = 0;

protected:
    ~IUserConsentPages() = default;
};
}
