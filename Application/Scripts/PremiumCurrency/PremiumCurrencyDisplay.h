#pragma once

#include "Application/Scripts/UI/Utils/WalletDisplay.h"

namespace Corvalenta::Application
{
// The counter of gems: "Application/PremiumCurrencyCounter".
class PremiumCurrencyDisplay final : public WalletDisplay
{
};
}
