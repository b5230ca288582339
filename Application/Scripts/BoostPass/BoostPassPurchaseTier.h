#pragma once

namespace Corvalenta::Application
{
// Tells which premium rewards the player may claim. Each pass starts at `Free`. The numbers are saved.
enum class BoostPassPurchaseTier
{
    Free = 0,
    Premium = 1,
    PremiumPlus = 2
};
}
