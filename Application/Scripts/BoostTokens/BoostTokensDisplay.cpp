/*
 * Registers the counter type, which adds nothing to `WalletDisplay`.
 */
#include "Application/Scripts/BoostTokens/BoostTokensDisplay.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(BoostTokensDisplay)
}
