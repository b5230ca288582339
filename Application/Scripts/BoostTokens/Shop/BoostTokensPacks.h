#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"

#include <array>

namespace Corvalenta::Application
{
class BoostTokensConfig;
class IShopController;

// All packs of boost tokens, indexed by `PackSize`.
using BoostTokensPacks = std::array<ShopProductItem, 6>;

BoostTokensPacks CreateBoostTokensPacks(const BoostTokensConfig& config, const IShopController& shop);
}
