/*
 * Records in the save state that the player owns the first-purchase bundle.
 */
#pragma once

#include "Application/Scripts/Shop/IAPSaveState.h"

namespace Corvalenta::Application
{
struct MarkFirstPurchasePremiumBundlePurchasedCommand
{
    void Execute(IAPSaveState& purchases) const { purchases.HasPurchasedFirstPurchaseBundle = true; }
};
}
