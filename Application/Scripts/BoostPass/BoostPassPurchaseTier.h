#pragma once

namespace Corvalenta::Application
{
// Which premium rewards may be claimed. Each pass begins free. The numbers are saved.
enum class BoostPassPurchaseTier
{
    Free = 0,
    Premium = 1,
    PremiumPlus = 2
};
}
