/*
 * Registers the gem counter's type; its behaviour comes entirely from `WalletDisplay`.
 */
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyDisplay.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(PremiumCurrencyDisplay)
}
