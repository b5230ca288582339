/*
 * Declares a store that works from the service settings and a prompt on the screen. It keeps
 * references to the settings and the UI blocker, so both must outlive it and any purchase that is
 * still waiting for an answer.
 */
#pragma once

#include "Application/Scripts/Store/IStoreSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IUIBlockerController;
struct ServiceSettings;

// Names prices, but charges nothing, and says so before it gives.
class LocalStoreSDK final : public Service, public IStoreSDK
{
public:
    LocalStoreSDK(const ServiceSettings& settings, IUIBlockerController& uiBlocker)
        : _settings(settings), _uiBlocker(uiBlocker)
    {
    }

    std::string PriceText(const std::string& productId) const override;
    Task<bool> Purchase(std::string productId, CancellationToken ct) override;

private:
    const ServiceSettings& _settings;
    IUIBlockerController& _uiBlocker;
};
}
