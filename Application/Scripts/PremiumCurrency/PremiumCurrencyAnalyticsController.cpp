/*
 * Reports gained and spent gems as two events of the same shape, both built in one place.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void PremiumCurrencyAnalyticsController::SendGain(int count, int amountAfter, const Utils::BreadCrumb& source)
{
    Send("pc_gain", count, amountAfter, source);
}

void PremiumCurrencyAnalyticsController::SendSpend(int count, int amountAfter, const Utils::BreadCrumb& source)
{
    // The count is not negated: the name of the event alone tells the direction.
    Send("pc_spend", count, amountAfter, source);
}

void PremiumCurrencyAnalyticsController::Send(const char* name, int count, int amountAfter,
                                              const Utils::BreadCrumb& source)
{
    // The source is shortened to fit the limit for parameter values. The count is the size of the
    // change, the other metric the balance after it.
    _analytics.SendEvent({name,
                          {Dimensions::Source(TruncateParameterValue(source)), Metrics::Count(count),
                           Metrics::PremiumCurrency(amountAfter)}});
}
}
