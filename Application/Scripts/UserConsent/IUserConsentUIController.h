#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IUserConsentUIController
{
public:
    // Done at once where the player's consent is up to date.
    virtual Task<> TryShowConsentUI(CancellationToken ct) = 0;
    virtual Task<> ShowEditGivenConsentUI(CancellationToken ct) = 0;
    virtual void OpenPrivacyPolicy() = 0;

protected:
    ~IUserConsentUIController() = default;
};
}
