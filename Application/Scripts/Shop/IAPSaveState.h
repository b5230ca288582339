#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// What the player has bought for money.
struct IAPSaveState
{
    UnknownFields Unknown;
    // While this is false, the next pack of gems is doubled. False never outlasts the run of the program: it is left
    // out of the file, and a missing value is read as true.
    bool HasPurchasedDoublePremiumCurrency = true;
    bool HasPurchasedFirstPurchaseBundle = false;
    int MoneyPurchasesCount = 0;

    void Fields(FieldVisitor& visit);
    static IAPSaveState& In(ApplicationSaveState& state);
};
}
