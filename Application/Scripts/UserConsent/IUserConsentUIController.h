#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IUserConsentUIController
{
public:
    // Asks for the player's consent, unless it is up to date.
    virtual Task<> TryShowConsentUI(CancellationToken ct) = 0;
    // Lets the player change the consent that was given before.
    virtual Task<> ShowEditGivenConsentUI(CancellationToken ct) = 0;
    virtual void OpenPrivacyPolicy() = 0;

protected:
    ~IUserConsentUIController() = default;
};
}
