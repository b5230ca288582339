/*
 * Lists the saved fields of the purchase record and gives access to that record for editing within
 * the application's state.
 */
#include "Application/Scripts/Shop/IAPSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(IAPSaveState, Unknown, HasPurchasedDoublePremiumCurrency, HasPurchasedFirstPurchaseBundle, MoneyPurchasesCount)

IAPSaveState& IAPSaveState::In(ApplicationSaveState& state)
{
    return state.IAPSaveState.Edit();
}
}
