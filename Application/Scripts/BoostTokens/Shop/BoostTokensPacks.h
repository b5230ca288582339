#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"

#include <array>

namespace Corvalenta::Application
{
class BoostTokensConfig;
class IShopController;

// In the order of `PackSize`, from tiny to gigantic.
using BoostTokensPacks = std::array<ShopProductItem, 6>;

BoostTokensPacks CreateBoostTokensPacks(const BoostTokensConfig& config, const IShopController& shop);
}
