/*
 * Declares the service that turns changes of the gem balance into analytics events. It does not
 * look up the balance itself.
 */
#pragma once

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class PremiumCurrencyAnalyticsController final : public Service, public IPremiumCurrencyAnalyticsController
{
public:
    explicit PremiumCurrencyAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendGain(int count, int amountAfter, const Utils::BreadCrumb& source) override;
    void SendSpend(int count, int amountAfter, const Utils::BreadCrumb& source) override;

private:
    /* Shared by both public methods. The caller has to read amountAfter once the change has been
       made. */
    void Send(const char* name, int count, int amountAfter, const Utils::BreadCrumb& source);

    IAnalyticsController& _analytics;
};
}
