#pragma once

namespace Corvalenta::Application
{
// Each step of a boost pass has a free reward and a premium one. The tier tells which premium ones the player may
// claim: none, all but those of steps marked as premium plus, or all. Each pass starts at `Free`. The numbers are
// saved.
enum class BoostPassPurchaseTier
{
    Free = 0,
    Premium = 1,
    PremiumPlus = 2
};
}
