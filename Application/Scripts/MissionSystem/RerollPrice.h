#pragma once

namespace Corvalenta::Application
{
// What the player pays to replace a mission by another one.
enum class RerollPrice
{
    Free = 0,
    RewardedAd = 1,
    PremiumCurrency = 2
};
}
