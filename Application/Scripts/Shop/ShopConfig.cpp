/*
 * Lists the six packs of gems as required fields and registers the config's type by name with the
 * engine.
 */
#include "Application/Scripts/Shop/ShopConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ShopConfig, Required(_tinyPremiumCurrencyProduct), Required(_smallPremiumCurrencyProduct),
       Required(_mediumPremiumCurrencyProduct), Required(_largePremiumCurrencyProduct),
       Required(_hugePremiumCurrencyProduct), Required(_giganticPremiumCurrencyProduct))
REGISTER(ShopConfig)
}
