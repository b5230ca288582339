/*
 * Lets others report gained and spent gems, each with the balance after the change and the source
 * of it.
 */
#pragma once

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IPremiumCurrencyAnalyticsController
{
public:
    virtual void SendGain(int count, int amountAfter, const Utils::BreadCrumb& source) = 0;
    virtual void SendSpend(int count, int amountAfter, const Utils::BreadCrumb& source) = 0;

protected:
    ~IPremiumCurrencyAnalyticsController() = default;
};
}
