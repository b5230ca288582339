#pragma once

namespace Corvalenta::Application
{
// What it takes to throw a mission away for another.
enum class RerollPrice
{
    Free = 0,
    RewardedAd = 1,
    PremiumCurrency = 2
};
}
