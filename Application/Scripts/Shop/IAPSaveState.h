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
    // Only for as long as the application runs can this be false: records leave zeros out, and it comes back as true.
    bool HasPurchasedDoublePremiumCurrency = true;
    bool HasPurchasedFirstPurchaseBundle = false;
    int MoneyPurchasesCount = 0;

    void Fields(FieldVisitor& visit);
    static IAPSaveState& In(ApplicationSaveState& state);
};
}
